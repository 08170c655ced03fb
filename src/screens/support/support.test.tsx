import { act, fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { Platform } from 'react-native';
import type { NewSupportTicket } from '@/api/records';
import { appConfig } from '@/config/appConfig';
import { openReportForm } from '@/navigation/openers/openReportForm';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { tapPush } from '../../../test/pushAndLinkMocks';

// Only the picker call is replaced, the rest of the module stays real. `attach` supplies its
// result, one per call.
jest.mock('expo-image-picker', () => ({
  ...jest.requireActual('expo-image-picker'),
  launchImageLibraryAsync: jest.fn(),
}));
/**
 * Jest moves `jest.mock` calls above the declarations, and lets their factories use outer
 * variables only if the name begins with `mock`.
 */
const mockGoBack = jest.fn();
jest.mock('@/platform/WebPage', () => ({
  // The page is reduced to its address as text, so a test can tell by the text which page is open.
  WebPage({ url, ref }: { url: string; ref?: { current: object } }) {
    const { Text } = require('react-native');
    // Gives the screen something to call for "back", which the test of Android's back button
    // counts.
    if (ref) ref.current = { goBack: mockGoBack };
    return <Text>{url}</Text>;
  },
}));

/**
 * Taken before `beforeEach` replaces the global `fetch`, so that the wrapper can pass requests on
 * without calling itself.
 */
const { standIn, fetch: realFetch } = globalThis;
const { store } = standIn;
/**
 * A copy, as tests change `appConfig` in place and `afterEach` has to put the old values back.
 */
const settings = { ...appConfig };
/**
 * Waits for at least one match and taps the last, as several buttons with one name can be mounted
 * at a time, for instance on a page that lies under the current one.
 */
const press = async (name: string | RegExp) =>
  userEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
const type = async (hint: string | RegExp, text: string) =>
  fireEvent.changeText(await screen.findByPlaceholderText(hint), text);

/**
 * The requests of the current test in the order they were sent, whatever came of them.
 */
let requests: ({ url: string } & RequestInit)[];
beforeEach(() => {
  requests = [];
  globalThis.fetch = (url, init) => {
    // Pictures are read through `fetch` too. They are answered here and not recorded, so
    // `requests` holds just what goes to a server.
    if (String(url).startsWith('data:')) return Promise.resolve(new Response('picture'));
    requests.push({ url: String(url), ...init });
    return realFetch(url, init);
  };
});
// Without this, the help desk address of one test would still be set in the next. Restoring the
// mocks also undoes `jest.replaceProperty`, and with it the switch to Android.
afterEach(() => {
  Object.assign(appConfig, settings);
  jest.restoreAllMocks();
});
/**
 * Takes the latest ticket that was sent, even if it was refused, since requests are recorded
 * before they are passed on. It throws if there was none.
 */
const lastTicket = (): NewSupportTicket =>
  JSON.parse(requests.findLast(({ url }) => url.endsWith('/tickets.json'))!.body as string).ticket;
/**
 * Turns `[{ id: 7, value: 'x' }]` into `{ 7: 'x' }`, so a test can check some fields without
 * knowing their order or the other fields.
 */
const fieldsOf = (ticket: NewSupportTicket) => Object.fromEntries(ticket.custom_fields.map((it) => [it.id, it.value]));

/**
 * Prepares one picker result and makes the two taps that lead to it. It doesn't wait for the
 * upload, so a test that needs the picture attached has to wait for its "Remove" button.
 */
async function attach(...names: string[]) {
  // The `data:` address is what makes the `fetch` wrapper above answer with the picture's content.
  const assets = names.map((fileName) => ({ uri: `data:${fileName}`, fileName, mimeType: 'image/png' }));
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce({ assets } as never);
  await press('Attach File');
  await press('Choose Photo');
}

/**
 * Reaches the history the way a user does, through the help centre's menu. Faults for the first
 * load of the tickets must be set before this is called, those for later steps after it.
 */
async function openHistory() {
  const app = await mountApp();
  await app.openModal('support');
  await screen.findByText(/\/hc\/en-us$/);
  await press('More actions');
  await press('Inquiry');
  return app;
}

/**
 * Writes a ticket and its first comment straight into the store, without a request that a prepared
 * fault could catch. The author is looked up by address first, so two calls with the same address
 * give one desk user with two tickets. It returns the ticket's id.
 */
function addTicket(subject: string, body: string, email = 'ann@example.com') {
  const user = store.find('deskUsers', { email }) ?? store.add('deskUsers', { email, name: 'Ann' });
  // The tickets made here share one old date, so a later reply is what sets one apart from the
  // others.
  const { id } = store.add('tickets', { userId: user.id, subject, updatedAt: '2020-01-01T00:00:00Z' });
  store.add('ticketComments', { ticketId: id, authorId: user.id, body });
  return id;
}

test('a new ticket waits for its pictures, survives a failure, and shows in the history with its answer', async () => {
  // The help desk gets an address and a credential of its own, by which the loop at the end tells
  // its requests from the others.
  Object.assign(appConfig, { helpDeskApiURL: 'https://desk.example/api/v2', helpDeskCredential: 'c2VjcmV0' });
  const { getState } = await openHistory();
  await screen.findByText('There is no inquiry you have made');
  await press('NEW');
  await type(/^Title/, ' ');
  // With a blank title and no details there is no button at all, whereas during an upload, further
  // down, it is there but disabled.
  expect(screen.queryByRole('button', { name: 'SEND' })).toBeNull();
  await type('Write the details...', 'The score is wrong');

  // Fails one upload only: of the three pictures, a.png is lost while b.png and c.png arrive. Then
  // b.png is removed and a.png is uploaded again, which leaves c.png first and a.png second.
  standIn.failNext(/POST .*uploads/, 'offline');
  await attach('a.png', 'b.png', 'c.png');
  await screen.findByText('“a.png” was not attached.');
  await press('Remove: b.png');
  await waitFor(() => expect(screen.queryByText('b.png')).toBeNull());
  // Keeps the repeated upload under way long enough to see that the ticket can't be sent without
  // it.
  const finishUpload = standIn.holdNext(/POST .*uploads/);
  await press('Retry');
  await waitFor(() => expect(screen.getByRole('button', { name: 'SEND' })).toBeDisabled());
  finishUpload();
  await screen.findByText('a.png');

  // The refusal comes from the help desk, so it must not cost the user the form: the second tap on
  // SEND works with the same text and pictures.
  standIn.refuseNext(/POST .*tickets/, 401);
  await press('SEND');
  await screen.findByText('Inquiry failed');
  await press('OK');
  await press('SEND');
  await screen.findByText('Inquiry completed');
  await press('OK');
  await press(/^Inquiry.*The score is wrong/);
  await screen.findByText('Robin');
  await screen.findByRole('button', { name: /2.*2/ });
  // The order is that of arrival, not that of picking, as a.png needed a second attempt.
  expect(store.rows('ticketComments')[0]!.files.map((url) => url.split('/')[1])).toEqual(['c.png', 'a.png']);
  // Pictures that went out with the ticket must not turn up again as attachments of the reply.
  expect(screen.queryByRole('button', { name: /^Remove/ })).toBeNull();

  const { auth, currentTeam: team } = getState();
  expect(lastTicket()).toMatchObject({ requester: { email: 'ann@example.com', name: 'Ann Baker' }, tags: ['kolvane'] });
  // `toMatchObject` compares the listed fields only, so the ticket may carry more of them.
  expect(fieldsOf(lastTicket())).toMatchObject({
    360029234711: auth.user!.id,
    360029234731: team.id,
    360029165872: team.name,
    360029197392: team.city,
    360029166032: 'administrator',
    360029166092: 'cellular carrier: Demo Mobile',
    360029270911: '',
  });
  // The credential must go to the help desk and to no other address. A missing header reads as
  // `null`, and the address is part of the comparison so that a failure names the request it is
  // about.
  for (const { url, headers } of requests) {
    const isHelpDesk = url.startsWith('https://desk.example/api/v2/');
    expect([url, new Headers(headers).get('Authorization')]).toEqual([url, isHelpDesk ? 'Basic c2VjcmV0' : null]);
  }
});

test('the history has no tickets of somebody with a similar address', async () => {
  addTicket('Private', 'A secret', 'joann@example.com');
  await openHistory();
  await screen.findByText('There is no inquiry you have made');
});

test('a double tap on SEND is one inquiry, with one answer', async () => {
  const { open } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'The score is wrong');
  // The handler is taken from the button once and called twice within one `act`, so the second
  // call comes before a new render could disable the button.
  const { onClick } = screen.getByRole('button', { name: 'SEND' }).props;
  await act(async () => {
    onClick({ stopPropagation() {} });
    onClick({ stopPropagation() {} });
  });
  await screen.findByText('Inquiry completed');
  await press('OK');
  // Once the message is closed it has to stay away: a second inquiry would bring up a second one.
  await waitFor(() => expect(screen.queryByText('Inquiry completed')).toBeNull());
  expect(store.rows('tickets')).toHaveLength(1);
});

