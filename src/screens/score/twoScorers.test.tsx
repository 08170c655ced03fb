// Two people keep the score of one game. What the other one does here is written to the server behind the app's back.
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { savedMeanwhile } from '@/store/scores/scoreForm';
import { untilQuiet } from '../../../test/faults/faultTable';
import { mountSmallTeam } from '../../../test/smallTeam';

/**
 * What `store` holds is what has arrived at the server, while `getState()` tells what the app
 * believes. Many tests compare the two, since they differ after a lost reply or a change by the
 * other scorer.
 */
const { standIn } = globalThis;
const { store } = standIn;

const FUTSAL = 2;
const LACROSSE = 5;
const RUGBY = 46;
const VOLLEYBALL = 1000;
const TENNIS = 2025;
/**
 * The recap field is found by this text, both for typing and as its label, so it has to match what
 * the app shows.
 */
const RECAP_INPUT = 'Wrap up how the game went';

/**
 * Throws for a name that the small team doesn't have, so a misspelt name fails at once and doesn't
 * search for undefined.
 */
const memberId = (name: string) => store.find('members', { name })!.id;
/**
 * Looks the row up anew on each call. Call it again after a save or an update and don't keep the
 * result; it is undefined once the score is deleted.
 */
const scoreOf = (eventId: number) => store.find('scores', { eventId });

/**
 * Opens the won game of a small team of this sport and waits for the Recap tab, so that the tests
 * start on a rendered page. `ids` holds the two keys that rows of this game share, ready to be
 * spread into a new row or a search; `eventId` and `gameId` are the same number.
 */
async function openGame(sportId: number) {
  const app = await mountSmallTeam(sportId);
  const gameId = app.games.won;
  const { teamId } = store.get('events', gameId)!;
  await app.openScore(gameId);
  await screen.findByRole('tab', { name: 'Recap' });
  return { ...app, gameId, ids: { teamId, eventId: gameId } };
}

// The sheet still shows Rui Lima, whom the other one takes out while it is open. Sending the
// sheet's list would put him back, so closing it without a tick must send no PUT at all.
test('a lineup in which nothing was ticked is not sent over the other one’s', async () => {
  const { gameId, ids, press, pressTab, user, isGone, bodiesOf } = await openGame(FUTSAL);
  await pressTab('Lineups');
  await press('Add');
  await user.press((await screen.findAllByText('Select Lineups')).at(-1)!);
  // The list has to be there before the row is removed. Otherwise the sheet could load without Rui
  // Lima, and the test would pass without having tried anything.
  await screen.findByRole('button', { name: /^Sal Romero/ });
  store.remove('lineups', { ...ids, teamMemberId: memberId('Rui Lima') });
  await press('DONE');
  await isGone('DONE');
  expect(bodiesOf(/PUT .*lineups/)).toEqual([]);
  expect(store.find('lineups', { eventId: gameId, teamMemberId: memberId('Rui Lima') })).toBeUndefined();
});

// With a lost reply the server has stored the player while the app shows an error. Unticking him
// then looks like a return to the start, yet it has to be sent as a removal.
test('who is unticked after a lost reply isn’t left in the lineup', async () => {
  const { gameId, press, pressTab, user, isGone } = await openGame(FUTSAL);
  const isStored = () => !!store.find('lineups', { eventId: gameId, teamMemberId: memberId('Sal Romero') });
  await pressTab('Lineups');
  await press('Add');
  await user.press((await screen.findAllByText('Select Lineups')).at(-1)!);
  await press(/^Sal Romero/);
  standIn.failNext(/PUT .*lineups/, 'replyLost', /score$/);
  await press('DONE');
  await screen.findByText('Retry');
  // Shows that the first save did arrive, without which the check at the end would prove nothing.
  expect(isStored()).toBe(true);
  await press(/^Sal Romero/);
  await press('DONE');
  await isGone('DONE');
  expect(isStored()).toBe(false);
});

