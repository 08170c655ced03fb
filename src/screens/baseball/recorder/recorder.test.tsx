/*
 * Drives the recorder of a baseball game through the mounted app, while `standIn` answers the
 * app's requests from tables that the tests read and change directly. A test starts with `record`,
 * which adds lineups, mounts the app, opens the recorder and returns helpers for pressing buttons,
 * reading the count and reading the stored moves. Another scorer is played by writing rows into
 * the store or by sending requests as a different user. Failures are arranged before the tap that
 * sends the request, because they apply to the next call that matches. Most expectations compare
 * two things: what the screen says, and what the server has really stored.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { openScore } from '@/navigation/openers/openScore';
import type { Actions } from '@/store/kit/types';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';
import { measureViews } from '../../../../test/measureViews';
import { tapPush } from '../../../../test/pushAndLinkMocks';

/**
 * What a test adds or changes in `store` is the server's state. The app learns of it with its next
 * request, not at once, and this is how the tests bring about a difference between the two.
 */
const { standIn } = globalThis;
const { store } = standIn;

/** A game in which the opponent bats first. With `useDH`, player 1 bats for the pitcher, player 0. */
function addLineups({ teamId, id: eventId }: { teamId: number; id: number }, useDH = false) {
  // The settings and lineups have to be there before the recorder opens, since `record` gives the
  // app nothing but the game's id.
  store.add('baseballGameSettings', { teamId, eventId, half: false, useDH });
  // Both sides get ten players who are named after their place, so a label such as "AB Guest 4"
  // tells whose turn it is. Place 0 has no turn at bat; without `useDH` it has no position either,
  // which makes "Home 0" and "Guest 0" the substitutes whom the tests bring in.
  for (const ours of [true, false])
    for (const place of [1, 2, 3, 4, 5, 6, 7, 8, 9, 0]) {
      const playerName = `${ours ? 'Home' : 'Guest'} ${place}`;
      // With `useDH`, places 0 and 1 are looked up: player 0 gets position 1 and player 1 gets
      // position 10. From place 2 on the lookup yields undefined, so the place itself is the
      // position, for example 7 for player 7.
      const position = useDH ? ([1, 10][place] ?? place) : place;
      store.add('baseballLineups', { teamId, eventId, ours, playerName, battingOrder: place, position });
    }
}

/**
 * Writes a finished at-bat straight into the server's table, as if another scorer had sent it. The
 * app isn't notified; it finds the play when it next polls or sends something. The name has to be
 * in this game's lineup, and the caller has to name the batter whose turn it is.
 */
function strikeOutElsewhere(eventId: number, playerName: string) {
  // The form of a nullable field without a value. It carries both a number and a text, so the same
  // object can fill fields of either kind; `Valid` being false is what makes them empty.
  const none = { Int64: 0, String: '', Valid: false };
  const { id: batter } = store.find('baseballLineups', { eventId, playerName })!;
  const battings = [{ batter, result: 22, ballType: none, position: none, location: none }];
  // No pitches are stored with it, so this play moves the outs and the batter on without a count
  // of its own.
  store.add('baseballMoves', { eventId, play: { battings, pitchings: [], fieldings: [], baserunnings: [] } });
}

/** The recorder of the team's last game. */
async function record({ useDH = false } = {}) {
  // The last game is recorded and the first one stays free: tests that need another game take the
  // first that `store` finds. Both have to exist among the events for those tests to work.
  const game = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const { id: eventId } = game;
  // This comes before the app is mounted, so that the first load of the recorder already finds
  // both lineups.
  addLineups(game, useDH);
  const app = await mountApp();
  // Nothing is really laid out in a test, so the field gets its size from an event that is fired
  // by hand. It has to be called again whenever the field has been mounted anew, for instance
  // after a return from another screen.
  const layOutField = async () => {
    fireEvent(await screen.findByTestId('recorderField'), 'layout', {
      nativeEvent: { layout: { x: 0, y: 0, width: 375, height: 443 } },
    });
    // One of these two buttons shows that the field can be used: "PITCH" between entries, "Cancel"
    // while a play is half entered. Without the wait, a test could tap before the size has taken
    // effect.
    await screen.findByRole('button', { name: /^(PITCH|Cancel)$/ });
  };
  // Taps the buttons in turn and waits for each to appear, so one call can walk through several
  // forms. A string has to match the whole name: "Ball" doesn't find "Ball In Play". Of several
  // matches the last is taken, because what is opened on top comes later in the tree.
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await app.user.press((await screen.findAllByRole('button', { name })).at(-1)!);
  };
  // Reads the scoreboard's label at this moment, for example "TOP 1ST, Ball 1, Strike 2, Out 0",
  // with occupied bases appended. It doesn't wait, so a change that depends on a reply has to be
  // read within `waitFor`.
  const count = () => screen.getByLabelText(/^(TOP|BOT) /).props['aria-label'];
  // Reads the server's rows rather than the app's state, which shows whether a play was stored
  // once, twice or not at all. Moves that were undone are still among them, marked `undone`.
  const moves = () => store.where('baseballMoves', { eventId });
  await app.openModal('baseballPlayByPlayScore', { gameId: eventId });
  await layOutField();
  // The helpers work on `screen`, which is whatever is rendered at the time. That is why `press`
  // and `count` still serve after the app has been unmounted and mounted again.
  return { ...app, layOutField, press, count, moves };
}

/**
 * Records a home run through the store's actions, without the field's gestures. With empty bases
 * it is worth one run to the side that is at bat, so a test that wants a run for its own team has
 * to end the top half first.
 */
const hitHomeRun = (actions: Actions) =>
  act(async () => {
    // The result and the fielding have to be set first: `createBaseballPlays` takes no arguments
    // and sends what has been entered so far.
    actions.setBaseballResult('homeRun');
    actions.setBaseballFielding([8], null, '8');
    await actions.createBaseballPlays();
  });

// Covers the two ways in which sending can fail: the request doesn't reach the server, or it does
// and the reply is lost. The first needs to be sent again, while the second would be stored twice
// if it were treated the same way.
test('a play that fails to send keeps its pitches, and a retry stores it once', async () => {
  const { press, count, moves } = await record();
  await press('PITCH', 'Ball', 'Called Strike', 'Called Strike');
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 2, Out 0');
  // With 'offline' nothing is stored. The third strike therefore doesn't become an out yet, and
  // the count stays at two strikes until the retry has succeeded.
  standIn.failNext(/POST .*plays/, 'offline');
  await press('Called Strike');
  await screen.findByRole('button', { name: 'Retry' });
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 2, Out 0');
  await press('Retry');
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1'));

  // The server has stored this one, so the scorer simply goes on.
  await press('PITCH', 'Ball');
  standIn.failNext(/POST .*plays/, 'replyLost');
  await press('Hit by Pitch');
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1, First Base'));
  // The app has to find out by itself that the play arrived; nobody taps "Retry" here. The message
  // may show briefly, hence the wait for its end.
  await waitFor(() => expect(screen.queryByText(/was not saved/)).toBeNull());
  await press('PITCH', 'Intentional Walk');
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1, First Base, Second Base'));
  // The strikeout keeps its four pitches, one ball and three strikes. The hit batter has two, the
  // ball and the pitch that hit him, and the intentional walk has none. Three entries mean that
  // neither failure led to a second copy.
  expect(moves().map(({ play }) => play?.pitchings.length)).toEqual([4, 2, 0]);
});

test('a result that somebody types while the recorder is open is named once the first play has replaced it', async () => {
  const { press, getState } = await record();
  const { id: eventId, teamId } = getState().event.data;
  const score = store.find('scores', { eventId });
  // The result is typed after the recorder has opened, so the app doesn't know of it when the
  // first play is sent. Depending on whether the game already has a score, the row is changed or
  // added.
  const typed = { us: 7, opponent: 2, new: false };
  if (score) store.update('scores', score, typed);
  else store.add('scores', { eventId, teamId, ...typed });
  // A hit batter with empty bases brings in no run, so the recorded result is 0–0. It takes the
  // place of the typed 7–2, and the message names both so that the scorer notices.
  await press('PITCH', 'Hit by Pitch');
  await screen.findByText('7–2 → 0–0');
});

test('a tiebreaker that the end of the session has interrupted can still be started', async () => {
  const { press, count, actions } = await record();
  // Two half innings are ended without a play, from the top of the first to the top of the second.
  // Each has to be shown and its requests finished before the next begins, or the second tap could
  // still refer to the old half.
  for (const half of [/^BOT 1ST/, /^TOP 2ND/]) {
    await press('More actions', 'End Half Inning', 'OK');
    await waitFor(() => expect(count()).toMatch(half));
    await untilQuiet();
  }
  await press('More actions', 'Tiebreaker', /^TOP Batting Order/, /^4/);
  // The chosen batter is part of the button's name, so finding it again after the new sign-in
  // proves that the form came back with its choice and not just empty.
  const isChosen = () => screen.findByRole('button', { name: /^TOP Batting Order 4/ });
  await isChosen();
  // The session ends while the form is open. Signing in takes two steps: `signIn` prepares the
  // server's side, and `fetchMe` lets the app load its user. After that "Continue" leads back to
  // where the scorer was.
  await act(async () => actions.endSession());
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await press('Continue');
  await isChosen();
  await press('START');
  await screen.findByRole('button', { name: /^AB Guest 4/ });
  // The tiebreaker begins with runners on first and second and with the chosen fourth batter at
  // the plate. The ordinary half inning would have begun with nobody on base.
  expect(count()).toMatch(/First Base, Second Base$/);
});

