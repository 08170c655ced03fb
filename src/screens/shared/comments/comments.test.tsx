/*
 * Runs the whole app against the `standIn` server to check that a comment is neither lost nor
 * stored twice. The tests type and send while requests are held, fail, lose their reply or meet an
 * ended session. They then compare what the server has stored with what the input shows and
 * whether "Continue" or "Retry" is offered. Faults and holds are set before the tap that sends the
 * request, since they apply to the next call that matches their pattern.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import type { NetworkFault } from '../../../../standin/kit/faults';
import { type FaultApp, openApp, untilQuiet } from '../../../../test/faults/faultTable';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const teamId = (name: string) => standIn.store.find('teams', { name })!.id;
/**
 * Throws unless exactly one input is found. Where both tabs may have one, the tests take the last
 * match instead.
 */
const input = () => screen.getByLabelText('Write a comment...');
/**
 * "Continue" is the app's offer to go back to a text that was left unsent. The query gives null
 * instead of throwing, so its absence can be tested too.
 */
const isOffered = () => !!screen.queryByRole('button', { name: 'Continue' });
/**
 * Looks at what the server has stored and not at the screen, where a comment could show without
 * having been saved.
 */
const sent = (content: string) => standIn.store.where('comments', { content });
/** Also the look whether it was stored, which comes before it is sent once more. */
const failComment = (fault: NetworkFault = 'offline') => standIn.failNext(/POST .*comments/, fault, /GET .*comments/);

async function openComments(app: FaultApp, index = 0) {
  const post = standIn.store.where('posts', { teamId: teamId('Alder Park Comets') })[index]!;
  await app.openModal('postComments', { postId: post.id });
  await untilQuiet();
}
async function press({ press }: FaultApp, name: string) {
  await press(name);
  await untilQuiet();
}
/**
 * A tap on a push message takes the user away from the page in the middle of typing. The default
 * team is another than that of the posts, so the app also changes teams.
 */
async function interrupt(team = 'Night Owls') {
  await act(async () => tapPush({ teamId: `${teamId(team)}` }));
  await untilQuiet();
}

/**
 * Waits first, so that the app has dealt with the end of the session, and then signs in through
 * the store's actions. The tabs show that the user is inside again.
 */
async function signInAgain({ actions }: FaultApp) {
  await untilQuiet();
  await act(async () => {
    actions.change('credentials', { email: 'ann@example.com', password: 'demo' });
    await actions.postLogin();
  });
  await screen.findAllByRole('tab');
  await untilQuiet();
}

test('what is typed about one post isn’t shown under another, and its user can go on with it', async () => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'For the first');
  await interrupt('Alder Park Comets');
  await openComments(app, 1);
  expect(input()).toHaveDisplayValue('');
  await app.user.type(input(), 'For the second');
  // Closing a page isn't an interruption: "Continue" still leads to the first post. The second
  // text isn't dropped either, and is found when its post is opened again.
  await press(app, 'Close');
  await press(app, 'Continue');
  expect(input()).toHaveDisplayValue('For the first');
  await press(app, 'Close');
  await openComments(app, 1);
  expect(input()).toHaveDisplayValue('For the second');
});

test('what is typed for followers goes to them, also after "Continue"', async () => {
  const app = await openApp();
  const { id: eventId } = standIn.store.find('events', { title: 'Season picnic' })!;
  // In a private event the followers' tab has no input, so the event has to be open to them first.
  standIn.store.update('events', standIn.store.get('events', eventId)!, { publishLevel: 'fan' });
  await app.open('eventComments', { eventId });
  await untilQuiet();
  await app.user.press(screen.getByRole('tab', { name: 'Members + Followers' }));
  await app.user.type(screen.getAllByLabelText('Write a comment...').at(-1)!, 'Bring friends');
  await app.user.press(screen.getByRole('tab', { name: 'Members' }));
  await app.user.type(input(), 'Dues are late');
  await press(app, 'Send');
  await interrupt();
  // Only the followers' text is still unsent, so this has to open their tab with it.
  await press(app, 'Continue');
  await press(app, 'Send');
  // The `about` field tells the threads apart. A text that was sent from the wrong tab would be
  // stored too, but with the other value.
  expect(sent('Dues are late')).toMatchObject([{ about: 'event' }]);
  expect(sent('Bring friends')).toMatchObject([{ about: 'openEvent' }]);
  await interrupt();
  expect(isOffered()).toBe(false);
});