// A recap is one text that both can write, so these tests are about whose lines survive and how
// often the team is notified.
describe('a recap', () => {
  async function openRecap() {
    const app = await openGame(FUTSAL);
    await app.pressTab('Recap');
    return app;
  }

  // The other one's text is stored after the page has loaded but before the form opens. The form
  // must therefore start from the server's newest text and not from the page's copy.
  test('is written on top of what the other one has written', async () => {
    const { gameId, press, type } = await openRecap();
    store.update('scores', scoreOf(gameId)!, { recap: 'Five Alive never gave up.' });
    await press('Edit Recap');
    expect(await screen.findByDisplayValue('Five Alive never gave up.')).toBeVisible();
    await type(RECAP_INPUT, 'Five Alive never gave up. Nor did we.');
    await press('SAVE');
    await waitFor(() => expect(scoreOf(gameId)!.recap).toMatch(/Nor did we/));
  });

  test('shows what the other one saves while it is written', async () => {
    // With 50 ms in place of 5000 the other one's changes show up within the waiting times of a
    // test. The cast is there because the constant has the literal type 5000.
    const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
    const { gameId, press, type } = await openRecap();
    await press('Edit Recap');
    await type(RECAP_INPUT, 'What a win');
    // The notice must not be there before the other one has saved, or finding it afterwards would
    // mean nothing.
    expect(screen.queryByText(/was saved meanwhile/)).toBeNull();
    store.update('scores', scoreOf(gameId)!, { recap: 'Five Alive never gave up.' });
    await screen.findByText(/was saved meanwhile/);
    // Their text stands in the notice and one's own stays in the field, so loading has not
    // replaced what is being typed.
    expect(screen.getByText('Five Alive never gave up.')).toBeVisible();
    expect(screen.getByDisplayValue('What a win')).toBeVisible();
    interval.restore();
  });

  // The wrong line "What a wim" has been stored without a reply, and the other one has added "Good
  // crowd" below it. The correction has to replace that one line. Taking the stored text for
  // somebody else's would leave both "What a wim" and "What a win", and sending the field alone
  // would drop "Good crowd".
  test.each([
    ['before', 5000],
    ['after', 50],
  ] as const)(
    'that is corrected after a lost reply, %s the page has loaded it again, has no line twice and keeps theirs',
    async (_, ms) => {
      const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', ms as 5000);
      const { gameId, press, type, isGone, getState } = await openRecap();
      // The recap is emptied first, so that what is stored later consists of nothing but the lines
      // of this test.
      store.update('scores', scoreOf(gameId)!, { recap: '' });
      await press('Edit Recap');
      await type(RECAP_INPUT, 'What a wim');
      standIn.failNext(/PUT .*scores/, 'replyLost');
      await press('SAVE');
      await screen.findByText('The recap was not saved.');
      await type(RECAP_INPUT, 'What a win');
      store.update('scores', scoreOf(gameId)!, { recap: 'What a wim\nGood crowd' });
      // With 50 ms the page has loaded the joined text before the second save. With 5000 ms the
      // test goes on without waiting, so the save has to cope with a page that doesn't know of
      // "Good crowd" yet.
      if (ms === 50) await waitFor(() => expect(getState().score.data!.recap).toMatch(/Good crowd/));
      expect(screen.getByLabelText(RECAP_INPUT)).toHaveDisplayValue('What a win');
      // "What a wim" is one's own line, so its return from the server must not be announced as
      // somebody else's.
      expect(screen.queryByText(/was saved meanwhile/)).toBeNull();
      await press('SAVE');
      await isGone('SAVE');
      // Either kind of line break will do, but there must be two lines, the corrected one first.
      expect(scoreOf(gameId)!.recap).toMatch(/^What a win\r?\nGood crowd$/);
      interval.restore();
    },
  );

  // The third column lists the calls that lose their reply, one per attempt, and the last names
  // the button for the attempts after the first. In the third row the first attempt already fails
  // while loading, before the recap is sent.
  test.each([
    ['is pushed to the team once, also after a lost reply and a "Retry"', 'What a win', [/PUT .*scores/], 'Retry'],
    ['saved unchanged is pushed once too, also if it is saved again after a lost reply', '', [/PUT .*scores/], 'SAVE'],
    [
      'saved unchanged is pushed by the "Retry" if it was not sent before',
      '',
      [/GET .*score/, /PUT .*scores/],
      'Retry',
    ],
  ] as const)('%s', async (_, text, lost, again) => {
    const { gameId, press, type, isGone, bodiesOf, actions } = await openRecap();
    await press('Edit Recap');
    if (text) await type(RECAP_INPUT, text);
    await untilQuiet();
    // The first round presses SAVE and later ones the button of the row. The score is loaded again
    // after each failure, so the app sees what is stored, which must not make it forget that a
    // push is still due or already sent.
    for (const [i, call] of lost.entries()) {
      standIn.failNext(call, 'replyLost');
      await press(i ? again : 'SAVE');
      await untilQuiet();
      await screen.findByText('The recap was not saved.');
      await act(() => actions.reloadScore(gameId));
    }
    await press(again);
    await isGone('Retry');
    await isGone('SAVE');
    // There is one PUT with the flag, although a button was pressed once per lost call and once
    // more at the end: twice in the first two rows, three times in the third.
    expect(bodiesOf(/PUT .*scores/)).toEqual([expect.objectContaining({ recapPushNotification: true })]);
  });

  // Saving to a deleted score must fail for good. Without a "Retry" nobody can create it again by
  // accident, and the typed text stays in the field so that it can still be copied.
  test('doesn’t bring back a score that the other one deletes meanwhile', async () => {
    const { gameId, press, type, back, isGone } = await openRecap();
    await press('Edit Recap');
    await type(RECAP_INPUT, 'What a win');
    await act(() => new Promise((done) => setTimeout(done, 50)));
    store.remove('scores', { eventId: gameId });
    await press('SAVE');
    expect(await screen.findByText('The recap was not saved.')).toBeVisible();
    expect(screen.queryByText('Retry')).toBeNull();
    expect(screen.getByDisplayValue('What a win')).toBeVisible();
    await back();
    // Leaving the form shows that the page has noticed the deletion too, since the old recap goes
    // away.
    await isGone(/Level at the break/);
    expect(scoreOf(gameId)).toBeUndefined();
  });
});

// Both scorers save a whole pair for Set 2, one with 0–20 and the other with 10–0, so the later
// write wipes out the earlier. The app has to notice this after its save and join them to 10–20.
test('a new set keeps both sides’ points if each is saved by another scorer at the same moment', async () => {
  const { gameId, open, press, type } = await openGame(VOLLEYBALL);
  // Set 1 is at index 1, so keeping two entries and adding an empty pair makes Set 2 the one still
  // to be played.
  const sets = [...scoreOf(gameId)!.boxScores.slice(0, 2), [null, null]] as [number, number][];
  store.update('scores', scoreOf(gameId)!, { boxScores: sets });
  await open('editSetScore', { gameId });
  await press('Next Set');
  await type('Opponent', '20');
  // Holding the answer keeps the save open while its data is already stored. That leaves a gap in
  // which the other one's write can land.
  const answer = standIn.holdNext(/PUT .*boxScores/);
  await press('SAVE');
  await waitFor(() => expect(scoreOf(gameId)!.boxScores[2]).toEqual([0, 20]));
  store.update('scores', scoreOf(gameId)!, { boxScores: sets.with(2, [10, 0]) });
  answer();
  await waitFor(() => expect(scoreOf(gameId)!.boxScores[2]).toEqual([10, 20]));
});

// The app loads the score, the other one saves 26–24, and then the app's save writes 26–21 from
// its older copy. Its reply is lost and the line is cut, so it can't repair this at once. After
// reconnecting, the 24 must return, unless the user has typed 20 for the opponent by then.
test.each([
  ['come back once the score has loaded', undefined, 24],
  ['give way to what is typed there next', '20', 20],
])('points of the other one that a save without a reply has undone %s', async (_, typed, points) => {
  // A call on a cut line ends by running into the timeout, so 300 ms keeps the test short.
  const timeout = jest.replaceProperty(appConstants, 'TIMEOUT', 300 as 30_000);
  const { gameId, open, press, type, actions } = await openGame(VOLLEYBALL);
  const theirs = scoreOf(gameId)!.boxScores.with(1, [26, 24]); // both have counted the 26th
  await open('editSetScore', { gameId });
  await type('Sunset Volleyball', '26');
  // Their points are stored just after the app has loaded the score for its save. The save
  // therefore goes out without knowing of them.
  standIn.afterNext(/GET .*score$/, () => store.update('scores', scoreOf(gameId)!, { boxScores: theirs }));
  // The real function exists once the PUT has gone out and the line is cut. Until then, calling
  // this does nothing.
  let reconnect = () => {};
  standIn.failNext(/PUT .*boxScores/, 'replyLost');
  standIn.afterNext(/PUT .*boxScores/, () => {
    reconnect = standIn.cutLine();
  });
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  // Confirms that the save has in fact undone the other one's 24, which is what the rest of the
  // test is about.
  expect(scoreOf(gameId)!.boxScores[1]).toEqual([26, 21]);
  if (typed) await type('Opponent', typed);
  reconnect();
  if (typed) await press('SAVE');
  else await act(() => actions.reloadScore(gameId));
  await waitFor(() => expect(scoreOf(gameId)!.boxScores[1]).toEqual([26, points]));
  timeout.restore();
});

