// These tests run the database's real SDK against the stand-in. What other members do is written there directly.
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { Linking } from 'react-native';
import type { ChatMessage, ChatRoom } from '@/api/records';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { askBeforeLeaving } from '@/platform/askBeforeLeaving';
import { pickPictures } from '@/platform/pictures';
import { createRoom } from '../../../standin/chat/rooms';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../test/markGuidesSeen';
import { subscribeToTopic, tapPush } from '../../../test/pushAndLinkMocks';

// Lifts a mock that would otherwise replace this module, so the chat session in these tests is
// opened and closed by the real code.
jest.unmock('@/app/keepChatSignedIn');
jest.mock('@/platform/pictures', () => ({ pickPictures: jest.fn() }));
jest.mock('@/platform/askBeforeLeaving', () => ({ askBeforeLeaving: jest.fn() }));
jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn() }));
// With no last known position to fall back on, the outcome of sending a location rests on
// getCurrentPositionAsync, which the location test sets up. Accuracy is empty, so whatever level
// is read from it is undefined.
jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: jest.fn(),
  getLastKnownPositionAsync: async () => null,
  getCurrentPositionAsync: jest.fn(),
}));

const { standIn } = globalThis;
/**
 * Two separate places to look: store holds rows such as users, teams and members, while chat is
 * the tree of the realtime database with its rooms, messages and per-user entries.
 */
const { store, chat } = standIn;
const idOf = (name: string) => store.find('users', { email: `${name}@example.com` })!.id;
const teamId = () => store.rows('teams')[0]!.id;
/**
 * Messages are an object by key, and their order is that of the keys. Plain < compares character
 * codes, as the keys need; a locale-aware comparison would mix upper and lower case and break the
 * order. A room without messages gives an empty list.
 */
const stored = (roomId: string) =>
  Object.entries((chat.get(`messages/${roomId}`) ?? {}) as unknown as Record<string, ChatMessage>)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([, message]) => message);
/**
 * A picture has no text, so it shows up here as undefined rather than being left out.
 */
const storedTexts = (roomId: string) => stored(roomId).map(({ text }) => text);
/**
 * The member's own copy of the room, kept apart from rooms/<id>. It holds name, badge and last
 * message, and is null once the user isn't in the room.
 */
const entry = (name: string, roomId: string) => chat.get(`users/${idOf(name)}/rooms/${roomId}`) as ChatRoom | null;
const counter = (name: string) => chat.get(`users/${idOf(name)}/badge`);
/**
 * Joins the children because a matched text is rendered in pieces, as an array. The result is in
 * screen order, which puts the newest message first.
 */
const shownLines = () => screen.queryAllByText(/^Line \d+$/).map((it) => it.props.children.join(''));

/** A room whose messages are Bob's: "Line 1" to "Line `count`". */
function addRoom(id: string, names = ['ann', 'bob', 'cy'], count = 0) {
  // The times start a minute ago and rise by one millisecond, so the lines keep their order and
  // are older than whatever a test sends afterwards.
  const messages = Array.from({ length: count }, (_, i) => ({
    from: idOf('bob'),
    text: `Line ${i + 1}`,
    at: Date.now() - 60_000 + i,
  }));
  // The id doubles as the room's name, which is why tests can use "Carpool" both in database paths
  // and to find the row on screen. After a rename only the id still reads "Carpool".
  createRoom({ store, chat, teamId: teamId() }, id, id, names.map(idOf), messages);
}
/**
 * The 64 digits stand in ascending order of character code. That makes comparing two keys as
 * strings the same as comparing the numbers they encode.
 */
const keyDigits = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';
/**
 * Tells apart keys made in the same millisecond and keeps them in order. It is never reset, and
 * the padding to twelve places keeps "10" from sorting before "9".
 */
let keyCount = 0;
/** Sorts by time among the keys that the app makes. */
function newKey() {
  // Writes the time as eight base-64 digits, the highest first. For a time of 130, the last two
  // are floor(130 / 64) = 2 and 130 % 64 = 2, both "1" in keyDigits, and the six before them are
  // "-", so the result is "------11".
  const time = Array.from({ length: 8 }, (_, i) => keyDigits[Math.floor(Date.now() / 64 ** (7 - i)) % 64]).join('');
  return `${time}${String(keyCount++).padStart(12, '0')}`;
}
/**
 * Writes the message and nothing else. Unlike a message sent through the app, it leaves the
 * members' entries and counters as they were, so a test that counts unread messages can't rely on
 * it.
 */
const bobSays = (roomId: string, text: string) =>
  chat.put(`messages/${roomId}/${newKey()}`, {
    text,
    createdAt: Date.now(),
    user: { _id: idOf('bob'), name: 'Bob Cole' },
  });
/**
 * Membership is recorded twice, in the room's member list and in the user's own entry. Both have
 * to go, or she would be left half in the room; writing null deletes a node.
 */
const removeAnn = (roomId: string) => {
  chat.put(`rooms/${roomId}/members/${idOf('ann')}`, null);
  chat.put(`users/${idOf('ann')}/rooms/${roomId}`, null);
};

/**
 * Runs the functions that the app has handed over since the last clearing, so the answer reflects
 * the state at this moment, not at registration. A test that mounts the app a second time has to
 * clear the mock first, or the functions of the closed app would answer too.
 */
const asksBeforeLeaving = () => jest.mocked(askBeforeLeaving).mock.calls.some(([isNeeded]) => isNeeded());
beforeEach(() => void jest.mocked(askBeforeLeaving).mockClear());
/**
 * The spy still passes requests on, so it merely records them. Clearing it before a test forgets
 * the earlier requests but leaves the spy in place.
 */
const fetched = jest.spyOn(globalThis, 'fetch');
beforeEach(() => void fetched.mockClear());
// The outbox is kept in storage and survives unmounting, so what one test left unsent would
// otherwise go out in the next.
beforeEach(() => storage.delete('chatOutbox'));
/**
 * Returns the parsed bodies in the order of the requests. A request counts as soon as it is made,
 * also if it is refused or its reply gets lost, so the lists show repeated attempts as well.
 */
const sentBodies = (method: string, path: RegExp) =>
  fetched.mock.calls
    .filter(([url, init]) => init?.method === method && path.test(String(url)))
    .map(([, init]) => JSON.parse(init?.body as string));

/** A row's name, unlike that of its "Delete". */
const rowOf = (name: string) => new RegExp(`^(?!Delete).*${name}`);

/**
 * Mounts the whole app for the given user and adds shortcuts for the chat to what mountApp
 * returns. Calling it again after screen.unmount() acts as a restart of the app, with storage
 * kept.
 */
async function start(as = 'ann') {
  await markGuidesSeen();
  const app = await mountApp({ as: `${as}@example.com` });
  const { press } = app;
  // Replaces the whole content of the field rather than adding to it, and waits for the field to
  // be there first.
  const type = async (text: string) => fireEvent.changeText(await screen.findByLabelText('Type a message...'), text);
  return {
    ...app,
    type,
    async say(text: string) {
      await type(text);
      await press('Send');
    },
    // Waits for the input field, so it suits rooms the user is in. For a room that shows a notice
    // instead, tests call open directly.
    async openRoom(roomId: string) {
      await app.open('chatMessages', { roomId });
      await screen.findByLabelText('Type a message...');
    },
    async choose(item: string) {
      await press('More actions');
      await press(item);
    },
  };
}