test('two posts that are reported with the same words, the first on a slow line, are two reports', async () => {
  const app = await mountApp();
  // Applies to the first report only; the second overtakes it while it is held.
  const release = standIn.holdNext(/POST .*tickets/);
  // Category, subject and text are the same in both rounds. Only the post ID differs, 1 and then
  // 2, so that alone has to keep the second report from being taken for a repeat of the first.
  for (const value of [1, 2]) {
    await act(async () =>
      openReportForm(app, { category: 'post', subject: 'Post', options: [{ key: 'Post ID', value }] }),
    );
    // The pattern matches any hint, as the wording of the field doesn't matter here.
    await type(/./, 'Spam');
    await press('SEND');
    await press('OK');
    if (value === 1) await app.back();
  }
  await act(async () => release());
  await waitFor(() => expect(store.rows('tickets')).toHaveLength(2));
});

test('an inquiry that failed once its page had closed keeps its "Retry" after another one was sent', async () => {
  const { open, back } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'The score is wrong');
  // The answer is held until the page has been left, so that the failure finds no form to appear
  // in.
  const release = standIn.holdNext(/POST .*tickets/);
  for (let i = 0; i < 2; i++) standIn.failNext(/POST .*tickets/, 'offline');
  await press('SEND');
  await back();
  await act(async () => release());
  await screen.findByRole('button', { name: 'Retry' });
  await open('inquiryForm');
  await type('Write the details...', 'Who can add a coach?');
  // The second inquiry is sent and its message closed before the "Retry" of the first is tapped,
  // which must still be there and send the first one's text.
  for (const name of ['SEND', 'OK', 'Retry']) await press(name);
  await waitFor(() => expect(store.rows('tickets')).toHaveLength(2));
});