// A counted pitch is sent along with its play, so before the at-bat ends it exists in the app
// alone. The session ends here with another form on top, and the ball underneath must survive that
// too.
test('counted pitches are still there if the end of the session has interrupted the form that ends the game', async () => {
  const { press, back, count, actions } = await record();
  await press('PITCH', 'Ball');
  await back();
  await press('More actions', 'Game Over');
  await screen.findByRole('button', { name: 'DONE' });
  await act(async () => actions.endSession());
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await press('Continue');
  await screen.findByRole('button', { name: 'DONE' });
  // Whatever the recorder loads after the sign-in has to be done before the form is closed.
  // Otherwise the count could be read before a late reply has had the chance to overwrite it.
  await untilQuiet();
  await back();
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 1, Strike 0, Out 0'));
});

test('a play that was stored as the session ended isn’t said to be lost, and isn’t offered again', async () => {
  const { press, moves, actions } = await record();
  // A held call is carried out by the server, and just its reply waits until the returned function
  // is called. The play can therefore be seen in `moves` while the app still doesn't know whether
  // it arrived.
  const reply = standIn.holdNext(/POST .*plays/);
  await press('PITCH', 'Hit by Pitch');
  await waitFor(() => expect(moves()).toHaveLength(1));
  // The order matters: the session ends first, and the reply to the play comes in afterwards. The
  // app must not conclude from the ended session that the play has failed.
  await act(async () => actions.endSession());
  await act(async () => reply());
  await untilQuiet();
  await screen.findByText(/Your session has ended/);
  expect(screen.queryByText(/not saved/)).toBeNull();
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await untilQuiet();
  // With the play stored and nothing else entered, there is nothing to resume, so the new sign-in
  // must not offer to continue.
  expect(screen.queryByText('Continue')).toBeNull();
});

test('another scorer is followed, and the scorer is told if that ends the at-bat that is counted here', async () => {
  // Polling every 200 ms keeps the test short. The cast is there because the constant's type is
  // the literal 5000, which accepts no other number.
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 200 as 5000);
  const { press, count, moves } = await record();
  const { id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  // The other scorer's play arrives while nothing is counted here. The recorder simply moves on to
  // the second batter, and a message would be a needless disturbance.
  strikeOutElsewhere(eventId, 'Guest 1');
  await screen.findByRole('button', { name: /^AB Guest 2/ });
  expect(screen.queryByText(/^Somebody else/)).toBeNull();
  await press('PITCH', 'Ball', 'Called Strike');
  // Waits 300 ms, longer than one interval of 200 ms, so at least one poll falls into the middle
  // of the at-bat. A poll that brings nothing new must leave the ball and the strike alone.
  await act(() => new Promise((done) => setTimeout(done, 300)));
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 1, Out 1');
  // Now the other scorer finishes the very at-bat whose pitches are being counted here. The count
  // no longer belongs to anybody at the plate, so it is dropped and the scorer is told why.
  strikeOutElsewhere(eventId, 'Guest 2');
  await screen.findByText(/^Somebody else has changed what is recorded/);
  expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 2');
  // The form for pitches has to close as well, since its next tap would otherwise be counted for
  // the wrong batter.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Called Strike' })).toBeNull());
  interval.restore();
  await press('PITCH', 'Hit by Pitch');
  // Two strikeouts from elsewhere and the hit batter entered here make three.
  await waitFor(() => expect(moves()).toHaveLength(3));
});

// The second value of each row holds the buttons that are tapped before the lineup is restored.
// The three situations differ in what the recorder has in hand: nothing, a count that is not yet
// sent, or a play that could not be sent.
test.each([
  ['between two batters', []],
  ['in the middle of a count', ['PITCH', 'Ball']],
  ['while a play waits for a retry', ['PITCH', 'Hit by Pitch']],
])('the scorer is told once if a restored lineup has removed the plays %s', async (_, entered) => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 200 as 5000);
  const { press, count, moves } = await record();
  // The last of the two is the game that `record` has opened. The earlier one gets a lineup below,
  // so that there is a previous lineup to restore from.
  const [earlier, game] = store
    .rows('events')
    .filter(({ eventType }) => eventType === 'game')
    .slice(-2);
  const { teamId, id } = game!;
  const lineup = { teamId, eventId: earlier!.id, ours: true, playerName: 'Home 1', battingOrder: 1, position: 1 };
  store.add('baseballLineups', lineup);
  await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
  await waitFor(() => expect(count()).toMatch(/Out 1/));
  // This is set up in all three cases, but just the last one goes on to send a play and runs into
  // it.
  standIn.failNext(/POST .*plays/, 'offline');
  await press(...entered);
  // Restoring the lineup deletes the plays of the game, as the empty `moves` below shows. The
  // recorder has to notice plays that have vanished, not just new ones.
  await standIn.as('lee@example.com', 'GET', `teams/${teamId}/events/${id}/restoreBaseballLineups`);
  expect(moves()).toHaveLength(0);
  await screen.findByText(/^Somebody has restored a previous lineup/);
  // At 200 ms per poll, half a second leaves room for two more. The message must not come again
  // with them, so exactly one is expected in the end.
  await act(() => new Promise((done) => setTimeout(done, 500)));
  expect(screen.getAllByText(/^Somebody/)).toHaveLength(1);
  expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 0');
  interval.restore();
});

// The steps cross the border between two at-bats. Some of them concern pitches that the app still
// holds, and one concerns a strikeout that the server has stored, yet the scorer uses the same two
// buttons for both.
test('"Undo" takes back one step after the other, and "Redo" brings them back', async () => {
  const { press, count } = await record();
  await press('PITCH', 'Ball', 'Ball', 'Called Strike', 'Swing & Miss', 'Called Strike');
  await waitFor(() => expect(count()).toMatch(/Out 1/));
  await press('PITCH', 'Ball');
  // From one ball with one out, the first "Undo" removes the ball. The second takes back the
  // stored strikeout and brings its earlier pitches back, so the count is 2–2 with nobody out. The
  // third removes the swing and leaves 2–1. "Redo" goes the same way in reverse.
  const steps: (readonly [button: string, count: string])[] = [
    ['Undo', 'Ball 0, Strike 0, Out 1'],
    ['Undo', 'Ball 2, Strike 2, Out 0'],
    ['Undo', 'Ball 2, Strike 1, Out 0'],
    ['Redo', 'Ball 2, Strike 2, Out 0'],
    ['Redo', 'Ball 0, Strike 0, Out 1'],
    ['Redo', 'Ball 1, Strike 0, Out 1'],
  ];
  for (const [button, expected] of steps) {
    await press(button);
    await waitFor(() => expect(count()).toBe(`TOP 1ST, ${expected}`));
  }
});

test('a pinch hitter takes over the count, and nothing can be entered before the server has said so', async () => {
  const { press, count, user, layOutField, back } = await record();
  await press('PITCH', 'Ball', 'Called Strike', /^AB Guest 1/, 'Pinch Hitter', /^In\b/);
  await user.press(await screen.findByText('Guest 0'));
  // The reply to the substitution is held, so the scorer can return to the field while it is still
  // undecided who is batting.
  const answer = standIn.holdNext(/POST .*substitutions/);
  await press('SAVE');
  await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/POST .*substitutions/));
  // The ball entered now must not count, because it couldn't be said whether it belongs to the old
  // batter or the new one. The count therefore stays at 1–1.
  await back();
  await press('PITCH', 'Ball');
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 1, Out 0');
  // The recorder loads it after the substitution, and when it comes back into view. It is also read behind that.
  const releases = [1, 2, 3].map(() => standIn.holdNext(/GET .*lastPlay/));
  // The substitution is confirmed, but the reads of the last play are still held. Until they are
  // answered the recorder doesn't know the new situation, and so it must not offer "PITCH".
  answer();
  await waitFor(() => expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull());
  expect(screen.queryByRole('button', { name: 'PITCH' })).toBeNull();
  for (const release of releases) release();
  await layOutField();
  await press('PITCH', 'Ball');
  // The pinch hitter inherits one ball and one strike. His first pitch makes it 2–1, which also
  // shows that the ball tapped too early was dropped and not just delayed.
  expect(count()).toBe('TOP 1ST, Ball 2, Strike 1, Out 0');

  // The incoming player can be corrected like one who has started the game, and the button at the
  // plate takes over the new name.
  await press(/^AB Guest 0/, 'Edit Player');
  fireEvent.changeText(await screen.findByDisplayValue('Guest 0'), 'Kim');
  await press('OK', /^AB Kim/);
});