// Both enter 9 for the opponent. The result is already right, and a PUT would only risk
// overwriting whatever the other one saves next, so none may be sent.
test('a result that the other one has just saved too is not sent over what they save next', async () => {
  const { gameId, open, press, type, isGone, bodiesOf } = await openGame(VOLLEYBALL);
  await open('editSetScore', { gameId });
  await type('Opponent', '9');
  // Takes our points of Set 1, or 0 if that set isn't there, so that the other one's pair differs
  // from the stored one in the opponent's points alone.
  const [, [us] = [0]] = scoreOf(gameId)!.boxScores;
  store.update('scores', scoreOf(gameId)!, { boxScores: scoreOf(gameId)!.boxScores.with(1, [us, 9]) });
  await press('SAVE');
  await isGone('SAVE');
  expect(bodiesOf(/PUT .*boxScores/)).toEqual([]);
});

// Three rounds on one game. First 3 is corrected to 4 after a lost reply, and the 3 is the user's
// own. Then 6 replaces the other one's 9–7, which has to be told. Last, 4 is entered against 9–7
// again, but the counted goals keep the opponent at 5.
test('who replaces a final score that the other one has just saved is told both then, but not their own earlier one', async () => {
  const { gameId, openModal, press, type, isGone } = await openGame(LACROSSE);
  await openModal('editLacrosseFinalScore', { gameId });
  await type('Ridge Wolves', '3');
  standIn.failNext(/PUT .*scores/, 'replyLost', /getGameFinalScore/, /getGameFinalScore/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  await type('Ridge Wolves', '4');
  await press('SAVE');
  await isGone('SAVE');
  // The stored 3 came from this user's lost save, so replacing it with 4 is no clash between two
  // people.
  expect(screen.queryByText('The result changed meanwhile.')).toBeNull();
  await openModal('editLacrosseFinalScore', { gameId });
  await type('Ridge Wolves', '6');
  store.update('scores', scoreOf(gameId)!, { us: 9, opponent: 7 });
  // Offline means that the save didn't reach the server. The 9–7 still stands, so there is nothing
  // to tell yet.
  standIn.failNext(/PUT .*scores/, 'offline', /getGameFinalScore/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  expect(screen.queryByText('The result changed meanwhile.')).toBeNull();
  // This reply is lost as well, yet the sheet closes. The save has to find out that it arrived and
  // still report the 9–7 that it replaced, once.
  standIn.failNext(/PUT .*scores/, 'replyLost');
  await press('SAVE');
  await isGone('SAVE');
  expect(screen.getAllByText('9–7 and 8–6 were entered, which made it 8–6. Please check the score.')).toHaveLength(1);
  await openModal('editLacrosseFinalScore', { gameId });
  await type('Ridge Wolves', '4');
  store.update('scores', scoreOf(gameId)!, { us: 9, opponent: 7 });
  await press('SAVE');
  // Five goals were counted one by one.
  await screen.findByText('9–7 and 8–4 were entered, which made it 8–5. Please check the score.');
});

// The form was opened at 3–1 and our side set to 5, while the other one counted a second goal for
// the opponent. Repeating the whole pair would store 5–1 and lose that goal. The result has to be
// 5–2, whether the first save was lost on the way there or on the way back.
test.each(['offline', 'replyLost'] as const)(
  'a "Retry" of our side’s goals leaves alone the goal that the other one has counted for the opponent (%s)',
  async (fault) => {
    const { gameId, ids, press, type, isGone } = await openGame(FUTSAL);
    await press('3 - 1');
    await type('Dockside Futsal', '5');
    // The `opponentId` makes this a goal of the opponent, the side that the user hasn't touched.
    store.add('goals', { ...ids, period: 2, time: 39, opponentId: store.get('events', gameId)!.opponentId });
    standIn.failNext(/PUT .*scores/, fault, /getGameFinalScore/, /getGameFinalScore/);
    await press('SAVE');
    await press('Retry');
    await isGone('SAVE');
    expect(scoreOf(gameId)).toMatchObject({ us: 5, opponent: 2 });
  },
);

// Signing in again loads everything anew, and the draft is taken up with "Continue". The 3–1 that
// it started from must not be mistaken for a result that someone else has entered.
test('who goes on with a final score after their session has ended isn’t told of another scorer', async () => {
  const { gameId, actions, getState, press, type } = await openGame(FUTSAL);
  // Read before the session ends, because the same user has to sign in again afterwards.
  const { email } = getState().auth.user!;
  await press('3 - 1');
  await type('Five Alive', '2');
  await act(async () => actions.endSession());
  standIn.signIn(email);
  await act(() => actions.fetchMe());
  await press('Continue');
  await press('SAVE');
  await untilQuiet();
  expect(scoreOf(gameId)).toMatchObject({ us: 3, opponent: 2 });
  expect(screen.queryByText(/were entered/)).toBeNull();
});

// Set 2 goes through several saves. The 20 whose reply was lost and the 19 still under way are the
// user's own, so replacing them is not told. The 25–22 at the end is the other one's and is told
// along with the 23 that replaces its second number.
test('who replaces points of a set that the other one has just saved is told both, but not their own earlier ones', async () => {
  const { gameId, open, press, type, back, isGone, bodiesOf } = await openGame(VOLLEYBALL);
  const sets = [...scoreOf(gameId)!.boxScores.slice(0, 2), [null, null]] as [number, number][];
  store.update('scores', scoreOf(gameId)!, { boxScores: sets });
  // Doesn't wait for the form to close, because some of the saves fail and one is held open on
  // purpose.
  const saveSet2 = async (points: string) => {
    await open('editSetScore', { gameId });
    await press('Next Set');
    await type('Opponent', points);
    await press('SAVE');
  };
  standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/);
  await saveSet2('20');
  await screen.findByText('The score was not saved.');
  await back();
  // The score can't be loaded before this save, so the app has to remember by itself that the
  // stored 20 is its own.
  standIn.failNext(/GET .*score$/, 'offline');
  await saveSet2('21');
  await isGone('SAVE');
  expect(scoreOf(gameId)!.boxScores[2]).toEqual([0, 21]);
  // The save of 19 stays unanswered while the user already types 21 for the same set, so two saves
  // of one set overlap.
  const release = standIn.holdNext(/PUT .*boxScores/);
  await saveSet2('19');
  store.update('scores', scoreOf(gameId)!, { boxScores: sets.with(1, [25, 3]).with(2, [0, 21]) });
  await open('editSetScore', { gameId });
  await type('Opponent', '21'); // it goes on at the same set
  await press('SAVE');
  release();
  // The last PUT has to carry the 21. If the held save had the last word, the set would end at 19.
  await waitFor(() => expect(bodiesOf(/PUT .*boxScores/).at(-1)).toMatchObject({ 2: [0, 21] }));
  await untilQuiet();
  expect(scoreOf(gameId)!.boxScores[2]).toEqual([0, 21]);
  expect(screen.queryByText('The result changed meanwhile.')).toBeNull();
  await open('editSetScore', { gameId });
  await press('Next Set');
  await type('Opponent', '23');
  store.update('scores', scoreOf(gameId)!, { boxScores: sets.with(2, [25, 22]) });
  await press('SAVE');
  // The user typed the opponent's 23 only, so our 25 is taken over from the other one and the set
  // ends at 25–23.
  await screen.findByText(
    '25–22 (Set 2) and 25–23 (Set 2) were entered, which made it 25–23 (Set 2). Please check the score.',
  );
});

// Works like the points of a set, with one difference: a shoot-out is replaced as a pair. Typing 3
// over the other one's 4–5 stores 3–0 and not 3–5.
test('who enters another shoot-out than the other one has just saved is told both, but not their own earlier one', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { gameId, open, press, type, isGone, getState } = await openGame(RUGBY);
  const us = 'Old Quarry Rugby';
  await open('generalPenaltyShootout', { gameId });
  await type(us, '5');
  standIn.failNext(/PUT .*scores/, 'replyLost', /GET .*score$/);
  await press('SAVE');
  // The 5 is stored although the app got no reply, so the 4 typed next replaces a count of the
  // user's own.
  await waitFor(() => expect(scoreOf(gameId)).toMatchObject({ usPenaltyShootout: 5 }));
  await type(us, '4');
  await press('SAVE');
  await isGone('SAVE');
  expect(screen.queryByText('The result changed meanwhile.')).toBeNull();
  await open('generalPenaltyShootout', { gameId });
  await type(us, '3');
  store.update('scores', scoreOf(gameId)!, { usPenaltyShootout: 4, opponentPenaltyShootout: 5 });
  // The page knows the other one's counts before the save. The user must be told all the same,
  // because the open sheet was filled in without them.
  await waitFor(() => expect(getState().score.data!.opponentPenaltyShootout).toBe(5));
  await press('SAVE');
  await isGone('SAVE');
  await screen.findByText(/\(4–5\) and .*\(3–0\) were entered, which made it .*\(3–0\)/);
  expect(scoreOf(gameId)).toMatchObject({ usPenaltyShootout: 3, opponentPenaltyShootout: 0 });
  interval.restore();
});