test('an inquiry that was sent in vain on a dead line arrives once if the next reply is lost', async () => {
  const { open, back } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'The score is wrong');
  // Unlike `failNext`, which is used up by a request, the cut lasts until `reconnect` is called.
  const reconnect = standIn.cutLine();
  await press('SEND');
  await press('OK');
  await back();
  reconnect();
  await press('Continue');
  // This time the ticket is stored and just the answer gets lost. The attempt on the dead line
  // left nothing behind, so the app has to find the new ticket and count it as sent.
  standIn.failNext(/POST .*tickets/, 'replyLost');
  await press('SEND');
  await screen.findByText('Inquiry completed');
  expect(store.rows('tickets')).toHaveLength(1);
});

// Two ways in which the older inquiries can stay unknown: no connection, and a server that answers
// 503. The faults are functions because they must be set inside the test, once the form is filled
// in.
test.each([
  ['offline', () => standIn.failNext(/GET .*requests/, 'offline')],
  ['busy', () => standIn.refuseNext(/GET .*requests/, 503)],
])('an inquiry isn’t sent before the older ones are known, as it could then be sent twice (%s)', async (_, fail) => {
  const { open } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'The score is wrong');
  fail();
  // On the first SEND the older inquiries can't be fetched, so nothing is posted and this fault
  // stays unused. The second SEND posts the ticket and loses the answer; as the older ones are
  // known by then, the ticket is recognised as new and counts as sent.
  standIn.failNext(/POST .*tickets/, 'replyLost');
  await press('SEND');
  await screen.findByText('Inquiry failed');
  await press('OK');
  await press('SEND');
  await screen.findByText('Inquiry completed');
  expect(store.rows('tickets')).toHaveLength(1);
});

test('a ticket can be answered once its conversation has loaded', async () => {
  addTicket('Older', 'First question');
  await openHistory();
  standIn.failNext(/GET .*comments/, 'offline');
  await press('Older');
  await screen.findByText('Network request failed');
  // Until the conversation has loaded there is no field to write a reply in.
  expect(screen.queryByPlaceholderText('Send message...')).toBeNull();
  await press('Retry');
  await screen.findByPlaceholderText('Send message...');
});