test('of a comment for members and a newer one for followers, "Continue" shows the newer', async () => {
  const app = await openApp();
  const { id: eventId } = standIn.store.find('events', { title: 'Season picnic' })!;
  standIn.store.update('events', standIn.store.get('events', eventId)!, { publishLevel: 'fan' });
  await app.open('eventComments', { eventId });
  await untilQuiet();
  await app.user.type(input(), 'Dues are late');
  await app.user.press(screen.getByRole('tab', { name: 'Members + Followers' }));
  await app.user.type(screen.getAllByLabelText('Write a comment...').at(-1)!, 'Bring friends');
  await interrupt();
  await press(app, 'Continue');
  // The followers' text was typed last, so their tab has to be the first one shown. The members'
  // text is older and waits in its own tab.
  expect(input()).toHaveDisplayValue('Bring friends');
});

test('while a comment for followers is being sent, one for members that has arrived isn’t offered', async () => {
  const app = await openApp();
  const { id: eventId } = standIn.store.find('events', { title: 'Season picnic' })!;
  standIn.store.update('events', standIn.store.get('events', eventId)!, { publishLevel: 'fan' });
  await app.open('eventComments', { eventId });
  await untilQuiet();
  // The two threads use different requests, so each pattern holds one of them. The order is that
  // of the tabs in the loop below.
  const releases = [standIn.holdNext(/POST .*comments/), standIn.holdNext(/createOpenEventComment/)];
  for (const name of ['Members', 'Members + Followers']) {
    await app.user.press(screen.getByRole('tab', { name }));
    await app.user.type(screen.getAllByLabelText('Write a comment...').at(-1)!, 'On my way');
    await app.press('Send');
  }
  await interrupt();
  // Lets the members' comment arrive while the followers' is still on its way. At that point
  // neither may be offered, though one has not been stored yet.
  for (const release of releases) {
    release();
    await untilQuiet();
    expect(isOffered()).toBe(false);
  }
});

test('a half-typed comment goes along to the same post’s comments over a push message’s page, and back', async () => {
  const app = await openApp();
  const { id: postId, teamId: of } = standIn.store.where('posts', { teamId: teamId('Alder Park Comets') })[0]!;
  await app.open('postComments', { postId });
  await app.user.type(input(), 'I bring cones');
  // The message leads to the same post, so its comments are then open twice, one page over the
  // other, and both have to show the same text.
  await act(async () => tapPush({ teamId: `${of}`, type: 'posts', id: `${postId}` }));
  await app.open('postComments', { postId });
  expect(input()).toHaveDisplayValue('I bring cones');
  await app.user.type(input(), ' and balls');
  // One step leaves the upper comments and the next the message's page. `type` adds to what is
  // there, hence the joined sentence.
  for (let i = 0; i < 2; i++) await app.back();
  await untilQuiet();
  expect(input()).toHaveDisplayValue('I bring cones and balls');
});

test('a thread that had failed to load shows the comment that is sent once the line is back', async () => {
  const app = await openApp();
  // `cutLine` returns the function that restores the connection. The thread therefore never loads,
  // and sending has to work from that state.
  const reconnect = standIn.cutLine();
  await openComments(app);
  // Serves as a check, as `getByRole` throws if the button isn't there.
  screen.getByRole('button', { name: 'Retry' });
  reconnect();
  await app.user.type(input(), 'Me too');
  await press(app, 'Send');
  await screen.findByText('Me too');
});

test('a comment that its user has found again and sent isn’t offered', async () => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'Found');
  await interrupt('Alder Park Comets');
  await openComments(app);
  await press(app, 'Send');
  await press(app, 'Close');
  expect(isOffered()).toBe(false);
  expect(sent('Found')).toHaveLength(1);
});