/**
 * Index 1 is Set 1, so this is what the other one saves for the first set: 25–22.
 */
const set1 = {
  boxScores: [
    [0, 0],
    [25, 22],
  ],
};
const shootout = { penaltyShootout: true, usPenaltyShootout: 5, opponentPenaltyShootout: 3 };
// In each row the user types 7 on one side and the other one's result is stored before the save.
// For points this gives 25–7 over 25–22. The second column says how the app learns that its lost
// save has arrived: by saving again or by loading the score.
test.each([
  ['points', 'the next save', VOLLEYBALL, 'editSetScore', 'Opponent', set1, /^25–22 \(Set 1\) and 25–7 \(Set 1\) were/],
  ['points', 'loading', VOLLEYBALL, 'editSetScore', 'Opponent', set1, /^25–22 \(Set 1\) and 25–7 \(Set 1\) were/],
  [
    'a result',
    'the next save',
    LACROSSE,
    'editLacrosseFinalScore',
    'Ridge Wolves',
    { us: 9, opponent: 5 },
    /^9–5 and 8–7 were/,
  ],
  [
    'a result',
    'loading',
    LACROSSE,
    'editLacrosseFinalScore',
    'Ridge Wolves',
    { us: 9, opponent: 5 },
    /^9–5 and 8–7 were/,
  ],
  [
    'a shoot-out',
    'the next save',
    RUGBY,
    'generalPenaltyShootout',
    'Old Quarry Rugby',
    shootout,
    /\(5–3\) and .*\(7–0\) were/,
  ],
] as const)(
  'who replaces %s of the other one with a save that has lost its reply is told both by %s',
  async (_, by, sportId, form, side, theirs, text) => {
    const { gameId, open, press, type, actions } = await openGame(sportId);
    await open(form, { gameId });
    await type(side, '7');
    // Stored after the 7 was typed, so the form was opened on an older result.
    store.update('scores', scoreOf(gameId)!, theirs as object);
    standIn.failNext(/PUT .*(scores|boxScores)/, 'replyLost', /GET .*score$|getGameFinalScore/, /getGameFinalScore/);
    await press('SAVE');
    await screen.findByText('The score was not saved.');
    // At this point the app can't know whether its save has arrived, so claiming that a result was
    // replaced would be too early.
    expect(screen.queryByText(/were entered/)).toBeNull();
    await (by === 'loading' ? act(() => actions.reloadScore(gameId)) : press('SAVE'));
    await screen.findByText(text);
  },
);

// A load that began before the save returns in the middle of it, carrying the 25–22 from before.
// If that old reply counted as news, the app could take the other one's points for known and not
// report that 25–7 has replaced them.
test('who replaces points of the other one is told, also if an older reply with these comes during the save', async () => {
  const { gameId, open, press, type, actions } = await openGame(VOLLEYBALL);
  await open('editSetScore', { gameId });
  await type('Opponent', '7');
  store.update('scores', scoreOf(gameId)!, set1 as object);
  const releases = [standIn.holdNext(/GET .*score$/)];
  const loaded = actions.reloadScore(gameId);
  // The load must have left before the save begins, as its reply has to be the older one.
  await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/GET .*score$/));
  releases.push(standIn.holdNext(/PUT .*boxScores/));
  await press('SAVE');
  await waitFor(() => expect(scoreOf(gameId)).toMatchObject({ boxScores: { 1: [25, 7] } }));
  // The order matters: first the old reply to the load, then the answer to the save.
  releases[0]!();
  await act(() => loaded);
  releases[1]!();
  await screen.findByText(/^25–22 \(Set 1\) and 25–7 \(Set 1\) were/);
});