test('a failed reply keeps its text and the conversation; once sent, its ticket is the first of the history', async () => {
  addTicket('Newer', 'Second question');
  addTicket('Older', 'First question');
  const { getState } = await openHistory();
  await press('Older');
  await screen.findByText('First question');
  await type('Send message...', 'Any news?');
  // The reply fails, and so does the look at the comments that would tell whether it arrived after
  // all. The user is therefore told that it wasn't sent.
  standIn.failNext(/PUT .*tickets/, 'offline', /GET .*comments/);
  await press('Send');
  await screen.findByText('Your reply to the help desk was not sent.');
  expect(screen.getByDisplayValue('Any news?')).toBeOnTheScreen();
  expect(screen.getByText('First question')).toBeOnTheScreen();

  // While the reply is on its way the "Send" button is gone, so it can't be sent a second time.
  const answer = standIn.holdNext(/PUT .*tickets/);
  await press('Retry');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Send' })).toBeNull());
  answer();
  await screen.findByText('Any news?');
  // The text has moved from the field to the conversation; in both places it would invite another
  // sending.
  expect(screen.queryByDisplayValue('Any news?')).toBeNull();
  expect(store.where('ticketComments', { body: 'Any news?' })).toMatchObject([
    { authorId: store.rows('deskUsers')[0]!.id },
  ]);
  await waitFor(() => expect(getState().zendeskTickets.data.tickets[0]!.subject).toBe('Older'));
  // The desk user is searched for once and then reused, though tickets, comments and a reply were
  // requested.
  expect(standIn.calls.filter((call) => call.includes('users/search'))).toHaveLength(1);
});

test('a slow reply takes its own pictures along, and leaves those picked for another ticket', async () => {
  addTicket('One', 'First question');
  addTicket('Two', 'Second question');
  const { back } = await openHistory();
  await press('One');
  await attach('a.png');
  await screen.findByRole('button', { name: 'Remove: a.png' });
  await type('Send message...', 'Look');
  // Holds the reply to the first ticket while a picture is picked for the second, so both tickets
  // have pictures at the same time.
  const answer = standIn.holdNext(/PUT .*tickets/);
  await press('Send');
  await back();
  await press('Two');
  await attach('b.png');
  await screen.findByRole('button', { name: 'Remove: b.png' });
  expect(screen.queryByRole('button', { name: 'Remove: a.png' })).toBeNull();
  answer();
  // Exactly one file: the reply takes a.png, which was attached when it was sent, and not b.png,
  // which was picked later.
  await waitFor(() => expect(store.where('ticketComments', { body: 'Look' })[0]?.files).toHaveLength(1));
  expect(screen.getByRole('button', { name: 'Remove: b.png' })).toBeOnTheScreen();
});

test('what is typed and attached stays with its ticket', async () => {
  addTicket('One', 'First question');
  addTicket('Two', 'Second question');
  const { back } = await openHistory();
  await press('One');
  await type('Send message...', 'Half a sen');
  await attach('a.png');
  await screen.findByRole('button', { name: 'Remove: a.png' });
  const finishUpload = standIn.holdNext(/POST .*uploads/);
  await attach('b.png');
  // The second upload must have started before the page is left, otherwise the test wouldn't cover
  // a picture that arrives late.
  await waitFor(() => expect(standIn.calls.filter((call) => /uploads/.test(call))).toHaveLength(2));
  await back();
  await press('Two');
  await screen.findByText('Second question');
  // The upload ends while the other ticket is open. The picture must not show up there, but wait
  // for its own ticket.
  finishUpload();
  expect(screen.queryByDisplayValue('Half a sen')).toBeNull();
  expect(screen.queryByRole('button', { name: /^Remove/ })).toBeNull();
  await back();
  await press('One');
  await screen.findByDisplayValue('Half a sen');
  await screen.findByRole('button', { name: 'Remove: b.png' });
  expect(screen.getAllByRole('button', { name: /^Remove/ })).toHaveLength(2);
});

// Each row gives the label for the test's name, the text and the pictures. An inquiry counts as
// begun with either of the two, so each is tried alone and then both together.
test.each([
  ['a text', 'Help', []],
  ['a picture', '', ['a.png']],
  ['both', 'Help', ['a.png']],
])('an inquiry with %s that was left and then emptied is no longer offered', async (_, text, pictures) => {
  const { open, back } = await mountApp();
  await open('inquiryForm');
  if (text) await type('Write the details...', text);
  if (pictures.length) await attach(...pictures);
  for (const name of pictures) await screen.findByRole('button', { name: `Remove: ${name}` });
  await back();
  await screen.findByRole('button', { name: 'Continue' });
  // Opening the form again brings the draft back, which is then emptied step by step.
  await open('inquiryForm');
  if (text) await type('Write the details...', '');
  for (const name of pictures) await press(`Remove: ${name}`);
  // Removing a picture sends a request, so this waits for it to end before the page is left.
  await untilQuiet();
  await back();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a text that was deleted beside a picture stays so when the inquiry is gone on with', async () => {
  const { open, back } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'Help');
  await attach('a.png');
  await screen.findByRole('button', { name: 'Remove: a.png' });
  // The picture keeps the draft alive, so the empty text has to be kept as a change of its own. If
  // it were passed over as "nothing typed", "Help" would come back.
  await type('Write the details...', '');
  await back();
  await press('Continue');
  await screen.findByRole('button', { name: 'Remove: a.png' });
  expect(screen.getByPlaceholderText('Write the details...')).toHaveDisplayValue('');
});

