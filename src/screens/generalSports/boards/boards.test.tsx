import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ScorePair } from '@/api/records';
import { mountSmallTeam } from '../../../../test/smallTeam';

const { standIn } = globalThis;
const { store } = standIn;

const RUGBY = 46;
const US = 'Old Quarry Rugby';

/**
 * Waits for the button to appear, so it also serves as an assertion that it does.
 */
const button = (name: string | RegExp) => screen.findByRole('button', { name });

/**
 * Goes by way of "Keep Score", and returns only once the board's own button is there, so that a
 * test can type at once.
 */
async function openBoard(doubleTap?: number) {
  const app = await mountSmallTeam(RUGBY, { doubleTap });
  await app.press('Keep Score');
  await screen.findByText('Next H');
  return app;
}

test('a result by periods with a shoot-out: the card and the server agree', async () => {
  const { press, pressTab, type, open, back, isGone, games, bodiesOf } = await openBoard();
  // The first period has nothing before it, and as the only one it can't be deleted.
  expect(await button('Prev H')).toBeDisabled();
  expect(screen.queryByText('Delete This H')).toBeNull();
  await press('Next H');
  await press('Delete This H');
  await press('Half 2'); // it has no points any more, so the first period stays in focus
  await type(US, '07');
  await type('Opponent', '10');
  await press('Next H');
  await type(US, '3');
  await type('Opponent', '');
  await press('Next H');
  await type(US, '5');
  // The board's totals follow the typing: 7 + 3 + 5 against 10 + 0 + 0.
  expect(screen.getByLabelText('T: 15–10')).toBeOnTheScreen();
  await press('Delete This H');
  await screen.findByRole('button', { name: 'Half 2: 3–0', selected: true });
  // Two refusals are needed to bring up "Retry"; the outage test below shows that a single one is
  // got over without it.
  for (const _ of [1, 2]) standIn.refuseNext(/PUT .*boxScores/, 503);
  await press('DONE');
  await press('Retry');
  await isGone('Next H');
  // The leading pair belongs to no period. "07" was sent as 7 and the emptied input as 0, while
  // the deleted third period is absent.
  expect(bodiesOf(/^PUT/).at(-1)).toEqual([
    [0, 0],
    [7, 10],
    [3, 0],
  ]);

  await pressTab('Scores');
  // The periods add up to 7 + 3 against 10 + 0, a draw that the shoot-out then decides.
  await press(/10 - 10/);
  await screen.findByText('Matchup');
  await open('generalPenaltyShootout', { gameId: games.unscored });
  await type(US, '4');
  // The letter must be dropped, which leaves 2 in the request.
  await type('Valley Rams', '2x');
  await press('SAVE');
  await isGone('SAVE');
  // The shoot-out leaves the totals at 10 each, and its goals go in fields of their own.
  expect(bodiesOf(/^PUT/).at(-1)).toMatchObject({
    us: 10,
    opponent: 10,
    penaltyShootout: true,
    usPenaltyShootout: 4,
    opponentPenaltyShootout: 2,
    withoutScoreCalculation: true,
  });
  await back();
  await button(/10 - 10 \(4 - 2\)/);
});

// Nothing is typed here, so the form equals an untouched score and only the failed save tells that
// there is something to send.
test('a first 0–0 that failed to save is still offered once its game has loaded again', async () => {
  const { press, actions, games } = await openBoard();
  for (const _ of [1, 2]) standIn.refuseNext(/PUT .*boxScores/, 503);
  await press('DONE');
  await button('Retry');
  // The reload comes between the failure and the retry, and must not make the app forget the
  // pending save.
  await act(() => actions.reloadScore(games.unscored));
  await press('Retry');
  // `new: false` is the sign that the 0–0 was stored, as its points can't show it.
  await waitFor(() => expect(store.find('scores', { eventId: games.unscored })).toMatchObject({ new: false }));
});

test('"Keep Detailed Score" asks, saves nothing, and leads from the feed to the score under its tab', async () => {
  const { press, type, navigator, getState, games, bodiesOf } = await openBoard(300);
  await type(US, '7');
  // The typed 7 makes the board count as edited, hence the question that "OK" answers.
  await press('Keep Detailed Score');
  await press('OK');
  await screen.findByText('Matchup');
  expect(navigator.getCurrentRoutes().map(({ name }) => name)).toEqual(['scores', 'score']);
  // The score page has a score to show, but with 0 points, as the typed 7 was not sent.
  expect(getState().score.data).toMatchObject({ gameId: games.unscored, us: 0 });
  expect(bodiesOf(/^PUT/)).toEqual([]);
});