// The 7 was sent offline and never stored, so nothing of the other one's was replaced. Correcting
// it to 22 gives the same 25–22 that they have entered, and there is nothing left to tell.
test('who corrects a set that wasn’t saved to the points that the other one has entered is told nothing', async () => {
  const { gameId, open, press, type, isGone } = await openGame(VOLLEYBALL);
  await open('editSetScore', { gameId });
  await type('Opponent', '7');
  store.update('scores', scoreOf(gameId)!, set1 as object);
  standIn.failNext(/PUT .*boxScores/, 'offline', /GET .*score$/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  await type('Opponent', '22');
  await press('SAVE');
  await isGone('SAVE');
  expect(screen.queryByText(/were entered/)).toBeNull();
});

// The lost save has replaced 25–22 by 25–7, and then the other one has restored the first pair.
// After loading, the set looks as if nobody had touched it, but the "Retry" writes 25–7 again and
// still has to name the 25–22.
test('what a lost save has replaced is told by its "Retry" too if the other one has gone back to what was there before', async () => {
  const { gameId, open, press, type, back, actions } = await openGame(VOLLEYBALL);
  // Remembers the pair of Set 1 before anyone changes it, to put it back later.
  const [, before] = scoreOf(gameId)!.boxScores;
  const enter = (set: [number, number]) =>
    store.update('scores', scoreOf(gameId)!, { boxScores: scoreOf(gameId)!.boxScores.with(1, set) });
  await open('editSetScore', { gameId });
  await type('Opponent', '7');
  enter([25, 22]);
  standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  await back();
  enter(before as [number, number]);
  await act(() => actions.reloadScore(gameId));
  await press('Retry');
  await screen.findByText(/^25–22 \(Set 1\) and 25–7 \(Set 1\) were/);
});

// Both rows end with 9–12 entered over a stored 9–6. They differ in how the 9–6 gets into the app:
// loaded as somebody else's result, or shown as one that this user has saved. The first is told
// once, the second not at all.
test.each([
  ['is told of the one that the other has saved, also if the page has shown it', false],
  ['isn’t told of goals of their own', true],
])('who goes on with a final score %s', async (_, isOwn) => {
  const { gameId, openModal, press, type, back, isGone, actions } = await openGame(LACROSSE);
  await openModal('editLacrosseFinalScore', { gameId });
  await type('Ridge Wolves', '12');
  await back();
  store.update('scores', scoreOf(gameId)!, { us: 9, opponent: 6 });
  // The result of either action is dropped, since it plays no part here and `act` needs nothing
  // but to wait.
  await act(async () => void (await (isOwn ? actions.showSavedResult(gameId) : actions.reloadScore(gameId))));
  await press('Continue');
  await press('SAVE');
  await isGone('SAVE');
  await untilQuiet();
  expect(screen.queryAllByText(/^9–6 and 9–12 were/)).toHaveLength(isOwn ? 0 : 1);
});

// The failed 7 was typed over 25–22, but it never arrived and that pair is gone by now. The user
// then sees 25–20 and changes it to 21 knowingly. Comparing with what the failed save had started
// from would raise a false alarm.
test('who corrects what they see is told nothing of an earlier save that never arrived', async () => {
  const { gameId, open, press, type, back, isGone, actions } = await openGame(VOLLEYBALL);
  const enter = (set: [number, number]) =>
    store.update('scores', scoreOf(gameId)!, { boxScores: scoreOf(gameId)!.boxScores.with(1, set) });
  await open('editSetScore', { gameId });
  await type('Opponent', '7');
  enter([25, 22]);
  standIn.failNext(/PUT .*boxScores/, 'offline', /GET .*score$/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  await back();
  enter([25, 20]);
  // Loads the 25–20 before the form opens, so that it is what the user sees and corrects.
  await act(() => actions.reloadScore(gameId));
  await open('editSetScore', { gameId });
  await type('Opponent', '21');
  await press('SAVE');
  await isGone('SAVE');
  expect(screen.queryByText(/were entered/)).toBeNull();
});

// Loading must not reset a shoot-out that is being edited. The sheet keeps it turned on, with the
// 6 just entered and the opponent's 4, although the server now has it off with no goals.
test('a shoot-out that is being typed stays in its sheet if the other one turns the shoot-out off', async () => {
  const { gameId, openModal, actions, getState } = await openGame(FUTSAL);
  const stored = { penaltyShootout: true, usPenaltyShootout: 5, opponentPenaltyShootout: 4 };
  store.update('scores', scoreOf(gameId)!, stored);
  await act(() => actions.reloadScore(gameId));
  await openModal('editFootballFinalScore', { gameId });
  await untilQuiet();
  // Changes the form's state directly, so the test doesn't depend on how the field is shown.
  await act(async () => actions.change('gameFinalScore.formData.usPenaltyShootout', 6));
  store.update('scores', scoreOf(gameId)!, {
    penaltyShootout: false,
    usPenaltyShootout: 0,
    opponentPenaltyShootout: 0,
  });
  await act(() => actions.fetchGameFinalScore(gameId));
  expect(getState().gameFinalScore.formData).toMatchObject({ ...stored, usPenaltyShootout: 6 });
});

// A match result can be typed directly or follow from the sets. Here one scorer does each, so a
// save of sets can replace the typed 2–3 and has to say so. The pattern leaves the new result
// open, as it isn't the point here.
test('who types sets is told of the result that the other one has typed meanwhile', async () => {
  const { gameId, open, press, type } = await openGame(VOLLEYBALL);
  await open('editSetScore', { gameId });
  await type('Opponent', '7');
  store.update('scores', scoreOf(gameId)!, { us: 2, opponent: 3 });
  await press('SAVE');
  await screen.findByText(/^2–3 and \d–\d were entered/);
});

// The first save failed with no shoot-out on the server, and 5–3 was stored before the second. The
// second save must compare with what is there now and not with what the first attempt had seen.
test('who enters a shoot-out again after a failed save is told of the one that the other one has saved meanwhile', async () => {
  const { gameId, open, press, type, isGone } = await openGame(RUGBY);
  await open('generalPenaltyShootout', { gameId });
  await type('Old Quarry Rugby', '4');
  standIn.failNext(/PUT .*scores/, 'offline', /PUT .*scores/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  const theirs = { penaltyShootout: true, usPenaltyShootout: 5, opponentPenaltyShootout: 3 };
  store.update('scores', scoreOf(gameId)!, theirs);
  await press('SAVE');
  await isGone('SAVE');
  await screen.findByText(/\(5–3\) and .*\(4–0\) were entered/);
});

// In the first row the two fill different sides of a new set, so 7 and 0–9 join to 7–9 without a
// question. In the second the other one has changed our side from 25 to 9 and the user has typed 7
// there, so they are asked, and the set ends at 7–20.
test.each([
  ['a new set', [null, null], '7', [0, 9], [7, 9], undefined],
  ['a set that they were asked about', [25, 20], '7', [9, 20], [7, 20], /• Set 2: 9–20/],
] as const)(
  'after a failed save of %s, the other one’s points are kept and named',
  async (_, before, typed, theirs, result, asked) => {
    const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
    const { gameId, open, press, type, isGone, getState } = await openGame(VOLLEYBALL);
    const sets = [...scoreOf(gameId)!.boxScores.slice(0, 2), before] as [number, number][];
    // Also waits until the open form knows of their points, because the question depends on what
    // the form has loaded.
    const enterTheirs = async () => {
      store.update('scores', scoreOf(gameId)!, { boxScores: sets.with(2, [...theirs]) });
      await waitFor(() => expect(getState().scoreForm.record!.boxScores![2]).toEqual(theirs));
    };
    store.update('scores', scoreOf(gameId)!, { boxScores: sets });
    await open('editSetScore', { gameId });
    await press('Next Set');
    await type('Sunset Volleyball', typed);
    // In the row with a question their points come before the first save, in the other one between
    // the failed save and the next.
    if (asked) await enterTheirs();
    standIn.failNext(/PUT .*boxScores/, 'offline', /PUT .*boxScores/);
    await press('SAVE');
    if (asked) await press('OK');
    await screen.findByText('The score was not saved.');
    if (!asked) await enterTheirs();
    await press('SAVE');
    // The question comes again on the second attempt. An "OK" given to a save that failed doesn't
    // count for the next one.
    if (asked) {
      await screen.findByText(asked);
      await press('OK');
    }
    await isGone('SAVE');
    expect(scoreOf(gameId)!.boxScores[2]).toEqual(result);
    interval.restore();
  },
);

// Turning the shoot-out on again brings the form back to what it was opened with. If it were
// compared with that, nothing would seem changed and the server would keep the shoot-out off. The
// 4–3 has to survive as well.
test('a shoot-out that is turned off and on again after a lost reply stays', async () => {
  const { gameId, open, press, user, isGone } = await openGame(FUTSAL);
  store.update('scores', scoreOf(gameId)!, { penaltyShootout: true, usPenaltyShootout: 4, opponentPenaltyShootout: 3 });
  const toggle = async () => user.press(await screen.findByRole('switch', { name: 'Penalty Shootout' }));
  await open('editScore', { gameId });
  // The switch has to show the stored state before it is pressed, or the press could turn the
  // shoot-out on and not off.
  await waitFor(() => expect(screen.getByRole('switch', { name: 'Penalty Shootout' })).toBeChecked());
  await toggle();
  standIn.failNext(/PUT .*scores/, 'replyLost', /GET .*score$/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  expect(scoreOf(gameId)).toMatchObject({ penaltyShootout: false });
  await toggle();
  await press('SAVE');
  await isGone('SAVE');
  expect(scoreOf(gameId)).toMatchObject({ penaltyShootout: true, usPenaltyShootout: 4, opponentPenaltyShootout: 3 });
});

// The user has changed the switch and no counts. Sending the form's counts along would replace the
// other one's 4–5, so these must stay as stored.
test('who only turns on the shoot-out keeps the counts that the other one saves meanwhile', async () => {
  const { gameId, open, press, user, isGone } = await openGame(FUTSAL);
  await open('editScore', { gameId });
  await user.press(await screen.findByRole('switch', { name: /shoot/i }));
  const shootout = { penaltyShootout: true, usPenaltyShootout: 4, opponentPenaltyShootout: 5 };
  store.update('scores', scoreOf(gameId)!, shootout);
  await press('SAVE');
  await isGone('SAVE');
  expect(scoreOf(gameId)).toMatchObject(shootout);
});

// The 3 for the opponent was never stored, but it has to be in the form when it is opened again.
// Saving with our 9 then gives 9–3, and the old "Retry" goes away because this save covers it.
test('half of a final score that failed is still there when the other half is entered', async () => {
  const { gameId, openModal, press, type, back, isGone } = await openGame(LACROSSE);
  await openModal('editLacrosseFinalScore', { gameId });
  await type('Ridge Wolves', '3');
  standIn.failNext(/PUT .*scores/, 'offline', /getGameFinalScore/, /getGameFinalScore/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  await back();
  await openModal('editLacrosseFinalScore', { gameId });
  await type('Cedar Hill Men’s Lacrosse', '9');
  await press('SAVE');
  await isGone('SAVE');
  expect(screen.queryByText('Retry')).toBeNull();
  expect(scoreOf(gameId)).toMatchObject({ us: 9, opponent: 3 });
});

// A question is needed only where both have entered the same side. Their 12–0 and the typed 9 join
// to 12–9, but 25–22 has points for the opponent too, which the 9 would replace.
test('who has typed points of a set that the other one has saved meanwhile is asked before they are replaced', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { gameId, open, press, type, getState } = await openGame(VOLLEYBALL);
  const sets = [...scoreOf(gameId)!.boxScores.slice(0, 2), [null, null]] as [number, number][];
  store.update('scores', scoreOf(gameId)!, { boxScores: sets });
  await open('editSetScore', { gameId });
  await press('Next Set');
  await type('Opponent', '9');
  store.update('scores', scoreOf(gameId)!, { boxScores: sets.with(2, [12, 0]) });
  await screen.findByRole('button', { name: 'Set 2: 12–9' });
  expect(savedMeanwhile(getState().scoreForm)).toEqual([]); // they entered a side each
  store.update('scores', scoreOf(gameId)!, { boxScores: sets.with(2, [25, 22]) });
  // The question is about points that the app knows of, so the save has to wait until they are
  // loaded.
  await waitFor(() => expect(getState().score.data!.boxScores?.[2]).toEqual([25, 22]));
  await press('SAVE');
  // The `s` flag lets the dot match line breaks, since the notice and the list of sets stand on
  // different lines.
  await screen.findByText(/was saved meanwhile.*• Set 2: 25–22/s);
  await press('Cancel');
  // With 22 typed, the entry equals what the other one has saved, so the form closes without
  // asking again.
  await type('Opponent', '22');
  await press('SAVE');
  await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
  expect(scoreOf(gameId)!.boxScores[2]).toEqual([25, 22]);
  interval.restore();
});

// Points that were saved properly and disappear later are reported, but not written back: the app
// can't tell an older copy from a correction. The notice appears once and goes away when the 0–20
// is stored again.
test.each([
  ['the other one’s older copy has undone', [10, 0]],
  ['the other one has replaced with fewer', [0, 12]],
] as const)('points that %s are told once, with what was entered, until they are back', async (_, stored) => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { gameId, open, press, type, isGone } = await openGame(VOLLEYBALL);
  const sets = [...scoreOf(gameId)!.boxScores.slice(0, 2), [null, null]] as [number, number][];
  store.update('scores', scoreOf(gameId)!, { boxScores: sets });
  const correctSet2 = (pair: readonly [number, number]) =>
    store.update('scores', scoreOf(gameId)!, { boxScores: scoreOf(gameId)!.boxScores.with(2, [...pair]) });
  for (const [set, points] of [
    [2, '20'],
    [3, '5'],
  ] as const) {
    await open('editSetScore', { gameId });
    // The form starts at Set 1, so Set 2 takes one press and Set 3 takes two.
    for (let i = 1; i < set; i++) await press('Next Set');
    await type('Opponent', points);
    await press('SAVE');
    await isGone('SAVE');
  }
  // Leaves time for several loads at 50 ms. The user's own points coming back must not raise the
  // notice.
  await act(() => new Promise((done) => setTimeout(done, 200)));
  expect(screen.queryByText(/Other points/)).toBeNull();
  correctSet2(stored);
  await screen.findByText(/Other points .* yours was 0–20 \(Set 2\)/);
  await act(() => new Promise((done) => setTimeout(done, 200)));
  expect(screen.getAllByText(/Other points/)).toHaveLength(1);
  // The server still has the other one's pair, so the notice came without a save behind it.
  expect(scoreOf(gameId)!.boxScores[2]).toEqual(stored);
  correctSet2([0, 20]);
  await isGone(/Other points/);
  interval.restore();
});

// The 20 never reached the server, and the other one has entered the same side since. Their number
// is kept whether it is lower or higher: with 21 the message names 0–21 and 0–20, and the set
// stays at 0–21.
test.each([19, 21])(
  'whose 20 points a "Retry" leaves out, because the other one has entered %s since, is told both, once',
  async (points) => {
    const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
    const { gameId, open, press, type, back, getState } = await openGame(VOLLEYBALL);
    const sets = [...scoreOf(gameId)!.boxScores.slice(0, 2), [null, null], [null, null]] as [number, number][];
    store.update('scores', scoreOf(gameId)!, { boxScores: sets });
    await open('editSetScore', { gameId });
    await press('Next Set');
    await type('Opponent', '20');
    standIn.failNext(/PUT .*boxScores/, 'offline', /GET .*score$/);
    await press('SAVE');
    await screen.findByText('The score was not saved.');
    await back();
    // Set 3 is filled along with Set 2, to have points that come from the other one alone.
    const newer = sets.with(2, [0, points]);
    store.update('scores', scoreOf(gameId)!, { boxScores: newer.with(3, [9, 8]) });
    await press('Retry');
    await screen.findByText(new RegExp(`^0–${points} .* and 0–20 .* were entered, which made it 0–${points} `));
    // What the other one corrects of their own was never this one's.
    store.update('scores', scoreOf(gameId)!, { boxScores: newer.with(3, [7, 8]) });
    await waitFor(() => expect(getState().score.data!.boxScores?.[3]).toEqual([7, 8]));
    await act(() => new Promise((done) => setTimeout(done, 200)));
    expect(screen.queryByText(/Other points/)).toBeNull();
    interval.restore();
  },
);

// Nobody else is involved here. The typed 8–4 fails, then a try is counted, and the "Retry" meets
// a result that has changed in the meantime by the user's own hand.
test('who counts points before the "Retry" of typed ones isn’t told of their own', async () => {
  const app = await mountSmallTeam(RUGBY);
  const { press, back, isGone, openModal, user } = app;
  const gameId = app.games.unscored;
  const { teamId } = store.get('events', gameId)!;
  store.add('scores', {
    teamId,
    eventId: gameId,
    new: false,
    boxScores: [
      [5, 3],
      [5, 3],
    ],
  });
  await app.openScore(gameId);
  await act(async () => openFinalScore(app, gameId));
  await untilQuiet();
  // The index of the entry picks the field: 8 goes into the first and 4 into the second.
  for (const [side, points] of ['8', '4'].entries())
    await fireEvent.changeText(screen.getAllByPlaceholderText('0')[side]!, points);
  standIn.failNext(/PUT .*boxScores/, 'offline', /GET .*score$/);
  await press('DONE');
  await screen.findByText('The score was not saved.');
  await back();
  await openModal('playByPlay', { gameId, isModal: true });
  await user.press((await screen.findAllByRole('button', { name: /^Try/ })).at(-1)!);
  await press(/^\+5P/);
  await press('DONE');
  await press('Retry');
  await isGone('Retry');
  await untilQuiet();
  // Our typed 8 stands, while the opponent has the 5 points of a try and not the typed 4, since
  // counted points aren't lowered by typing.
  expect(scoreOf(gameId)!.boxScores[1]).toEqual([8, 5]);
  expect(screen.queryByText('The result changed meanwhile.')).toBeNull();
});

// Typing 7 doesn't remove points that were counted one by one. When one of these goes, the result
// drops, and that must not look like a loss of typed points. A counted score that comes back while
// 9 is being typed is the other one's, so that one is told.
test('who types fewer points than were counted, which still count, is told only of those that the other one has counted', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const app = await openGame(RUGBY);
  const { gameId, press } = app;
  const look = () => act(() => new Promise((done) => setTimeout(done, 200)));
  // Fills the first field, our points in Half 1, and leaves the form open so that something can
  // happen before "DONE".
  const typeHalf1 = async (points: string) => {
    await act(async () => openFinalScore(app, gameId));
    await untilQuiet();
    await fireEvent.changeText(screen.getAllByPlaceholderText('0')[0]!, points);
  };
  for (const points of ['15', '7']) {
    await typeHalf1(points);
    await press('DONE');
    await untilQuiet();
  }
  // The id is split off so that the score can be added again later as a new row, the way another
  // scorer would enter it.
  const { id, ...score } = store.find('points', { eventId: gameId, period: 1, point: 5 })!;
  store.remove('points', { id });
  await look();
  expect(screen.queryByText(/Other points|The result changed/)).toBeNull();
  await typeHalf1('9');
  store.add('points', score);
  await look();
  await press('DONE');
  await press('OK');
  // The typed 9 is less than what has been counted, so the half stays at 12.
  await screen.findByText(/^12–7 \(Half 1\) and 9–7 \(Half 1\) were entered, which made it 12–7/);
  interval.restore();
});

// The page keeps loading the score, but what depends on it should load again once per change and
// not at every interval. A goal and a card are tried one after the other.
test('what the other one enters appears on the open page by itself, and loads what depends on it once', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { ids } = await openGame(FUTSAL);
  await screen.findByLabelText('FT 3 - 1');
  // The lists of scores show the goal too, but not the card.
  for (const table of ['goals', 'cards'] as const) {
    // Emptied in each round, so that the count below covers one change.
    standIn.calls.length = 0;
    store.add(table, { ...ids, period: 1, time: 19 });
    await act(() => new Promise((done) => setTimeout(done, 200)));
    expect(standIn.calls.filter((call) => /getGameMostValuablePlayers/.test(call))).toHaveLength(1);
  }
  // The goal has moved the result from 3–1 to 4–1, and the card has left it there.
  expect(screen.getByLabelText('FT 4 - 1')).toBeVisible();
  interval.restore();
});

// The MVP is loaded at an interval of its own, so that constant is shortened here and not the one
// for the score.
test('so does an MVP, although the score’s reply says nothing of it', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_MVP_INTERVAL', 50 as 60_000);
  const { ids } = await openGame(FUTSAL);
  expect(screen.queryByRole('button', { name: 'Rui Lima' })).toBeNull();
  store.add('mvps', {
    ...ids,
    playerId: store.find('lineups', { ...ids, teamMemberId: memberId('Rui Lima') })!.id,
    note: '',
  });
  expect(await screen.findByRole('button', { name: 'Rui Lima' })).toBeVisible();
  interval.restore();
});