test('the recorder waits until each of two substitutions has arrived', async () => {
  const { press, count, back, layOutField } = await record();
  const answers: (() => void)[] = [];
  // One substitution concerns the side at bat and the other the side in the field, so both can be
  // under way at the same time. The comma in the pitcher's label is optional in the pattern.
  for (const [out, type, incoming] of [
    [/^AB Guest 1/, 'Pinch Hitter', 'Guest 0'],
    [/^P,? Home 1/, 'Relief Pitcher', 'Home 0'],
  ] as const) {
    await press(out, type, /^In\b/);
    fireEvent.press(await screen.findByText(incoming));
    // Each hold is set just before its own "SAVE", so the two replies can be let through one after
    // the other.
    answers.push(standIn.holdNext(/POST .*substitutions/));
    await press('SAVE');
    await back();
  }
  // The loop variable is both the index of the reply and the expected number of balls. After the
  // first reply one substitution is still open and the tapped ball is ignored, which leaves 0;
  // after the second it counts, which makes 1.
  for (const balls of [0, 1]) {
    await act(async () => answers[balls]!());
    await untilQuiet();
    await layOutField();
    await press('PITCH', 'Ball');
    expect(count()).toMatch(`Ball ${balls}`);
  }
});

test.each(['fails', 'is repeated'])(
  'the recorder goes on after a pinch hitter whose save %s beneath a link',
  async (how) => {
    const { press, count, back, getState, layOutField } = await record();
    await press(/^AB Guest 1/, 'Pinch Hitter', /^In\b/);
    fireEvent.press(await screen.findByText('Guest 0'));
    // The same request is held and bound to fail, so the failure comes at the moment when `answer`
    // is called. By then the link has put another screen over the form.
    standIn.failNext(/POST .*substitutions/, 'offline');
    const answer = standIn.holdNext(/POST .*substitutions/);
    await press('SAVE');
    const { id } = store.rows('events')[0]!;
    await act(async () => tapPush({ teamId: `${getState().currentTeam.id}`, type: 'events', id: `${id}` }));
    answer();
    await screen.findByRole('button', { name: 'Retry' });
    // Set before the retry, so that in the repeated case the reply is still out while the scorer
    // goes back. In the other case no second request is sent and nothing is held.
    const answerAgain = standIn.holdNext(/POST .*substitutions/);
    if (how === 'is repeated') await press('Retry');
    for (const _ of ['its tour', 'the event']) await back();
    // After a failure one more step is needed to get back to the field. The repeated save needs
    // just the two that leave the pushed screens.
    if (how === 'fails') await back();
    answerAgain();
    await layOutField();
    // The proof that the recorder isn't stuck: whether the save was given up or repeated, the next
    // play can be entered and puts a runner on first.
    await press('PITCH', 'Hit by Pitch');
    await waitFor(() => expect(count()).toMatch(/First Base/));
  },
);

// The cases differ in what the scorer does between saving the pitcher and getting the reply to the
// strikeout. In each of them the substitution must be stored second and refer to the situation
// after the out.
test.each([
  'stays there',
  'opens another game',
  'signs in again',
  'retries it, as the play fails',
  'looks at another team',
])(
  'a relief pitcher who is entered while the reply to a strikeout is slow comes in after that: the scorer %s',
  async (what) => {
    await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
    const { actions, openModal, press, user, moves } = await record();
    const plays = /POST .*plays/;
    const reply = standIn.holdNext(plays);
    // For this case the held reply turns out to be a failure, so both the play and the
    // substitution wait for the scorer to try again.
    if (what.startsWith('retries')) standIn.failNext(plays, 'offline');
    // The third strike sends the play, whose reply is held. The relief pitcher is entered right
    // after it, at a time when the app still has no confirmation of the out.
    await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike', /^P Home 1/, 'Relief Pitcher', /^In\b/);
    await user.press(await screen.findByText('Home 0'));
    await press('SAVE');
    const { id: otherTeam } = store.find('teams', { name: 'Night Owls' })!;
    if (what === 'looks at another team')
      await act(async () => tapPush({ teamId: `${otherTeam}`, type: 'matchOffersList' }));
    const { id: gameId } = store.find('events', { eventType: 'game' })!;
    if (what === 'opens another game') await openModal('baseballPlayByPlayScore', { gameId });
    if (what === 'signs in again') {
      await act(async () => actions.endSession());
      standIn.signIn('ann@example.com');
      await act(() => actions.fetchMe());
    }
    await act(async () => reply());
    await untilQuiet();
    // A save is not carried over the end of a session by itself. The form is resumed, and the
    // scorer has to confirm it once more.
    if (what === 'signs in again') await press('Continue', 'SAVE');
    // More than one "Retry" can be on the screen. The first is tapped here, and the expectations
    // below require that the play is stored before the substitution.
    if (what.startsWith('retries')) await user.press(screen.getAllByRole('button', { name: 'Retry' })[0]!);
    await untilQuiet();
    expect(screen.queryByText(/^Somebody else/)).toBeNull();
    const [, last] = moves();
    // One out proves that the strikeout was taken into account. The empty list of pitches proves
    // that its three strikes went with the play and weren't sent a second time as pitches of an
    // unfinished at-bat.
    expect(last?.substitution).toMatchObject({ outCount: 1, pitchings: [] });
    expect(last?.substitution).not.toHaveProperty('type'); // of the store's action
  },
);

describe('a relief pitcher whose save has failed', () => {
  // Leaves a recorder with one ball counted and a relief pitcher who couldn't be saved. The form
  // is closed again, so "Retry" is offered over the field and the scorer can go on before using
  // it.
  async function fail() {
    const app = await record();
    const { press, user, back } = app;
    await press('PITCH', 'Ball', /^P,? Home 1/, 'Relief Pitcher', /^In\b/);
    await user.press(await screen.findByText('Home 0'));
    standIn.failNext(/POST .*substitutions/, 'offline');
    await press('SAVE');
    await screen.findByRole('button', { name: 'Retry' });
    await back();
    await untilQuiet();
    return app;
  }

  // Both substitutions were entered with the same ball on the count. If each of them added its
  // pitches to the at-bat, the ball would be counted twice, but the count must still say one.
  test('comes in after a pinch hitter who was stored since; the pitches before both count once', async () => {
    const { press, user, count, moves } = await fail();
    await press(/^AB Guest 1/, 'Pinch Hitter', /^In\b/);
    await user.press(await screen.findByText('Guest 0'));
    await press('SAVE');
    await untilQuiet();
    await press('Retry');
    await untilQuiet();
    // The pinch hitter was stored first with type 1 and the relief pitcher followed on "Retry"
    // with type 3, so the order is that of arrival, not that of entry.
    expect(moves().map(({ substitution }) => substitution?.substitutionType)).toEqual([1, 3]);
    expect(count()).toBe('TOP 1ST, Ball 1, Strike 0, Out 0');
  });

  test('leaves the count as it was corrected since', async () => {
    const { press, count, moves } = await fail();
    // "Undo" takes back the ball that was on the count when the substitution was first saved, and
    // a strike is entered instead. The retry must not bring the old ball back, hence 0–1 and not
    // 1–0.
    await press('Undo', 'PITCH', 'Called Strike', 'Retry');
    await untilQuiet();
    expect(moves()).toHaveLength(1);
    expect(count()).toBe('TOP 1ST, Ball 0, Strike 1, Out 0');
  });

  // The scorer's own play has changed the situation, so the failed request no longer fits. The
  // message says that something has changed since, without blaming another scorer for it.
  test('can be saved for the new situation after a play; nobody else is held responsible for that', async () => {
    const { press, moves } = await fail();
    await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
    await untilQuiet();
    await press('Retry');
    await screen.findByText(/has changed since/);
    // "Edit" opens the form again, and saving from there builds the substitution for the present
    // situation: one out and no pitches, instead of nobody out and one ball.
    await press('Edit', 'SAVE');
    await untilQuiet();
    expect(moves().at(-1)?.substitution).toMatchObject({ outCount: 1, pitchings: [] });
  });
});

test('who is to come in after the third out is refused, and why', async () => {
  const { press, user, getState } = await record();
  await press(/^P Home 1/, 'Relief Pitcher', /^In\b/);
  await user.press(await screen.findByText('Home 0'));
  // Three strikeouts from elsewhere end the half inning while the form is open. The pitcher was
  // chosen for a half that is over by the time "SAVE" is tapped.
  for (const place of [1, 2, 3]) strikeOutElsewhere(getState().baseballPlays.subject!, `Guest ${place}`);
  // The second tap has to be refused like the first. Elsewhere a second tap confirms a
  // substitution after a change, and that must not work once the half inning has ended.
  for (let tap = 0; tap < 2; tap++) {
    await press('SAVE');
    await screen.findByText(/^The half inning is over/);
    await untilQuiet();
  }
});

test('whoever has the recorder open is told that a substitution was undone', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 200 as 5000);
  const { press, user, getState, moves } = await record();
  const { subject: eventId } = getState().baseballPlays;
  // A play is stored before the substitution, so that undoing the latter still leaves something
  // recorded and isn't the same as emptying the game.
  strikeOutElsewhere(eventId!, 'Guest 1');
  await screen.findByRole('button', { name: /^AB Guest 2/ });
  await press(/^P Home 1/, 'Relief Pitcher', /^In\b/);
  await user.press(await screen.findByText('Home 0'));
  await press('SAVE');
  // Waiting for the new pitcher makes sure that the substitution is the last move, because its id
  // is what the undo below is sent for.
  await screen.findByRole('button', { name: /^P Home 0/ });
  const { teamId } = store.get('events', eventId!)!;
  await standIn.as('lee@example.com', 'GET', `teams/${teamId}/events/${eventId}/plays/${moves().at(-1)!.id}/undo`);
  await screen.findByText(/substitution was undone/);
  interval.restore();
});