describe('the session', () => {
  test('the unread count shows by itself, outlasts a team switch, and is cleared by the room list', async () => {
    standIn.loadDemo();
    const { actions, getState, press } = await start();
    // The expected label takes its number from the database, so the test doesn't depend on how
    // many unread rooms the demo data has.
    const name = `Chat Rooms: ${counter('ann')}`;
    await screen.findByRole('button', { name });
    await act(() =>
      actions.setCurrentTeamIfNeeded(getState().myTeams.data.find(({ id }) => id !== getState().currentTeam.id)!),
    );
    // Finds the button by the same label as before the switch, so the count must have stayed what
    // it was.
    await press(name);
    await screen.findByText('Carpool');
    // Opening the list resets the counter, although the rooms themselves haven't been opened.
    await waitFor(() => expect(counter('ann')).toBe(0));
    // The name sits beside the counter under the same user; a reset that replaced the whole node
    // would take it away.
    expect(chat.get(`users/${idOf('ann')}/name`)).toBe('Ann Baker');
  });

  test.each([
    ['its token', /users\/token/, 2],
    ['its sign-in', /signInWithCustomToken/, 1],
  ])('a chat that fails at %s keeps nobody out, and can be retried', async (_, call, times) => {
    addRoom('Carpool');
    // Runs times + 1 rounds, so three failures are lined up for the token and two for the sign-in.
    // The number must match the attempts made before "Retry": one too few and the session gets
    // through without an error, one too many and "Retry" fails as well.
    for (let i = 0; i <= times; i++) standIn.failNext(call, 'offline');
    const { press, getState } = await start();
    await waitFor(() => expect(getState().chatSession.error).toBeTruthy());
    await press('Chat Rooms');
    await press('Retry');
    await screen.findByText('Carpool');
  });

  // The two ways out differ in what becomes of the unsent message. Logging out gives it up and
  // says so, whereas a session that has run out keeps it for its author, to be sent after the next
  // sign-in.
  test.each([
    ['logout', 'The message “Not sent yet” was not sent.', []],
    ['endSession', /^Your session has ended/, ['Not sent yet']],
  ] as const)('after %s the next user gets nothing of the chat', async (end, notice, sentLater) => {
    addRoom('Secret', ['ann', 'bob']);
    const { actions, getState, openRoom, say, press } = await start();
    await openRoom('Secret');
    // dropSockets cuts the connection and returns the function that restores it. The message is
    // written in between, so it can't have reached the database when the session ends.
    const reconnect = standIn.dropSockets();
    await say('Not sent yet');
    // Logging out waits for messages on their way, and with the connection cut none can arrive.
    // The short limit keeps that wait from using up the test's time; the cast is needed because
    // the constant has a literal type.
    const timeout = jest.replaceProperty(appConstants, 'TIMEOUT', 300 as 30_000);
    await act(async () => actions[end]());
    timeout.restore();
    // The connection returns before Cy signs in, so a message still queued would have its chance
    // to slip out under the wrong user.
    reconnect();
    await screen.findByText(notice);

    // signIn only changes whom the server sees. The app learns of it through fetchMe, so the two
    // belong together in this order.
    standIn.signIn('cy@example.com');
    await act(() => actions.fetchMe());
    await press('Chat Rooms');
    await screen.findByText('You have no chat rooms');
    // The one listener left is on Cy's own node. One on Ann's node or on the messages of "Secret"
    // would still deliver what isn't Cy's to see.
    expect(chat.listeners()).toEqual([`users/${idOf('cy')}`]);
    expect(getState().chatOutbox.data).toEqual([]);
    expect(stored('Secret')).toEqual([]);

    await act(async () => actions.endSession());
    standIn.signIn('ann@example.com');
    await act(() => actions.fetchMe());
    await openRoom('Secret');
    // Ann's return settles the difference: nothing is left after a logout, while after endSession
    // the message arrives now, exactly once.
    await waitFor(() => expect(storedTexts('Secret')).toEqual(sentLater));
  });

  test('what is on its way or being picked as the session runs out is there once after the next sign-in', async () => {
    addRoom('Carpool');
    const { actions, openRoom, press, say } = await start();
    await openRoom('Carpool');
    const picture = (filename: string) =>
      [{ path: 'data:image/png;base64,AAAA', filename, mime: 'image/png' }] as never;
    // A promise that the test settles itself keeps the second picker open for as long as needed,
    // here until the session is over.
    const { promise, resolve } = Promise.withResolvers<never>();
    jest.mocked(pickPictures).mockResolvedValueOnce(picture('car.png')).mockReturnValueOnce(promise);
    const replies = [standIn.holdNext(/PATCH/), standIn.holdNext(/POST \/1\/chats/)];
    await say('Line 1');
    // Clears the calls counted so far, but not the two results queued above, so the loop can count
    // from one.
    jest.mocked(pickPictures).mockClear();
    for (const count of [1, 2]) {
      await press('Attach');
      await press('Choose Photo');
      await waitFor(() => expect(pickPictures).toHaveBeenCalledTimes(count));
    }
    await waitFor(() => expect(storedTexts('Carpool')).toEqual(['Line 1']));
    await act(async () => actions.endSession());
    // The picture is chosen after the session has ended. It must still be kept for Ann, although
    // nobody is signed in at that moment.
    await act(async () => resolve(picture('bus.png')));
    standIn.signIn('ann@example.com');
    await act(() => actions.fetchMe());
    // The old replies come in after the new sign-in, when the app may already be sending the same
    // things again. The three entries checked below must not turn into more.
    for (const reply of replies) reply();
    await openRoom('Carpool');
    await waitFor(() => expect(screen.getAllByLabelText('Sent')).toHaveLength(3));
    expect(stored('Carpool').map(({ text, file }) => text ?? file?.name)).toEqual(['Line 1', 'car.png', 'bus.png']);
    expect(screen.queryByText(/not sent/)).toBeNull();
  });

  test('messages on their way are sent before their user is signed out', async () => {
    addRoom('Carpool');
    const { actions, getState, openRoom, say } = await start();
    await openRoom('Carpool');
    const reply = standIn.holdNext(/PATCH/);
    await say('Line 1');
    await say('Line 2');
    await waitFor(() => expect(storedTexts('Carpool')).toEqual(['Line 1']));
    // Not awaited, since the logout can't finish until the held reply is released on the next
    // line; awaiting it here would block the test.
    await act(async () => void actions.logout());
    reply();
    await waitFor(() => expect(getState().auth.user).toBeNull());
    expect(storedTexts('Carpool')).toEqual(['Line 1', 'Line 2']);
    expect(screen.queryByText(/was not sent/)).toBeNull();
  });

  test.each([
    ['logout', false],
    ['endSession', true], // a reload of the sign-in page would lose it
  ] as const)('what was being typed before %s is there for the same user', async (end, isAsked) => {
    addRoom('Carpool');
    const { actions, openRoom, type } = await start();
    // Ends the running session before the next user signs in. The first call follows an explicit
    // end, so it also ends a session that is already over.
    const signIn = async (email: string) => {
      await act(async () => actions[end]());
      standIn.signIn(email);
      await act(() => actions.fetchMe());
      await openRoom('Carpool');
    };
    await openRoom('Carpool');
    await type('Half written');
    await act(async () => actions[end]());
    expect(asksBeforeLeaving()).toBe(isAsked);
    // Cy is a member of the same room, so the draft is kept by user and not just by room.
    await signIn('cy@example.com');
    expect(screen.queryByDisplayValue('Half written')).toBeNull();
    await signIn('ann@example.com');
    await screen.findByDisplayValue('Half written');
  });
});