test('an inquiry that is opened anew waits for the picture that is on its way, and leaves none for the next', async () => {
  const { open, back } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'Help');
  const finishUpload = standIn.holdNext(/POST .*uploads/);
  await attach('a.png');
  await waitFor(() => expect(standIn.calls.filter((call) => /uploads/.test(call))).toHaveLength(1));
  await back();
  await open('inquiryForm');
  // The upload was started by the earlier form, yet the new one has to know of it and wait.
  expect(await screen.findByRole('button', { name: 'SEND' })).toBeDisabled();
  finishUpload();
  await screen.findByRole('button', { name: 'Remove: a.png' });
  // This picture isn't attached when the inquiry goes out. Its "Retry" must vanish with the
  // inquiry, or the picture would end up in the next one.
  standIn.failNext(/POST .*uploads/, 'offline');
  await attach('b.png');
  await screen.findByText('“b.png” was not attached.');
  await press('SEND');
  await screen.findByText('Inquiry completed');
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  expect(store.where('ticketComments', { body: 'Help' })).toMatchObject([{ files: [expect.stringMatching(/a\.png/)] }]);
});

test('an interrupted inquiry is offered with its latest text, and no more once it was sent', async () => {
  const { open } = await mountApp();
  // A tap on a push message takes the user off the form without the back button, so the draft has
  // to be kept without that step.
  const interrupt = () =>
    act(async () => tapPush({ teamId: `${store.find('teams', { name: 'Alder Park Comets' })!.id}` }));
  await open('inquiryForm');
  await type('Write the details...', 'Help');
  await interrupt();
  // The draft is picked up in both possible ways: here by opening the form again, and after the
  // next interruption through "Continue".
  await open('inquiryForm');
  await screen.findByDisplayValue('Help');
  await interrupt();
  await press('Continue');
  await screen.findByDisplayValue('Help');
  await interrupt();
  await open('inquiryForm');
  await type('Write the details...', 'Help me');
  await press('SEND');
  await press('OK');
  await waitFor(() => expect(screen.queryByPlaceholderText('Write the details...')).toBeNull());
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  // One ticket with the last text: neither the earlier "Help" nor a second copy may have been
  // sent.
  expect(store.rows('tickets')).toMatchObject([{ description: 'Help me' }]);
});

test.each(['Retry', 'Continue'])('an interrupted inquiry that has failed can be sent once (%s)', async (button) => {
  const { open } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'Help');
  // The failure and the hold below concern the same request, so it fails only when released, after
  // the push message has taken the user away.
  standIn.failNext(/POST .*tickets/, 'offline', /GET .*requests/);
  const release = standIn.holdNext(/POST .*tickets/);
  await press('SEND');
  await act(async () => tapPush({ teamId: `${store.find('teams', { name: 'Alder Park Comets' })!.id}` }));
  release();
  await screen.findByRole('button', { name: 'Continue' });
  await press(button);
  // "Retry" sends the inquiry as it was, while "Continue" opens the form to change the text first.
  // Whichever is used, the other must be gone afterwards, or the inquiry could be sent twice.
  if (button === 'Continue') {
    await type('Write the details...', 'Help me');
    await press('SEND');
  }
  await screen.findByText('Inquiry completed');
  await untilQuiet();
  expect(store.rows('tickets')).toHaveLength(1);
  expect(screen.queryByRole('button', { name: /Retry|Continue/ })).toBeNull();
});

test('an inquiry waits for its author if the session ends just before it is sent, and is then sent once', async () => {
  const { open, actions } = await mountApp();
  await open('inquiryForm');
  await type('Write the details...', 'Help');
  // Holds the request that SEND makes before it posts the ticket, so the session can end between
  // the two.
  const reply = standIn.holdNext(/GET .*requests\.json/);
  await press('SEND');
  await act(async () => actions.endSession());
  reply();
  // Gives a wrongly sent ticket the time to arrive; the count at the end would reveal it.
  await untilQuiet();
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await press('Continue');
  // After the sign-in the ticket arrives but neither its answer nor the look-up does, hence
  // "Inquiry failed". The second SEND finds the ticket and completes without adding another.
  standIn.failNext(/POST .*tickets/, 'replyLost', /GET .*requests/);
  for (const result of ['Inquiry failed', 'Inquiry completed']) {
    await press('SEND');
    await screen.findByText(result);
    await press('OK');
  }
  expect(store.rows('tickets')).toMatchObject([{ description: 'Help' }]);
});