// The last value of each row lists the substitutions that are stored in the end. After the
// strikeout the pitcher is still in the game, so replacing him makes sense; the batter's turn is
// over, so a pinch hitter for him doesn't.
test.each([
  ['who still pitches can be saved', /^P,? Home 1/, 'Relief Pitcher', 'Home 0', [{ outCount: 1 }]],
  ['who has batted can’t be saved', /^AB Guest 1/, 'Pinch Hitter', 'Guest 0', []],
])(
  'after another scorer’s play, a substitution for somebody %s with a second tap',
  async (_, out, type, name, saved) => {
    const { press, user, moves, getState } = await record();
    await press(out, type, /^In\b/);
    await user.press(await screen.findByText(name));
    // The polling interval isn't shortened here, so the app can learn of this play from the answer
    // to "SAVE" without waiting for a poll.
    strikeOutElsewhere(getState().baseballPlays.subject!, 'Guest 1');
    await press('SAVE');
    await screen.findByText(/^Somebody else has changed what is recorded/);
    await untilQuiet();
    await press('SAVE');
    await untilQuiet();
    // Moves without a substitution drop out of the list. An empty `saved` matches nothing but an
    // empty list, so it does prove that the pinch hitter was not stored.
    expect(moves().flatMap(({ substitution }) => substitution ?? [])).toMatchObject(saved);
  },
);

test('the count and a half entered play outlast a push of another team, until they are stored', async () => {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const { actions, getState, press, count, layOutField, moves } = await record();
  const ownTeam = getState().currentTeam.id!;
  // A push that names a team switches the app to it, which takes the scorer away from the recorder
  // in the middle of whatever he is doing.
  const openTeam = (teamId: number) => act(async () => tapPush({ teamId: `${teamId}`, type: 'matchOffersList' }));
  const openOtherTeam = () => openTeam(store.find('teams', { name: 'Night Owls' })!.id);
  await press('PITCH', 'Ball', 'Called Strike', 'Called Strike');
  await openOtherTeam();
  await press('Continue');
  await layOutField();
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 2, Out 0');

  await act(() => actions.setBaseballFieldingGuide());
  // From here on the play is half entered: the ball is in play and the way of the out is chosen,
  // but the fielders are still missing.
  await press('PITCH', 'Ball In Play', 'Ground Ball', 'Out at 1st');
  // A fielder is chosen by the accessibility event instead of a gesture on the field, so the test
  // doesn't depend on coordinates.
  const throwTo = async (fielder: string) =>
    fireEvent(await screen.findByRole('button', { name: fielder }), 'accessibilityTap');
  await throwTo('SS');
  // The second interruption falls between the two fielders. If the entry began anew afterwards,
  // the shortstop's part would be missing from the stored play.
  await openOtherTeam();
  await press('Continue');
  await layOutField();
  await throwTo('1B');
  const release = standIn.holdNext(/POST .*plays/);
  await press('DONE');
  await openOtherTeam();
  release();
  await untilQuiet();
  // The shortstop is stored as 6 and the first baseman as 3, in the order in which they were
  // tapped. A single inner list means that one play was stored despite three interruptions.
  expect(moves().map(({ play }) => play?.fieldings.map(({ position }) => position.Int64))).toEqual([[6, 3]]);
  await openTeam(ownTeam);
  // Once the play has arrived, returning to the own team must not offer to continue something that
  // is finished.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('the recorder is there on a dead line after another game’s score was opened over it', async () => {
  const { press, back, count, layOutField, ...app } = await record();
  await press('PITCH', 'Ball');
  const { teamId, id: gameId } = store.rows('events').find(({ eventType }) => eventType === 'game')!;
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${gameId}` }));
  // Opening the score of another game loads that game's data, while the recorder with its count is
  // still open underneath.
  await act(async () => openScore(app, { gameId }));
  await untilQuiet();
  // From here no request gets through, so the recorder has to come back with what the app still
  // holds and cannot load its game again.
  const reconnect = standIn.cutLine();
  for (const _ of ['the score', 'the event’s tour', 'the event']) await back();
  await layOutField();
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 0, Out 0');
  // Pitches are counted without the server, so counting has to go on even on a dead line.
  await press('PITCH', 'Ball');
  expect(count()).toBe('TOP 1ST, Ball 2, Strike 0, Out 0');
  reconnect();
});

test.each(['before its reply', 'on a dead line after it'])(
  'who has looked at another game while a play was sent finds it in the recorder, %s',
  async (moment) => {
    const { press, back, count, layOutField, ...app } = await record();
    const release = standIn.holdNext(/POST .*plays/);
    await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
    const { teamId, id: gameId } = store.rows('events').find(({ eventType }) => eventType === 'game')!;
    await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${gameId}` }));
    await act(async () => openScore(app, { gameId }));
    await untilQuiet();
    // The play is stored as soon as it is sent. What varies is whether its reply reaches the app
    // while the other game is on top, or after the scorer has come back.
    const reply = async () => {
      await act(async () => release());
      await untilQuiet();
    };
    const isDead = moment !== 'before its reply';
    if (isDead) await reply();
    // In the other case there is nothing to cut, so reconnecting does nothing and the end of the
    // test can stay the same for both.
    const reconnect = isDead ? standIn.cutLine() : () => {};
    for (const _ of ['the score', 'the event’s tour', 'the event']) await back();
    await layOutField();
    // Without the reply, the recorder finds its own strikeout on the server; with the reply but no
    // line, it has to remember it. Either way one out is shown.
    await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1'));
    await untilQuiet();
    // The play that was found is the scorer's own, so it must not be announced as somebody else's,
    // nor as lost.
    expect(screen.queryByText(/^Somebody else|not saved/)).toBeNull();
    reconnect();
    if (!isDead) await reply();
  },
);