// Each row leaves the typed comment unsent in a different way. The steps after it are the same:
// "Continue" brings the text back, and sending it stores it exactly once.
test.each<[string, (app: FaultApp) => Promise<unknown>]>([
  [
    'could not be sent',
    async (app) => {
      failComment();
      await press(app, 'Send');
      await press(app, 'Dismiss');
      await interrupt();
    },
  ],
  [
    'was sent after the session had ended',
    async (app) => {
      standIn.refuseNext(/POST .*comments/, 401);
      await press(app, 'Send');
      await signInAgain(app);
    },
  ],
  [
    'was being sent as the session ended, with the same comments open over it,',
    async (app) => {
      standIn.refuseNext(/POST .*comments/, 401);
      // Together with the refusal above, the request first waits and is then answered with 401, so
      // the session ends only after the second page is open.
      const release = standIn.holdNext(/POST .*comments/);
      await press(app, 'Send');
      await openComments(app);
      release();
      await signInAgain(app);
    },
  ],
])('a comment that %s isn’t lost', async (_, lose) => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'Not lost');
  await lose(app);
  await press(app, 'Continue');
  expect(input()).toHaveDisplayValue('Not lost');
  await press(app, 'Send');
  expect(sent('Not lost')).toHaveLength(1);
  expect(input()).toHaveDisplayValue('');
});

test('a comment that "Retry" stores from within another team isn’t offered again', async () => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'Sent later');
  failComment();
  await press(app, 'Send');
  // The failed comment belongs to a team that is no longer the current one, and "Retry" still has
  // to send it to the right post.
  await interrupt();
  await press(app, 'Retry');
  expect(sent('Sent later')).toHaveLength(1);
  expect(isOffered()).toBe(false);
});

test('what is typed while a comment is being sent stays; the sent one isn’t offered again', async () => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'First');
  let finish = standIn.holdNext(/POST .*comments/);
  await app.press('Send');
  await app.user.type(input(), 'Second');
  finish();
  await untilQuiet();
  // The reply to the first comment must clear only that comment, not the text that has been typed
  // since.
  expect(input()).toHaveDisplayValue('Second');

  finish = standIn.holdNext(/POST .*comments/);
  await app.press('Send');
  await app.user.type(input(), 'Third');
  // The earlier hold is for "Second", so this one is for "Third". Releasing only the first shows
  // the moment at which one is stored and the next is under way.
  const finishThird = standIn.holdNext(/POST .*comments/);
  await app.press('Send');
  finish();
  await waitFor(() => expect(sent('Second')).toHaveLength(1));
  expect(input()).toHaveDisplayValue('');
  await act(async () => tapPush({ teamId: `${teamId('Alder Park Comets')}` }));
  // A comment that is still being sent isn't unsent text, so leaving the page now must not lead to
  // an offer.
  expect(isOffered()).toBe(false);
  finishThird();
  await untilQuiet();
  expect(isOffered()).toBe(false);
  expect(sent('Third')).toHaveLength(1);
});

test('a comment that is typed again while the first is being sent is stored too; a double tap on Send is not', async () => {
  const app = await openApp();
  await openComments(app);
  const release = standIn.holdNext(/POST .*comments/);
  for (let i = 0; i < 2; i++) {
    await app.user.type(input(), 'Yes!');
    // Taking the handler once and calling it twice makes both taps run before the button is drawn
    // again, as in a fast double tap.
    const { onClick } = screen.getByRole('button', { name: 'Send' }).props;
    await act(async () => {
      onClick({ stopPropagation() {} });
      onClick({ stopPropagation() {} });
    });
  }
  await app.user.type(input(), 'Yes!');
  release();
  await untilQuiet();
  // Four taps in two rounds give two comments. The third text was typed but not sent, so it stays
  // in the input.
  expect(sent('Yes!')).toHaveLength(2);
  expect(input()).toHaveDisplayValue('Yes!');
});

test('of two equal comments, one that fails isn’t taken for the other', async () => {
  const app = await openApp();
  await openComments(app);
  // Applies to the first comment only. As the words are the same, the app has to tell the two
  // apart by something else than their text.
  failComment();
  const releases = [];
  for (let i = 0; i < 2; i++) {
    releases.push(standIn.holdNext(/POST .*comments/));
    await app.user.type(input(), 'Yes!');
    await app.press('Send');
  }
  for (const release of releases) {
    release();
    await untilQuiet();
  }
  // One is stored and the failed one is back in the input. After "Retry" there are two and the
  // input is empty.
  expect(sent('Yes!')).toHaveLength(1);
  expect(input()).toHaveDisplayValue('Yes!');
  await press(app, 'Retry');
  expect(sent('Yes!')).toHaveLength(2);
  expect(input()).toHaveDisplayValue('');
});