describe('rooms', () => {
  // Without a typed name the room is called after its members, and the first line already names
  // them. With a typed name a second line has to say who joined.
  test.each([
    ['', 'Ann, Bob, Cy', ['"Ann, Bob, Cy" was created.']],
    ['Weekend', 'Weekend', ['"Weekend" was created.', 'Ann, Bob, Cy joined the room.']],
  ])('a room is created with the name "%s"', async (typed, name, lines) => {
    const { press } = await start();
    await press('Chat Rooms');
    await press('Add Chat Room');
    await fireEvent.changeText(await screen.findByLabelText('Room Name'), typed);
    // A name alone isn't enough; the button stays disabled until somebody has been ticked.
    expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled();
    // Cy is ticked before Bob, yet the expected name reads "Ann, Bob, Cy", so the order of ticking
    // doesn't show in it.
    await press(rowOf('Cy Diaz'));
    await press(/Bob Cole/);
    expect(screen.queryByText('Ann Baker')).toBeNull();
    // With "replyLost" the write takes effect but the app doesn't hear of it. The exact list of
    // lines at the end shows that trying again wrote nothing twice.
    standIn.failNext(/PATCH/, 'replyLost'); // its members are to get push messages all the same
    await press('SAVE');
    await screen.findByText(name);

    const ids = ['ann', 'bob', 'cy'].map(idOf);
    await waitFor(() => expect(sentBodies('POST', /topics\/chat_/)).toEqual([ids]));
    const [roomId = ''] = Object.keys(chat.get('rooms')!);
    const room = { _id: roomId, name, createdAt: expect.any(Number), updatedAt: expect.any(Number) };
    expect(chat.get(`rooms/${roomId}`)).toMatchObject({ ...room, members: { [ids[1]!]: { name: 'Bob Cole' } } });
    // A new room counts as unread for those added to it, which gives Bob a counter of 1. Later
    // tests build on that starting value.
    expect([entry('bob', roomId), counter('bob')]).toEqual([{ ...room, badge: true }, 1]);
    expect(storedTexts(roomId)).toEqual(lines);
  });

  // As in a form that is continued after a new sign-in.
  test.each(['error', 'loading'] as const)(
    'a room is saved although the chat isn’t signed in yet (%s)',
    async (state) => {
      if (state === 'error') standIn.failNext(/signInWithCustomToken/, 'offline');
      // Holds the reply to the sign-in. For "error" it is released before the form opens, so that
      // the failure is there; for "loading" it is released after SAVE, so the room is saved while
      // the sign-in is still pending.
      const signIn = standIn.holdNext(/signInWithCustomToken/);
      const { getState, open, press } = await start();
      if (state === 'error') signIn();
      await waitFor(() => expect(getState().chatSession[state]).toBeTruthy());
      await open('addChatRoom');
      await press(/Bob Cole/);
      await press('SAVE');
      signIn();
      await waitFor(() => expect(Object.values(chat.get('rooms') ?? {})).toMatchObject([{ name: 'Ann, Bob' }]));
    },
  );

  test('who is ticked gets into the room, also while the list of members can’t be loaded', async () => {
    const { back, open, press, getState } = await start();
    await open('addChatRoom');
    await press(/Bob Cole/);
    await back();
    standIn.failNext(/GET .*teamMembersWithAccount/, 'offline');
    await press('Continue');
    // Waits for the load to have failed, because SAVE has to be pressed while there is no fresh
    // list to check the ticks against.
    await waitFor(() => expect(getState().teamMembersWithAccount.error).toBeTruthy());
    await press('SAVE');
    await waitFor(() => expect(Object.values(chat.get('rooms') ?? {})).toMatchObject([{ name: 'Ann, Bob' }]));
  });

  test('who has left the team since the tick gets into no room', async () => {
    const { open, press, actions } = await start();
    await open('addChatRoom');
    await press(/Dee Evans/);
    // Dee is taken off the team behind the app's back. The next fetch drops her tick, and as it
    // was the only one, SAVE becomes disabled again.
    store.remove('members', { teamId: teamId(), userId: idOf('dee') });
    await act(() => actions.fetchTeamMembersWithAccount());
    expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled();
    await press(/Bob Cole/);
    // A refused fetch is no proof that anyone has left, so Bob's tick has to outlast it. The name
    // "Ann, Bob" then shows that he is in and Dee isn't.
    standIn.refuseNext(/teamMembersWithAccount/, 503);
    await act(() => actions.fetchTeamMembersWithAccount());
    await press('SAVE');
    await waitFor(() => expect(Object.values(chat.get('rooms') ?? {})).toMatchObject([{ name: 'Ann, Bob' }]));
  });

  test('a room’s picker leaves the list of the one beneath it alone', async () => {
    addRoom('Carpool');
    const { back, open, press, choose } = await start();
    await open('addChatRoom');
    await press(/Dee Evans/);
    // The push opens the room on top of the unfinished form, so two pickers exist at once, each
    // with its own ticks.
    await act(async () => tapPush({ teamId: String(teamId()), type: 'chats', id: 'Carpool' }));
    await choose('Select Members');
    // Waits until the upper picker has its list. Going back earlier would not show whether loading
    // it disturbs the one beneath.
    await screen.findByRole('button', { name: /Eve Ford/ });
    // Two steps back: from the picker to the room, and from the room to the form.
    await back();
    await back();
    expect(await screen.findByRole('button', { name: /Dee Evans/ })).toBeSelected();
  });

  test('who is ticked and unticked for a room can be gone on with once it has closed, until it is saved', async () => {
    addRoom('Carpool');
    const { back, openRoom, press, choose } = await start();
    await openRoom('Carpool');
    await choose('Select Members');
    await press(/Dee Evans/);
    // Bob is already in the room, so pressing him takes his tick away and would remove him on
    // saving. The second press further down restores it.
    await press(/Bob Cole/);
    await back();
    await choose('Select Members');
    expect(await screen.findByRole('button', { name: /Dee Evans/ })).toBeSelected();
    await press(/Bob Cole/); // he stays after all
    await back();
    await back();
    await press('Continue');
    await press('SAVE');
    // Dee was ticked before the picker closed and Bob was ticked again after it reopened, so the
    // saved result has to combine both visits.
    await waitFor(() => expect(['bob', 'dee'].map((it) => !!entry(it, 'Carpool'))).toEqual([true, true]));
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  });

  test('so can who is marked to be removed from it', async () => {
    addRoom('Carpool');
    const { back, openRoom, press, choose } = await start();
    async function openMembers() {
      await openRoom('Carpool');
      await choose('Chat Members');
    }
    await openMembers();
    await press(rowOf('Cy Diaz'));
    await back();
    await back();
    await press('Continue');
    expect(await screen.findByRole('button', { name: rowOf('Cy Diaz') })).toBeSelected();
    await back();
    await openMembers();
    // Opened from the room, the list starts without marks, unlike when it is reached through
    // "Continue". This press therefore marks Cy; if the earlier mark had been carried over, it
    // would unmark him and DELETE would not remove him.
    await press(rowOf('Cy Diaz'));
    await press('DELETE');
    await waitFor(() => expect(entry('cy', 'Carpool')).toBeFalsy());
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  });

  test('but only as long as one is in that room', async () => {
    addRoom('Carpool');
    const { back, openRoom, press, choose } = await start();
    await openRoom('Carpool');
    await choose('Chat Members');
    await press(rowOf('Cy Diaz'));
    await back();
    await back();
    // Ann loses the room while "Continue" is still on offer. Following it leads to the notice, and
    // after that it isn't offered again.
    await act(async () => removeAnn('Carpool'));
    await press('Continue');
    await screen.findByText(/has been deleted or you have already left/);
    await back();
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  });

  test('a manager renames a room and changes its members; deleting it leaves nothing', async () => {
    addRoom('Carpool');
    const { user, press, choose } = await start();
    await press(/^Chat Rooms/);
    await press(rowOf('Carpool'));
    await choose('Edit Room');
    await fireEvent.changeText(await screen.findByDisplayValue('Carpool'), 'Drivers');
    await press('SAVE');
    await screen.findByRole('heading', { name: 'Drivers' });

    await choose('Select Members');
    // Ticks a whole group at once. Pressing Bob afterwards takes him out again, which is why the
    // lines below report eight who joined, four by name and "+4", and one who was removed.
    await user.press(await screen.findByRole('checkbox', { name: 'Player' }));
    await press(/Bob Cole/);
    await press('SAVE');
    await screen.findByText('Dee, Eve, Fay, Gus, +4 joined the room.');
    await screen.findByText('Bob was removed from the room.');
    await choose('Chat Members');
    await press(rowOf('Cy Diaz'));
    await press(rowOf('Dee Evans'));
    standIn.failNext(/PATCH/, 'replyLost'); // these are to get no more
    await press('DELETE');
    // One request per change, with everybody it removes: first Bob alone, then Cy and Dee
    // together. The second is sent although the reply to its change was lost.
    await waitFor(() => expect(sentBodies('DELETE', /topics/)).toEqual([[idOf('bob')], [idOf('cy'), idOf('dee')]]));
    expect(['bob', 'cy', 'eve'].map((it) => entry(it, 'Carpool')?.name)).toEqual([undefined, undefined, 'Drivers']);

    await press('Close');
    await press('Close');
    // Deletes the row through its accessibility action instead of a visible button.
    await fireEvent(await screen.findByRole('button', { name: rowOf('Drivers') }), 'accessibilityAction');
    await press('OK');
    await screen.findByText('You have no chat rooms');
    // The room was renamed, but its id is still "Carpool" and is part of every path to it.
    // Searching the whole tree for the id thus finds leftovers under rooms, messages and users
    // alike.
    await waitFor(() => expect(JSON.stringify(chat.tree)).not.toContain('Carpool'));
  });

  test('what a new room is told waits for it, also if it can only be created later', async () => {
    const { actions, getState, open, press } = await start();
    await press('Chat Rooms');
    await open('addChatRoom');
    await press(/Bob Cole/);
    // A write is given up after three refused attempts, so three are lined up. The hold below
    // keeps the first answer back, which leaves time to open the room and write in it before its
    // creation has failed.
    for (let i = 0; i < 3; i++) standIn.refuseNext(/PATCH/, 503);
    const fail = standIn.holdNext(/PATCH/);
    await press('SAVE');
    await press(rowOf('Ann, Bob'));
    await screen.findByLabelText('Type a message...');
    // Typed there, it would make the SDK log that nobody may type yet.
    await act(async () => void actions.setChatDraft(getState().chatOutbox.data[0]!.room._id, 'Line 1'));
    await press('Send');
    fail();
    await screen.findByText('The message “Line 1” was not sent.');
    await press('Retry'); // the room's, which is the later message
    await press('Not sent. Tap to retry.');
    await screen.findByLabelText('Sent');
  });

  test('who leaves a room leaves what was typed and not sent there', async () => {
    addRoom('Carpool');
    const picture = { path: 'data:image/png;base64,AAAA', filename: 'car.png', mime: 'image/png' };
    jest.mocked(pickPictures).mockResolvedValue([picture as never]);
    const { getState, openRoom, choose, press, type } = await start();
    await openRoom('Carpool');
    // A single refusal is enough to make an upload fail, whereas a write to the database takes
    // three.
    standIn.refuseNext(/POST \/1\/chats/);
    await press('Attach');
    await press('Choose Photo');
    await screen.findByText('Not sent. Tap to retry.');
    await type('Half a sen');
    expect(asksBeforeLeaving()).toBe(true);
    jest.spyOn(console, 'warn').mockImplementationOnce(() => {}); // the SDK logs that nobody types there any more
    await choose('Leave Chat');
    await press('OK');
    // Leaving has to clear the failed picture and the draft. Either one could no longer be sent,
    // and would keep the app asking before the page is left.
    await waitFor(() => expect(getState().chatOutbox.data).toEqual([]));
    expect(asksBeforeLeaving()).toBe(false);
  });

  test('"Retry" brings back neither an older name nor who was added and removed since', async () => {
    addRoom('Carpool');
    const { openRoom, choose, press } = await start();
    await openRoom('Carpool');
    const fail = () => {
      for (let i = 0; i < 3; i++) standIn.refuseNext(/PATCH/, 503);
    };
    const rename = async (name: string) => {
      await choose('Edit Room');
      await fireEvent.changeText(await screen.findByDisplayValue('Carpool'), name);
      await press('SAVE');
    };
    const add = async (...names: string[]) => {
      await choose('Select Members');
      for (const name of names) await press(new RegExp(name));
      await press('SAVE');
    };
    fail();
    await rename('Drivers');
    await screen.findByText('“Drivers” was not saved.');
    await rename('Riders');
    await screen.findByRole('heading', { name: 'Riders' });
    // A newer name that was saved makes the notice about "Drivers" obsolete. If it stayed, its
    // "Retry" would put the older name back.
    await waitFor(() => expect(screen.queryByText('“Drivers” was not saved.')).toBeNull());

    fail();
    await add('Dee Evans', 'Eve Ford');
    await screen.findByText('The members of “Riders” were not changed.');
    // Dee is added by a change of her own and removed again, while the failed change with Dee and
    // Eve is still open. "Retry" may then apply only what nothing newer has overruled, which is
    // Eve.
    await add('Dee Evans');
    await screen.findByText('Dee joined the room.');
    await choose('Chat Members');
    await press(rowOf('Dee Evans'));
    await press('DELETE');
    await waitFor(() => expect(entry('dee', 'Carpool')).toBeNull());
    await press('Retry');
    // Eve's entry is the sign that the retry has gone through; only then does Dee's absence mean
    // anything.
    await waitFor(() => expect(entry('eve', 'Carpool')).toBeTruthy());
    expect(entry('dee', 'Carpool')).toBeNull();
  });

  test('who joins or leaves while a change is on its way keeps nobody’s message back, and is in or out', async () => {
    addRoom('Carpool');
    const { actions, openRoom, say } = await start();
    await openRoom('Carpool');
    // Writes both records of a membership, as another member's app would. With null for the
    // member, the && passes null on, so the same call removes somebody.
    const setMember = (name: string, member: object | null) => {
      chat.put(`rooms/Carpool/members/${idOf(name)}`, member as never);
      chat.put(`users/${idOf(name)}/rooms/Carpool`, member && ({ _id: 'Carpool', name: 'Carpool' } as never));
    };
    // The app reads the member list before it sends. Holding that reply lets Cy leave after the
    // list was read, so the app goes on with a list that still names him.
    const readBefore = standIn.holdNext(/GET .*members/);
    await say('Line 1');
    setMember('cy', null);
    readBefore();
    await screen.findByLabelText('Sent');

    const dee = { _id: idOf('dee'), name: 'Dee Evans', avatar: '' };
    const readAgain = standIn.holdNext(/GET .*members/);
    const removal = actions.removeChatMembers({ _id: 'Carpool', name: 'Carpool' }, [dee]);
    // Dee may join only after the list has been read, or the removal would simply find her in it.
    // The last recorded call shows that the read has been made.
    await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/GET .*members/));
    setMember('dee', dee);
    await act(async () => {
      readAgain();
      await removal;
    });
    // Checks both records, because a change based on the stale list could delete one and leave the
    // other.
    expect([entry('dee', 'Carpool'), chat.get(`rooms/Carpool/members/${dee._id}`)]).toEqual([null, null]);
  });

  test('a change to a room that is gone by then can’t be tried again', async () => {
    addRoom('Carpool');
    const { openRoom, choose, press } = await start();
    await openRoom('Carpool');
    await choose('Chat Members');
    await press(rowOf('Cy Diaz'));
    const reconnect = standIn.dropSockets();
    await press('DELETE');
    // Ann is removed while the deletion waits for a connection, so the app can't know of it until
    // the sockets are back.
    removeAnn('Carpool');
    reconnect();
    // Reconnecting and failing take longer than the default wait, hence the longer limit. It
    // belongs in the third argument; the second is for options of the text match.
    await screen.findByText('The members of “Carpool” were not changed.', undefined, { timeout: 9000 });
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });

  test('the new name of a room that somebody else has deleted can still be read', async () => {
    addRoom('Carpool');
    const { openRoom, choose, press } = await start();
    await openRoom('Carpool');
    await choose('Edit Room');
    await fireEvent.changeText(await screen.findByDisplayValue('Carpool'), 'Drivers');
    // The open form has to survive the loss of its room, otherwise the typed name would vanish
    // with it.
    await act(async () => removeAnn('Carpool'));
    await screen.findByDisplayValue('Drivers');
    await press('SAVE');
    // The name can't be saved to a room that Ann is no longer in, but "Edit" brings back the form
    // with what she typed.
    await press('Edit');
    await screen.findByDisplayValue('Drivers');
  });

  test('the last of several new names counts, also without a connection; an untouched name undoes no other', async () => {
    addRoom('Carpool');
    const { openRoom, choose, press } = await start();
    await openRoom('Carpool');
    const rename = async (from: string, to: string) => {
      await choose('Edit Room');
      await fireEvent.changeText(await screen.findByDisplayValue(from), to);
      await press('SAVE');
      await screen.findByRole('heading', { name: to });
    };
    const reconnect = standIn.dropSockets();
    await rename('Carpool', 'Drivers');
    await rename('Drivers', 'Riders');
    // The third name equals the first. A queue that took it for a duplicate and dropped it would
    // end with "Riders".
    await rename('Riders', 'Drivers');
    reconnect();
    await waitFor(() => expect(entry('bob', 'Carpool')!.name).toBe('Drivers'));

    await choose('Edit Room');
    await screen.findByDisplayValue('Drivers');
    // Somebody else renames the room while the form still shows "Drivers". SAVE without typing
    // must not write that old value back over "Bus".
    await act(async () => chat.put(`users/${idOf('ann')}/rooms/Carpool/name`, 'Bus'));
    await press('SAVE');
    await screen.findByRole('heading', { name: 'Bus' });
  });

  test('where only administrators manage rooms, a member can just look and leave', async () => {
    store.update('teams', store.rows('teams')[0]!, { manageChatRoom: 'administrator' });
    addRoom('Carpool');
    const { press } = await start('bob');
    await press(/^Chat Rooms/);
    await screen.findByText('Carpool');
    expect(screen.queryByRole('button', { name: /^(Add|Delete|Settings)$/ })).toBeNull();
    await press(rowOf('Carpool'));
    await press('More actions');
    expect(screen.queryByText(/^(Edit Room|Select Members)$/)).toBeNull();
    await press('Leave Chat');
    await press('OK');
    await screen.findByText('You have no chat rooms');
    // The line about leaving is stored even though its author has no access afterwards, so it has
    // to be written no later than the removal itself.
    await waitFor(() => expect(storedTexts('Carpool')).toEqual(['Bob left the room.']));
    expect([entry('bob', 'Carpool'), chat.get(`rooms/Carpool/members/${idOf('bob')}`)]).toEqual([null, null]);
  });

  test('an administrator lets members manage rooms, and reports a room to the help desk', async () => {
    addRoom('Carpool');
    const { press, choose } = await start();
    await press(/^Chat Rooms/);
    await press('Settings');
    await press(/Administrator$/);
    await fireEvent.press(await screen.findByText('Member'));
    // The pattern asks for something before "Member", so it matches the settings row with its new
    // value and not the option "Member" that was just pressed.
    await screen.findByRole('button', { name: /.+Member$/ });
    await press('SAVE');
    await waitFor(() => expect(store.rows('teams')[0]!.manageChatRoom).toBe('member'));

    await press(rowOf('Carpool'));
    await choose('Report an issue');
    await fireEvent.changeText(await screen.findByPlaceholderText(/^If you have problem/), 'Rude');
    await press('SEND');
    await press('OK');
    await screen.findByText('Report completed');
    // Only the values of the ticket's fields are compared, regardless of their order or of further
    // fields.
    const values = sentBodies('POST', /tickets/)[0].ticket.custom_fields.map((it: { value: unknown }) => it.value);
    expect(values).toEqual(expect.arrayContaining(['chat', 'chat : Carpool']));
  });

  test('who is removed while offline brings nothing back by typing or writing', async () => {
    addRoom('Carpool');
    const { openRoom, say, back, press, getState } = await start();
    jest.spyOn(console, 'warn').mockImplementationOnce(() => {}); // the SDK logs the refusal
    await openRoom('Carpool');
    const reconnect = standIn.dropSockets();
    // The app is offline and doesn't notice the removal, so it still accepts typing, a message and
    // a picture for the room.
    removeAnn('Carpool');
    await say('Wait for me');
    const picture = { path: 'data:image/png;base64,AAAA', filename: 'car.png', mime: 'image/png' };
    jest.mocked(pickPictures).mockResolvedValueOnce([picture as never]);
    await press('Attach');
    await press('Choose Photo');
    await waitFor(() => expect(getState().chatOutbox.data).toHaveLength(2));
    reconnect();
    await screen.findByText('The message “Wait for me” was not sent.');
    await waitFor(() => expect(getState().chatOutbox.data).toEqual([]));
    // Bob's counter stays at 1, which comes from the creation of the room; a refused message must
    // not raise it.
    expect([stored('Carpool'), counter('bob')]).toEqual([[], 1]);
    await back();
    await press(/^Chat Rooms/);
    await screen.findByText('You have no chat rooms');
    // The typing flag lies below the member's node in the room. Writing it after the removal would
    // create that node anew and make Ann look like a member again.
    expect(chat.get(`rooms/Carpool/members/${idOf('ann')}`)).toBeNull();
  });

  test('who opens a room before they are added to it sees it as soon as they are', async () => {
    addRoom('Carpool', ['bob', 'cy'], 1);
    const { open } = await start();
    // Uses open because the input field that openRoom waits for doesn't appear before Ann is a
    // member.
    await open('chatMessages', { roomId: 'Carpool' });
    await screen.findByText(/has been deleted or you have already left/);
    await act(async () => {
      chat.put(`rooms/Carpool/members/${idOf('ann')}`, { _id: idOf('ann'), name: 'Ann Baker' });
      chat.put(`users/${idOf('ann')}/rooms/Carpool`, { _id: 'Carpool', name: 'Carpool' });
    });
    await screen.findByText('Line 1');
  });

  test('who was removed since a message has failed can’t go on trying', async () => {
    addRoom('Carpool');
    jest.spyOn(console, 'warn').mockImplementationOnce(() => {}); // the SDK logs that nobody types there any more
    const { getState, openRoom, say, press } = await start();
    await openRoom('Carpool');
    for (let i = 0; i < 3; i++) standIn.refuseNext(/PATCH/, 503);
    await say('Line 1');
    await screen.findByRole('button', { name: 'Retry' });
    // The removal comes after the failure, so "Retry" is still on screen. Pressing it must end in
    // a final refusal that empties the outbox and offers no further attempt.
    removeAnn('Carpool');
    await press('Retry');
    await waitFor(() => expect(getState().chatOutbox.data).toEqual([]));
    await screen.findByText('The message “Line 1” was not sent.');
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });

  test('a room that a push opens over another gets the messages, and the covered one stays unread', async () => {
    addRoom('Lower');
    addRoom('Upper');
    const { openRoom, say, back } = await start();
    await openRoom('Lower');
    await act(async () => tapPush({ teamId: String(teamId()), type: 'chats', id: 'Upper' }));
    await screen.findByRole('heading', { name: 'Upper' });
    bobSays('Lower', 'Meanwhile');
    await say('For above');
    await waitFor(() => expect(storedTexts('Upper')).toEqual(['For above']));
    // The lower room is still mounted and may get the message, but it can't be seen, so it must
    // not mark the message as received.
    expect(stored('Lower')[0]!.received).toBeUndefined();
    await back();
    await say('For below');
    // Once the lower room is on top again, it marks Bob's message and takes the new text, which
    // must not end up in the upper room.
    await waitFor(() => expect(stored('Lower')).toMatchObject([{ received: true }, { text: 'For below' }]));
  });
});