test('the question why a runner has moved outlasts a push', async () => {
  const { getState, press, back, count } = await record();
  await press('PITCH', 'Hit by Pitch', 'OK'); // closes the demonstration
  const runner = await screen.findByRole('button', { name: /^First Base/ });
  // The runner is moved by an accessibility action in place of a drag. Since nothing explains the
  // move, the recorder asks for the reason, and the question is open when the push arrives.
  fireEvent(runner, 'accessibilityAction', { nativeEvent: { actionName: '2 true' } });
  await screen.findByText('Stole Base');
  const { id } = store.rows('events')[0]!;
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}`, type: 'events', id: `${id}` }));
  for (const _ of ['its tour', 'the event']) await back();
  // The answer is given after the interruption and has to apply to the same runner, who is then on
  // second base.
  await press('Stole Base');
  await waitFor(() => expect(count()).toMatch(/Second Base$/));
});

test('a half entered play, and the "Retry" of the one before, outlast another game and the end of the session', async () => {
  const { actions, getState, navigator, openModal, back, press, layOutField } = await record();
  const gameId = getState().baseballPlays.subject!;
  const other = store.find('events', { eventType: 'game' })!;
  // The other game needs lineups of its own, because its recorder is opened as well.
  addLineups(other);
  await act(() => actions.setBaseballFieldingGuide());
  // Two things are now pending in the same game: a play that failed and the next one, which is
  // half entered. Neither may displace the other.
  standIn.failNext(/POST .*plays/, 'offline');
  await press('PITCH', 'Hit by Pitch');
  await screen.findByText('The play was not saved.');
  await press('PITCH', 'Ball In Play', 'Ground Ball', 'Out at 1st');

  await act(async () => tapPush({ teamId: `${other.teamId}`, type: 'events', id: `${gameId}` }));
  await openModal('baseballPlayByPlayScore', { gameId: other.id });
  await layOutField();
  // A ball in the other game makes sure that its count is kept apart and doesn't replace what is
  // pending in the first.
  await press('PITCH', 'Ball');
  await act(async () => navigator.dismissModal());
  for (const _ of ['its tour', 'the event']) await back();
  await layOutField();
  // The shortstop can be tapped while a ball in play waits for its fielders, so this button shows
  // that the half entered play is back. After the new sign-in the same sign is looked for again.
  await screen.findByRole('button', { name: 'SS' });

  await act(async () => void actions.endSession());
  standIn.signIn('ann@example.com');
  await act(async () => void (await actions.fetchMe()));
  await press('Continue');
  await layOutField();
  await screen.findByRole('button', { name: 'SS' });
  await screen.findByText('The play was not saved.');
});

test('a lineup that another scorer has changed while another game was recorded is the one that a save keeps', async () => {
  const { actions, getState, navigator, openModal, back, layOutField } = await record();
  const eventId = getState().baseballPlays.subject!;
  const other = store.find('events', { eventType: 'game' })!;
  addLineups(other);
  await act(async () => tapPush({ teamId: `${other.teamId}`, type: 'events', id: `${eventId}` }));
  await openModal('baseballPlayByPlayScore', { gameId: other.id });
  await layOutField();
  await untilQuiet();
  const find = (playerName: string) => store.find('baseballLineups', { eventId, playerName })!;
  // The two players swap places on the server while the recorder of the other game is open. The
  // app still has the old order for the first game at this point.
  store.update('baseballLineups', find('Home 8'), { battingOrder: 9, position: 9 });
  store.update('baseballLineups', find('Home 9'), { battingOrder: 8, position: 8 });
  await act(async () => navigator.dismissModal());
  for (const _ of ['its tour', 'the event']) await back();
  await untilQuiet();
  // The save sends the lineup that the app holds, so the app has to have taken over the change by
  // then. If it still had the old order, the player would go back from 9 to 8.
  await act(() => actions.fetchBaseballLineups('us', eventId));
  await act(() => actions.updateBaseballLineups('us', eventId));
  expect(find('Home 8').battingOrder).toBe(9);
});

test('a half entered play that is taken back in a recorder that was opened anew isn’t offered any more', async () => {
  const { actions, getState, navigator, openModal, press, layOutField } = await record();
  const gameId = getState().baseballPlays.subject!;
  await act(() => actions.setBaseballFieldingGuide());
  await press('PITCH', 'Ball In Play', 'Ground Ball', 'Out at 1st');
  // The push goes to the scorer's own team, so the recorder is left with the play half entered and
  // "Continue" appears.
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  await screen.findByRole('button', { name: 'Continue' });
  // The recorder is opened through the game and not through "Continue". The play taken back with
  // "Cancel" is then in a new recorder, and the older offer has to disappear along with it.
  await openModal('baseballPlayByPlayScore', { gameId });
  await layOutField();
  await press('Cancel');
  await act(async () => navigator.dismissModal());
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// The replies arrive while the scorer looks at the other team, or after the return to the
// recorder. In both cases the app has to recognise its own changes, although the recorder that
// sent them is gone.
test.each(['during', 'after'])(
  'a play and an undo whose replies come %s a look at another team are the scorer’s own, and another scorer’s play isn’t',
  async (moment) => {
    await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
    const { getState, openModal, press, count, layOutField } = await record();
    const gameId = getState().baseballPlays.subject!;
    const ownTeam = getState().currentTeam.id;
    const otherTeam = store.find('teams', { name: 'Night Owls' })!.id;
    // Sends something, leaves for the other team before the reply and opens the recorder anew. The
    // last call of `reply` is meant for the case "after"; in the case "during" the reply has
    // already been let through.
    const lookAway = async (call: RegExp, ...buttons: string[]) => {
      const reply = standIn.holdNext(call);
      await press(...buttons);
      await act(async () => tapPush({ teamId: `${otherTeam}` }));
      if (moment === 'during') await act(async () => reply());
      await act(async () => tapPush({ teamId: `${ownTeam}` }));
      await openModal('baseballPlayByPlayScore', { gameId });
      await layOutField();
      await act(async () => reply());
    };
    await lookAway(/POST .*plays/, 'PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
    await waitFor(() => expect(count()).toMatch(/Out 1$/));
    // The undo brings the strikeout's earlier pitches back. Two strikes with nobody out are
    // expected, the state just before the third.
    await lookAway(/GET .*undo/, 'Undo');
    await waitFor(() => expect(count()).toMatch(/Strike 2, Out 0$/));
    expect(screen.queryByText(/^Somebody else/)).toBeNull();
    // The counterpart: a play that really is another scorer's has to be announced. Without this
    // check, the silence above could also come from a recorder that no longer compares anything.
    strikeOutElsewhere(gameId, 'Guest 1');
    await lookAway(/GET .*plays/, 'PITCH', 'Called Strike');
    await screen.findByText(/^Somebody else has changed what is recorded/);
  },
);

test('after a "Retry" from another team, the recorder goes on from what the server has by then', async () => {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const { getState, press, count, layOutField } = await record();
  standIn.failNext(/POST .*plays/, 'offline');
  await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
  await screen.findByText('The play was not saved.');
  await press('PITCH', 'Ball');
  // While the failed strikeout of the first batter waits, another scorer records that batter and
  // the next one. The ball counted here then belongs to an at-bat that is over.
  for (const batter of ['Guest 1', 'Guest 2']) strikeOutElsewhere(getState().baseballPlays.subject!, batter);
  const { id: otherTeam } = store.find('teams', { name: 'Night Owls' })!;
  await act(async () => tapPush({ teamId: `${otherTeam}`, type: 'matchOffersList' }));
  await press('Retry');
  await untilQuiet();
  await press('Continue');
  await layOutField();
  // The two outs are those from the other scorer. The retried strikeout doesn't add a third, and
  // the ball that was counted in the meantime is dropped.
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 2'));
});

test('a ball that was counted on a dead line stays, although a pitcher has come in after the play that had arrived', async () => {
  const { getState, press, count } = await record();
  const { subject: eventId } = getState().baseballPlays;
  // The play is stored, but its reply is lost and the next two reads of the last play fail too.
  // The app therefore can't discover that it arrived, and says that it was not saved.
  standIn.failNext(/POST .*plays/, 'replyLost', /lastPlay/, /lastPlay/);
  await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
  await screen.findByText('The play was not saved.');
  // This ball belongs to the next batter. The app keeps it on top of a strikeout that it believes
  // to be unsaved.
  await press('PITCH', 'Ball');
  const [out, incoming] = ['Home 1', 'Home 0'].map(
    (playerName) => store.find('baseballLineups', { eventId, playerName })!.id,
  );
  // The other scorer already sees the strikeout, so this change is made with one out and without
  // pitches. It becomes the last move, which means that the retried play is no longer the latest
  // on the server.
  const change = {
    out,
    in: incoming,
    battingOrder: 1,
    position: 1,
    substitutionType: 3,
    inning: 1,
    outCount: 1,
    description: '',
    pitchings: [],
  };
  await standIn.as(
    'lee@example.com',
    'POST',
    `teams/${getState().currentTeam.id}/events/${eventId}/substitutions`,
    change,
  );
  await press('Retry');
  await screen.findByRole('button', { name: /^P Home 0/ });
  // One out comes from the strikeout, which is counted once, and one ball from the next at-bat. A
  // change of pitcher doesn't end that at-bat, so the ball has to stay.
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 0, Out 1');
});

test('the name of a new player that is being typed while a play is sent outlasts a push', async () => {
  const { getState, press, user, moves } = await record();
  measureViews();
  const openOpponent = async () => user.press(await screen.findByRole('tab', { name: 'Opponent' }));
  await press('PITCH', 'Called Strike', 'Called Strike');
  const release = standIn.holdNext(/POST .*plays/);
  // The strikeout is on its way while the scorer turns to the opponent's lineup, so two unfinished
  // matters exist when the push arrives: an unanswered play and a form.
  await press('Called Strike');
  await openOpponent();
  await press('Add', 'Create opponent member and add to lineups');
  await fireEvent.changeText(await screen.findByLabelText('Name'), 'Kim');
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  // The reply comes in while the form is out of sight. Handling it must not discard the name that
  // has been typed.
  release();
  await press('Continue');
  await openOpponent();
  await screen.findByDisplayValue('Kim');
  expect(moves()).toHaveLength(1);
});

test('the count of a recorder that its scorer has left outlasts a look at another team', async () => {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const { actions, getState, navigator, openModal, press, count, layOutField } = await record();
  await press('PITCH', 'Ball', 'Called Strike');
  const gameId = getState().baseballPlays.subject!;
  // The recorder is closed on purpose, in the middle of an at-bat. No screen holds the count any
  // longer, so it has to be kept elsewhere.
  await act(async () => navigator.dismissModal());
  const [first, second] = getState().myTeams.data;
  // Switches away and back again, through the action itself and without a push. Data of the own
  // team is replaced on the way, but the count must not go with it.
  for (const team of [first, second, first]) await act(() => actions.setCurrentTeamIfNeeded(team!));
  await openModal('baseballPlayByPlayScore', { gameId });
  await untilQuiet();
  await act(async () => {});
  await layOutField();
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 1, Out 0');
});

test('a play that is retried after a look at another game is shown at once', async () => {
  // With a poll once a minute, polling can't be what makes the play appear. The retry itself has
  // to update the recorder, although another game was shown in between.
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 60_000 as 5000);
  const app = await record();
  const { press, count, layOutField, navigator, openModal, getState } = app;
  const gameId = getState().baseballPlays.subject!;
  standIn.failNext(/POST .*plays/, 'offline');
  await press('PITCH', 'Hit by Pitch');
  await screen.findByText('The play was not saved.');
  await act(async () => navigator.dismissModal());
  await act(async () => openScore(app, { gameId: store.find('events', { eventType: 'game' })!.id }));
  await openModal('baseballPlayByPlayScore', { gameId });
  await layOutField();
  await press('Retry');
  await waitFor(() => expect(count()).toMatch(/First Base$/));
  interval.restore();
});

test('the counts of two games that are recorded in turns outlast a restart of the app in the middle of an at-bat', async () => {
  const { getState, navigator, openModal, press, count, layOutField } = await record();
  const gameId = getState().baseballPlays.subject!;
  await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
  await waitFor(() => expect(count()).toMatch(/Out 1/));
  await press('PITCH', 'Ball', 'Called Strike');
  await act(async () => navigator.dismissModal());
  const other = store.find('events', { eventType: 'game' })!;
  addLineups(other);
  await openModal('baseballPlayByPlayScore', { gameId: other.id });
  await layOutField();
  await press('PITCH', 'Ball', 'Ball');
  // Unmounting and clearing the storage's cache stand for the end of the app: what was held in
  // memory is gone, and the new app has to read what was written to the device.
  await screen.unmount();
  storage.clearCache();
  const app = await mountApp();
  // In the first game a strikeout was stored, and a ball and a strike were counted after it. In
  // the second there are just two balls. Each count has to come back with its own game.
  for (const [id, expected] of [
    [gameId, 'Ball 1, Strike 1, Out 1'],
    [other.id, 'Ball 2, Strike 0, Out 0'],
  ] as const) {
    await app.openModal('baseballPlayByPlayScore', { gameId: id });
    await layOutField();
    expect(count()).toBe(`TOP 1ST, ${expected}`);
    await act(async () => app.navigator.dismissModal());
  }
});

describe('a play that was on its way when the phone ended the app', () => {
  // Ends the app, mounts a new one and opens the same game's recorder. With `as`, the new app
  // belongs to another user, which shows what that user gets to see on the same device.
  async function restart(eventId: number, layOutField: () => Promise<void>, as?: string) {
    await screen.unmount();
    storage.clearCache();
    const app = await mountApp({ as });
    await app.openModal('baseballPlayByPlayScore', { gameId: eventId });
    await layOutField();
    return app;
  }

  /** The app has ended and begun again. */
  async function endDuring(fault: 'offline' | 'replyLost') {
    const recorder = await record();
    const gameId = recorder.getState().baseballPlays.subject!;
    // The read of the last play fails too, so the first app can't find out what became of the
    // play. This leaves both faults looking alike until the new app asks the server.
    standIn.failNext(/POST .*plays/, fault, /GET .*lastPlay/);
    await recorder.press('PITCH', 'Hit by Pitch');
    await screen.findByText('The play was not saved.');
    await screen.unmount();
    storage.clearCache();
    const app = await mountApp();
    // The older helpers for buttons and the count are passed on, since they look at the current
    // screen. `openGame` has to use the new app, because the old one no longer exists.
    return { ...recorder, openGame: () => act(async () => openScore(app, { gameId })) };
  }

  test('is offered for a retry, unless the next one is entered', async () => {
    const { press, count, moves, layOutField, getState } = await record();
    const eventId = getState().baseballPlays.subject!;
    await press('PITCH', 'Ball');
    // The first round repeats the failed play. The second enters another one instead, which gives
    // up the failed play: an intentional walk takes its place.
    for (const last of ['Retry', /^PITCH$/]) {
      standIn.failNext(/POST .*plays/, 'offline');
      // The form for pitches is still open from the ball in the first round, so "PITCH" has to be
      // tapped in the second round only.
      await press(...(last === 'Retry' ? [] : ['PITCH']), 'Hit by Pitch');
      await screen.findByText('The play was not saved.');
      await restart(eventId, layOutField);
      await screen.findByText('The play was not saved.');
      await press(last);
      if (last !== 'Retry') await press('Intentional Walk');
      await waitFor(() => expect(screen.queryByText('The play was not saved.')).toBeNull());
      await waitFor(() => expect(count()).toMatch(last === 'Retry' ? /First Base$/ : /First Base, Second Base$/));
    }
    // The first play keeps the ball that was counted before the restart, which makes two pitches.
    // The walk has none, and the play that was given up isn't stored.
    expect(moves().map(({ play }) => play?.pitchings.length)).toEqual([2, 0]);
  });

  test('leaves the result that was typed since', async () => {
    const { press, moves, layOutField, getState } = await record();
    const eventId = getState().baseballPlays.subject!;
    standIn.failNext(/POST .*plays/, 'offline');
    await press('PITCH', 'Hit by Pitch');
    await screen.findByText('The play was not saved.');
    // The result is typed after the play has failed. The late retry describes an older moment, so
    // it must be stored without replacing the 7–1.
    store.update('scores', store.find('scores', { eventId })!, { us: 7, opponent: 1 });
    await restart(eventId, layOutField);
    await press('Retry');
    await waitFor(() => expect(moves()).toHaveLength(1));
    await untilQuiet();
    expect(store.find('scores', { eventId })).toMatchObject({ us: 7, opponent: 1 });
  });

  test.each(['before the recorder is opened', 'before its retry'])(
    'is said to be missing if another scorer has gone on %s',
    async (moment) => {
      const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 200 as 5000);
      const { press, count, moves, layOutField, getState } = await record();
      const eventId = getState().baseballPlays.subject!;
      standIn.failNext(/POST .*plays/, 'offline');
      await press('PITCH', 'Hit by Pitch');
      await screen.findByText('The play was not saved.');
      const goOn = () => strikeOutElsewhere(eventId, 'Guest 1');
      // The other scorer's play comes before the restart, so that the new app finds it on opening,
      // or after the message has appeared, so that a poll has to find it.
      if (moment !== 'before its retry') goOn();
      await restart(eventId, layOutField);
      if (moment === 'before its retry') {
        await screen.findByText('The play was not saved.');
        goOn();
      }
      await screen.findByText(/^Somebody else has changed what is recorded/);
      await screen.findByText('The play was not saved.');
      // The play belongs to an at-bat that somebody else has finished. It is still named as
      // missing, but sending it again would no longer fit, so the button is gone.
      expect(screen.queryByText('Retry')).toBeNull();
      expect(count()).toMatch(/Out 1$/);
      expect(moves()).toHaveLength(1);
      interval.restore();
    },
  );

  test('is offered after each sign-in of its user, until its message is dismissed', async () => {
    const { press, layOutField, getState, actions, openModal } = await record();
    const eventId = getState().baseballPlays.subject!;
    standIn.failNext(/POST .*plays/, 'offline');
    await press('PITCH', 'Hit by Pitch');
    await screen.findByText('The play was not saved.');
    // Each restart brings a new app with its own actions. The variable is replaced in the loop, so
    // that the session is ended in the app that is running.
    let app = { actions, openModal };
    for (const _ of ['sent here', 'offered']) {
      await act(async () => app.actions.endSession());
      // Another user on the same phone must not be offered this play. It has to be kept all the
      // same, because its own user finds it again right after.
      await restart(eventId, layOutField, 'bob@example.com');
      await untilQuiet();
      expect(screen.queryByText('The play was not saved.')).toBeNull();
      app = await restart(eventId, layOutField);
      await screen.findByText('The play was not saved.');
    }
    // The message is dismissed from the recorder of another game. After a further restart the
    // first game must not offer the play again, so the dismissal has to be stored as well.
    await app.openModal('baseballPlayByPlayScore', { gameId: store.find('events', { eventType: 'game' })!.id });
    await untilQuiet();
    await press('Dismiss');
    await restart(eventId, layOutField);
    await untilQuiet();
    expect(screen.queryByText('The play was not saved.')).toBeNull();
  });

  test.each(['offline', 'replyLost'] as const)(
    'is named on the game’s page only if it is missing (%s)',
    async (fault) => {
      // After 'offline' the play is missing and has to be retried. After 'replyLost' it is on the
      // server, so a message would be wrong. In the end one move is stored in both cases.
      const { press, count, moves, layOutField, openGame } = await endDuring(fault);
      await openGame();
      if (fault === 'offline') {
        await screen.findByText('The play was not saved.');
        await press('Continue');
        await layOutField();
        await press('Retry');
        await waitFor(() => expect(count()).toMatch(/First Base$/));
        await press('More actions', 'Exit');
      }
      await untilQuiet();
      expect(screen.queryByText('The play was not saved.')).toBeNull();
      expect(moves()).toHaveLength(1);
    },
  );

  test.each(['offline', 'replyLost'] as const)(
    'is neither called saved nor unsaved on the game’s page before the plays have loaded (%s)',
    async (fault) => {
      const { openGame } = await endDuring(fault);
      const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 200 as 5000);
      const plays = /GET .*plays/;
      // The first four reads of the plays fail. During that time the app can't decide whether the
      // play arrived, and it has to say so instead of guessing.
      standIn.failNext(plays, 'offline', plays, plays, plays);
      await openGame();
      await screen.findByText(/^It isn’t certain/);
      expect(screen.queryByText('The play was not saved.')).toBeNull();
      // Polling goes on every 200 ms, and once a read succeeds the uncertainty ends. The message
      // then appears after 'offline', where the play is missing, and not after 'replyLost'.
      await waitFor(() => expect(screen.queryByText(/^It isn’t certain/)).toBeNull());
      expect(screen.queryAllByText('The play was not saved.')).toHaveLength(fault === 'offline' ? 1 : 0);
      interval.restore();
    },
  );

  test('isn’t offered if it has arrived', async () => {
    const { press, count, moves, layOutField, getState } = await record();
    // The reply is held and not let through again: the app ends after the server has stored the
    // play and before it could hear of it.
    standIn.holdNext(/POST .*plays/);
    await press('PITCH', 'Hit by Pitch');
    await waitFor(() => expect(moves()).toHaveLength(1));
    await restart(getState().baseballPlays.subject!, layOutField);
    expect(count()).toMatch(/First Base$/);
    expect(screen.queryByText('The play was not saved.')).toBeNull();
  });
});

test('two scorers correct a player’s name and number', async () => {
  const { press } = await record();
  await press(/^AB Guest 1/, 'Edit Player');
  const player = store.find('baseballLineups', { playerName: 'Guest 1' })!;
  // The other scorer adds a number while the form is open here with the older data. Saving the
  // name must not write the old number back, so both corrections have to be in the row at the end.
  store.update('baseballLineups', player, { number: '7' });
  fireEvent.changeText(await screen.findByDisplayValue('Guest 1'), 'Kim');
  await press('OK', /^AB Kim/);
  expect(store.get('baseballLineups', player.id)).toMatchObject({ playerName: 'Kim', number: '7' });
});

test('a guest who could not be added can still be, once another one is in the lineup', async () => {
  measureViews();
  const { press, user } = await record();
  const add = async (name: string) => {
    await press('Add', 'Add guest to lineups');
    await user.type(await screen.findByLabelText('Name'), name);
    await press('OK');
  };
  await user.press(await screen.findByRole('tab', { name: 'My Team' }));
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await add('Kim');
  await screen.findByRole('button', { name: 'Retry' });
  // Adding a second guest changes the lineup on which the failed request was based. The retry has
  // to add the first guest to the present lineup, without removing the second.
  await add('Lee');
  await waitFor(() => expect(store.find('baseballLineups', { playerName: 'Lee' })).toBeDefined());
  await press('Retry');
  await waitFor(() => expect(store.find('baseballLineups', { playerName: 'Kim' })).toBeDefined());

  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await add('Zed');
  await screen.findByRole('button', { name: 'Retry' });
  // The same guest is entered again instead of using "Retry". Once he is in the lineup, the offer
  // has to disappear, or a tap on it could add him twice.
  await add('Zed');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull());
});

test('an empty place is offered to those who have none now', async () => {
  const { press, user, layOutField } = await record();
  const rightFielder = store.find('baseballLineups', { playerName: 'Home 9' })!;
  // Position 0 leaves the right fielder in the batting order but without a place in the field, so
  // that place is now empty.
  store.update('baseballLineups', rightFielder, { position: 0 });
  await press(/^P, Home 1/, 'Relief Pitcher', /^In\b/);
  await user.press(await screen.findByText('Home 0'));
  await press('SAVE');
  await layOutField();
  await press('RF');
  await screen.findByText('Home 9');
  // The substitute came in as the pitcher just before, so he has a place and must not be offered
  // another. The list has to reflect the change and not the lineup as it was loaded at first.
  expect(screen.queryByText('Home 0')).toBeNull();
});

test('who could not be given an empty place is not put there once another one has it', async () => {
  const { press, user, layOutField, back } = await record();
  // Two players lose their positions, so there are two candidates for right field: one for the
  // save that fails and one for the save that succeeds.
  for (const playerName of ['Home 8', 'Home 9'])
    store.update('baseballLineups', store.find('baseballLineups', { playerName })!, { position: 0 });
  await press(/^P, Home 1/, 'Relief Pitcher', /^In\b/);
  await user.press(await screen.findByText('Home 0'));
  await press('SAVE');
  await layOutField();
  await press('RF');
  await user.press(await screen.findByText('Home 9'));
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  await back();
  await press('RF');
  await user.press(await screen.findByText('Home 8'));
  await press('SAVE');
  await screen.findByRole('button', { name: 'RF, Home 8' });
  // With the place taken, the failed save has lost its purpose. Its message and the "Retry" in it
  // have to go, since a tap would put a second player into right field.
  expect(screen.queryByText('The lineup was not saved.')).toBeNull();
});

test('a new pitcher from the bench takes the turns of the pinch hitter who batted for the last one', async () => {
  const { press, user, layOutField, count } = await record();
  const { teamId, eventId } = store.find('baseballLineups', { playerName: 'Guest 1' })!;
  // A further player on the bench is needed: the first substitute is used up as the pinch hitter,
  // and the pitcher has to be somebody new.
  store.add('baseballLineups', { teamId, eventId, ours: false, playerName: 'Reliever', battingOrder: 0, position: 0 });
  const endHalfInning = async () => {
    await press('More actions');
    await user.press(await screen.findByText('End Half Inning'));
    await press('OK');
  };
  await press(/^AB Guest 1/, 'Pinch Hitter', /^In\b/);
  await user.press(await screen.findByText('Guest 0'));
  await press('SAVE');
  await layOutField();
  await endHalfInning();
  // The opponent's first batter was also their pitcher. The pinch hitter has replaced him, so the
  // opponent takes the field without a pitcher and the recorder asks for one.
  await press('SET PITCHER');
  await user.press(await screen.findByText('Reliever'));
  await press('SAVE');
  await screen.findByRole('button', { name: /^P Reliever/ });
  await endHalfInning();
  await waitFor(() => expect(count()).toMatch(/^TOP 2ND/));
  // No at-bat was finished in the first inning, so the first place in the order is up again. The
  // reliever has taken over that place together with the pitcher's position.
  await screen.findByRole('button', { name: /^AB Reliever/ });
});

test('who joins the lineup during the game is listed although the line dies before the list loads again', async () => {
  measureViews();
  const { press, user } = await record();
  await user.press(screen.getByRole('tab', { name: 'My Team' }));
  await screen.findByText('Home 0');
  const list = /GET .*(ReplaceablePlayers|Substitutes)/;
  // Three reads of the lists fail, beginning with the substitutes. The new player therefore has to
  // be shown from what the app knows after adding him, because the lists can't be loaded again.
  standIn.failNext(/GET .*Substitutes/, 'offline', list, list);
  await press('Add', /^Add guest/);
  await fireEvent.changeText(await screen.findByLabelText('Name'), 'Zed');
  await press('OK');
  await screen.findByText('Zed');
});

test('a designated hitter’s place is gone once the pitcher bats for himself', async () => {
  const { press, user, layOutField, count } = await record({ useDH: true });
  // In the top half the own team is in the field, and with `useDH` its first batter is shown as
  // the designated hitter. This confirms the starting point for the check at the end.
  await screen.findByRole('button', { name: 'DH, Home 1' });
  // In this lineup player 0 is the opponent's pitcher and player 1 the designated hitter. Sending
  // in the pitcher to bat for the hitter ends the use of that role for the opponent.
  await press(/^AB Guest 1/, 'Pinch Hitter', /^In\b/);
  await user.press(await screen.findByText('Guest 0'));
  await press('SAVE');
  await layOutField();
  await press('More actions');
  await user.press(await screen.findByText('End Half Inning'));
  await press('OK');
  await waitFor(() => expect(count()).toMatch(/^BOT 1ST/));
  // In the bottom half the opponent is in the field, so the missing button concerns their lineup
  // and not that of the own team.
  await waitFor(() => expect(screen.queryByRole('button', { name: /^DH/ })).toBeNull());
});

test('a demonstration that ends under another tab waits for the field', async () => {
  const { press, getState, user } = await record();
  await press('PITCH');
  // The timers are replaced before the play that starts the demonstration, so that the test
  // decides when its delayed steps take place.
  jest.useFakeTimers();
  await press('Hit by Pitch');
  await waitFor(() => expect(getState().baseballPlays.layer).toBe('runners'));
  await waitFor(() => expect(getState().baseballPlays.layer).toBeNull());
  await user.press(screen.getByRole('tab', { name: 'Plays' }));
  // Four seconds pass under the other tab. The hint must not appear even among hidden elements,
  // because it would then have been spent before the scorer could see it.
  await act(async () => jest.advanceTimersByTime(4000));
  expect(screen.queryByText(/^Drag runner/, { includeHiddenElements: true })).toBeNull();
  // Returning to the field is what brings the hint up, so it was postponed and not lost.
  await user.press(screen.getByRole('tab', { name: 'Score' }));
  await screen.findByText(/^Drag runner/);
  jest.useRealTimers();
});

test('the list of plays shows a half inning that is ended over it', async () => {
  const { press, user } = await record();
  await user.press(screen.getByRole('tab', { name: 'Plays' }));
  await screen.findByText('No plays yet.');
  await press('More actions');
  await user.press(await screen.findByText('End Half Inning'));
  await press('OK');
  await screen.findByText('Top 1st');
});

test('a half inning that another scorer ends before "OK" is tapped here ends once', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 200 as 5000);
  const { press, count, moves, user } = await record();
  const { id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  await press('More actions');
  await user.press(await screen.findByText('End Half Inning'));
  await screen.findByRole('button', { name: 'OK' });
  // The half inning ends on the server while the question is still open here. The recorder then
  // already shows the bottom of the first.
  store.add('baseballMoves', { eventId, endHalfInning: true });
  await waitFor(() => expect(count()).toMatch(/^BOT 1ST/));
  interval.restore();
  // The tap confirms a question about the top half. If it were applied to the present half, the
  // bottom would end too and there would be two moves instead of one.
  await press('OK');
  await untilQuiet();
  expect(moves()).toHaveLength(1);
});

// With 200 ms a poll discovers the deletion. With 5000 ms the scorer's next play gets there first,
// and its sending must not create the score again.
test.each([200, 5000])(
  'a score that another scorer deletes is gone here too, and no play brings it back (looked for after %i ms)',
  async (ms) => {
    const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', ms as 5000);
    const { press } = await record();
    const { teamId, id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
    await press('PITCH', 'Ball');
    await standIn.as('lee@example.com', 'DELETE', `teams/${teamId}/events/${eventId}/score`);
    if (ms === 5000) await press('Hit by Pitch');
    await screen.findByText('This game’s score has been deleted.');
    // When the poll finds out, the form for pitches has to close by itself. In the other case that
    // button has just been used to send the play.
    if (ms === 200) expect(screen.queryByRole('button', { name: 'Hit by Pitch' })).toBeNull();
    await untilQuiet();
    expect(store.find('scores', { eventId })).toBeUndefined();
    interval.restore();
  },
);

describe('a score that another scorer has begun anew', () => {
  async function beginAnew() {
    const { teamId, id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
    // The deletion is followed by a read, after which a score exists again. It is a new one
    // without plays, while the scorer's recorder still shows the older one.
    for (const method of ['DELETE', 'GET'])
      await standIn.as('lee@example.com', method, `teams/${teamId}/events/${eventId}/score`);
    return { teamId, eventId };
  }

  test('outlasts a play that was entered in the older one, whose scorer is told of it', async () => {
    const { press, count, moves } = await record();
    await press('More actions', 'End Half Inning', 'OK');
    await waitFor(() => expect(count()).toMatch(/^BOT 1ST/));
    const ids = await beginAnew();
    // Two innings of zeros serve as a mark on the new score. If the late play were worked into it,
    // these values would change.
    const boxScores: [number, number][] = [
      [0, 0],
      [0, 0],
    ];
    store.update('scores', store.find('scores', ids)!, { boxScores });
    await press('PITCH', 'Hit by Pitch');
    await screen.findByText(/^Somebody has deleted this game’s plays and lineups/);
    // The box score is as it was marked, and the one move there is has been undone. The play
    // therefore leaves no trace in the new score, and its scorer learns that it didn't count.
    expect([store.find('scores', ids)?.boxScores, moves()]).toEqual([
      boxScores,
      [expect.objectContaining({ undone: true })],
    ]);
  });

  test('outlasts the “Retry” of the older one’s first play', async () => {
    const { press, moves } = await record();
    standIn.failNext(/POST .*plays/, 'offline');
    await press('PITCH', 'Hit by Pitch');
    await screen.findByRole('button', { name: 'Retry' });
    const ids = await beginAnew();
    await press('Retry');
    await screen.findByText(/^Somebody else has changed what is recorded/);
    // The flag `new` is still set and there are no moves, so the retry of the older score's play
    // has been turned away without touching the new one.
    expect([store.find('scores', ids)?.new, moves()]).toEqual([true, []]);
  });
});

test('a game that is left before its end isn’t shown as won, and counts in the season at once', async () => {
  const { press, actions, getState, user, ...app } = await record();
  const { id: gameId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  // The start is moved to the present, so that the game has begun and isn't over yet.
  store.update('events', store.get('events', gameId)!, { startsAt: new Date().toISOString() });
  // The top half is ended first, since the home run is meant for the own team, which bats in the
  // bottom.
  await act(async () => void (await actions.createBaseballEndHalfInning()));
  await hitHomeRun(actions);
  // Earlier requests are cleared away, so the season's figures found below must have been asked
  // for after the scorer left the recorder.
  standIn.calls.length = 0;
  await press('More actions', 'Exit');
  await waitFor(() => expect(standIn.calls).toContainEqual(expect.stringMatching(/GET .*\/stats$/)));
  measureViews();
  await act(async () => openScore({ ...app, actions, getState }, { gameId }));
  expect(await screen.findByLabelText('Inning 1: 0–1')).toBeVisible();
});

test('a recorded run shows wherever the result does, also if the line dies right after it', async () => {
  const app = await record();
  // Reversed, the list begins with the game that `record` has opened, followed by the one before
  // it.
  const [game, other] = store
    .rows('events')
    .filter(({ eventType }) => eventType === 'game')
    .reverse();
  store.update('events', game!, { startsAt: new Date().toISOString() });
  const openSheet = () => act(async () => openFinalScore(app, game!.id));
  await act(async () => void (await app.actions.createBaseballEndHalfInning()));
  await hitHomeRun(app.actions);
  await app.press('More actions', 'Exit');
  await screen.findByRole('button', { name: /Alder Park Comets\s+1/ });
  await openSheet();
  expect(await screen.findByDisplayValue('1')).toBeVisible();
  await app.back();

  await app.openModal('baseballPlayByPlayScore', { gameId: game!.id });
  await app.layOutField();
  // A second home run makes it 2, and the line is cut directly afterwards. The pages below have to
  // show 2 from what the app already holds; a 1 would come from an older load.
  await hitHomeRun(app.actions);
  const reconnect = standIn.cutLine();
  await app.press('More actions', 'Exit');
  expect(await screen.findByRole('button', { name: /Alder Park Comets\s+2/ })).toBeVisible();
  await act(async () => openScore(app, { gameId: game!.id }));
  expect(await screen.findByLabelText('Inning 1: 0–2')).toBeVisible();
  await act(async () => openScore(app, { gameId: other!.id }));
  await app.goHome();
  await openSheet();
  expect(await screen.findByDisplayValue('2')).toBeVisible();
  // The opponent's result is typed while the line is still dead, and saved after it is back. The
  // recorded 2 of the own team has to be saved along with the typed 3.
  await app.user.paste(screen.getByLabelText('Harbor Hawks'), '3');
  reconnect();
  await app.press('SAVE');
  await waitFor(() => expect(store.find('scores', { eventId: game!.id })).toMatchObject({ us: 2, opponent: 3 }));
});

test('a recorded run isn’t taken for another scorer’s when a result that was typed before it is saved', async () => {
  const app = await record();
  const { id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  await app.press('More actions', 'Exit');
  await waitFor(() => expect(screen.queryByTestId('recorderField')).toBeNull());
  // A result of 3 is typed and the sheet is left without saving, so it can be continued later.
  await act(async () => openFinalScore(app, eventId));
  await app.user.paste(await screen.findByLabelText('Alder Park Comets'), '3');
  await app.back();
  // No half inning has been ended in this test, so the opponent is at bat and the run is theirs.
  // The saved result combines the typed 3 with this recorded 1.
  await hitHomeRun(app.actions);
  await app.press('Continue', 'SAVE');
  await waitFor(() => expect(store.find('scores', { eventId })).toMatchObject({ us: 3, opponent: 1 }));
  await untilQuiet();
  // The result did change between typing and saving, but through the scorer's own play, so the
  // warning meant for another person's change must not come up.
  expect(screen.queryByText('The result changed meanwhile.')).toBeNull();
});

// The number in each row is that of the plays in force at the end of the late step: two
// strikeouts, none after the undo, and one after the redo.
test.each([
  ['recorded', /POST .*plays/, 2],
  ['undone', /undo/, 0],
  ['redone', /redo/, 1],
])(
  'the result that was typed since outlasts a play that is %s late, and not the next one',
  async (how, call, count) => {
    const { press, moves } = await record();
    const { id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
    const score = () => store.find('scores', { eventId })!;
    const strikeOut = async () => {
      await press('PITCH', 'Called Strike', 'Called Strike', 'Called Strike');
      await untilQuiet();
    };
    await strikeOut();
    // There has to be an undone play before one can be redone, so this case takes the strikeout
    // back while the server still answers normally.
    if (how === 'redone') await press('Undo');
    await untilQuiet();
    // The server answers this call with an error, so the step is not carried out and waits for
    // "Retry". The result is typed in that gap.
    standIn.refuseNext(call, 503);
    if (how === 'recorded') await strikeOut();
    else await press(how === 'undone' ? 'Undo' : 'Redo');
    await screen.findByRole('button', { name: 'Retry' });
    store.update('scores', score(), { us: 7, opponent: 1 });
    await press('Retry');
    await untilQuiet();
    expect(moves().filter(({ undone }) => !undone)).toHaveLength(count);
    expect(score()).toMatchObject({ us: 7, opponent: 1 });
    await strikeOut();
    // The strikeout entered now is newer than the typed result, so recording takes over again. The
    // typed 7 is gone, and `us` is null.
    expect(score().us).toBeNull();
  },
);

// The first retry fails as well, and the typed result disappears before the second. The app may
// remember the 7–1 from its first retry, but it must not write it back.
test.each([
  ['was taken back', /POST .*plays/],
  ['was replaced by another scorer’s next play', /PUT .*scores/], // the play arrives, and the result doesn't
])('a typed result that %s isn’t put back by the second “Retry” of a play', async (how, call) => {
  const { press, moves } = await record();
  const { id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const score = () => store.find('scores', { eventId })!;
  const strikeOut = ['PITCH', 'Called Strike', 'Called Strike', 'Called Strike'];
  await press(...strikeOut);
  await untilQuiet();
  standIn.refuseNext(/POST .*plays/, 503);
  await press(...strikeOut);
  await screen.findByRole('button', { name: 'Retry' });
  store.update('scores', score(), { us: 7, opponent: 1 });
  // Either the play is refused once more, or the play gets through and the request that keeps the
  // typed result fails. In both cases "Retry" is still there afterwards.
  standIn.refuseNext(call, 503);
  await press('Retry');
  await untilQuiet();
  // Two strikeouts have been recorded by now, so the third batter is up when the other scorer's
  // play arrives.
  if (how !== 'was taken back') strikeOutElsewhere(eventId, 'Guest 3');
  store.update('scores', score(), { us: null, opponent: null });
  await press('Retry');
  await waitFor(() => expect(screen.queryByText('The play was not saved.')).toBeNull());
  await untilQuiet();
  // Two strikeouts from here are stored, and in the second case the other scorer's makes three.
  // The repeated retry has therefore not stored its play twice.
  expect(moves()).toHaveLength(how === 'was taken back' ? 2 : 3);
  expect(score().us).toBeNull();
});