// The score changes after the list has loaded, and opening the game brings the 77 into the app.
// The card in the list and the result on the home feed have to take it over from there.
test('what a page has loaded reaches the card of its game and the result on the home feed', async () => {
  const { press, pressTab, back, games, getState } = await mountSmallTeam(RUGBY);
  await pressTab('Scores');
  await screen.findByRole('button', { name: /^City League.*Valley Rams/ });
  store.update('scores', scoreOf(games.won)!, { us: 77 });
  await press(/^City League.*Valley Rams/);
  expect((await screen.findAllByText(/77/))[0]).toBeVisible();
  await back();
  await screen.findByRole('button', { name: /^City League.*Valley Rams.*77/ });
  await pressTab('Home');
  await waitFor(() => expect(getState().recentCreatedFinalScore.data.finalScore).toMatchObject({ us: 77 }));
});

// The entry is gone for good, so the failed save offers no "Retry". Back on the page, the entry
// must no longer be listed among the tries.
test('an entry that the other one deletes while it is edited is told, and leaves the page', async () => {
  const { gameId, ids, actions, getState, open, type, press, back } = await openGame(RUGBY);
  const row = { type: 'scoreMethods', name: 'try' } as const;
  // Gives 4601, the score method that this test opens as `try`.
  const { id: entryId } = store.add('points', { ...ids, period: 1, scoreMethod: RUGBY * 100 + 1, point: 5 });
  // The page has to know the entry before it can be edited, as it was added on the server alone.
  await act(() => actions.reloadScore(gameId));
  await open('editGeneralScore', { gameId, entryId, row });
  await type('Notes', 'From a scrum');
  store.remove('points', { id: entryId });
  await press('SAVE');
  expect(await screen.findByText(/was not saved/)).toBeVisible();
  expect(screen.queryByText('Retry')).toBeNull();
  await back();
  const entryIds = () => getState().score.data?.scoreViews?.try?.map(({ id }) => id);
  // This also waits for the list itself: while it is undefined, the expectation fails and is tried
  // again.
  await waitFor(() => expect(entryIds()).not.toContain(entryId));
});