test.each([
  ['is being sent', undefined, ''],
  ['fails', 'offline', 'First'],
] as const)('a comment that is written while the one before %s is sent after that', async (_, fault, left) => {
  const app = await openApp();
  await openComments(app);
  const sentCount = () => standIn.calls.filter((call) => /POST .*comments/.test(call)).length;
  // Set along with the hold, so the first request waits and fails only when it is released.
  if (fault) failComment(fault);
  const release = standIn.holdNext(/POST .*comments/);
  for (const text of ['First', 'Second']) {
    await app.user.type(input(), text);
    await press(app, 'Send');
  }
  // Both were sent by the user, but only one request has gone out. The second waits for the first,
  // which keeps their order.
  expect(sentCount()).toBe(1);
  expect(input()).toHaveProp('placeholder', 'Saving…');
  release();
  await untilQuiet();
  expect(input()).toHaveProp('placeholder', 'Write a comment...');
  // There are two requests in either case. If the first fails, the stored counts are 0 and 1, so a
  // failure doesn't hold back the comment behind it.
  expect([sentCount(), sent('First').length, sent('Second').length]).toEqual([2, fault ? 0 : 1, 1]);
  expect(input()).toHaveDisplayValue(left);
});

test('while "Retry" is sending a comment, another can be written; if it fails again, its text comes back', async () => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'First');
  failComment();
  await press(app, 'Send');
  // Makes the retry fail as well. The hold gives time to write the second comment before that
  // happens.
  failComment();
  const release = standIn.holdNext(/POST .*comments/);
  await press(app, 'Retry');
  expect(input()).toHaveDisplayValue('');
  await app.user.type(input(), 'Second');
  await press(app, 'Send');
  release();
  await untilQuiet();
  // The second comment has been sent by now, so the input is free for the text of the first.
  expect(input()).toHaveDisplayValue('First');
  await press(app, 'Retry');
  expect([sent('First').length, sent('Second').length]).toEqual([1, 1]);
});

test('of two comments that are being sent as the session ends, neither is lost', async () => {
  const app = await openApp();
  await openComments(app);
  // Refuses one request only. The second comment is still waiting behind it when the session ends,
  // so it has never been sent at all.
  standIn.refuseNext(/POST .*comments/, 401);
  const release = standIn.holdNext(/POST .*comments/);
  for (const text of ['First', 'Second']) {
    await app.user.type(input(), text);
    await press(app, 'Send');
  }
  release();
  await signInAgain(app);
  await press(app, 'Continue');
  // Both texts come back in one input, each on its own line and in the order in which they were
  // written.
  expect(input()).toHaveDisplayValue('First\nSecond');
});

// The columns are the case, the text that is sent in the end, whether "Retry" is still offered
// then, and the steps between. Adding to "Helo" makes a correction, which replaces the failed
// comment. Clearing the input and typing "Bye" makes a new one, and "Helo" can still be retried.
test.each<[string, string, boolean, (app: FaultApp) => Promise<unknown>]>([
  ['corrected', 'Helo there', false, (app) => app.user.type(input(), ' there')],
  [
    'corrected after "Retry" has failed too',
    'Helo there',
    false,
    async (app) => {
      failComment();
      await press(app, 'Retry');
      await app.user.type(input(), ' there');
    },
  ],
  [
    'corrected on a page that was opened again',
    'Helo there',
    false,
    async (app) => {
      await press(app, 'Close');
      await openComments(app);
      await app.user.type(input(), ' there');
    },
  ],
  [
    'replaced by another',
    'Bye',
    true,
    async (app) => {
      await app.user.clear(input());
      await app.user.type(input(), 'Bye');
    },
  ],
])('a comment that fails and is %s', async (_, next, isStillOffered, write) => {
  const app = await openApp();
  await openComments(app);
  await app.user.type(input(), 'Helo');
  failComment();
  await press(app, 'Send');
  await write(app);
  await press(app, 'Send');
  expect(!!screen.queryByRole('button', { name: 'Retry' })).toBe(isStillOffered);
  if (isStillOffered) await press(app, 'Retry');
  // A corrected comment gives 1 and 0, since the old words must never be stored. With "Bye" both
  // are stored, so it gives 1 and 1.
  expect([sent(next).length, sent('Helo').length]).toEqual([1, isStillOffered ? 1 : 0]);
});