test('an inquiry that a push message has covered doesn’t come back once it was sent from there', async () => {
  const { open, back } = await mountApp();
  const { id, teamId } = store.find('posts', { title: 'Dues for the summer' })!;
  await open('inquiryForm');
  await type('Write the details...', 'Help');
  // The first form stays open beneath the post, and the next line opens a second one on top with
  // the same draft.
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'posts', id: `${id}` }));
  await open('inquiryForm');
  await screen.findByDisplayValue('Help');
  await press('SEND');
  await press('OK');
  await screen.findByRole('heading', { name: 'Dues for the summer' });
  await back();
  // Going back from the post leads to the first form again. It must be empty now, as its text was
  // sent from the second.
  expect(await screen.findByPlaceholderText('Write the details...')).toHaveDisplayValue('');
});

test('neither a ticket nor a reply whose reply was lost is sent twice, unless it has got a picture since', async () => {
  addTicket('Help', 'Where is it?');
  // Makes the older ticket equal to the one about to be written, so a comparison of the texts
  // alone would take the new one for already sent.
  store.update('tickets', store.rows('tickets')[0]!, { description: 'Where is it?' });
  await openHistory();
  await press('NEW');
  await type(/^Title/, 'Help');
  await type('Write the details...', 'Where is it?'); // as in an older ticket
  // The ticket is stored, but its answer and the look-up fail, so the app can't know and reports a
  // failure. The second SEND finds the ticket.
  standIn.failNext(/POST .*tickets/, 'replyLost', /GET .*requests/);
  for (const result of ['Inquiry failed', 'Inquiry completed']) {
    await press('SEND');
    await screen.findByText(result);
    await press('OK');
  }
  // Two are right here: the older ticket and a single new one.
  expect(store.where('tickets', { subject: 'Help' })).toHaveLength(2);

  await press(/^Help/);
  await type('Send message...', 'Any news?');
  standIn.failNext(/PUT .*tickets/, 'replyLost', /GET .*comments/);
  await press('Send');
  await press('Retry');
  await waitFor(() => expect(screen.queryByDisplayValue('Any news?')).toBeNull());
  expect(store.where('ticketComments', { body: 'Any news?' })).toHaveLength(1);

  // It is looked for at once: whoever was told of a failure might correct the text, and send both.
  await type('Send message...', 'Found it');
  // Here the look-up isn't made to fail, so the lost answer goes unnoticed by the user and the
  // field is simply cleared.
  standIn.failNext(/PUT .*tickets/, 'replyLost');
  await press('Send');
  await waitFor(() => expect(screen.queryByDisplayValue('Found it')).toBeNull());
  expect(store.where('ticketComments', { body: 'Found it' })).toHaveLength(1);

  await type('Send message...', 'Like this');
  standIn.failNext(/PUT .*tickets/, 'replyLost', /GET .*comments/);
  await press('Send');
  await screen.findByText('Retry');
  // With a picture added it is no longer the same reply. Taking it for the one that arrived would
  // lose the picture, so it has to be sent again.
  await attach('new.png');
  await screen.findByRole('button', { name: 'Remove: new.png' });
  await press('Send');
  await waitFor(() => expect(screen.queryByDisplayValue('Like this')).toBeNull());
  // The last of the comments with this text is the one with the picture; the earlier attempt has
  // arrived too.
  expect(store.where('ticketComments', { body: 'Like this' }).at(-1)!.files).toHaveLength(1);
});