// A side has room for two. Alice Moreau is in it, the user picks Beth Okafor, and the other one
// adds Cara Lind first. The save must name Beth as not added and let the user take Cara out to
// make room.
test.each([
  ['the picker', [], 'NEXT'],
  ['the game’s form', [/^Players/, 'Back'], 'SAVE'],
])(
  'whoever adds a player to a pair that the other one has just filled is told, and can choose (%s)',
  async (_, [picker, back], save) => {
    const { gameId, ids, open, openModal, press } = await openGame(TENNIS);
    if (!picker) await open('individualSportsAddPlayers', { gameId });
    else await openModal('editEvent', { eventId: gameId });
    const steps = async (player: string | RegExp) => {
      // The picker is already open in the first row, so its empty list skips the steps into it and
      // back out.
      for (const name of [picker, player, back]) if (name) await press(name);
    };
    await steps(/^Beth Okafor/);
    store.add('players', { ...ids, player: memberId('Cara Lind') });
    await press(save);
    await screen.findByText(/Only 2 can play on one side.* Not added yet: Beth Okafor$/);
    const players = () => store.where('players', ids).map(({ player }) => player);
    expect(players()).toEqual(['Alice Moreau', 'Cara Lind'].map(memberId));
    await steps('Remove: Cara Lind');
    await press(save);
    await waitFor(() => expect(players()).toEqual(['Alice Moreau', 'Beth Okafor'].map(memberId)));
  },
);