test.each([
  ['post', 'Send', /POST .*comments/, /GET .*comments/],
  ['game', 'Send', /createScoreComment/, /getScoreComments/],
  ['game', 'Retry, then Send', /createScoreComment/, /getScoreComments/],
])('a comment on a %s whose reply was lost is corrected once, also if the next one is lost too: %s', async (...row) => {
  const [of, buttons, call, look] = row;
  const app = await openApp();
  if (of === 'post') await openComments(app);
  else await app.openModal('scoreComments', { gameId: standIn.store.find('events', { eventType: 'game' })!.id });
  await untilQuiet();
  await app.user.type(input(), 'Helo');
  // With a lost reply the server has stored the comment but the app doesn't learn of it. The look
  // that would tell it fails too.
  standIn.failNext(call, 'replyLost', look);
  await press(app, 'Send');
  expect(sent('Helo')).toHaveLength(1);
  await app.user.type(input(), ' there');
  // The correction of a post's comment is a PUT, while a game's goes out as another create. In the
  // row with two buttons, "Retry" is the request that loses its reply.
  standIn.failNext(/PUT .*comments|createScoreComment/, 'replyLost');
  for (const button of buttons.split(', then ')) await press(app, button);
  // The stored comment has to be changed and not joined by a second one, hence none with the old
  // words and one with the new.
  expect([sent('Helo').length, sent('Helo there').length]).toEqual([0, 1]);
});

test.each(['offline', 'replyLost'] as const)(
  '%s: a comment is told from an older one with the same words, also if that could not be loaded',
  async (fault) => {
    const { store } = standIn;
    const post = store.where('posts', { teamId: teamId('Alder Park Comets') })[0]!;
    const { id: userId } = store.find('users', { email: 'ann@example.com' })!;
    // An hour back, so the two comments differ in time though the user and the words are the same.
    const createdAt = new Date(Date.now() - 3_600_000).toISOString();
    const older = { about: 'post', aboutId: post.id, userId, content: 'Yes!', createdAt } as const;
    store.add('comments', { teamId: post.teamId, ...older });
    const app = await openApp();
    // The app opens the thread without learning of the older comment, so it can't simply compare
    // with what it knew before.
    standIn.failNext(/GET .*comments/, 'offline');
    await openComments(app);
    await app.user.type(input(), 'Yes!');
    // No third argument here, so the look whether it was stored gets through and finds the older
    // comment. Taking that for the new one would leave a single comment after "offline", and
    // overlooking the new one would give three after "replyLost".
    standIn.failNext(/POST .*comments/, fault);
    await press(app, 'Send');
    expect(sent('Yes!')).toHaveLength(2);
  },
);

test('of two comments that are deleted at the same time, both go', async () => {
  const post = standIn.store.where('posts', { teamId: teamId('Alder Park Comets') })[0]!;
  // Stored in the name of the user who signs in, because only one's own comments have "Delete" in
  // their menu.
  for (const content of ['One', 'Two'])
    await standIn.as('ann@example.com', 'POST', `teams/${post.teamId}/posts/${post.id}/comments`, { content });
  const app = await openApp();
  await openComments(app);
  // Holds the first deletion, so the second is confirmed before the first has been answered.
  const release = standIn.holdNext(/DELETE .*comments/);
  for (const row of [0, 1]) {
    await app.user.press(screen.getAllByRole('button', { name: /^More actions: Ann/ })[row]!);
    await app.press('Delete');
    await app.press('OK');
  }
  release();
  await untilQuiet();
  expect([...sent('One'), ...sent('Two')]).toEqual([]);
});