test("an abandoned shoot-out isn't saved with the wizard's recap", async () => {
  const { open, back, type, actions, games } = await mountSmallTeam(RUGBY);
  await open('generalPenaltyShootout', { gameId: games.won });
  await type(US, '4');
  await back();
  // The counts are restored when the screen closes, so the save below has to wait until it has
  // gone.
  await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
  // Stands for the wizard's save, which sends the same form; an abandoned 4 would be sent here.
  await act(() => actions.updateExtraScore());
  expect(store.find('scores', { eventId: games.won })).toMatchObject({ usPenaltyShootout: 0 });
});

test.each([
  ['a recap', 'editRecap', { label: 'Wrap up how the game went', field: 'recap', sent: 'What a win' }],
  ['a shoot-out', 'generalPenaltyShootout', { label: US, field: 'usPenaltyShootout', sent: '4' }],
] as const)(
  '%s that is opened again while it is being saved shows what was sent, and can be put back',
  async (_, route, { label, field, sent }) => {
    const { open, back, press, type, games, bodiesOf } = await mountSmallTeam(RUGBY);
    const stored = () => store.find('scores', { eventId: games.won })![field];
    const before = stored();
    await open(route, { gameId: games.won });
    await type(label, sent);
    // Holding this answer keeps the first save unfinished while the screen is left and opened
    // again.
    const answer = standIn.holdNext(/GET .*score$/); // the save's own
    await press('SAVE');
    await back();
    await open(route, { gameId: games.won });
    expect(await screen.findByDisplayValue(sent)).toBeVisible();
    // The old value differs from what was just sent, so it needs a request of its own although it
    // equals what was loaded at first.
    await type(label, `${before}`);
    await press('SAVE');
    // Released only after the second "SAVE", so that the two saves overlap.
    answer();
    await waitFor(() => expect(bodiesOf(/^PUT/)).toHaveLength(2));
    await waitFor(() => expect(stored()).toBe(before));
  },
);

test('a recap that is put back after a lost reply is saved as the form shows it', async () => {
  const { open, press, type, games, isGone } = await mountSmallTeam(RUGBY);
  const stored = () => store.find('scores', { eventId: games.won })!.recap;
  const before = stored();
  await open('editRecap', { gameId: games.won });
  await type('Wrap up how the game went', 'What a win');
  standIn.failNext(/PUT .*scores/, 'replyLost');
  await press('SAVE');
  await screen.findByText('The recap was not saved.');
  // The server has stored the recap even though the app reports a failure.
  expect(stored()).toBe('What a win');
  // The form now matches what it loaded but not what is stored, so a comparison with the loaded
  // recap alone would skip the request.
  await type('Wrap up how the game went', before);
  await press('SAVE');
  await isGone('SAVE');
  expect(stored()).toBe(before);
});

/** Opens a board with 12–7 in the first half, where 15 was typed for 12, stored without a reply, and put back. */
async function putPointsBack() {
  const app = await mountSmallTeam(RUGBY);
  const { openModal, press, type, games } = app;
  const score = () => store.find('scores', { eventId: games.won })!;
  await openModal('finalScore', { gameId: games.won });
  await press('Half 1: 12–7');
  await type(US, '15');
  standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/);
  await press('DONE');
  await screen.findByText('The score was not saved.');
  // The message says not saved, yet 15 is stored; typing 12 again therefore has to count as a
  // change.
  expect(score().boxScores?.[1]).toEqual([15, 7]);
  await type(US, '12');
  return { ...app, score };
}

test('points that are put back after a lost reply are saved as the board shows them', async () => {
  const { press, isGone, score } = await putPointsBack();
  await press('DONE');
  await isGone('DONE');
  expect(score().boxScores?.[1]).toEqual([12, 7]);
});

// The first save stores 15–7 and 11–3 without a reply, and the form is then left with 13 typed in
// the second half. A newer board saves 15–8. Continuing the old form must add only its 13, which
// gives 15–8 and 13–3.
test('what is gone on with after a lost reply leaves alone the points that were stored', async () => {
  const { openModal, press, type, back, games, isGone } = await mountSmallTeam(RUGBY);
  await openModal('finalScore', { gameId: games.won });
  await press('Half 1: 12–7');
  await type(US, '15');
  await press('Half 2: 10–3');
  await type(US, '11');
  standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/);
  await press('DONE');
  await screen.findByText('The score was not saved.');
  await type(US, '13');
  await back();
  await openModal('finalScore', { gameId: games.won });
  // The new board shows the stored 15, not the 12 from before the lost reply.
  await press('Half 1: 15–7');
  await type('Opponent', '8');
  await press('DONE');
  await isGone('DONE');
  await press('Continue');
  await press('DONE');
  await isGone('DONE');
  expect(store.find('scores', { eventId: games.won })!.boxScores).toMatchObject([{}, [15, 8], [13, 3]]);
});