test.each(['logout', 'endSession'] as const)('after %s the next user gets nothing of the tickets', async (end) => {
  addTicket('Private', 'First question');
  const { actions, getState } = await openHistory();
  await press('Private');
  await attach('a.png');
  await screen.findByRole('button', { name: 'Remove: a.png' });
  const finishUpload = standIn.holdNext(/POST .*uploads/);
  await attach('b.png');
  await waitFor(() => expect(standIn.calls.filter((call) => /uploads/.test(call))).toHaveLength(2));
  const answer = standIn.holdNext(/requests\.json/);
  // A request of the first user whose answer comes only when the next one has signed in. It must
  // not be written into the new user's state.
  const late = actions.fetchZendeskTickets();
  await act(async () => void actions[end]());
  if (end === 'logout') finishUpload(); // it waits for that
  await waitFor(() => expect(getState().auth.user).toBeNull());
  standIn.signIn('cy@example.com');
  await act(() => actions.fetchMe());
  answer();
  finishUpload();
  await late;
  const { zendeskUser, zendeskTickets, zendeskTicket } = getState();
  // Looks through the whole state as text, for the address, subject, question and picture names of
  // the first user, so a leftover counts wherever it is kept.
  expect(JSON.stringify([zendeskUser, zendeskTickets, zendeskTicket])).not.toMatch(/ann@|Private|question|[ab]\.png/);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  // After a logout nothing is kept, whereas the rest concerns a session that ended by itself.
  if (end === 'logout') return;

  // The session has only run out, so its own user can go on.
  await act(async () => actions.endSession());
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await press('Continue');
  expect(await screen.findByRole('button', { name: 'Remove: a.png' })).toBeOnTheScreen();
  // This upload ended while somebody else was signed in, and still went to the draft of the user
  // who had started it.
  expect(await screen.findByRole('button', { name: 'Remove: b.png' })).toBeOnTheScreen();
  await type('Send message...', 'With pictures');
  await press('Send');
  await waitFor(() => expect(store.where('ticketComments', { body: 'With pictures' })).toHaveLength(1));
});

test('a comment is reported with its own id and that of its post', async () => {
  const post = store.find('posts', { title: 'Dues for the summer' })!;
  const path = `teams/${post.teamId}/posts/${post.id}/comments`;
  // Another user writes the comment directly at the backend, so that the app has a foreign comment
  // to report.
  const { id } = (await standIn.as('bob@example.com', 'POST', path, { content: 'Too much' })) as { id: number };
  const { open, actions } = await mountApp();
  await actions.fetchPost(post.id);
  await open('post', { postId: post.id });
  await press('Comment');
  await screen.findByText('Too much');
  await press('More actions: Bob Cole');
  await press('Report an issue');
  await type(/^If you have problem with this comment/, 'Rude');
  await press('SEND');
  await press('OK');
  await screen.findByText('Report completed');
  // For post 12 and comment 34 the field would read "post ID : 12", then on a new line "post
  // Comment ID : 34".
  expect(fieldsOf(lastTicket())).toMatchObject({
    360029166132: 'comment',
    360029270911: `post ID : ${post.id}\npost Comment ID : ${id}`,
  });
});

test('history and conversation offer "Retry", and show neither another ticket’s comments nor internal notes', async () => {
  addTicket('One', 'First question');
  addTicket('Two', 'Second question');
  // The search for the desk user is refused, so the history itself fails and has to offer "Retry".
  standIn.refuseNext(/users\/search/, 403);
  const { back } = await openHistory();
  await press('Retry');
  await press('One');
  await screen.findByText('First question');
  await back();

  standIn.failNext(/comments\.json/, 'offline');
  await press('Two');
  await screen.findByRole('button', { name: 'Retry' });
  // The comments of the ticket opened before must not fill the gap while those of this one are
  // missing.
  expect(screen.queryByText('First question')).toBeNull();
  const comment = { author_id: 1, created_at: '2020-01-01T00:00:00Z', attachments: [] };
  const comments = [
    { ...comment, id: 2, public: false, body: 'A difficult customer' },
    { ...comment, id: 1, public: true, body: 'Happy to help' },
  ];
  // With status 200 and a body this isn't a refusal but a way to supply a made-up answer, here
  // with one public comment and one internal note.
  standIn.refuseNext(/comments\.json/, 200, { comments, users: [{ id: 1, role: 'admin', name: 'Support' }] });
  await press('Retry');
  await screen.findByText('Happy to help');
  expect(screen.getByText('Support')).toBeOnTheScreen();
  expect(screen.queryByText('A difficult customer')).toBeNull();
});

