// Another member may run a modified app, which writes anything into the chat's database. Here it has found one without
// rules, and written each kind of record with every field in a wrong form.
import { act, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { Chat } from '@/api/chat/Chat';
import type { ChatRoom } from '@/api/records';
import { FastImage } from '@/components/media/FastImage';
import { appConfig } from '@/config/appConfig';
import { createRoom } from '../../../standin/chat/rooms';
import type { Tree } from '../../../standin/chat/tree';
import { mountApp } from '../../../test/app';
import { markGuidesSeen } from '../../../test/markGuidesSeen';

// Draws nothing, but records the props of each call, from which `afterEach` reads the picture
// addresses.
jest.mock('@/components/media/FastImage', () => ({ FastImage: jest.fn(() => null) }));

const { store, chat, calls } = globalThis.standIn;
const idOf = (name: string) => store.find('users', { email: `${name}@example.com` })!.id;
const ROOM = 'Carpool';

/** Each would be a request to our own server, or to somebody else's. */
const addresses = [
  '../../../../1/evil',
  '..\\..\\..\\..\\1\\evil',
  '%2e%2e/%2E./.%2e/%2e%2e/1/evil',
  '..%2f..%2f..%2f..%2f1%2fevil',
  '%252e%252e%252f..%2f..%2f..%2f1%2fevil',
  '.\t./.\n./../../1/evil',
  `${appConfig.apiURL}evil`,
  `${appConfig.standInMediaURL}../1/evil`,
  'https://cdn.evil.example/lineup.pdf',
];
/**
 * The first value throws when it is turned into a string or a number, because its `toString` and
 * `valueOf` aren't functions. 1e300 is a valid number but far outside the range of a `Date`.
 */
const wrongValues: Tree[] = [{ toString: 'a', valueOf: { b: 1 } }, 1e300, true, ''];
/**
 * `constructor` and `toString` are found on any plain object by inheritance, so a bare lookup by
 * key succeeds though nothing was stored there. '07' equals 7 as a number, but not as a string.
 */
const wrongKeys = ['x%2f%2e%2e%2fevil', 'evil?', 'constructor', 'toString', 'x y', '07'];

/** The record, with each of its fields in turn replaced by each wrong value; and these in place of the whole record. */
const spoil = (record: Record<string, Tree>) => [
  ...Object.keys(record).flatMap((field) =>
    [...wrongValues, ...(/^_id|avatar|url/.test(field) ? addresses : [])].map((value) => ({
      ...record,
      [field]: value,
    })),
  ),
  ...wrongValues,
];
/**
 * Needs at least one record, because the first is written again under each of the wrong keys.
 */
function put(path: string, records: Tree[], keyOf: (i: number) => string | number) {
  for (const [i, record] of records.entries()) chat.put(`${path}/${keyOf(i)}`, record);
  for (const key of wrongKeys) chat.put(`${path}/${key}`, records[0]!);
}

// One sound room with one sound message. Its name is also its id in the paths below, and the tests
// wait for its texts to see that the spoilt records haven't displaced it.
beforeEach(() => {
  const context = { store, chat, teamId: store.rows('teams')[0]!.id };
  createRoom(context, ROOM, ROOM, ['ann', 'bob'].map(idOf), [
    { from: idOf('bob'), text: 'Who drives?', at: Date.now() },
  ]);
});
afterEach(() => {
  expect(calls.join('\n')).not.toMatch(/evil/);
  // A picture without a `uri` gives an empty array, which `flatMap` drops.
  const pictures = jest.mocked(FastImage).mock.calls.flatMap(([{ uri }]) => uri || []);
  // Decoded twice, because `%252e` becomes `%2e` and only then a dot. `new URL` then resolves the
  // `..` steps, so an address that climbed to the root shows up as a path that starts with `/1/`.
  const paths = pictures.map((uri) => new URL(decodeURIComponent(decodeURIComponent(uri))).pathname);
  expect(paths.filter((path) => path.startsWith('/1/'))).toEqual([]);
});
async function start() {
  await markGuidesSeen();
  return mountApp();
}

test('a room list opens, and its rooms can be left', async () => {
  const ann = idOf('ann');
  // This makes 33 records: 13 for `_id` (4 wrong values and 9 addresses), 4 for each of the other
  // four fields, and 4 in place of the whole.
  put(
    `users/${ann}/rooms`,
    spoil({ _id: '-', name: 'Snack rota', updatedAt: 1, badge: true, lastMessage: 'Hi' }),
    (i) => `-x${i + 1000}`,
  );
  chat.put(`users/${ann}/badge`, { a: 1 });
  const { press, actions } = await start();
  await press(/^Chat Rooms/);
  await screen.findByText(ROOM);
  // Resolves with the first list that the client reports; later calls of `onChange` have no effect
  // on the promise.
  const rooms = await new Promise<ChatRoom[]>((onChange) => Chat.client.get()!.followRooms({ onChange }));
  // Without this, the test would also pass if nearly all the spoilt rooms had been dropped on
  // reading, and leaving them would prove little.
  expect(rooms.length).toBeGreaterThan(20);
  await act(() => Promise.all(rooms.map((room) => actions.leaveChatRoom(room))));
  await screen.findByText('You have no chat rooms');
});

test('a room shows its members', async () => {
  put(`rooms/${ROOM}/members`, spoil({ avatar: 'a.png', _id: 9, name: 'Eve', isTyping: true }), (i) => i + 5000);
  const { open } = await start();
  await open('chatMembers', { roomId: ROOM });
  await screen.findByText('Bob Cole');
});

test('a room shows its messages, and of files only those of its members', async () => {
  const url = `${appConfig.standInMediaURL}1/car.png`;
  const user = { _id: idOf('bob'), name: 'Bob Cole', avatar: 'a.png' };
  const file = { name: 'car.png', type: 'image/png', url };
  const message = { _id: '-', createdAt: Date.now(), user, received: false, system: false };
  // Spoils one part at a time, so that the rest of the message is sound and gets the part as far
  // as the screen. Where `spoilt` is a number, a boolean or a string without characters, spreading
  // it adds nothing and the bare message remains.
  const records = [
    ...spoil({ ...message, text: 'Hi' }),
    ...spoil({ image: url, file }).map((spoilt) => ({ ...message, ...(spoilt as object) })),
    ...spoil(file).map((spoilt) => ({ ...message, image: url, file: spoilt })),
    ...spoil(user).map((spoilt) => ({ ...message, text: 'Hi', user: spoilt })),
    ...spoil({ latitude: 35, longitude: 139 }).map((location) => ({ ...message, location })),
  ];
  const { open, user: ann } = await start();
  await open('chatMessages', { roomId: ROOM });
  await screen.findByText('Who drives?');
  for (const key of wrongKeys) chat.put(`messages/${ROOM}/${key}`, { ...message, text: 'Hi' });
  // Few at a time, because a list renders only what is in view.
  for (let i = 0; i < records.length; i += 10) {
    // Each batch ends with a sound message. Once its text appears, the ten before it have been
    // taken in without breaking the list.
    const next = [...records.slice(i, i + 10), { ...message, text: `After ${i}` }];
    await act(async () => {
      // Both numbers keep a fixed width, so the keys sort in the order of writing: record 3 of the
      // batch at 20 gets `-x102013`.
      for (const [n, record] of next.entries()) chat.put(`messages/${ROOM}/-x${1000 + i}${10 + n}`, record);
    });
    await screen.findByText(`After ${i}`);
    // A batch may have no such button, hence the query that accepts none.
    for (const button of screen.queryAllByRole('button', { name: /car.png/ })) await ann.press(button);
  }
});

test('messages that can’t be shown hide no others, and a key from the future no new ones', async () => {
  const { open } = await start();
  const user = { _id: idOf('bob'), name: 'Bob Cole', avatar: '' };
  await act(async () => {
    // By key, `~` sorts after `-`, and `-zzz` after `-x`, so these hundred records stand behind
    // the message that is written at `-x` below.
    for (let i = 10; i < 60; i++) {
      chat.put(`messages/${ROOM}/~${i}`, { createdAt: Date.now(), text: 'Hi', user });
      chat.put(`messages/${ROOM}/-zzz${i}`, { createdAt: Date.now(), user, file: { url: 'https://evil.example' } });
    }
  });
  await open('chatMessages', { roomId: ROOM });
  await screen.findByText('Who drives?');
  for (let i = 10; i < 40; i++) chat.put(`messages/${ROOM}/-zzzz${i}`, { createdAt: Date.now(), text: 'Hi', user });
  // Its key sorts before those just written, though its time is later. It must appear all the
  // same.
  chat.put(`messages/${ROOM}/-x`, { createdAt: Date.now() + 1, text: 'I do', user });
  await screen.findByText('I do');
});

test('a link to a request opens nothing, and an endless text is cut', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  // A link followed by a million characters: ten, repeated 100,000 times.
  const text = `${appConfig.apiURL}evil ${'and so on '.repeat(100_000)}`;
  chat.put(`messages/${ROOM}/-x`, { createdAt: Date.now(), text });
  const { open, user: ann } = await start();
  await open('chatMessages', { roomId: ROOM });
  await ann.press(await screen.findByRole('link'));
  expect(openURL).not.toHaveBeenCalled();
  expect(await screen.findByText(/and so on .*…$/)).toBeOnTheScreen();
});

test('a room that has dropped the user, but stays in their list, can be left', async () => {
  // Removes only the membership. The entry in the user's own list stays, so the two disagree, and
  // the room screen offers to leave instead of showing messages.
  chat.put(`rooms/${ROOM}/members/${idOf('ann')}`, null);
  const { press } = await start();
  await press(/^Chat Rooms/);
  // The lookahead passes over a label that begins with "Delete" and also contains the room's name.
  await press(new RegExp(`^(?!Delete).*${ROOM}`));
  await press('Leave Chat');
  await press(/^Close/);
  await screen.findByText('You have no chat rooms');
  // The entry must be gone from the database too, not just from the screen.
  expect(chat.get(`users/${idOf('ann')}/rooms/${ROOM}`)).toBeNull();
});