describe('messages', () => {
  test('a message updates the members’ entries and counters, and asks for one push', async () => {
    addRoom('Carpool', undefined, 2);
    // Marks the room as read for Bob without touching his counter, so the message has to set the
    // badge again. His counter goes from 1, for the new room, to 2.
    chat.put(`users/${idOf('bob')}/rooms/Carpool/badge`, false);
    const { openRoom, say } = await start();
    await openRoom('Carpool');
    await say('Hello');
    await screen.findByLabelText('Sent');
    // Opening the room marks Bob's two messages as received. Ann's own carries no mark, as nobody
    // else has opened the room.
    expect(stored('Carpool').map(({ received }) => received)).toEqual([true, true, undefined]);
    // Two messages in a row by the same author show the name once.
    expect(screen.getAllByText('Bob Cole')).toHaveLength(1);
    expect(['ann', 'bob'].map((it) => [entry(it, 'Carpool'), counter(it)])).toMatchObject([
      [{ lastMessage: 'Ann: Hello', badge: false }, 0],
      [{ lastMessage: 'Ann: Hello', badge: true }, 2],
    ]);
    const userIds = [idOf('bob'), idOf('cy')];
    expect(sentBodies('POST', /fcmsToUsers/)).toEqual([
      { userIds, title: 'Carpool', message: 'Ann: Hello', destinationObject: 'chats', destinationId: 'Carpool' },
    ]);
    expect(subscribeToTopic).toHaveBeenCalledWith('chat_Carpool');
  });

  test('a double tap on Send is one message', async () => {
    addRoom('Carpool');
    const { openRoom, type } = await start();
    await openRoom('Carpool');
    await type('Line 1');
    // Takes the handler out once, so that both taps run the same function from the same render.
    // Two calls of press would find the button again in between, possibly after the field was
    // emptied.
    const { onClick } = screen.getByRole('button', { name: 'Send' }).props;
    await act(async () => {
      onClick({ stopPropagation() {} });
      onClick({ stopPropagation() {} });
    });
    await screen.findByLabelText('Sent');
    // A second message would arrive a little later than the first, so the count is taken once
    // nothing is under way any more.
    await untilQuiet();
    expect(storedTexts('Carpool')).toEqual(['Line 1']);
  });

  test('typing is reported until a pause, or until the room closes; a flag from before it was opened isn’t shown', async () => {
    const flag = (name: string) => `rooms/Carpool/members/${idOf(name)}/isTyping`;
    addRoom('Carpool');
    // Bob's flag is set before the room opens and Cy's after. The text "Cy is typing..." matches
    // as a whole, so it also shows that Bob isn't named.
    chat.put(flag('bob'), true);
    const { back, openRoom, type } = await start();
    await openRoom('Carpool');
    chat.put(flag('cy'), true);
    await screen.findByText('Cy is typing...');
    await type('H');
    await waitFor(() => expect(chat.get(flag('ann'))).toBe(true));
    chat.put(flag('cy'), false);
    // Nothing more is typed after "H", so the flag goes back to false by itself after a pause.
    await waitFor(() => expect(chat.get(flag('ann'))).toBe(false));
    expect(screen.queryByText(/is typing/)).toBeNull();

    await type('He');
    await waitFor(() => expect(chat.get(flag('ann'))).toBe(true));
    await back();
    await waitFor(() => expect(chat.get(flag('ann'))).toBe(false));

    await openRoom('Carpool');
    await type('Hel');
    await waitFor(() => expect(chat.get(flag('ann'))).toBe(true));
    // Cuts the connection and restores it at once. The flag is gone without a wait, and null
    // rather than false, so it is the database that removes it when the connection ends, not the
    // app.
    standIn.dropSockets()(); // as when the app is closed
    expect(chat.get(flag('ann'))).toBeNull();
  });

  test('what is typed in a room stays when the room closes', async () => {
    addRoom('Carpool');
    addRoom('Parents');
    const { openRoom, type, back } = await start();
    await openRoom('Carpool');
    await type('Half a sen');
    await back();
    await openRoom('Parents');
    expect(screen.queryByDisplayValue('Half a sen')).toBeNull();
    await back();
    await openRoom('Carpool');
    await screen.findByDisplayValue('Half a sen');
  });

  test('after a lost reply and a time offline, every message is there once, and the late one is the newest', async () => {
    addRoom('Carpool');
    const { openRoom, say, press } = await start();
    await openRoom('Carpool');
    standIn.failNext(/PATCH/, 'replyLost');
    const loseReply = standIn.holdNext(/PATCH/);
    await say('Line 1');
    await waitFor(() => expect(storedTexts('Carpool')).toEqual(['Line 1']));
    const reconnect = standIn.dropSockets();
    loseReply();
    await say('Line 99');
    expect(screen.getAllByLabelText('Sending')).toHaveLength(2);
    const others = Array.from({ length: 22 }, (_, i) => `Line ${i + 2}`);
    for (const line of others) bobSays('Carpool', line);
    await screen.findByText(/^No connection/);
    reconnect();
    await press(/^No connection/);
    await waitFor(() => expect(sentBodies('POST', /fcmsToUsers/)).toHaveLength(2));
    expect(storedTexts('Carpool')).toEqual(['Line 1', ...others, 'Line 99']);
    expect(counter('bob')).toBe(3); // the room and two messages
    await waitFor(() => expect(screen.queryByLabelText('Sending')).toBeNull());
    expect(shownLines()[0]).toBe('Line 99');
  });

  test('the unread count ends once push messages have led to every unread room', async () => {
    addRoom('Carpool');
    addRoom('Parents');
    const { back } = await start();
    // The second value is the counter expected after reading that room. It stays at 2 while
    // another room is unread and drops to 0 with the last one, so it isn't counted down room by
    // room.
    for (const [id, left] of [
      ['Carpool', 2],
      ['Parents', 0],
    ] as const) {
      await act(async () => tapPush({ teamId: String(teamId()), type: 'chats', id }));
      await screen.findByRole('heading', { name: id });
      await waitFor(() => expect([entry('ann', id)!.badge, counter('ann')]).toEqual([false, left]));
      await back();
    }
  });

  test('what was waiting when the app was closed is sent in order, once its author is back', async () => {
    addRoom('Carpool');
    const picture = { path: 'data:image/png;base64,AAAA', filename: 'car.png', mime: 'image/png' };
    jest.mocked(pickPictures).mockResolvedValue([picture as never]);
    const first = await start();
    await first.openRoom('Carpool');
    const attach = async () => {
      await first.press('Attach');
      await first.press('Choose Photo');
    };
    standIn.refuseNext(/POST \/1\/chats/);
    await attach();
    await screen.findByText('Not sent. Tap to retry.');
    expect(asksBeforeLeaving()).toBe(true); // a browser loses the picture with the page
    const reconnect = standIn.dropSockets();
    await first.say('Line 1');
    await attach();
    await waitFor(() => expect(screen.getAllByLabelText('Sending')).toHaveLength(2));
    await first.say('Line 2');
    // Not awaited, because without a connection the change can't finish; it has to wait in the
    // outbox like the messages.
    await act(async () => void first.actions.renameChatRoom('Carpool', 'Drivers'));
    await screen.findByRole('heading', { name: 'Drivers' });
    await screen.unmount();
    reconnect();

    await start('cy');
    // The count in the label shows that Cy's chat is signed in. Only from then on could Ann's
    // waiting messages have gone out under his name.
    await screen.findByRole('button', { name: /^Chat Rooms: \d/ });
    await screen.unmount();
    expect(stored('Carpool')).toEqual([]);

    // Forgets what the closed app had registered, so the check at the end asks just the one that
    // is running now.
    jest.mocked(askBeforeLeaving).mockClear();
    const { openRoom } = await start();
    await waitFor(() => expect(entry('bob', 'Carpool')!.name).toBe('Drivers'));
    await waitFor(() => expect(stored('Carpool')).toHaveLength(4));
    // Pictures and texts are compared apart, since an upload holds back no text and their order
    // among each other isn't fixed. The four messages are one picture, two lines and the line
    // about the new name.
    const [pictures, texts] = [true, false].map((isPicture) =>
      stored('Carpool').filter((it) => !!it.file === isPicture),
    );
    expect(pictures).toMatchObject([{ file: { name: 'car.png' } }]);
    expect(texts!.map(({ text }) => text)).toEqual(['Line 1', 'Line 2', 'Room name was updated to "Drivers".']);
    await openRoom('Carpool');
    // The picture that had already failed isn't sent by itself after the restart; it waits for a
    // tap.
    await screen.findByText('Not sent. Tap to retry.');
    expect(asksBeforeLeaving()).toBe(false);
  });

  test('a slow picture holds back no text', async () => {
    addRoom('Carpool');
    const picture = { path: 'data:image/png;base64,AAAA', filename: 'car.png', mime: 'image/png' };
    jest.mocked(pickPictures).mockResolvedValue([picture as never]);
    const { openRoom, press, say } = await start();
    await openRoom('Carpool');
    const upload = standIn.holdNext(/POST \/1\/chats/);
    await press('Attach');
    await press('Choose Photo');
    await say('Line 1');
    await waitFor(() => expect(storedTexts('Carpool')).toEqual(['Line 1']));
    upload();
    await waitFor(() => expect(stored('Carpool')).toHaveLength(2));
  });

  test('without a connection, a room that was read before opens, and a new one can be written in', async () => {
    addRoom('Carpool', undefined, 1);
    const { openRoom, back, press, say } = await start();
    await openRoom('Carpool');
    await screen.findByText('Line 1');
    await back();
    const reconnect = standIn.dropSockets();
    await openRoom('Carpool');
    await screen.findByText('Line 1');
    await back();

    await press(/^Chat Rooms/);
    await press('Add');
    await fireEvent.changeText(await screen.findByLabelText('Room Name'), 'Weekend');
    await press(/Bob Cole/);
    await press('SAVE');
    await press(rowOf('Weekend'));
    await say('Line 2');
    // The new room can be opened and written in while the database knows nothing of it yet.
    expect(Object.keys(chat.get('rooms')!)).toEqual(['Carpool']);
    reconnect();
    await screen.findByLabelText('Sent', undefined, { timeout: 9000 });
    const [roomId = ''] = Object.keys(chat.get('rooms')!).filter((id) => id !== 'Carpool');
    // Name and last message in the same entry show that the room was created first and the message
    // added to it afterwards.
    expect(entry('bob', roomId)).toMatchObject({ name: 'Weekend', lastMessage: 'Ann: Line 2' });
  });

  test('a room that is opened offline says so; after a long outage a waiting message goes out soon', async () => {
    addRoom('Carpool');
    addRoom('Parents');
    const { openRoom, open, back, say } = await start();
    await openRoom('Carpool');
    const timeout = jest.replaceProperty(appConstants, 'TIMEOUT', 2000 as never);
    // Math.random normally stays below 1, so a value of 300 stretches a delay that is multiplied
    // by it several hundred times. It is restored once the connection is reported lost, before
    // other code can draw on it.
    const backoff = jest.spyOn(Math, 'random').mockReturnValue(300); // the SDK now waits for minutes
    const reconnect = standIn.dropSockets();
    await screen.findByText(/^No connection/);
    backoff.mockRestore();
    await say('Line 1');
    await back();
    await open('chatMessages', { roomId: 'Parents' });
    await screen.findByText(/^No connection/);
    reconnect();
    // Eight seconds are far less than the SDK's own delay by now, so the app has to bring about
    // the new connection itself.
    await waitFor(() => expect(storedTexts('Carpool')).toEqual(['Line 1']), { timeout: 8000 });
    timeout.restore();
  });

  test('a new message pushes out none that may be in view', async () => {
    addRoom('Carpool', undefined, 20);
    const { openRoom } = await start();
    await openRoom('Carpool');
    await screen.findByText('Line 20');
    bobSays('Carpool', 'Line 21');
    await screen.findByText('Line 21');
    await untilQuiet();
    expect(shownLines()).toContain('Line 1');
  });

  test('a long room is read a page at a time, and closing it leaves no listener', async () => {
    addRoom('Carpool', undefined, 45);
    const { openRoom, press, back } = await start();
    // Messages are marked as received when they are loaded, so counting the marks tells how far
    // back the room has been read.
    const read = () => stored('Carpool').filter(({ received }) => received).length;
    await openRoom('Carpool');
    await waitFor(() => expect(read()).toBe(20));
    await press('Load Earlier Messages');
    await waitFor(() => expect(read()).toBe(40));
    bobSays('Carpool', 'Line 46');
    await screen.findByText('Line 46');
    await press('Load Earlier Messages');
    await waitFor(() => expect(read()).toBe(46));
    expect(screen.queryByText('Load Earlier Messages')).toBeNull();
    await back();
    await waitFor(() => expect(chat.listeners()).toEqual([`users/${idOf('ann')}`]));
  });

  test('a failed upload and a refused message say so, stay, and can be sent again', async () => {
    addRoom('Carpool', ['ann']);
    // Unlike the "car.png" of other tests, this name contains a space. Both the notice and the
    // stored message call the file "file.png".
    const picture = { path: 'data:image/png;base64,AAAA', filename: 'my car.png', mime: 'image/png' };
    jest.mocked(pickPictures).mockResolvedValue([picture as never]);
    const { openRoom, press, say } = await start();
    await openRoom('Carpool');
    standIn.refuseNext(/POST \/1\/chats/);
    await press('Attach');
    await press('Choose Photo');
    await screen.findByText('The file “file.png” was not sent.');
    // The message is written after the upload, so a failed upload leaves no message that points to
    // a missing picture.
    expect(stored('Carpool')).toEqual([]);
    await press('Not sent. Tap to retry.');
    await screen.findByLabelText('Sent');
    const url = expect.stringMatching(/^media:/);
    expect(stored('Carpool')).toMatchObject([{ image: url, file: { name: 'file.png', type: 'image/png', url } }]);

    // A refusal with 401 also takes three attempts before the message counts as not sent.
    for (let i = 0; i < 3; i++) standIn.refuseNext(/PATCH/, 401);
    await say('Line 1');
    await screen.findByText('The message “Line 1” was not sent.');
    expect(shownLines()).toEqual(['Line 1']);
    await press('Retry');
    await waitFor(() => expect(screen.getAllByLabelText('Sent')).toHaveLength(2));
    expect(sentBodies('POST', /fcmsToUsers/)).toEqual([]); // nobody else is in the room
  });

  test('a failed message that was deleted can’t be sent again', async () => {
    addRoom('Carpool');
    const { user, openRoom, say, press } = await start();
    await openRoom('Carpool');
    for (let i = 0; i < 3; i++) standIn.refuseNext(/PATCH/, 503);
    await say('Line 1');
    await screen.findByRole('button', { name: 'Retry' });
    await user.longPress(screen.getByText('Line 1'));
    await press('Delete Message');
    await waitFor(() => expect(shownLines()).toEqual([]));
    // The notice has to go with the message, or its "Retry" would send what the user has just
    // deleted.
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });

  test('a location is sent without what wasn’t measured, and opens a map; a failed reading says so', async () => {
    addRoom('Carpool');
    // NaN is how a missing heading is reported, and the database accepts no such value. The field
    // has to be left out, as the stored location below shows.
    const coords = { latitude: 35.5, longitude: 139.5, accuracy: 8, heading: Number.NaN };
    jest.mocked(requestForegroundPermissionsAsync).mockResolvedValue({ granted: true } as never);
    jest
      .mocked(getCurrentPositionAsync)
      .mockRejectedValueOnce(new Error())
      .mockResolvedValue({ coords } as never);
    const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue();
    const { openRoom, press } = await start();
    await openRoom('Carpool');
    // Goes through the same steps twice: the first reading is rejected, the second succeeds. That
    // one location is stored in the end shows that the failed reading sent nothing.
    for (const outcome of [
      () => screen.findByText('Your location was not sent.'),
      () => screen.findByLabelText('Sent'),
    ]) {
      await press('Attach');
      await press('Send Location');
      await outcome();
    }
    expect(stored('Carpool').map(({ location }) => location)).toEqual([
      { latitude: 35.5, longitude: 139.5, accuracy: 8 },
    ]);
    expect(entry('bob', 'Carpool')?.lastMessage).toBe('Ann sent a location.');
    await press('Open in maps');
    expect(openURL).toHaveBeenCalledWith('https://maps.google.com/?q=35.5,139.5');
  });

  test('any text can be copied, and only the user’s own deleted', async () => {
    addRoom('Carpool', undefined, 1);
    const { user, openRoom, say, press } = await start();
    await openRoom('Carpool');
    await say('Line 2');
    await user.longPress(await screen.findByText('Line 1'));
    expect(screen.queryByText('Delete Message')).toBeNull();
    await press('Copy Text');
    await waitFor(() => expect(setStringAsync).toHaveBeenCalledWith('Line 1'));
    await user.longPress(screen.getByText('Line 2'));
    await press('Delete Message');
    // Compares database and screen together, since the deleted line has to disappear from both
    // while Bob's stays.
    await waitFor(() => expect([storedTexts('Carpool'), shownLines()]).toEqual([['Line 1'], ['Line 1']]));
  });
});