test('the error view’s inquiry asks first, and sends the error with the ticket', async () => {
  const { open, actions, getState } = await mountApp();
  // There is no post with this id, so the request fails and the post's page shows the error view.
  await actions.fetchPost(999_999);
  await open('post', { postId: 999_999 });
  await press('Inquiry');
  await type('Write the details...', 'Where is it?');
  // The subject is fixed to "Error" in this case, so no title is asked for.
  expect(screen.queryByPlaceholderText(/^Title/)).toBeNull();
  await press('SEND');
  await screen.findByText('Are you sure you want to send this report?');
  await press('OK');
  await screen.findByText('Inquiry completed');
  await press('OK');
  // The form has closed and the page with the error is still open beneath it.
  expect(getState().route.names).toEqual(['feed', 'post']);
  expect(lastTicket().subject).toBe('Error');
  expect(fieldsOf(lastTicket())).toMatchObject({
    360029166132: 'error',
    360029270911: expect.stringMatching(/^error : \{.*404/),
  });
});

test('a report that fails after its form was closed can still be sent', async () => {
  const { open, back } = await mountApp();
  await open('posts');
  await fireEvent.press((await screen.findAllByRole('button', { name: /^More actions/ }))[0]!);
  await press('Report an issue');
  await type(/^If you have problem with this post, please report it to the Kolvane/, 'Rude');
  // The report fails, and so does the look-up that follows. The hold below delays this until the
  // form is closed.
  standIn.failNext(/POST .*tickets/, 'offline', /GET .*requests/);
  const fail = standIn.holdNext(/POST .*tickets/);
  await press('SEND');
  await press('OK');
  await back();
  fail();
  await press('Retry');
  await waitFor(() => expect(store.rows('tickets')).toMatchObject([{ description: 'Rude' }]));
  // The repeated report must still say which post it is about, although the form that knew it is
  // gone.
  expect(fieldsOf(lastTicket())[360029270911]).toMatch(/^Post ID : \d+$/);
});

test('a sport is requested by its name alone, and the sheet stays open after a failure', async () => {
  const { open, actions } = await mountApp();
  await actions.fetchSports();
  actions.filteringSport('zzz');
  await open('createTeamSelectType');
  await type(/sport/i, 'other');
  await press('Additional Sport Request');
  await type('Sport name', 'Curling');
  standIn.failNext(/POST .*tickets/, 'offline', /GET .*requests/);
  // The first round fails and leaves the sheet open with the name in it, so the second can tap
  // SEND without typing again.
  for (const result of ['Request failed', 'Request sent']) {
    await press('SEND');
    await press('OK');
    await screen.findByText(result);
    await press('OK');
  }
  expect(screen.queryByPlaceholderText('Sport name')).toBeNull();
  // No details were entered, so the text consists of the sport's name and two line breaks.
  expect(lastTicket()).toMatchObject({ subject: 'Request', comment: { body: 'Sport name: Curling\n\n' } });
  expect(fieldsOf(lastTicket())).toMatchObject({ 360029166132: 'add sports', 360029270911: 'add_sports : ' });
});

test('a picture whose upload a sign-in has cut off is attached all the same', async () => {
  // `as: null` starts the app signed out; the inquiry is begun without a user and carried on after
  // the sign-in.
  const { open, back, actions } = await mountApp({ as: null });
  await open('inquiryForm');
  await type('Write the details...', 'I cannot sign in');
  const finishUpload = standIn.holdNext(/POST .*uploads/);
  await attach('a.png');
  await waitFor(() => expect(standIn.calls.some((call) => /uploads/.test(call))).toBe(true));
  await back();
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  finishUpload();
  await open('inquiryForm');
  await screen.findByRole('button', { name: 'Remove: a.png' });
  // An upload that was counted but never finished would leave the button disabled for good.
  expect(await screen.findByRole('button', { name: 'SEND' })).toBeEnabled();
});

test('signed out, an inquiry asks for the address to answer to', async () => {
  const { openModal } = await mountApp({ as: null });
  await screen.findByRole('button', { name: /Log In/ });
  await openModal('report', { category: 'error', subject: 'Error', disableSubjectField: true });
  await type('Write the details...', 'I can’t sign in');
  // Without a user there is no known address, so the details alone aren't enough to send.
  expect(screen.queryByRole('button', { name: 'SEND' })).toBeNull();
  await type('Email', 'new@example.com');
  await press('SEND');
  await press('OK');
  await screen.findByText('Inquiry completed');
  expect(lastTicket().requester.email).toBe('new@example.com');
});

test('Android’s back button leaves the legal pages, but goes through the help centre’s own history', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { open, openModal, back, getState } = await mountApp();
  await open('aboutApp');
  // Each legal page is left with a single step back, which the second round relies on to find its
  // row again.
  for (const [row, page] of [
    ['Terms of Use', /\/terms\.html$/],
    ['Privacy Policy', /\/privacy\.html$/],
  ] as const) {
    await press(row);
    await screen.findByText(page);
    await back();
  }
  await openModal('support');
  await screen.findByText(/\/hc\//);
  await back();
  // The step back went to the web page and left the help centre open, hence the tap on "Close".
  expect(mockGoBack).toHaveBeenCalledTimes(1);
  await press('Close');
  // Only the help centre has closed; the page it was opened from is still there.
  expect(getState().route.names).toEqual(['feed', 'aboutApp']);
});