// The other scorer turns 10–3 into 10–6 after the period was deleted here. The deletion counts as
// 0–0 in the message, next to the 10–6 it would remove.
test('who deletes a period is told of the points that another scorer has entered there meanwhile', async () => {
  const { openModal, press, games } = await mountSmallTeam(RUGBY);
  await openModal('finalScore', { gameId: games.won });
  await press('Half 2: 10–3');
  await press('Delete This H');
  const score = store.find('scores', { eventId: games.won })!;
  store.update('scores', score, {
    boxScores: [
      [0, 0],
      [12, 7],
      [10, 6],
    ],
  });
  await press('DONE');
  await screen.findByText(/^10–6 \(Half 2\) and 0–0 \(Half 2\) were entered/);
});

test.each([false, true])(
  'who corrects points is told, or asked, if another scorer has gone back to those that were counted; loaded: %s',
  async (isLoaded) => {
    const typed = [
      [0, 0],
      [12, 7],
      [10, 6],
    ];
    const enter = (boxScores: number[][]) =>
      store.update('scores', store.find('scores', { eventId: gameId })!, { boxScores } as object);
    // Filled in by `prepare`, as `enter` needs the id before the app is mounted.
    let gameId = 0;
    const { openModal, press, actions } = await mountSmallTeam(RUGBY, {
      prepare({ won }) {
        gameId = won;
        enter(typed);
      },
    });
    await openModal('finalScore', { gameId });
    await press('Half 2: 10–6');
    // Our input comes before the opponent's, so the last field showing 6 is theirs.
    await fireEvent.changeText(screen.getAllByDisplayValue('6').at(-1)!, '8');
    // `with` copies the array and leaves `typed` as it was; only the second half goes back to
    // 10–3.
    enter(typed.with(2, [10, 3]));
    if (isLoaded) await act(() => actions.reloadScore(gameId));
    await press('DONE');
    // Unloaded, the conflict is found on saving and names both results, 10–3 and 10–8; after a
    // reload the 10–3 is already known here.
    await screen.findByText(isLoaded ? /Half 2: 10–3/ : /^10–3 \(Half 2\) and 10–8 \(Half 2\) were entered/);
  },
);

test.each([
  ['taken one of them back', false, '5–3'],
  ['corrected one that was corrected here', true, '10–3'],
])('who types over counted points is told if another scorer has %s meanwhile', async (_, isCorrected, result) => {
  const { openModal, openScore, open, press, type, user, isGone, games } = await mountSmallTeam(RUGBY);
  // Read before any correction, so that `opponentId` still tells the side the point had at first.
  const { id, opponentId } = store.find('points', { eventId: games.won, period: 2, point: 5 })!;
  if (isCorrected) {
    await openScore(games.won);
    await open('editGeneralScore', { gameId: games.won, entryId: id, row: { type: 'scoreMethods', name: 'try' } });
    await user.press(await screen.findByRole('switch', { name: 'Opponent' }));
    await press('SAVE');
    await isGone('SAVE');
  }
  await openModal('finalScore', { gameId: games.won });
  await press(isCorrected ? 'Half 2: 5–8' : 'Half 2: 10–3');
  await type(US, '15');
  // Giving the 5 points back to us turns 5–8 into 10–3; removing them instead turns 10–3 into 5–3.
  if (isCorrected) store.update('points', { id }, { opponentId });
  else store.remove('points', { id });
  await press('DONE');
  // The opponent's digit is left open, because it is 8 in the corrected case and 3 in the other.
  await screen.findByText(new RegExp(`^${result} \\(Half 2\\) and 15–\\d \\(Half 2\\) were entered`));
});

test('who deletes a period that was typed over counted points isn’t told of these, which count again', async () => {
  const typed = [
    [0, 0],
    [12, 7],
    [10, 6],
  ];
  const { openModal, press, isGone, games } = await mountSmallTeam(RUGBY, {
    prepare: ({ won }) =>
      store.update('scores', store.find('scores', { eventId: won })!, { boxScores: typed } as object),
  });
  await openModal('finalScore', { gameId: games.won });
  await press('Half 2: 10–6');
  await press('Delete This H');
  await press('DONE');
  await isGone('DONE');
  // The typed 10–6 was on the board when it was deleted, so nobody else's points are being lost.
  expect(screen.queryByText(/were entered/)).toBeNull();
});