// The first POST has stored the player although its reply was lost. The "Retry" has to see that
// and send nothing, because a second POST could push out someone whom the other one has added
// since.
test('a "Retry" doesn’t send players again that are stored, over whom the other one adds next', async () => {
  const { gameId, open, press, isGone, bodiesOf } = await openGame(TENNIS);
  await open('individualSportsAddPlayers', { gameId });
  await press(/^Beth Okafor/);
  standIn.failNext(/POST .*players/, 'replyLost');
  await press('NEXT');
  await press('Retry');
  await isGone('Retry');
  expect(bodiesOf(/POST .*players/)).toHaveLength(1);
});

// Beth Okafor is stored on the server, but the user has unticked her after the failure. Loading
// the players brings her back in the reply, and the user's later choice has to win over it.
test('who is taken out of a pair after a lost reply stays out once the players have loaded again', async () => {
  const { gameId, open, press, actions, getState } = await openGame(TENNIS);
  const picks = () => getState().teamMembers.players.map((player) => ('userName' in player ? player.userName : ''));
  await open('individualSportsAddPlayers', { gameId });
  await press(/^Beth Okafor/);
  standIn.failNext(/POST .*players/, 'replyLost');
  await press('NEXT');
  await screen.findByText('Retry');
  await press(/^Beth Okafor/);
  // Taken after the second press, so this is the choice without Beth Okafor that loading must
  // leave alone.
  const others = picks();
  await act(() => actions.fetchGamePlayers(gameId));
  expect(store.rows('players').some(({ eventId }) => eventId === gameId)).toBe(true);
  expect(picks()).toEqual(others);
});

// The event's form sends the players along with the event. She is stored, then unticked, and the
// form is closed and taken up again, so the draft has to remember the removal even though the app
// never heard that she was added.
test('who is taken out of a pair after a lost reply can be taken out later, if the event’s form was closed', async () => {
  const { gameId, openModal, press } = await openGame(TENNIS);
  const isIn = () => store.rows('players').some(({ eventId, player }) => eventId === gameId && player === beth);
  const { id: beth } = store.find('members', { name: 'Beth Okafor' })!;
  await openModal('editEvent', { eventId: gameId });
  for (const name of [/^Players/, /^Beth Okafor/, 'Back']) await press(name);
  standIn.failNext(/PUT .*events\/\d+$/, 'replyLost', /GET .*events\/\d+$/);
  await press('SAVE');
  await screen.findByText('Retry');
  // She is on the server despite the error, so the removal below has something to remove.
  expect(isIn()).toBe(true);
  // Unticks her, leaves the picker, closes the form, resumes the draft and saves. The order
  // matters, because the removal has to survive the closing.
  for (const name of [/^Players/, /^Beth Okafor/, 'Back', 'Close', 'Continue', 'SAVE']) await press(name);
  await waitFor(() => expect(isIn()).toBe(false));
});

// The event was not saved while offline, and the place has been taken before the "Retry". Trying
// again can't help then, so it offers the way back to the form, where the picker has to show Cara
// Lind and not the pair from before.
test('a late "Retry" that finds the pair filled leads back to the form, which shows who is in it by now', async () => {
  const { gameId, ids, openModal, press, back } = await openGame(TENNIS);
  await openModal('editEvent', { eventId: gameId });
  for (const name of [/^Players/, /^Beth Okafor/, 'Back']) await press(name);
  standIn.failNext(/PUT .*events\/\d+$/, 'offline');
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  await back();
  store.add('players', { ...ids, player: memberId('Cara Lind') });
  for (const name of ['Retry', 'Edit', /^Players/]) await press(name);
  expect(await screen.findByRole('button', { name: 'Remove: Cara Lind' })).toBeOnTheScreen();
});