test('a period that was deleted in a form that was left stays once its points are corrected', async () => {
  const { openModal, press, type, back, games, isGone } = await mountSmallTeam(RUGBY);
  await openModal('finalScore', { gameId: games.won });
  await press('Half 2: 10–3');
  await press('Delete This H');
  await back();
  await openModal('finalScore', { gameId: games.won });
  await press('Half 2: 10–3');
  await type(US, '11');
  await press('DONE');
  await isGone('DONE');
  // The newer save of 11 settles the period, so the deletion in the form that was left is no
  // longer offered.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('so is a 0 in a period that was added', async () => {
  const { openModal, press, type, games, isGone } = await mountSmallTeam(RUGBY);
  const stored = () => store.find('scores', { eventId: games.won })!.boxScores?.[3];
  await openModal('finalScore', { gameId: games.won });
  await press('Half 2: 10–3');
  await press('Next H');
  await type(US, '5');
  standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/);
  await press('DONE');
  // Waits for the server to hold the 5, since only then does typing 0 differ from what is stored.
  await waitFor(() => expect(stored()).toEqual([5, 0]));
  await type(US, '0');
  await press('DONE');
  await isGone('DONE');
  // The added period must stay as 0–0 and not be taken for one that was never there.
  expect(stored()).toEqual([0, 0]);
});

test.each(['nobody', 'another scorer'])(
  'points that were put back after a lost reply can be gone on with once a newer board has saved others, if %s has changed them',
  async (who) => {
    const { openModal, press, type, back, games, isGone, actions, score } = await putPointsBack();
    await back();
    await openModal('finalScore', { gameId: games.won });
    await press('Half 2: 10–3');
    await type(US, '11');
    await press('DONE');
    await isGone('DONE');
    // The newer board sends on the stored 15, not the 12 from the form that was left.
    expect(score().boxScores).toMatchObject([{}, [15, 7], [11, 3]]);
    if (who !== 'nobody') {
      const others: ScorePair[] = [
        [0, 0],
        [48, 7],
        [11, 3],
      ];
      store.update('scores', score(), { boxScores: others });
      await act(() => actions.reloadScore(games.won));
    }
    await press('Continue');
    await press('DONE');
    await isGone('DONE');
    // The 12 replaces the 15 that this form had itself sent, but not the 48 that somebody else
    // entered since.
    expect(score().boxScores).toMatchObject([{}, [who === 'nobody' ? 12 : 48, 7], [11, 3]]);
  },
);

test("the board opens with a game's saved periods, and adds points that have no entry", async () => {
  const { openModal, press, type, isGone, getState, games } = await mountSmallTeam(RUGBY);
  await openModal('finalScore', { gameId: games.won });
  await press('Half 2: 10–3');
  await type(US, '13');
  await press('DONE');
  await isGone('Next H');
  // 12 + 13 against 7 + 3, although no entries account for the 3 points added.
  await waitFor(() => expect(getState().score.data).toMatchObject({ us: 25, opponent: 10 }));
});

test('a period that is deleted during an outage of seconds stays deleted', async () => {
  const { openModal, press, isGone, games } = await mountSmallTeam(RUGBY);
  await openModal('finalScore', { gameId: games.won });
  // The board opens on the first half, so this moves to the second, which is the last and can be
  // deleted.
  await press('Next H');
  await press('Delete This H');
  // One refusal only, and no press on "Retry": the save has to get through by itself.
  standIn.refuseNext(/PUT .*boxScores/, 503);
  await press('DONE');
  await isGone('Next H');
  expect(store.find('scores', { eventId: games.won })!.boxScores.slice(1)).toEqual([[12, 7]]);
});

test.each([
  ['score', 'Matchup', /GET .*scores/],
  ['event', 'Going', /GET .*events/],
] as const)(
  'a board keeps its game and input while that loads again, because the %s of another one was looked at',
  async (page, text, request) => {
    const { open, back, press, type, isGone, games } = await mountSmallTeam(RUGBY);
    await open('finalScore', { gameId: games.won });
    await type(US, '13');
    await (page === 'score' ? open('score', { gameId: games.lost }) : open('event', { eventId: games.lost }));
    await screen.findByText(text);
    // Held before going back, so that the board is in sight while its game is still loading.
    const release = standIn.holdNext(request);
    await back();
    // The typed 13 has to be there before the answer is released, which shows that no placeholder
    // took the board's place.
    await button('Half 1: 13–7');
    expect(screen.getByLabelText(US)).toBeOnTheScreen();
    release();
    await press('DONE');
    await isGone('Next H');
    expect(store.find('scores', { eventId: games.won })!.boxScores[1]).toEqual([13, 7]);
  },
);
