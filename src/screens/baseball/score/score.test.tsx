/*
 * Drives the mounted app through its scoring screens and checks what the server has stored, what
 * the screens show and what is still offered under "Retry" or "Continue". Failures, lost replies
 * and held replies are queued on `standIn` before the press that sends the request, while direct
 * writes to `store` play another scorer. Innings are pairs of top and bottom runs with the whole
 * game at index 0, so inning 1 is at index 1. Final scores are `us` and `opponent` instead, and
 * `half` links the two: if it is true, our runs are the top ones.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { openScore } from '@/navigation/openers/openScore';
import { comets } from '../../../../standin/demo/comets';
import { buildDemoTeam } from '../../../../standin/demo/demoTeam';
import { mountApp } from '../../../../test/app';
import { signInAgain, untilQuiet } from '../../../../test/faults/faultTable';
import { measureViews } from '../../../../test/measureViews';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
/**
 * The rows that the server answers from. A change made here directly reaches the app only when it
 * next reads, which is how the tests let another scorer save something that this scorer hasn't
 * seen yet.
 */
const { store } = standIn;

interface Options {
  /** Our team bats first, by the game's settings. Null: the game has none yet. */
  half?: boolean | null;
  /** The saved score: its innings, or the totals alone. */
  score?: Partial<{ boxScores: [number, number][]; us: number; opponent: number; win: number; recap: string }>;
}

/** The whole game and one inning. */
const boxScores: [number, number][] = [
  [3, 1],
  [3, 1],
];

/**
 * Besides an inning without runs, this fills index 0 where a test writes innings itself. The
 * checks of such innings start at index 1.
 */
const zero: [number, number] = [0, 0];
/**
 * Three innings that were entered and add up to 0–0. That differs from an empty list, which is
 * what the server has after another team was saved as batting first.
 */
const noRuns = [zero, zero, zero, zero];

/** The connection is still dead when this call is repeated at once. */
const cutOff = (call: RegExp, fault: 'offline' | 'replyLost' = 'offline') =>
  standIn.failNext(call, fault, /GET .*baseballGameSettings/);

/** Chooses on an open scoreboard in which half our team bats. */
async function batIn(half: 'Top' | 'Bottom', press: (name: string | RegExp) => Promise<void>) {
  // The first press opens the choice and the second one makes it. The button's name ends with the
  // chosen half, so waiting for it makes sure that later presses work with the new choice.
  await press(/^Top \/ Bottom/);
  await press(half);
  await screen.findByRole('button', { name: new RegExp(`^Top / Bottom.*${half}$`) });
}
const batSecond = (press: (name: string | RegExp) => Promise<void>) => batIn('Bottom', press);

/** Signs in as the scorer of a game whose lineups have been entered. */
async function scoreGame({ half = true, score }: Options = {}) {
  // The last game among the events. Tests that need a second game look for one with another id.
  const { teamId, id: gameId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const common = { teamId, eventId: gameId };
  // With `half: null` the game has no settings row at all, so the app's first save of who bats
  // first is a POST instead of a PUT.
  if (half !== null) store.add('baseballGameSettings', { ...common, half });
  // Adds a player to the game's line-up. A name that is also a member's gets a row in `lineups` as
  // well, and the two ids aren't interchangeable: win, loss and save hold an id from
  // `baseballLineups`, an MVP holds one from `lineups`. The returned id is the former.
  const addEntry = (playerName: string, position: number, ours: boolean) => {
    const player = store.find('members', { teamId, name: playerName })?.id;
    if (player) store.add('lineups', { ...common, teamMemberId: player });
    return store.add('baseballLineups', { ...common, playerName, player, position, ours, battingOrder: position }).id;
  };
  // The order of these calls matters. Tests take our players from `lineups` by index, the ace at 0
  // and the two players added below at 1 and 2.
  const [ace, visitor] = [addEntry('Cy Diaz', 1, true), addEntry('Cole Reyes', 1, false)];
  addEntry('Bob Cole', 2, true);
  addEntry('Jay Kim', 3, true);
  // `new: false` makes this a saved score. Without `score` there is no row, and the board starts a
  // new one.
  if (score) store.add('scores', { ...common, new: false, ...score });
  measureViews();
  const app = await mountApp();
  const press = app.pressEnabled;
  return {
    ...app,
    gameId,
    ids: { ace, visitor },
    press,
    // Picks a player for a row of the board: open the row, tap the player, confirm. Tapping the
    // player who is chosen already takes the choice back, so the same call also clears a row.
    pick: async (row: RegExp, player: RegExp) => {
      await press(row);
      await press(player);
      await press('DONE');
    },
    // Waits until the text appears and accepts it more than once on the screen, where `findByText`
    // would fail on a second match.
    sees: (text: string | RegExp) => screen.findAllByText(text),
    openScore: () => act(async () => openScore(app, { gameId })),
    // A function, since the row has to be looked up again after each save. It gives undefined as
    // long as the game has no score.
    saved: () => store.find('scores', { eventId: gameId }),
    /** What has been changed, by the last part of its path. */
    sent: () => standIn.calls.filter((call) => /^PUT/.test(call)).map((call) => call.replace(/.*\//, '')),
  };
}

test('a new score: what is entered survives failures, corrections of the lineup and the way to the stats and back', async () => {
  const { open, back, gameId, ids, press, pick, sees, saved, getState, actions } = await scoreGame();
  await open('baseballScoreBoard', { gameId });
  // Our team bats first here. This run makes it 1–0, and the one in the bottom of the 2nd makes it
  // 1–1, a tie in which nobody can be credited with the win. The run in the top of the 2nd then
  // makes it 2–1, and the same row offers players.
  await press('TOP 1ST: One more');
  await press('Next INN');
  await press('BOT 2ND: One more');
  await press(/^Win/);
  await sees('You cannot select player in a tie game.');
  await press('DONE');
  await press('TOP 2ND: One more');
  await pick(/^Win/, /Cy Diaz/);
  await pick(/^Loss/, /Cole Reyes/);
  await pick(/^Save/, /Jay Kim/);
  // The first press on "MVP" opens the row on the board, the second one the player field of the
  // form behind it. Other tests do the same with one `press` followed by `pick`.
  for (const player of [/Bob Cole/, /Jay Kim/]) {
    await press(/^MVP/);
    await press(/^MVP/);
    await press(player);
    await press('DONE');
  }

  await back();
  // Takes out the player who was chosen both for the save and as an MVP. Both choices have to go
  // with him, while the winner, the loser and the other MVP stay on the unsaved board.
  const { data: lineup } = getState().baseballLineups;
  await act(async () => {
    actions.setBaseballLineups(
      'us',
      lineup.filter(({ playerName }) => playerName !== 'Jay Kim'),
    );
    await actions.updateBaseballLineups('us', gameId);
  });
  await open('baseballScoreBoard', { gameId });
  await sees('Cy Diaz');
  await waitFor(() => expect(screen.queryByText('Jay Kim')).toBeNull());
  // The scorer has changed the lineup themselves, so there is nobody to be told about it.
  expect(screen.queryByText(/taken them out of the lineup/)).toBeNull();

  // Two separate requests fail, the one for the innings and the one for the MVPs. A single "Retry"
  // has to send both before the wizard goes on to the stats.
  standIn.failNext(/PUT .*boxScores/, 'offline');
  standIn.failNext(/updateGameMostValuablePlayers/, 'offline');
  await press('NEXT');
  await press('Retry');
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('baseballAddStats'));
  // Index 0, the whole game, stays at zeros, and the innings follow as 1–0 and 1–1. `save` is 0
  // because its player has left the lineup.
  const expected = {
    boxScores: [
      [0, 0],
      [1, 0],
      [1, 1],
    ],
    win: ids.ace,
    loss: ids.visitor,
    save: 0,
  };
  expect(saved()).toMatchObject(expected);
  expect(store.where('mvps', { eventId: gameId })).toHaveLength(1);

  // Coming back and pressing "NEXT" again saves an unchanged board. The MVP must be recognized as
  // stored, or a second row would appear for the same player.
  await back();
  await sees('Cy Diaz');
  await sees('Bob Cole');
  await press('NEXT');
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('baseballAddStats'));
  expect(saved()).toMatchObject(expected);
  expect(store.where('mvps', { eventId: gameId })).toHaveLength(1);
});

test('who takes a player out of a new score’s lineup has agreed to lose their stats, and isn’t told of it again', async () => {
  const { open, back, gameId, press, user, sees, getState, actions } = await scoreGame();
  await open('baseballLineups', { gameId, mode: 'BoxScore' });
  await sees(/Jay Kim/);
  await open('baseballAddStats', { gameId });
  await press(/Jay Kim/);
  // This number is what will be lost with the player, and what a message would name if the app
  // took his removal for another scorer's.
  await user.type(await screen.findByLabelText('AB'), '4');
  await back();
  await back();
  const { data: lineup } = getState().baseballLineups;
  const others = lineup.filter(({ playerName }) => playerName !== 'Jay Kim');
  await act(async () => {
    actions.setBaseballLineups('us', others);
    await actions.updateBaseballLineups('us', gameId);
  });
  await open('baseballScoreBoard', { gameId });
  // Until the stats are loaded the list is undefined, for which `toContain` throws even when
  // negated. So `waitFor` goes on until there are rows that can be checked.
  await waitFor(() =>
    expect(getState().score.data?.stats?.batting.map((row) => row.playerName)).not.toContain('Jay Kim'),
  );
  expect(screen.queryByText(/not saved/)).toBeNull();
});

test('whoever restores the previous lineup keeps what was entered for those who are in it too, and isn’t told of the others', async () => {
  const { open, back, gameId, ids, press, pick, sees, actions } = await scoreGame();
  // The other game supplies the previous lineup. It gets a copy of the ace's row and nobody else,
  // so restoring it keeps the winner and loses the player credited with the save.
  const { id: eventId } = store.rows('events').find((it) => it.eventType === 'game' && it.id !== gameId)!;
  store.add('baseballLineups', { ...store.get('baseballLineups', ids.ace)!, id: undefined, eventId });
  await open('baseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  await pick(/^Save/, /Jay Kim/);
  await back();
  await act(async () => void (await actions.restoreBaseballLineups('us', gameId)));
  await open('baseballScoreBoard', { gameId });
  await sees('Cy Diaz');
  await waitFor(() => expect(screen.queryByText('Jay Kim')).toBeNull());
  // Whoever restores a lineup knows that it replaces the present one, so the player who is missing
  // from it isn't announced.
  expect(screen.queryByText(/taken them out of the lineup/)).toBeNull();
});

test('what was entered on a new score’s board and left there is named if another scorer takes its player out', async () => {
  const { open, back, gameId, ids, press, pick, user, sees } = await scoreGame({ score: { boxScores } });
  await open('baseballScoreBoard', { gameId });
  await pick(/^Win/, /Cy Diaz/);
  await open('baseballAddStats', { gameId });
  await press(/Cy Diaz/);
  await user.type(await screen.findByLabelText('AB'), '4');
  // One step back for each page that was opened: the player's stats, the list of players and the
  // board.
  for (let steps = 0; steps < 3; steps += 1) await back();
  // Removed straight from the store, so the app has to find out by loading the lineup below. In
  // contrast to a removal by the user, the stats and the win that go with him must be named.
  store.remove('baseballLineups', { id: ids.ace });
  await open('baseballLineups', { gameId, mode: 'BoxScore' });
  await sees(/Jay Kim/);
  await open('baseballScoreBoard', { gameId });
  await sees('Cy Diaz: AB 4');
  await sees('Win: Cy Diaz');
  // A string has to fit the whole text, so the two messages above, which contain the name among
  // other words, don't count. This checks that the winner's row is empty.
  expect(screen.queryByText('Cy Diaz')).toBeNull();
});

test('"Finish Scoring" asks before it drops changed runs', async () => {
  const { open, gameId, press, sees, getState, sent } = await scoreGame();
  await open('baseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  // The board differs from what is stored, so the button asks first. "Cancel" has to leave the
  // board as it was, at 1–0, and "OK" closes the wizard down to its first page.
  await press('Finish Scoring');
  await press('Cancel');
  await screen.findByLabelText('R: 1–0');
  await press('Finish Scoring');
  await press('OK');
  await waitFor(() => expect(getState().route.names).toHaveLength(1));
  // The dropped run was not sent on the way out either.
  expect(sent()).toEqual([]);
  await open('baseballScoreBoard', { gameId });
  await screen.findByLabelText('R: 0–0');
  // This time nothing was entered, so the wizard closes without a question.
  await press('Finish Scoring');
  await waitFor(() => expect(getState().route.names).toHaveLength(1));
  await sees(/Rose Cup|League game/);
});

test('what was given up with "Finish Scoring" is no longer offered if it had failed to save', async () => {
  const { open, gameId, press, sees, getState } = await scoreGame();
  await open('baseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  standIn.failNext(/score/, 'offline', ...Array(8).fill(/score/)); // for the innings and the totals
  await press('NEXT');
  await sees('The score was not saved.');
  await press('Finish Scoring');
  await press('OK');
  await waitFor(() => expect(getState().route.names).toHaveLength(1));
  // The failed save had left a "Retry". It would bring back the run that the scorer has just
  // agreed to lose, so it has to go along with the board.
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test('an unsaved scoreboard outlasts a visit to another game’s, and goes when another team is to bat first', async () => {
  const { open, back, user, gameId, press, pick, sees, getState } = await scoreGame();
  const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== gameId)!;
  await open('baseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  await press(/^MVP/);
  await pick(/^MVP/, /Bob Cole/);
  await back();
  // Enters a run for a second game while the first board is unsaved. Each game needs its own
  // draft, or this run would replace the 1–0, the winner and the MVP checked below.
  await open('editBaseballScoreBoard', { gameId: other.id });
  await press('TOP 1ST: One more');
  await back();
  await open('baseballScoreBoard', { gameId });
  await screen.findByLabelText('R: 1–0');
  await sees('Cy Diaz');
  await sees('Bob Cole');

  await back();
  // The unsaved runs belong to halves. If the other team bats first, they would count for the
  // wrong side, so the wizard asks and then starts again at 0–0.
  await open('baseballSetSelectHalf', { gameId, mode: 'BoxScore' });
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await press('NEXT');
  await press('OK');
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('baseballSetUpScoreLineups'));
  await open('baseballScoreBoard', { gameId });
  await screen.findByLabelText('R: 0–0');
});

test('an unsaved MVP is still on their game’s board if another game’s was open over its score page', async () => {
  const { open, back, gameId, openScore: openOwnScore, press, pick, sees, ...app } = await scoreGame({ score: {} });
  const { id, teamId } = store.rows('events').find((it) => it.eventType === 'game' && it.id !== gameId)!;
  // A player can be chosen as MVP only from the game's own lineup, so the second game gets an
  // entry for one of our members.
  store.add('lineups', { teamId, eventId: id, teamMemberId: store.find('members', { teamId, name: 'Jay Kim' })!.id });
  const nameMvp = async (game: number, player: RegExp) => {
    await open('baseballScoreBoard', { gameId: game });
    await press(/^MVP Please/);
    await pick(/^MVP/, player);
    await back();
  };
  await openOwnScore();
  await nameMvp(gameId, /Bob Cole/);
  // The second game's score page now lies over the first one's. Going back and opening the first
  // board must bring up the first game's draft, although the other game's MVP was chosen last.
  await act(async () => openScore(app, { gameId: id }));
  await nameMvp(id, /Jay Kim/);
  await back();
  await open('baseballScoreBoard', { gameId });
  await sees('Bob Cole');
  expect(screen.queryByText(/Jay Kim/)).toBeNull();
});

test('a final score without innings stays when only its winning pitcher is entered', async () => {
  const { open, gameId, ids, press, pick, saved } = await scoreGame({ score: { us: 2, opponent: 5 } });
  await open('editBaseballScoreBoard', { gameId });
  await press('Next INN'); // adds an empty inning
  // The result is 2–5 and the innings add up to 0–0, so the total still comes from the typed
  // result. An added empty inning must not turn it into 0–0.
  await screen.findByLabelText('R: 2–5');
  await pick(/^Win/, /Cole Reyes/);
  await press('SAVE');
  // The win goes to the visitor because the opponent leads 5–2. Saving it must not send totals
  // worked out from the innings.
  await waitFor(() => expect(saved()).toMatchObject({ us: 2, opponent: 5, win: ids.visitor }));
});

test('innings that another scorer has entered meanwhile stay', async () => {
  const { open, gameId, press, saved } = await scoreGame({ score: { boxScores: [...boxScores, [0, 0]] } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  // The board was opened with 3–1 and 0–0. The other scorer then gives the 2nd inning two runs and
  // adds a 3rd, neither of which the open board has seen.
  const theirs: [number, number][] = [
    [0, 2],
    [1, 0],
  ];
  store.update('scores', saved()!, { boxScores: [...boxScores, ...theirs] });
  await press('SAVE');
  // The changed inning, 3–1 turned into 4–1, is the one thing this scorer has to say. Sending the
  // whole list as the board shows it would reset the 2nd inning to 0–0 and drop the 3rd.
  await waitFor(() => expect(saved()!.boxScores.slice(1)).toEqual([[4, 1], ...theirs]));
});

test('an inning that another scorer has deleted meanwhile stays deleted', async () => {
  const { open, gameId, press, saved } = await scoreGame({ score: { boxScores: [...boxScores, [0, 2], [1, 0]] } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  // Inning 3 is gone from the store while the open board still shows it. Since the user hasn't
  // touched it there, the save must not put it back.
  store.update('scores', saved()!, { boxScores: [...boxScores, [0, 2]] });
  await press('SAVE');
  await waitFor(() =>
    expect(saved()!.boxScores.slice(1)).toEqual([
      [4, 1],
      [0, 2],
    ]),
  );
});

test('a scoreboard that is saved while another scorer saves who bats first keeps all innings', async () => {
  const innings: [number, number][] = [...boxScores, [0, 2], [1, 0]];
  const { open, gameId, press, saved } = await scoreGame({ score: { boxScores: innings } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  // Saving who bats first empties the innings for a moment until the other scorer's app has sent
  // them again. The save falls into that gap.
  store.update('scores', saved()!, { boxScores: [] });
  // Keeps back the answer to the save's own read. The innings return to the store before it
  // arrives, so the save works from an answer that is out of date.
  const reply = standIn.holdNext(/GET .*score/);
  await press('SAVE');
  store.update('scores', saved()!, { boxScores: innings });
  await act(async () => reply());
  // The run joins inning 1, and innings 2 and 3 survive. Taking the empty answer for a deletion
  // would leave the single inning that the user has changed.
  await waitFor(() => expect(saved()!.boxScores.slice(1)).toEqual([[4, 1], ...innings.slice(2)]));
});

test('an open scoreboard leaves alone the runs that are gone until another scorer has saved who bats first', async () => {
  // The board loads the score again at this interval. At 50 ms it does so several times within the
  // waits of this test. The cast is needed because the constant has the literal type 5000.
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { open, gameId, press, saved } = await scoreGame({ score: { boxScores: [...boxScores, [0, 2]] } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  const otherSaves = async (fields: object) => {
    store.update('scores', saved()!, fields);
    // 200 ms is four intervals, so the open board gets to load each of the other scorer's two
    // steps and has to cope with the state between them.
    await act(() => new Promise((done) => setTimeout(done, 200)));
  };
  store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId: gameId })!, { half: false });
  await otherSaves({ boxScores: [] });
  await otherSaves({ boxScores: [...boxScores, [0, 2]] });
  await press('SAVE');
  // The empty list in between must not count as deleted innings. The user's run still joins the
  // 3–1, and the 2nd inning is still there.
  await waitFor(() =>
    expect(saved()!.boxScores.slice(1)).toEqual([
      [4, 1],
      [0, 2],
    ]),
  );
  interval.restore();
});

test('runs that another scorer’s older copy has undone are told, not those that are gone until who bats first is saved', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  // Two innings without runs, so that the run entered below makes the first one 1–0.
  const { openScore, gameId, press, sees, saved } = await scoreGame({ score: { boxScores: [zero, zero, zero] } });
  await openScore();
  await press('Edit');
  await press('Edit Scoreboard');
  await press('TOP 1ST: One more');
  await press('SAVE');
  // The score page is in view again. It goes on loading the score, and compares what it gets with
  // the run that was just saved.
  await sees('Comments: 0');
  const settings = store.find('baseballGameSettings', { eventId: gameId })!;
  const othersSave = (half: boolean, innings: [number, number][]) => {
    store.update('baseballGameSettings', settings, { half });
    store.update('scores', saved()!, { boxScores: innings });
  };
  // The settings change and the innings are empty, as if the other scorer's app were halfway
  // through its save. The user's 1–0 is missing then too, but it's too early to call it undone.
  othersSave(false, []);
  await act(() => new Promise((done) => setTimeout(done, 300)));
  expect(screen.queryByText(/Other runs/)).toBeNull();
  // Now that innings are back, the first of them is 0–0 instead of the user's 1–0. That is a real
  // loss, so the message names the inning and the value.
  othersSave(true, [zero, zero, [0, 2]]);
  await sees(/^Other runs .* yours was 1–0 \(Inning 1\)/);
  interval.restore();
});

test('MVPs whom another scorer has added meanwhile stay', async () => {
  const { open, gameId, press, saved, actions } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  const players = store.where('lineups', { eventId: gameId });
  const add = ({ id, teamId }: (typeof players)[number]) =>
    store.add('mvps', { teamId, eventId: gameId, playerId: id });
  add(players[0]!);
  // The open board has loaded the other scorer's MVP before the save. It must neither remove them
  // nor send them as its own choice.
  await act(() => actions.reloadScore(gameId));
  await press('SAVE');
  await waitFor(() => expect(saved()!.boxScores[1]).toEqual([4, 1]));
  expect(store.where('mvps', { eventId: gameId })).toHaveLength(1);

  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Please/);
  await press(/^MVP/);
  await press(/Jay Kim/);
  await press('DONE');
  // Added after the board was opened and without a reload, so the save itself has to find this
  // one. With the first MVP and the user's own choice that makes three.
  add(players[1]!);
  await press('SAVE');
  await untilQuiet();
  expect(store.where('mvps', { eventId: gameId })).toHaveLength(3);

  // A second tap takes a choice back.
  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Jay Kim/);
  await press(/^MVP/);
  await press(/Jay Kim/);
  await press('DONE');
  await press('SAVE');
  // Taking back one's own choice removes that one MVP and leaves the two whom the other scorer has
  // added.
  await waitFor(() => expect(store.where('mvps', { eventId: gameId })).toHaveLength(2));
});

test('whoever has chosen players is told if another scorer takes these out of the lineup', async () => {
  const { open, gameId, ids, press, pick, sees, user, actions } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await pick(/^Win/, /Cy Diaz/);
  await press(/^MVP Please/);
  await pick(/^MVP/, /Jay Kim/);
  await press(/^MVP Jay Kim/);
  // The pattern fits any placeholder, so this works as long as the form has a single field with
  // one. The reason typed here must be part of the message, as it is lost with the player.
  await user.type(await screen.findByPlaceholderText(/./), 'Three hits');
  await press('DONE');
  // The winner and the MVP refer to different tables, so two rows have to go. Index 2 in `lineups`
  // is the player who was chosen as MVP.
  store.remove('baseballLineups', { id: ids.ace });
  store.remove('lineups', { id: store.where('lineups', { eventId: gameId })[2]!.id });
  await act(() => actions.reloadScore(gameId));
  await sees(/taken them out of the lineup/);
  await sees(/Cy Diaz/);
  await sees('MVP: Jay Kim: Three hits');
});

test('whoever credits a player is told if another scorer had taken them out of the lineup before the save', async () => {
  const { open, gameId, ids, press, pick, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await pick(/^Win/, /Cy Diaz/);
  await pick(/^Save/, /Jay Kim/);
  // No reload follows, so the board doesn't know about this yet. The save has to notice it and
  // name the win, while the other credited player is still in the lineup.
  store.remove('baseballLineups', { id: ids.ace });
  await press('SAVE');
  await sees(/taken them out of the lineup/);
  expect(screen.getByText('Win: Cy Diaz')).toBeOnTheScreen();
});

test('a new score’s board no longer shows the credited player whom another scorer had taken out before the save', async () => {
  const { open, back, gameId, ids, press, pick, sees, getState } = await scoreGame();
  await open('baseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  store.remove('baseballLineups', { id: ids.ace });
  await press('NEXT');
  await sees('Win: Cy Diaz');
  // The credit is lost and announced, but it doesn't stop the wizard. The run is saved and the
  // next page opens.
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('baseballAddStats'));
  await back();
  await sees('Finish Scoring');
  expect(screen.queryByText('Cy Diaz')).toBeNull();
});

test.each(['before', 'after'])(
  'a scoreboard that was left %s its runs were saved, and is opened again, shows the credited player who is still being saved',
  async (time) => {
    const { open, back, gameId, ids, press, pick, saved } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press('TOP 1ST: One more');
    await pick(/^Win/, /Cy Diaz/);
    // A shorter limit for the automatic repeats, which still leaves the credit time to fail three
    // times and be stored in the end.
    const repeatTime = jest.replaceProperty(appConstants, 'REPEAT_TIME', 10_000 as 40_000);
    const credit = /PUT .*scores.\d+$/;
    standIn.failNext(credit, 'offline', credit, credit); // it is sent again for some seconds
    // Holds the reply to the runs, which go out before the credit. Leaving the board before or
    // after the release decides which of the two requests is under way at that moment.
    const release = standIn.holdNext(/PUT .*boxScores/);
    await press('SAVE');
    if (time === 'before') await back();
    release();
    // At least one attempt for the credit has been made, so the runs are through. In the "after"
    // case the board is left here, while the credit is still being repeated.
    await waitFor(() => expect(standIn.calls.some((call) => credit.test(call))).toBe(true));
    if (time === 'after') await back();
    await open('editBaseballScoreBoard', { gameId });
    // The stored row doesn't have the winner yet. The board has to take him from the save that is
    // still running, or it would look as if the choice had been lost.
    expect(await screen.findByRole('button', { name: /^Win/ })).toHaveTextContent(/Cy Diaz/);
    await waitFor(() => expect(saved()!.win).toBe(ids.ace));
    repeatTime.restore();
  },
);

test('who credits the first player again while another is still being saved gets the first', async () => {
  const { open, back, gameId, press, pick, saved } = await scoreGame({ score: { boxScores } });
  const win = store.find('baseballLineups', { playerName: 'Bob Cole' })!.id;
  // Another player is the stored winner from the start. The user replaces him with the ace, and
  // later chooses him again.
  store.update('scores', saved()!, { win });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  // Two held replies split the first save: its runs wait, then its credit waits. The second choice
  // is made during the first wait and saved during the second.
  const releaseRuns = standIn.holdNext(/PUT .*boxScores/);
  const releaseCredit = standIn.holdNext(/PUT .*scores.\d+$/);
  const creditsSent = () => standIn.calls.filter((call) => /PUT .*scores.\d+$/.test(call)).length;
  await press('SAVE');
  await back();
  await open('editBaseballScoreBoard', { gameId });
  await pick(/^Win/, /Bob Cole/);
  await act(async () => releaseRuns());
  await waitFor(() => expect(creditsSent()).toBe(1));
  // The chosen player equals the winner from before the first save, but the ace's credit is
  // already on its way. Skipping this as unchanged would leave the ace stored.
  await press('SAVE');
  releaseCredit();
  await waitFor(() => expect(creditsSent()).toBe(2));
  await untilQuiet();
  expect(saved()!.win).toBe(win);
});

// Each row enters one thing that is then given up by leaving the board, so both kinds of entry are
// tried against a save in progress.
test.each([
  ['credited player', (app: Awaited<ReturnType<typeof scoreGame>>) => app.pick(/^Win/, /Bob Cole/)],
  ['run', (app: Awaited<ReturnType<typeof scoreGame>>) => app.press('TOP 1ST: One more')],
])(
  'a %s that was given up is gone when the scoreboard, which is still being saved, is opened once more',
  async (_, enter) => {
    const app = await scoreGame({ score: { boxScores } });
    const { open, back, gameId, ids, press, pick, saved } = app;
    await open('editBaseballScoreBoard', { gameId });
    await pick(/^Win/, /Cy Diaz/);
    const release = standIn.holdNext(/GET .*score$/); // the save's own
    await press('SAVE');
    await back();
    // The first save still waits for its answer, so this board shows what that save will store.
    // What is entered on top of it is abandoned when the board is left.
    await open('editBaseballScoreBoard', { gameId });
    await enter(app);
    await back();
    await open('editBaseballScoreBoard', { gameId });
    expect(await screen.findByRole('button', { name: /^Win/ })).toHaveTextContent(/Cy Diaz/);
    await press('SAVE');
    release();
    await untilQuiet();
    // The ace is still the winner and the runs are still 3–1. Neither the given-up player nor the
    // given-up run has found its way into either save.
    expect(saved()).toMatchObject({ win: ids.ace, boxScores });
  },
);

test('runs that another scorer corrects once they are saved stay, if the board is opened and saved again while its credited player is still being saved', async () => {
  const { open, back, gameId, press, pick, saved } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  // The runs are sent before the credit, so once this PUT is out the user's 4–1 is stored. From
  // then on it no longer counts as a change of theirs.
  const release = standIn.holdNext(/PUT .*scores.\d+$/);
  const creditsSent = () => standIn.calls.filter((call) => /PUT .*scores.\d+$/.test(call)).length;
  await press('SAVE');
  await waitFor(() => expect(creditsSent()).toBe(1));
  await back();
  // The other scorer turns the stored 4–1 into 7–1. The board is then opened and saved with
  // nothing new but the losing pitcher.
  const corrected: [number, number][] = [zero, [7, 1]];
  store.update('scores', saved()!, { boxScores: corrected });
  await open('editBaseballScoreBoard', { gameId });
  await pick(/^Loss/, /Cole Reyes/);
  await press('SAVE');
  release();
  await waitFor(() => expect(creditsSent()).toBeGreaterThan(1));
  await untilQuiet();
  // The second save must not repeat the run of the first one, whose credit is still unanswered, or
  // the correction to 7–1 would fall back to 4–1.
  expect(saved()!.boxScores[1]).toEqual(corrected[1]);
});

test.each(['whose first save fails only then', 'whose first save has failed'])(
  'a scoreboard %s is left during its second save too, and isn’t offered once "Retry" has saved all',
  async (which) => {
    const { open, goHome, gameId, press, pick, saved, user } = await scoreGame({ score: { boxScores } });
    const [runs, credits] = [/PUT .*boxScores/, /PUT .*scores.\d+$/];
    // Decides what the second save meets: a first save that has already failed and offers "Retry",
    // or one that is still waiting for the reply to its runs.
    const hasFailed = which.endsWith('has failed');
    await open('editBaseballScoreBoard', { gameId });
    await press('TOP 1ST: One more');
    standIn.failNext(runs, 'offline', runs, ...(hasFailed ? [credits, credits] : [])); // each is sent twice
    const release = standIn.holdNext(runs);
    await press('SAVE');
    await goHome();
    if (hasFailed) {
      release();
      await screen.findByText('Retry');
      await open('editBaseballScoreBoard', { gameId });
      await press('TOP 1ST: One more');
      // The second save's runs fail as well, so both saves have something to be retried. In the
      // other case the second save has just a losing pitcher of its own.
      standIn.failNext(runs, 'offline', runs);
    } else {
      await open('editBaseballScoreBoard', { gameId });
      await pick(/^Loss/, /Cole Reyes/);
    }
    await press('SAVE');
    await goHome();
    release();
    await screen.findAllByText('Retry');
    await untilQuiet();
    // Presses one "Retry" after another until there is none, as retrying one save may also settle
    // another. Each round waits for the requests to end before it looks again.
    while (screen.queryAllByText('Retry')[0]) {
      await user.press(screen.queryAllByText('Retry').at(-1)!); // the oldest
      await untilQuiet();
    }
    // One more run than at first, however many saves carried it: 4–1, not 5–1.
    expect(saved()!.boxScores[1]).toEqual([4, 1]);
    expect(screen.queryByRole('button', { name: /Retry|Continue/ })).toBeNull();
  },
);

// Each row gives the kind of failure, what is saved next, and inning 1 as it must be after the
// older "Retry". Offline, the 4–1 never arrived and is still owed. With a lost reply it did
// arrive, so a later 7–1 or 5–1 has to stand.
test.each([
  ['which never arrived, if only a pitcher was saved since', 'offline', 'a pitcher', [4, 1]],
  ['not if another scorer has corrected them and the next save got no reply either', 'replyLost', 'a run', [7, 1]],
  ['not if the next save has corrected them, and got no reply either', 'replyLost', 'the same', [5, 1]],
] as const)('the older "Retry" of a scoreboard saves its runs, %s', async (_, fault, next, inning) => {
  const { open, goHome, gameId, press, pick, saved, user } = await scoreGame({ score: { boxScores } });
  const failTwice = () => standIn.failNext(/PUT .*boxScores/, fault, /GET .*score/); // each save reads the score first
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  failTwice();
  const release = standIn.holdNext(/PUT .*boxScores/);
  await press('SAVE');
  await goHome();
  release();
  await screen.findByText('Retry');
  await untilQuiet();

  // The other scorer corrects inning 1 to 7–1 and has an empty 2nd inning. The user's next run
  // goes into that 2nd inning, so it doesn't touch the correction.
  if (next === 'a run') store.update('scores', saved()!, { boxScores: [[7, 1], [7, 1], zero] });
  await open('editBaseballScoreBoard', { gameId });
  if (next === 'a pitcher') await pick(/^Win/, /Cy Diaz/);
  else {
    if (next === 'a run') await press('Next INN');
    // The pattern fits whichever inning is shown. In the row "the same" that is inning 1, where
    // the stored 4–1 becomes 5–1.
    await press(/^TOP .*One more/);
    failTwice();
  }
  await press('SAVE');
  await untilQuiet();
  await goHome();
  // The newest message comes first, so the last one belongs to the first save. If none is left,
  // the loop does nothing, and the result is checked all the same.
  for (const retry of screen.queryAllByText('Retry').slice(-1)) await user.press(retry); // the oldest
  await untilQuiet();
  expect(saved()!.boxScores[1]).toEqual(inning);
});

// The second save touches either inning 1, which has nothing to do with the deletion, or the very
// inning that was to be deleted. The latter shows that the user wants to keep it.
test.each([
  ['deletes it if another one was corrected since', [], '4,1'],
  ['leaves it if it was corrected itself', ['Next INN'], '3,1 1,1'],
])('the older "Retry" of a deleted inning %s', async (_, toInning, innings) => {
  const score = { boxScores: [...boxScores, [0, 1]] as [number, number][] };
  const { open, goHome, gameId, press, saved, user } = await scoreGame({ score });
  const runs = /PUT .*boxScores/;
  await open('editBaseballScoreBoard', { gameId });
  await press('Next INN');
  // Deletes inning 2, the 0–1. Both attempts to store this fail, so the inning is there again when
  // the board is next opened.
  await press('Delete This Inning');
  standIn.failNext(runs, 'offline', runs);
  await press('SAVE');
  await untilQuiet();
  await goHome();
  await open('editBaseballScoreBoard', { gameId });
  for (const name of [...toInning, /^TOP .*One more/, 'SAVE']) await press(name);
  await untilQuiet();
  for (const retry of screen.queryAllByText('Retry')) await user.press(retry);
  await untilQuiet();
  // Pairs turn into text such as "4,1". With 3–1 and 0–1 at first, one more top run gives 4–1
  // alone if the deletion is carried out, or 3–1 and 1–1 if inning 2 got the run and stays.
  expect(saved()!.boxScores.slice(1).join(' ')).toBe(innings);
});

test('a scoreboard can be gone on with after an MVP was chosen, not if the MVP’s row was only opened', async () => {
  const { open, back, gameId, press, pick, sees } = await scoreGame({ score: { boxScores } });
  const { id: playerId, teamId } = store.where('lineups', { eventId: gameId })[1]!;
  store.add('mvps', { teamId, eventId: gameId, playerId, note: '' });
  await open('editBaseballScoreBoard', { gameId });
  // Opens the empty row below the stored MVP and chooses nobody. Two steps back then close the
  // form and the board.
  await press(/^MVP Please/);
  await back();
  await back();
  await untilQuiet();
  expect(screen.queryByText(/was closed/)).toBeNull();
  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Please/);
  await pick(/^MVP/, /Jay Kim/);
  // One step is enough here, since "DONE" has already closed the MVP's form. This time a player
  // was chosen, so the closed board is offered again.
  await back();
  await sees(/was closed/);
});

// The first page is left with a third player chosen, the second one saves that player. What
// remains of the first draft is at most its reason, so "Continue" may appear only in the rows that
// have one.
test.each([
  ['selectGameMvp', 'editGameMvp', ''],
  ['editBaseballScoreBoard', 'editGameMvp', ''],
  ['editBaseballScoreBoard', 'selectGameMvp', ''],
  ['editBaseballScoreBoard', 'editBaseballScoreBoard', 'Three hits'],
  ['selectGameMvp', 'editBaseballScoreBoard', 'Three hits'],
  ['editGameMvp', 'selectGameMvp', ''],
  ['editGameMvp', 'editBaseballScoreBoard', 'Three hits'],
] as const)(
  'of an MVP who was left on %s and then named on %s, only the reason is still offered ("%s")',
  async (left, saved, reason) => {
    const { open, back, gameId, navigator, press, user } = await scoreGame({ score: { boxScores } });
    const [, bob, jay] = store.where('lineups', { eventId: gameId });
    const note = saved === 'selectGameMvp' ? 'Saved us' : ''; // it isn't about Jay
    const { id } = store.add('mvps', { teamId: bob!.teamId, eventId: gameId, playerId: bob!.id, note });
    async function nameJay(route: typeof left | typeof saved, note = '') {
      // `editGameMvp` edits one stored MVP and needs its id. The other two routes belong to the
      // game as a whole.
      await open(route, { gameId, mvpId: route === 'editGameMvp' ? id : undefined });
      const isOnBoard = route === 'editBaseballScoreBoard';
      // On the board the empty MVP row has to be opened before the player field can be pressed.
      // The two MVP pages show that field at once.
      for (const name of [...(isOnBoard ? [/^MVP Please/] : []), /^MVP/, /Jay Kim/]) await press(name);
      if (note) await user.type(await screen.findByPlaceholderText(/./), note);
      if (isOnBoard) await press('DONE');
    }
    await nameJay(left, reason);
    await back();
    await nameJay(saved);
    await press('SAVE');
    // The save has closed every page above the first one, so a "Continue" that is found now
    // belongs to the draft left earlier.
    await waitFor(() => expect(navigator.getCurrentRoutes()).toHaveLength(1));
    expect(!!screen.queryByRole('button', { name: 'Continue' })).toBe(!!reason);
    if (reason) for (const name of ['Continue', 'SAVE']) await press(name);
    const others = saved === 'editGameMvp' ? [] : [{ playerId: bob!.id }]; // there, Jay replaces Bob
    // `toMatchObject` also compares the length of an array. So the player isn't stored twice,
    // though he was chosen on two pages, and the reason ends up in his one row.
    await waitFor(() =>
      expect(store.where('mvps', {})).toMatchObject([...others, { playerId: jay!.id, note: reason }]),
    );
  },
);

test('a reason that was left for one player isn’t offered for another who was then saved as this MVP', async () => {
  const { open, back, gameId, press, user } = await scoreGame({ score: { boxScores } });
  const [cy, bob] = store.where('lineups', { eventId: gameId });
  const { id } = store.add('mvps', { teamId: bob!.teamId, eventId: gameId, playerId: bob!.id, note: 'Saved us' });
  await open('editGameMvp', { gameId, mvpId: id });
  for (const name of [/^MVP/, /Jay Kim/]) await press(name);
  // Adds to the stored reason for a newly chosen player, so this draft differs from the stored row
  // in both the player and the text.
  await user.type(await screen.findByDisplayValue('Saved us'), ' with three hits');
  await back();
  await screen.findByRole('button', { name: 'Continue' });
  await open('editGameMvp', { gameId, mvpId: id });
  for (const name of [/^MVP/, /Cy Diaz/, 'SAVE']) await press(name);
  // The ace is saved with the stored reason. The longer text was written about somebody else and
  // must neither be merged in nor be offered for the ace.
  await waitFor(() => expect(store.get('mvps', id)).toMatchObject({ playerId: cy!.id, note: 'Saved us' }));
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('with "Continue", a new MVP joins those of the game, and a scoreboard shows whom others have named since', async () => {
  const { open, back, gameId, press } = await scoreGame({ score: { boxScores } });
  const [cy, bob, jay] = store.where('lineups', { eventId: gameId });
  const add = ({ id, teamId }: NonNullable<typeof bob>) =>
    store.add('mvps', { teamId, eventId: gameId, playerId: id, note: '' });
  // Stored before either page is opened, so this MVP has to survive everything that follows.
  add(bob!);
  await open('selectGameMvp', { gameId });
  for (const name of [/^MVP/, /Jay Kim/]) await press(name);
  await back();
  await open('editBaseballScoreBoard', { gameId });
  // The scoreboard is saved while the MVP page's draft waits. "Continue" then opens that draft,
  // and its own "SAVE" adds the player to the one who is stored.
  for (const name of ['TOP 1ST: One more', 'SAVE', 'Continue', 'SAVE']) await press(name);
  await waitFor(() => expect(store.where('mvps', {}).map((it) => it.playerId)).toEqual([bob!.id, jay!.id]));
  await untilQuiet();
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await back();
  // Added while the board's draft is closed. The draft holds a run and no choice of MVPs, so on
  // "Continue" the board has to show the MVPs as they are now.
  add(cy!);
  await press('Continue');
  await screen.findByRole('button', { name: /^MVP Cy Diaz/ });
});

// There are two stored innings, so pressing "Next INN" once shows the stored 2nd, and pressing it
// twice adds a 3rd. An empty new inning isn't worth a draft, nor is one that was deleted again
// with its run.
test.each([
  ['a new one', ['Next INN', 'Next INN']],
  ['a stored one', ['Next INN']],
  ['a new one, which is deleted again', ['Next INN', 'Next INN', 'TOP 3RD: One more', 'Delete This Inning']],
])('who only looks at an inning on the scoreboard isn’t offered to go on with it: %s', async (_, buttons) => {
  const { open, back, gameId, press } = await scoreGame({ score: { boxScores: [...boxScores, [0, 0]] } });
  await open('editBaseballScoreBoard', { gameId });
  await untilQuiet();
  for (const name of buttons) await press(name);
  await back();
  await untilQuiet();
  expect(screen.queryByText(/was closed/)).toBeNull();
});

test('an inning without runs that failed to save keeps its "Retry" if another one is looked at before the scoreboard is left', async () => {
  const { open, back, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('Next INN');
  // The save reads the score before it writes. Both this read and its automatic repeat fail, so
  // the empty inning 2 hasn't been sent.
  for (let write = 0; write < 2; write++) standIn.failNext(/GET .*score$/, 'offline');
  await press('SAVE');
  await sees(/not saved/);
  // Looking at inning 1 must not make the app treat the untouched inning 2 as merely looked at,
  // since the user has already asked to save it.
  await press('Prev INN');
  await back();
  await press('Retry');
  await waitFor(() => expect(saved()!.boxScores).toEqual([...boxScores, zero]));
});

test('of two who save a game’s MVPs in the same moment, neither undoes the other', async () => {
  const { open, gameId, press, pick } = await scoreGame({ score: { boxScores } });
  const mvps = () => store.where('mvps', { eventId: gameId });
  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Please/);
  await pick(/^MVP/, /Bob Cole/);
  // The request is carried out and just its reply is held. The test can therefore see the first
  // MVP in the store and then overwrite him before the app learns of its success.
  const release = standIn.holdNext(/updateGameMostValuablePlayers/);
  await press('SAVE');
  await waitFor(() => expect(mvps()).toHaveLength(1));
  // The other has read them before that, and has chosen Jay Kim.
  const { teamId, id: playerId } = store.where('lineups', { eventId: gameId }).at(-1)!;
  // The server takes the MVPs as a whole list, so the other scorer's save removes the one just
  // stored. After the reply the app has to notice this and add its own again.
  store.remove('mvps', { eventId: gameId });
  store.add('mvps', { teamId, eventId: gameId, playerId });
  release();
  await waitFor(() => expect(mvps()).toHaveLength(2));
});

test.each(['', ' on a page that was opened again'])(
  'an MVP who was stored without a reply goes if another is chosen instead%s',
  async (again) => {
    const { open, back, gameId, press, pick } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    // The player is stored although the app reports a failure. When the user then chooses somebody
    // else for the same row, the app must reckon with the first one being there.
    standIn.failNext(/updateGameMostValuablePlayers/, 'replyLost');
    for (const [row, player] of [
      [/^MVP Please/, /Bob Cole/],
      [/^MVP Bob/, /Jay Kim/],
    ] as const) {
      // In the second variant the board is closed and opened between the two choices, so what is
      // known about the unanswered save can't live in the open page alone.
      if (again && player.test('Jay Kim')) {
        await back();
        await open('editBaseballScoreBoard', { gameId });
      }
      await press(row);
      await pick(/^MVP/, player);
      await press('SAVE');
      await untilQuiet();
    }
    const member = store.find('members', { name: 'Jay Kim' })!;
    const { id: playerId } = store.find('lineups', { eventId: gameId, teamMemberId: member.id })!;
    expect(store.where('mvps', { eventId: gameId })).toMatchObject([{ playerId }]);
  },
);

test('an MVP who was stored without a reply and then deleted comes back by no "Retry"', async () => {
  const { open, back, gameId, press, pick, sees, user } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Please/);
  await pick(/^MVP/, /Bob Cole/);
  standIn.failNext(/updateGameMostValuablePlayers/, 'replyLost');
  await press('SAVE');
  await sees('Retry');
  await back();
  // The unanswered save did store the MVP, so his own page can be opened and he can be deleted
  // there.
  const { id: mvpId, playerId } = store.find('mvps', { eventId: gameId })!;
  await open('mvp', { gameId, mvpId, playerId });
  await press('More actions');
  await user.press(await screen.findByText('Delete'));
  await press('OK');
  await waitFor(() => expect(store.where('mvps', { eventId: gameId })).toEqual([]));
  // The "Retry" would send him again. Deleting him settles that unanswered save too, so the offer
  // has to disappear.
  await waitFor(() => expect(screen.queryByText('Retry')).toBeNull());
});

test.each(['the scoreboard', 'the MVP’s own page'])(
  'who was to replace an MVP on %s comes by no old "Retry" once another has',
  async (page) => {
    const { open, back, gameId, press, pick, sees } = await scoreGame({ score: { boxScores } });
    const [cy, bob] = store.where('lineups', { eventId: gameId });
    const { id: mvpId } = store.add('mvps', { teamId: bob!.teamId, eventId: gameId, playerId: bob!.id });
    const choose = async (player: RegExp) => {
      await open('editGameMvp', { gameId, mvpId });
      await press(/^MVP/);
      await press(player);
      await press('SAVE');
    };
    // One failure for the "SAVE" and one for the "Retry" that follows. The pattern has no final
    // "s", so it fits the request for one MVP as well as the one for the game's whole list.
    for (const _ of ['SAVE', 'Retry']) standIn.failNext(/updateGameMostValuablePlayer/, 'offline');
    if (page === 'the scoreboard') {
      await open('editBaseballScoreBoard', { gameId });
      await press(/^MVP Bob/);
      await pick(/^MVP/, /Jay Kim/);
      await press('SAVE');
    } else await choose(/Jay Kim/);
    await press('Retry');
    // Both players are named, so it's clear which replacement is still missing. It is then made
    // with the ace instead, on the MVP's own form.
    await sees(/Bob Cole was not replaced by Jay Kim as MVP/);
    await back();
    await choose(/Cy Diaz/);
    await waitFor(() => expect(screen.queryByText('Retry')).toBeNull());
    // One row, the ace. The old "Retry" would have replaced him with the player of the first
    // attempt, so it must be gone by now.
    expect(store.where('mvps', { eventId: gameId })).toMatchObject([{ playerId: cy!.id }]);
  },
);

test('an old "Retry" about MVPs undoes nothing that was saved since, and loses nobody who was picked', async () => {
  const { open, back, gameId, press, pick, sees, user } = await scoreGame({ score: { boxScores } });
  const [cy, bob, jay] = store.where('lineups', { eventId: gameId }).map(({ id }) => id);
  const { teamId } = store.rows('lineups')[0]!;
  const mvps = () => store.where('mvps', { eventId: gameId }).map(({ playerId }) => playerId);
  const noRetry = () => waitFor(() => expect(screen.queryByText('Retry')).toBeNull());
  const idOf = (playerId?: number) => store.find('mvps', { eventId: gameId, playerId })!.id;
  const openOwnForm = (playerId?: number) => open('editGameMvp', { gameId, mvpId: idOf(playerId) });
  // Tries to replace one MVP by another on the board, with the request failing, and leaves the
  // board with its "Retry" pending.
  const failOnScoreboard = async (from: RegExp, to: RegExp) => {
    await open('editBaseballScoreBoard', { gameId });
    await press(from);
    await pick(/^MVP/, to);
    standIn.failNext(/updateGameMostValuablePlayers/, 'offline');
    await press('SAVE');
    await sees('Retry');
    await back();
  };
  for (const playerId of [bob, cy]) store.add('mvps', { teamId, eventId: gameId, playerId });

  // The two stored MVPs are the second player and the ace. This replacement of the ace fails, and
  // then the new player is put in the other one's place. He is an MVP now, so the "Retry" has
  // nothing left to do, and the ace stays.
  await failOnScoreboard(/^MVP Cy/, /Jay Kim/);
  await openOwnForm(bob);
  await press(/^MVP/);
  await press(/Jay Kim/);
  await press('SAVE');
  await noRetry();
  expect(mvps()).toEqual([jay, cy]);

  // The ace is to be replaced once more, and meanwhile he gets a reason on his own form. That
  // doesn't change who he is, so "Retry" still replaces him and leaves the third player and the
  // second.
  await failOnScoreboard(/^MVP Cy/, /Bob Cole/);
  await openOwnForm(cy);
  await user.type(await screen.findByPlaceholderText(/./), 'Three hits');
  await press('SAVE');
  await waitFor(() => expect(store.find('mvps', { playerId: cy })).toMatchObject({ note: 'Three hits' }));
  await press('Retry');
  await noRetry();
  expect(mvps()).toEqual([jay, bob]);

  await openOwnForm(bob);
  await press(/^MVP/);
  await press(/Cy Diaz/);
  // The ace takes the second player's place in the store, but the reply is lost. He is then
  // deleted on his own page, which must also end the "Retry" that would bring him back.
  standIn.failNext(/updateGameMostValuablePlayer/, 'replyLost');
  await press('SAVE');
  await sees('Retry');
  await back();
  await open('mvp', { gameId, mvpId: idOf(cy), playerId: cy! });
  await press('More actions');
  await user.press(await screen.findByText('Delete'));
  await press('OK');
  await noRetry();
  expect(mvps()).toEqual([jay]);
});

test('an MVP whose save was cut off by the end of the session goes if another is chosen after "Continue"', async () => {
  const { open, gameId, press, pick, actions } = await scoreGame({ score: { boxScores } });
  // MVP rows hold ids of lineup entries. Looking up the member behind each makes the result
  // comparable with a member's id.
  const mvps = () =>
    store.where('mvps', { eventId: gameId }).map(({ playerId }) => store.get('lineups', playerId)?.teamMemberId);
  const idOf = (name: string) => store.find('members', { name })!.id;
  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Please/);
  await pick(/^MVP/, /Bob Cole/);
  standIn.failNext(/updateGameMostValuablePlayers/, 'replyLost');
  // The same request is both stored without a reply and held, so the session can end while the app
  // still waits for it.
  const answer = standIn.holdNext(/updateGameMostValuablePlayers/);
  await press('SAVE');
  await waitFor(() => expect(mvps()).toEqual([idOf('Bob Cole')]));
  await signInAgain(actions, answer);
  // The draft returns after the new sign-in with the MVP whose save had no answer. Replacing him
  // has to remove the stored row, or both would be there.
  await press('Continue');
  await press(/^MVP Bob/);
  await pick(/^MVP/, /Jay Kim/);
  await press('SAVE');
  await untilQuiet();
  expect(mvps()).toEqual([idOf('Jay Kim')]);
});

test.each([undefined, 'offline'] as const)(
  'a scoreboard that is opened again while its MVPs are being saved waits for them (fault: %s)',
  async (fault) => {
    const { open, back, gameId, press, pick } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press(/^MVP Please/);
    await pick(/^MVP/, /Bob Cole/);
    // Without a fault the waiting save succeeds after the release, with one it fails. In both
    // cases the board opened meanwhile must show the MVP who was chosen there.
    if (fault) standIn.failNext(/updateGameMostValuablePlayers/, fault);
    const release = standIn.holdNext(/getGameMostValuablePlayers/); // the save's own
    await press('SAVE');
    await back();
    const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== gameId)!;
    await open('editBaseballScoreBoard', { gameId: other.id }); // the slice then misses the save's reply
    await screen.findByRole('button', { name: /^MVP/ });
    await back();
    await open('editBaseballScoreBoard', { gameId });
    await act(async () => release());
    await press(/^MVP Bob Cole/);
    await press(/^MVP/);
    await press(/^Bob Cole/); // takes the choice back
    await press('DONE');
    await press('SAVE');
    await untilQuiet();
    // Nobody is left, whether the first save had stored the player or not.
    expect(store.where('mvps', { eventId: gameId })).toEqual([]);
    expect(screen.queryByText('Retry')).toBeNull(); // it would bring the choice back
  },
);

test.each(['before', 'after'])(
  'a scoreboard that is opened %s the save of its MVPs fails loses none of them, nor those chosen there before "Retry"',
  async (when) => {
    const { open, back, gameId, press, pick, sees } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press(/^MVP Please/);
    await pick(/^MVP/, /Bob Cole/);
    standIn.failNext(/updateGameMostValuablePlayers/, 'offline');
    // In the "before" case the save is held until the board is open again. In the "after" case it
    // has failed by then, and `release` does nothing.
    const release = when === 'before' ? standIn.holdNext(/getGameMostValuablePlayers/) : () => {}; // the save's own
    await press('SAVE');
    if (when === 'after') await sees(/^The MVP was not saved/);
    await back();
    await open('editBaseballScoreBoard', { gameId });
    await act(async () => release());
    await sees(/^The MVP was not saved/);
    // The board was opened while the save still ran, so it shows that save's choice even after the
    // failure. In the other case the player is seen again only after "Retry".
    if (when === 'before') await screen.findByRole('button', { name: /^MVP Bob Cole/ });
    // The first press opens the empty row, the second one its player field. Both carry the same
    // text here, as nobody has been chosen for the row yet.
    await press(/^MVP Please/);
    await press(/^MVP Please/);
    await press(/Jay Kim/);
    await press('DONE');
    // "Retry" stores the first player while the second is an unsaved choice on the open board. The
    // reply must add the first to the board without removing the second, so that the next save
    // keeps both.
    await press('Retry');
    await screen.findByRole('button', { name: /^MVP Bob Cole/ });
    await screen.findByRole('button', { name: /^MVP Jay Kim/ });
    await press('SAVE');
    await waitFor(() => expect(store.where('mvps', { eventId: gameId })).toHaveLength(2));
  },
);

test('a new score has nothing of what was typed for a deleted one', async () => {
  const { open, back, gameId, press, actions } = await scoreGame({ score: { us: 0, opponent: 0 } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await back();
  // The draft with the run was closed but not dropped. Deleting the score has to end it, or the
  // new board would start at 1–0.
  await act(() => actions.deleteScore({ id: gameId, title: '' }));
  await open('baseballScoreBoard', { gameId });
  await screen.findByLabelText('R: 0–0');
});

// Storing who bats first empties the score on the server, so the app has to send it once more. The
// rows cut the connection at the first or at the second of these requests, for innings, for a
// typed result and for innings without runs.
test.each([
  [{ boxScores }, /PUT .*baseballGameSettings/],
  [{ us: 2, opponent: 5 }, /PUT .*baseballGameSettings/],
  [{ boxScores }, /PUT .*boxScores/],
  [{ boxScores: noRuns }, /PUT .*boxScores/],
])('after another team bats first, %j stays, also if the retry of %s comes late', async (score, call) => {
  const { open, back, gameId, press, saved, sees } = await scoreGame({ score });
  await open('editBaseballScoreBoard', { gameId });
  await batSecond(press);
  await press('SAVE');
  // "SAVE" brings up a question here, and "OK" starts the change. Setting the fault between the
  // two aims it at the requests that follow the answer.
  cutOff(call);
  await press('OK');
  await sees(/^The score was not saved\./);
  await back();
  await press('Retry');
  await waitFor(() => expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false));
  // The score is back exactly as it was saved at first. On the scoreboard, runs keep their halves
  // when the team that bats first changes.
  await waitFor(() => expect(saved()).toMatchObject(score));
});

// Each row names the way out, what is entered before and after the failed save, and inning 1 in
// the end. In the last row the run goes from 3 to 4 and back, so 3–1 has to be stored, not the 4–1
// that the failed save carried.
test.each([
  ['Back', 'changes no run', undefined, undefined, [3, 1]],
  ['the back button', 'adds a run', undefined, 'TOP 1ST: One more', [4, 1]],
  ['the back button', 'takes one back', 'TOP 1ST: One more', 'TOP 1ST: One less', [3, 1]],
] as const)(
  'who puts back who bats first after a lost reply, and leaves by %s, can go on, and has the runs again: %s',
  async (way, _, before, after, inning) => {
    const { open, back, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
    const half = () => store.find('baseballGameSettings', { eventId: gameId })!.half;
    await open('editBaseballScoreBoard', { gameId });
    await batIn('Bottom', press);
    if (before) await press(before);
    await press('SAVE');
    cutOff(/PUT .*baseballGameSettings/, 'replyLost');
    await press('OK');
    await sees(/^The score was not saved\./);
    // The change was stored although its reply was lost, and the stored runs went with it.
    // Choosing "Top" again therefore isn't a return to an unchanged form: both the half and the
    // runs have to be sent.
    expect(half()).toBe(false);
    await batIn('Top', press);
    if (after) await press(after);
    await (way === 'Back' ? press(way) : back());
    // The draft has to be offered although it may look like the score that was loaded at first,
    // since the server has something else by now.
    await press('Continue');
    await press('SAVE');
    await press('OK');
    await waitFor(() => expect([half(), saved()!.boxScores[1]]).toEqual([true, inning]));
  },
);

test.each([
  ['and a run stays in its half', /PUT .*boxScores/, undefined, 'TOP 1ST: One more', [4, 1]],
  ['and so can a run', /PUT .*boxScores/, 'TOP 1ST: One more', 'TOP 1ST: One less', [3, 1]],
  ['also if the game loads again then', /PUT .*baseballGameSettings/, undefined, undefined, [3, 1]],
] as const)(
  'who bats first can be put back if the line died once that was stored, %s',
  async (_, lastCall, before, after, inning) => {
    const { open, gameId, press, saved, sees, actions } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await batIn('Bottom', press);
    if (before) await press(before);
    await press('SAVE');
    // The line stays dead from that call until `reconnect` is called. `cutOff`, in contrast, lists
    // the calls that fail.
    const reconnect = standIn.cutLine(lastCall);
    await press('OK');
    await sees(/^The score was not saved\./);
    reconnect();
    await batIn('Top', press);
    if (after) await press(after);
    else await act(() => actions.reloadScore(gameId));
    await press('SAVE');
    await press('OK');
    await waitFor(() => expect(saved()!.boxScores[1]).toEqual(inning));
    expect(store.find('baseballGameSettings', { eventId: gameId })!.half).toBe(true);
  },
);

test('whoever replaces another scorer’s run while they choose who bats first is told', async () => {
  const { open, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('BOT 1ST: One more');
  await batSecond(press);
  // The user made the bottom of inning 1 a 2, the other scorer a 5. Both changed the same number,
  // so one of them has to lose.
  store.update('scores', saved()!, { boxScores: [zero, [3, 5]] });
  await press('SAVE');
  await press('OK');
  // The user's 3–2 is kept. The message gives both values and the inning, so that the user can
  // tell whether the 5 was right.
  await sees(/^3–5 \(Inning 1\) and 3–2 \(Inning 1\) were entered, which made it 3–2/);
});

// `own` is the user's result with our runs first. One more bottom run makes the innings 3–2. If
// our team also moves to the bottom, the same halves read 2–3.
test.each([
  ['the game has loaded again since', '3–2'],
  ['the reply to the innings is lost', '3–2'],
  ['the line dies once who bats first is stored', '2–3'],
])(
  'whoever replaces a result that another scorer has typed meanwhile with that of the innings is told, also if %s',
  async (fault, own) => {
    const { open, gameId, press, saved, sees, actions } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press('BOT 1ST: One more');
    store.update('scores', saved()!, { us: 9, opponent: 3 });
    if (!fault.startsWith('the game')) {
      const hasSwapped = fault.startsWith('the line');
      if (hasSwapped) await batSecond(press);
      else standIn.failNext(/PUT .*boxScores/, 'replyLost', ...Array(3).fill(/GET .*score$/));
      await press('SAVE');
      const reconnect = hasSwapped ? standIn.cutLine(/PUT .*baseballGameSettings/) : undefined;
      if (hasSwapped) await press('OK');
      await sees(/^The score was not saved/);
      reconnect?.();
    }
    // The app has now seen the other scorer's 9–3. Having loaded it isn't the same as having told
    // the user, so the next save still has to name it.
    await act(() => actions.reloadScore(gameId));
    await press('SAVE');
    await sees(`9–3 and ${own} were entered, which made it ${own}. Please check the score.`);
  },
);

test('that message names our runs first, also if the other scorer has changed who bats first', async () => {
  const { open, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('BOT 1ST: One more');
  store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId: gameId })!, { half: false });
  // The other scorer has put our team at the bottom and has written the inning as 1–3 to match.
  // For the message that is the same game: our 3 comes first, and the opponent's run that was
  // added makes it 3–2.
  store.update('scores', saved()!, { boxScores: [zero, [1, 3]], us: 9, opponent: 3 });
  await press('SAVE');
  await sees('9–3 and 3–2 were entered, which made it 3–2. Please check the score.');
});

test('whoever has saved a run with who bats first is told if an older copy undoes it', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { open, openScore, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await openScore();
  await open('editBaseballScoreBoard', { gameId });
  await press('BOT 1ST: One more');
  await batSecond(press);
  await press('SAVE');
  await press('OK');
  // The sheet is closed, so the save is complete. The score page below it goes on loading the
  // score every 50 ms.
  await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
  await untilQuiet();
  // The inning as it was before the user's run, 3–1 instead of 3–2. It must count as undone even
  // though the run was saved together with who bats first.
  store.update('scores', saved()!, { boxScores: [zero, [3, 1]] });
  await sees(/Other runs have been/);
  interval.restore();
});

test('a result that another scorer types after innings that have only lost their reply stands, without a word', async () => {
  const { open, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('BOT 1ST: One more');
  standIn.failNext(/PUT .*boxScores/, 'replyLost', ...Array(3).fill(/GET .*score$/));
  await press('SAVE');
  await sees('The score was not saved.');
  // Typed after the user's innings were stored, and so newer than they are. "Retry" has to find
  // out that the innings arrived and must not send them over this result.
  store.update('scores', saved()!, { us: 9, opponent: 3 });
  await press('Retry');
  await untilQuiet();
  expect(saved()).toMatchObject({ us: 9, opponent: 3 });
  // Nothing was replaced, so there is no message about two entries either.
  expect(screen.queryByText(/were entered/)).toBeNull();
});

test('a scoreboard whose save has only lost its reply leaves nothing to go on with once a newer one is saved', async () => {
  const { openScore, back, gameId, press, saved, sees, actions } = await scoreGame({ score: { boxScores } });
  // Opens the scoreboard from the score page's menu and changes one run. Both edits below take
  // this way.
  const edit = async (button: string) => {
    await press('Edit');
    await press('Edit Scoreboard');
    await press(button);
  };
  await openScore();
  await edit('TOP 1ST: One more');
  standIn.failNext(/PUT .*boxScores/, 'replyLost', ...Array(3).fill(/GET .*score$/));
  await press('SAVE');
  await sees('The score was not saved.');
  await back();
  // The score page now shows the 4–1 that was stored without a reply, and the second edit makes it
  // 4–2.
  await act(() => actions.reloadScore(gameId));
  await edit('BOT 1ST: One more');
  await press('SAVE');
  await waitFor(() => expect(saved()!.boxScores[1]).toEqual([4, 2]));
  await untilQuiet();
  // The older draft holds a 4–1 that is contained in the newer save, so going on with it would
  // undo the last run.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// In the first row the typed result of 7–4 stands beside innings that add up to 5–1, and the run
// belongs to the inning: 6–1. In the second row the run may already be stored, so "Retry" must
// give 1–0, not 2–0 or 0–1.
test.each<[string, Options['score'], [number, number]]>([
  ['beside a result that was typed', { boxScores: [zero, [5, 1]], us: 7, opponent: 4 }, [6, 1]],
  ['with "Retry" after a lost reply', { boxScores: [zero, zero] }, [1, 0]],
])('a run stays in its half if another scorer changes who bats first meanwhile: %s', async (way, score, inning) => {
  const { open, back, gameId, press, saved, sees } = await scoreGame({ score });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  if (way.includes('Retry')) {
    standIn.failNext(/PUT .*boxScores/, 'replyLost', ...Array(3).fill(/GET .*score$/));
    await press('SAVE');
    await sees('The score was not saved.');
    await back();
  }
  // The settings change, and the innings stay as they are. Our side is the bottom now, but the
  // other scorer left the runs in their halves, so the user's top run must not move.
  store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId: gameId })!, { half: false });
  await press(way.includes('Retry') ? 'Retry' : 'SAVE');
  await untilQuiet();
  expect(saved()!.boxScores[1]).toEqual(inning);
});

test('a scoreboard shows who bats first as it was saved, however often the line dies', async () => {
  const { open, gameId, press, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await batIn('Bottom', press);
  await press('SAVE');
  // "OK" confirms the change the first time. In the second round the change is stored already, so
  // "SAVE" goes ahead without a question, and the line dies at the same request again.
  for (const button of ['OK', 'SAVE']) {
    const reconnect = standIn.cutLine(/PUT .*boxScores/);
    await press(button);
    await untilQuiet();
    await sees(/^The score was not saved\./);
    reconnect();
    // Gives the next round a change to save, made while the last attempt is still unsettled.
    await press('TOP 1ST: One more');
  }
  expect(screen.getByRole('button', { name: /^Top \/ Bottom.*Bottom$/ })).toBeOnTheScreen();
});

test('runs that are refused after who bats first was saved are sent again with the next save', async () => {
  const { open, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await batIn('Bottom', press);
  await press('SAVE');
  // An answer that says no, unlike a dead line. By then the change of who bats first is stored.
  standIn.refuseNext(/PUT .*boxScores/, 403);
  await press('OK');
  await sees(/^The score was not saved\./);
  // Shows the gap that these tests are about: storing another team as batting first has emptied
  // the innings, and the request to put them back was turned down.
  expect(saved()!.boxScores).toEqual([]);
  // Nothing was changed on the board since. The save still has to see that the server lacks the
  // innings and send them.
  await press('SAVE');
  await waitFor(() => expect(saved()!.boxScores).toEqual(boxScores));
});

test.each(['offline', 'replyLost'] as const)(
  'a run that was taken out stays out if the retry of who bats first comes late: %s',
  async (fault) => {
    const { open, back, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    // Inning 1 is 3–0 from here on. The copy of the score that the app keeps for the late retry
    // has to contain this change, or the run would return with the 3–1 that was stored at first.
    await press('BOT 1ST: One less');
    await batSecond(press);
    await press('SAVE');
    cutOff(/PUT .*baseballGameSettings/, fault);
    await press('OK');
    await sees(/^The score was not saved\./);
    await back();
    await press('Retry');
    await untilQuiet();
    expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
    expect(saved()!.boxScores[1]).toEqual([3, 0]);
  },
);

test.each([
  ['at once', /PUT .*boxScores/, 'replyLost'],
  ['by a late retry', /PUT .*baseballGameSettings/, 'offline'],
] as const)(
  'a run that is taken out after a failed save stays out, and counts as the user’s own: saved %s after %s, %s',
  async (moment, call, fault) => {
    const { open, back, gameId, press, saved } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await batSecond(press);
    await press('SAVE');
    cutOff(call, fault);
    await press('OK');
    await untilQuiet();
    // The run is taken out after a save that has already emptied the score on the server. The next
    // save has to send 3–0, and must not mistake the difference from 3–1 for another scorer's
    // change.
    await press('BOT 1ST: One less');
    await press('SAVE');
    // The second variant fails once more, with the reply lost this time, and leaves the board, so
    // the retry has to carry both the half and the changed run.
    if (moment !== 'at once') {
      cutOff(/PUT .*baseballGameSettings/, 'replyLost');
      await press('OK');
      await untilQuiet();
      await back();
      await press('Retry');
    }
    await untilQuiet();
    expect(saved()!.boxScores[1]).toEqual([3, 0]);
    // Leaving out the first letter lets the pattern fit both "Not saved" and "not saved".
    expect(screen.queryByText(/ot saved|yours was/)).toBeNull();
  },
);

test('runs that are entered after a failed save of who bats first aren’t taken for another scorer’s', async () => {
  const { open, gameId, press, saved } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('BOT 1ST: One more');
  await batSecond(press);
  await press('SAVE');
  cutOff(/PUT .*baseballGameSettings/, 'replyLost');
  await press('OK');
  await untilQuiet();
  await press('BOT 1ST: One more');
  await press('Next INN');
  await press('TOP 2ND: One more');
  await press('SAVE');
  await untilQuiet();
  // Inning 1 got a bottom run before the failure and another one after it, 1 to 2 to 3. Inning 2
  // was created after the failure and has its one top run.
  const innings = [
    [3, 3],
    [1, 0],
  ];
  expect(saved()!.boxScores.slice(1)).toEqual(innings);
  expect(screen.queryByText(/ot saved|yours was/)).toBeNull();
});

test.each(['offline', 'replyLost'] as const)(
  'a run that another scorer has corrected meanwhile stays beside the user’s own if who bats first is only half saved: %s',
  async (fault) => {
    const { open, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press('TOP 1ST: One more');
    await batSecond(press);
    store.update('scores', saved()!, { boxScores: [zero, [3, 2]] });
    await press('SAVE');
    // Either way the half is stored and the innings aren't back yet. Offline, the request with the
    // innings fails. With the lost reply, the app doesn't even know that the half was stored.
    cutOff(fault === 'offline' ? /PUT .*boxScores/ : /PUT .*baseballGameSettings/, fault);
    await press('OK');
    await sees(/^The score was not saved\./);
    await press('Retry');
    await untilQuiet();
    // The two scorers changed different halves of the same inning: the top went from 3 to 4, the
    // bottom from 1 to 2. What is sent again has to contain both.
    expect(saved()!.boxScores[1]).toEqual([4, 2]);
  },
);

test('a late "Retry" of who bats first leaves alone a run that was corrected again since', async () => {
  const { open, back, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await batSecond(press);
  await press('SAVE');
  cutOff(/PUT .*baseballGameSettings/);
  await press('OK');
  await sees(/^The score was not saved\./);
  await back();
  await untilQuiet();
  // Entered after the user's save had failed, so it is the newer word on the run that both have
  // changed.
  store.update('scores', saved()!, { boxScores: [zero, [2, 1]] });
  await press('Retry');
  await untilQuiet();
  expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
  // The "Retry" still carries out the change of who bats first, which empties the score. What it
  // puts back then is the corrected 2–1, not the 4–1 of the failed save.
  expect(saved()!.boxScores[1]).toEqual([2, 1]);
});

test('a result without innings stays if an empty one is added and another team bats first', async () => {
  const { open, gameId, press, saved } = await scoreGame({ score: { us: 2, opponent: 5 } });
  await open('editBaseballScoreBoard', { gameId });
  // An empty inning beside a typed result doesn't make that result one of innings. The 2–5 has to
  // be sent again after the change, not 0–0 from the empty inning.
  await press('Next INN');
  await batSecond(press);
  await press('SAVE');
  await press('OK');
  await untilQuiet();
  expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
  expect(saved()).toMatchObject({ us: 2, opponent: 5 });
});

test.each([
  [{ us: 2, opponent: 5 }, 'Bottom'],
  [{ boxScores, us: 6, opponent: 1 }, 'Bottom'],
  [{ boxScores }, 'Top'],
])(
  'a late "Retry" of who bats first brings %j back if only an empty inning was saved since, with our team at %s',
  async (score, half) => {
    const { open, back, gameId, press, saved, sees } = await scoreGame({ score });
    await open('editBaseballScoreBoard', { gameId });
    await batSecond(press);
    await press('SAVE');
    // The change is stored and has emptied the score, but the app doesn't know. Until the "Retry",
    // the server holds no trace of the old score.
    cutOff(/PUT .*baseballGameSettings/, 'replyLost');
    await press('OK');
    await sees(/^The score was not saved\./);
    await back();
    await untilQuiet();
    const path = `teams/${saved()!.teamId}/events/${gameId}/baseballGameSettings`;
    // Goes through the server's route instead of `store`, so the request has the same effect as
    // another app's: it changes who bats first and empties the innings.
    if (half === 'Top') await standIn.as('ann@example.com', 'PUT', path, { half: true });
    await open('editBaseballScoreBoard', { gameId });
    await press('Next INN');
    await press('SAVE');
    // The save stores two empty innings, as the board was opened on an emptied score. They must
    // not count as the user's decision that the game had no runs.
    await waitFor(() => expect(saved()!.boxScores.slice(1)).toEqual([zero, zero]));
    await untilQuiet();
    await press('Retry');
    await untilQuiet();
    const { us, opponent, boxScores: innings } = saved()!;
    // Each case checks the part of the score that it had at first. The middle one has both a typed
    // result and innings, and needs both back.
    if ('us' in score) expect({ us, opponent }).toEqual({ us: score.us, opponent: score.opponent });
    if ('boxScores' in score) expect(innings[1]).toEqual([3, 1]);
  },
);

/**
 * On the final score's sheet runs belong to teams, so if the other team bats first the innings
 * change sides and 3–1 becomes 1–3. On the scoreboard they belong to halves and stay where they
 * are.
 */
const otherHalves = { boxScores: boxScores.map(([top, bottom]) => [bottom, top]) };
test.each([
  [
    { us: 2, opponent: 5 },
    { us: 2, opponent: 5 },
  ],
  [{ boxScores }, otherHalves],
])(
  'the final score of %j stays if its sheet is closed while another team is saved as batting first',
  async (score, kept) => {
    const { openScore, back, gameId, press, saved, user } = await scoreGame({ score });
    await openScore();
    await press('Edit');
    await press('Edit Final Score');
    await user.press(await screen.findByRole('radio', { name: /^Harbor Hawks/ }));
    await press('SAVE');
    const answer = standIn.holdNext(/PUT .*baseballGameSettings/);
    await press('OK');
    // The sheet closes while the server is still working on the change. Sending the score again
    // can't depend on the sheet being open.
    await back();
    answer();
    await waitFor(() => expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false));
    await waitFor(() => expect(saved()).toMatchObject(kept));
  },
);

test('a result that was corrected to 0–0 stays so if the retry of who bats first comes late', async () => {
  const { openScore, back, gameId, press, saved, user, actions } = await scoreGame({ score: { us: 2, opponent: 5 } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /^Harbor Hawks/ }));
  for (const side of ['usRun', 'opponentRun'] as const)
    await act(async () => actions.change(`gameFinalScore.formData.${side}`, '0'));
  await press('SAVE');
  // The change never arrives, so the server still has 2–5 when the "Retry" comes. The kept copy
  // must have the user's 0–0, which is easily mistaken for a score that nobody has entered.
  cutOff(/PUT .*baseballGameSettings/);
  await press('OK');
  await untilQuiet();
  await back();
  await press('Retry');
  await untilQuiet();
  expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
  expect(saved()).toMatchObject({ us: null, opponent: null }); // counts as 0–0
});

test.each([
  ['Retry', 5],
  ['SAVE', 7],
])('a corrected final score is stored whole if the reply to who bats first is lost: %s', async (button, opponent) => {
  const { openScore, gameId, press, saved, user, actions } = await scoreGame({ score: { us: 2, opponent: 5 } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /^Harbor Hawks/ }));
  await act(async () => actions.change('gameFinalScore.formData.usRun', '4'));
  await press('SAVE');
  // The half is stored and the old 2–5 is gone, but the corrected result wasn't sent. Both ways on
  // have to send both numbers, including the 5 that the user didn't touch.
  cutOff(/PUT .*baseballGameSettings/, 'replyLost');
  await press('OK');
  await untilQuiet();
  if (button === 'SAVE') await act(async () => actions.change('gameFinalScore.formData.opponentRun', '7'));
  await press(button);
  // The app still counts the half as unsaved, so pressing "SAVE" asks the question again.
  if (button === 'SAVE') await press('OK');
  await untilQuiet();
  expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
  expect(saved()).toMatchObject({ us: 4, opponent });
  expect(screen.queryByText(/yours was/)).toBeNull();
});

test('a final score whose reply was lost can be corrected together with who bats first', async () => {
  const { openScore, press, saved, user, actions } = await scoreGame({ score: { us: 2, opponent: 5 } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  const hawksFirst = await screen.findByRole('radio', { name: /^Harbor Hawks/ });
  await untilQuiet();
  await act(async () => actions.change('gameFinalScore.formData.usRun', '4'));
  // The 4 is stored without a reply, and the reads that could show this fail too.
  standIn.failNext(/PUT .*scores/, 'replyLost', /getGameFinalScore/, /getGameFinalScore/);
  await press('SAVE');
  await screen.findByText('The score was not saved.');
  await user.press(hawksFirst);
  await act(async () => actions.change('gameFinalScore.formData.usRun', '6'));
  await press('SAVE');
  await press('OK');
  await untilQuiet();
  expect(saved()).toMatchObject({ us: 6, opponent: 5 });
  // The 4–5 on the server is the user's own earlier attempt, so replacing it with 6–5 is no
  // conflict and gets no message.
  expect(screen.queryByText(/yours was|Please check the score/)).toBeNull();
});

test.each([
  ['Edit Final Score', 'radio', /^Harbor Hawks/, /^Harbor Hawks, Top/],
  ['Edit Scoreboard', 'button', /^Top \/ Bottom/, /^Top \/ Bottom.*Bottom$/],
])('%s: who bats first, as it was chosen, outlasts a push', async (editor, role, row, chosen) => {
  const { openScore, getState, press, user } = await scoreGame({ score: { boxScores } });
  await openScore();
  await press('Edit');
  await press(editor);
  await user.press(await screen.findByRole(role, { name: row }));
  if (role === 'button') await press('Bottom');
  await screen.findByRole(role, { name: chosen });
  // The tapped notification leads to another page and closes the editor, as the next line shows.
  // The choice exists nowhere but in the draft at that moment.
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  expect(screen.queryByRole(role, { name: chosen })).toBeNull();
  await press('Continue');
  await screen.findByRole(role, { name: chosen });
});

test('an MVP for a saved score outlasts a push, and so does the reason that was typed first', async () => {
  const { open, gameId, getState, press, pick, sees, user } = await scoreGame({ score: { boxScores } });
  const interrupt = () => act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  await open('editBaseballScoreBoard', { gameId });
  // Opens the MVP's form and types the reason before any player is chosen, so the draft has to
  // hold an MVP without a player.
  await press(/^MVP/);
  await user.type(await screen.findByPlaceholderText(/./), 'Three hits');
  await interrupt();
  await press('Continue');
  await press(/^MVP Please/);
  await screen.findByDisplayValue('Three hits');
  await press('DONE');
  await press('SAVE');
  // A reason without a player can't be stored. "SAVE" therefore asks before it drops the text, and
  // "Cancel" leaves it in the form for the player who is chosen next.
  await sees(/will be lost: • MVP: Three hits/);
  await press('Cancel');
  await press(/^MVP/);
  await pick(/^MVP/, /Bob Cole/);
  await interrupt();
  await press('Continue');
  await sees('Bob Cole');
  await press('SAVE');
  await waitFor(() => expect(store.where('mvps', { eventId: gameId })).toMatchObject([{ note: 'Three hits' }]));
});

test('when the other team turns out to have batted first, the runs stay in their halves', async () => {
  const { openScore, gameId, ids, press, sees, saved, sent } = await scoreGame({ score: { boxScores } });
  await openScore();
  await press('Edit');
  await press('Edit Scoreboard');
  await batSecond(press);
  // With our team now at the bottom, 3–1 is a defeat, so our ace can be credited with the loss.
  await press(/^Loss/);
  await press(/Cy Diaz/);
  await press('DONE');
  await press('SAVE');
  await sees(/runs stay, but recorded plays/);
  // Forgets the requests made so far, so that `sent` lists just those that follow the "OK".
  standIn.calls.length = 0;
  await press('OK');
  await waitFor(() => expect(saved()).toMatchObject({ boxScores, loss: ids.ace }));
  // The order is essential. The change of who bats first empties the innings, so these come after
  // it, and the credited player follows with the score's own row. Sent first, the innings would be
  // lost.
  expect(sent()).toEqual(['baseballGameSettings', 'boxScores', String(saved()!.id)]);
  expect(store.find('baseballGameSettings', { eventId: gameId })).toMatchObject({ half: false });
  await screen.findByLabelText('R: 3–1');
});

test('who was picked before a push is credited, also if the lineup can’t be loaded again', async () => {
  // A second team, so that the tapped notification switches the app away from the team whose board
  // is open.
  const owls = (await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 })) as {
    id: number;
  };
  const { open, gameId, ids, press, saved } = await scoreGame({ score: { boxScores } });
  store.update('scores', saved()!, { win: store.find('baseballLineups', { playerName: 'Bob Cole' })!.id });
  await open('editBaseballScoreBoard', { gameId });
  await press(/^Win/);
  // The player is tapped but not yet confirmed when the notification interrupts. After "Continue"
  // the page must still have him chosen.
  await press(/Cy Diaz/);
  await act(async () => tapPush({ teamId: `${owls.id}` }));
  // Without the lineup there is no list to look him up in. He must not be dropped as somebody who
  // has left the team, so "DONE" and "SAVE" still credit him.
  standIn.failNext(/GET .*baseballLineups/, 'offline');
  await press('Continue');
  await screen.findByText('Retry');
  await press('DONE');
  await press('SAVE');
  await waitFor(() => expect(saved()!.win).toBe(ids.ace));
});

test('after a correction to a tie, the credited player can be taken back', async () => {
  const boxScores: [number, number][] = [
    [0, 0],
    [2, 1],
  ];
  const { open, gameId, ids, press, pick, saved } = await scoreGame({ score: { boxScores, win: 1 } });
  // The ace's id exists only after `scoreGame` has added him, so the winner is put in place here.
  store.update('scores', saved()!, { win: ids.ace });
  await open('editBaseballScoreBoard', { gameId });
  // Turns 2–1 into 2–2. A tie has no winner to choose, but the one who is credited already must
  // still be listed so that he can be removed by tapping him.
  await press('BOT 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  await press('SAVE');
  // A credit that is taken back is stored as -1, not as 0.
  await waitFor(() => expect(saved()).toMatchObject({ win: -1 }));
});

test('a new game’s final score is saved with who batted first, and closes the wizard', async () => {
  const { open, gameId, press, saved, getState, actions, user } = await scoreGame({ half: null });
  await act(() => actions.fetchScore(gameId));
  await open('baseballScore', { gameId });
  await press(/^Final Score/);
  await user.press(await screen.findByRole('radio', { name: /^Harbor Hawks/ }));
  await act(async () => actions.change('gameFinalScore.formData.usRun', '4'));
  // Creating the score fails twice, the attempt and its automatic repeat. Who batted first is
  // stored before that and must not be added a second time by the "Retry".
  standIn.failNext(/POST .*scores/, 'offline', /POST .*scores/);
  await press('SAVE');
  await press('Retry');
  await waitFor(() => expect(getState().route.names).toEqual(['scores', 'score']));
  expect(saved()).toMatchObject({ us: 4, opponent: 0, new: false });
  expect(store.where('baseballGameSettings', { eventId: gameId })).toMatchObject([{ half: false }]);
  // The other team batted first, so its 0 is at the top and our 4 at the bottom.
  await screen.findByLabelText('R: 0–4');
});

test('a recorded game: its line score, and the credited players that end it without touching its runs', async () => {
  const games = comets.events.filter(({ title, result }) => result && title === 'League game: Harbor Hawks');
  // Replaces the seeded data by a team with a single game, one whose result comes from recorded
  // plays.
  standIn.reset((seeding, now) => void buildDemoTeam(seeding, now, { ...comets, events: games.slice(-1) }));
  measureViews();
  const { openModal, user, ...app } = await mountApp();
  const [game] = store.rows('scores');
  const { eventId: gameId } = game!;
  await act(async () => openScore(app, { gameId }));
  // The side that bats second leads without its last turn and wins 8–6, so the bottom of the 9th
  // shows an X instead of a number.
  await screen.findByLabelText('Inning 9: 1–X');
  await screen.findByLabelText('R: 6–8');
  await openModal('baseballEditResultPlayer', { gameId });
  await user.press(await screen.findByRole('button', { name: /^Save/ }));
  await user.press((await screen.findAllByRole('button', { name: /Jay Kim/ })).at(-1)!);
  await user.press(screen.getByRole('button', { name: 'DONE' }));
  // Leaves the sheet before it is saved. The chosen player has to be there again when it is next
  // opened.
  await app.back(); // such as to see who has pitched
  await openModal('baseballEditResultPlayer', { gameId });
  await screen.findByRole('button', { name: /^Save.*Jay Kim/ });
  standIn.calls.length = 0;
  await user.press(await screen.findByRole('button', { name: 'DONE' }));
  await screen.findByLabelText(/^Save: Jay Kim/);
  // The runs come from the plays. Saving a credited player must not send innings, which would
  // replace the recorded line score.
  expect(standIn.calls.filter((call) => /boxScores/.test(call))).toEqual([]);
});

test('after the scorer has left a scoreboard that failed to save, one "Retry" saves all of it', async () => {
  const { open, back, gameId, ids, press, pick, sees, saved } = await scoreGame();
  await open('baseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await pick(/^Win/, /Cy Diaz/);
  // The score is read before anything is written. With the read and its repeat failing, neither
  // the innings nor the winner has been sent.
  for (let write = 0; write < 2; write++) standIn.failNext(/GET .*score$/, 'offline');
  await press('NEXT');
  await sees(/^The score was not saved\./);
  await back();
  await press('Retry');
  // The "Retry" on another page has to send both parts, although the board with the form is
  // closed.
  await waitFor(() =>
    expect(saved()).toMatchObject({
      boxScores: [
        [0, 0],
        [1, 0],
      ],
      win: ids.ace,
    }),
  );
});

test.each(['offline', 'replyLost'] as const)(
  'runs that are saved after all are no longer reported as unsaved (%s)',
  async (fault) => {
    const { open, gameId, press, pick, sees, saved, ids } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press('TOP 1ST: One more');
    // Offline, the save ends at its reads and the run never leaves. With the lost reply, the run
    // is stored and the three reads that follow fail.
    if (fault === 'offline') for (let read = 0; read < 4; read++) standIn.failNext(/GET .*score$/, fault);
    else standIn.failNext(/PUT .*boxScores/, fault, /score$/, /score$/, /score$/);
    await press('SAVE');
    await sees('The score was not saved.');
    await press('Back');
    await open('editBaseballScoreBoard', { gameId });
    // In the first case the board opens at 3–1 again, so the same run is entered once more. In the
    // second one the 4–1 is stored already, so another run is added to it.
    await press(fault === 'offline' ? 'TOP 1ST: One more' : 'BOT 1ST: One more');
    await pick(/^Win/, /Cy Diaz/);
    await press('SAVE');
    await waitFor(() => expect(saved()).toMatchObject({ win: ids.ace }));
    // The new save contains the run of the old one, so the old report has to vanish.
    await waitFor(() => expect(screen.queryByText(/The score was not saved/)).toBeNull());
  },
);

test('"Finish Scoring" leaves a recap on offer that was saved unchanged to tell the team', async () => {
  const { open, back, gameId, press } = await scoreGame({ score: { boxScores, recap: 'A close game' } });
  await open('editRecap', { gameId });
  await screen.findByDisplayValue('A close game');
  // The text is the same as the stored one, so comparing the two would find nothing to save. What
  // is still owed is telling the team about it.
  standIn.failNext(/PUT .*scores/, 'offline');
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  await back();
  await open('baseballScoreBoard', { gameId });
  await press('Finish Scoring');
  // "Finish Scoring" gives up what belongs to the scoreboard. The recap was saved on its own page
  // and isn't part of that.
  await screen.findByRole('button', { name: 'Retry' });
});

test('a run that never left and was taken back isn’t taken from another scorer who has entered it too', async () => {
  const { open, gameId, press, pick, sees, saved, ids } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  // All reads fail, so the run stays on this device. The other scorer's 4–1 below isn't the user's
  // run, though it looks the same.
  for (let read = 0; read < 4; read++) standIn.failNext(/GET .*score$/, 'offline');
  await press('SAVE');
  await sees('The score was not saved.');
  const theirs: [number, number] = [4, 1];
  store.update('scores', saved()!, { boxScores: [theirs, theirs] });
  // Back to 3–1, which is what the board was opened with, so the user has changed nothing. Sending
  // it as a correction would take away the other scorer's run.
  await press('TOP 1ST: One less');
  await pick(/^Win/, /Cy Diaz/);
  await press('SAVE');
  await waitFor(() => expect(saved()).toMatchObject({ win: ids.ace }));
  expect(saved()!.boxScores[1]).toEqual(theirs);
});

test('a run that failed to save is no longer offered once its board was opened again and it was taken back', async () => {
  const { open, back, gameId, press, sees, saved } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  const release = standIn.holdNext(/PUT .*boxScores/);
  // Both attempts to store the runs fail, and the reply to the first is held until the board has
  // been opened again.
  for (let attempt = 0; attempt < 2; attempt++) standIn.failNext(/PUT .*boxScores/, 'offline');
  await press('SAVE');
  await back();
  await open('editBaseballScoreBoard', { gameId });
  release();
  await sees('The score was not saved.');
  // The reopened board had taken over the 4–1 of the running save, so one run less gives the
  // stored 3–1. Saving that has to withdraw the failed save, whose "Retry" would add the run after
  // all.
  await press('TOP 1ST: One less');
  await press('SAVE');
  await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  expect(saved()).toMatchObject({ boxScores });
});

test.each([true, false])(
  'if the session ends once the innings are stored, the form can be continued if it has more than them: %s',
  async (hasWinner) => {
    const { open, gameId, ids, press, pick, saved, sees, actions } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await press('TOP 1ST: One more');
    if (hasWinner) await pick(/^Win/, /Cy Diaz/);
    const reply = standIn.holdNext(/PUT .*boxScores/);
    await press('SAVE');
    // The innings are in the store while their reply is held, so the session ends between the
    // innings and the credited player.
    await waitFor(() => expect(saved()!.boxScores[1]).toEqual([4, 1]));
    await act(async () => actions.endSession());
    await act(async () => reply());
    await untilQuiet();
    // With a winner there is something left to save, and the form is kept. Without one everything
    // has been stored, so it's enough to say that the session has ended.
    await sees(hasWinner ? 'The score was not saved.' : /Your session has ended/);
    standIn.signIn('ann@example.com');
    await act(() => actions.fetchMe());
    await untilQuiet();
    if (!hasWinner) {
      expect(screen.queryByText(/not saved|Continue/)).toBeNull();
      return;
    }
    await press('Continue');
    await screen.findByLabelText('R: 4–1');
    await sees('Cy Diaz');
    await press('SAVE');
    await waitFor(() => expect(saved()).toMatchObject({ win: ids.ace }));
    // The draft still contains the run that was stored before the session ended. It must not be
    // counted twice, which would make 5–1.
    expect(saved()!.boxScores.slice(1)).toEqual([[4, 1]]);
  },
);

test.each([
  ['Edit Final Score', { us: 2, opponent: 5 }, 'radio', /^Harbor Hawks/, /^Harbor Hawks, Top/],
  ['Edit Scoreboard', { boxScores }, 'button', /^Top \/ Bottom/, /^Top \/ Bottom.*Bottom$/],
  ['Edit Scoreboard', { us: 2, opponent: 5 }, 'button', /^Top \/ Bottom/, /^Top \/ Bottom.*Bottom$/],
] as const)(
  '%s: %j outlasts a session that ends once another team is stored as batting first',
  async (editor, score, role, row, chosen) => {
    const { openScore, gameId, press, saved, user, actions } = await scoreGame({ score });
    await openScore();
    await press('Edit');
    await press(editor);
    await user.press(await screen.findByRole(role, { name: row }));
    if (role === 'button') await press('Bottom');
    await screen.findByRole(role, { name: chosen });
    await press('SAVE');
    const reply = standIn.holdNext(/PUT .*baseballGameSettings/);
    await press('OK');
    // The half is stored and the score emptied, but the session ends before the app hears of it
    // and can send the score again.
    await waitFor(() => expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false));
    await signInAgain(actions, reply);
    await press('Continue');
    await screen.findByRole(role, { name: chosen });
    await press('SAVE');
    // The server no longer has the score, so the draft is its one source. It has to bring back the
    // innings or the typed result as they were.
    await waitFor(() => expect(saved()).toMatchObject(score));
  },
);

/** What is saved at first, and what another scorer makes of it. */
const entries: Record<string, [Options['score'], Options['score']]> = {
  innings: [{ boxScores }, { boxScores: [boxScores[0]!, [4, 1], [0, 2]] }],
  'an inning without runs': [{ boxScores }, { boxScores: [boxScores[0]!, [0, 1], [0, 2]] }],
  'a result': [
    { us: 2, opponent: 5 },
    { us: 0, opponent: 7 },
  ],
  'a result of 0–0': [
    { us: 2, opponent: 5 },
    { us: 0, opponent: 0 },
  ],
};
// The second column says when the other scorer enters something, the third what it is. The moments
// that start with "has" are those after a failed save, in which the user then puts the first team
// back.
test.each([
  ['Edit Scoreboard', 'is open', 'innings'],
  ['Edit Scoreboard', 'is open', 'a result of 0–0'],
  ['Edit Final Score', 'is open', 'a result of 0–0'],
  ['Edit Scoreboard', 'waits for the server', 'innings'],
  ['Edit Scoreboard', 'waits for its retry', 'an inning without runs'],
  ['Edit Scoreboard', 'has failed to save that', 'innings'],
  ['Edit Scoreboard', 'has failed to save that', 'an inning without runs'],
  ['Edit Scoreboard', 'waits for the next session', 'innings'],
  ['Edit Scoreboard', 'has failed to save that', 'a result'],
  ['Edit Final Score', 'has failed to save that', 'a result'],
  ['Edit Final Score', 'waits for its retry', 'a result'],
  ['Edit Scoreboard', 'waits for its retry in view', 'a result'],
  ['Edit Final Score', 'has got no reply to that', 'a result'],
])(
  '%s with another team as batting first: while it %s, what another scorer enters stays: %s',
  async (editor, moment, entry) => {
    const isFinal = editor === 'Edit Final Score';
    const [score, newer] = entries[entry]!;
    const { openScore, back, press, saved, sees, user, actions } = await scoreGame({ score });
    await openScore();
    await press('Edit');
    await press(editor);
    const choose = async (half: 'Top' | 'Bottom') => {
      // Whichever team bats second has "Bottom" in its name, so this press swaps the two each
      // time. `half` is therefore needed only on the scoreboard.
      if (isFinal) return user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
      return batIn(half, press);
    };
    await choose('Bottom');
    const isTakenBack = moment.startsWith('has');
    const enter = () => store.update('scores', saved()!, newer!);
    if (isTakenBack) {
      if (moment === 'has got no reply to that') cutOff(/PUT .*baseballGameSettings/, 'replyLost');
      else
        for (let write = 0; write < 2; write++)
          standIn.failNext(/baseballGameSettings|score$|getGameFinalScore/, 'offline');
      await press('SAVE');
      await press('OK');
      await sees(/^The score was not saved\./);
      await choose('Top');
      // The user has returned to the first team, and then the other scorer saves. The save below
      // must not send the score that was kept for the abandoned change.
      enter();
    } else if (moment === 'waits for the next session') {
      await press('SAVE');
      // Here the reply to a read is held, so the session ends before the change itself is sent.
      // The other scorer's entry comes before the user signs in again and goes on.
      const reply = standIn.holdNext(/GET .*baseballGameSettings/);
      await press('OK');
      await act(async () => actions.endSession());
      await act(async () => reply());
      enter();
      standIn.signIn('ann@example.com');
      await act(() => actions.fetchMe());
      await untilQuiet();
      await press('Continue');
    } else if (moment.startsWith('waits for its retry')) {
      const isInView = moment.endsWith('in view');
      await press('SAVE');
      cutOff(/PUT .*baseballGameSettings/, isInView ? 'replyLost' : 'offline');
      await press('OK');
      await sees(/^The score was not saved\./);
      await (isInView ? untilQuiet() : back());
      enter();
      await press('Retry');
    } else if (moment === 'waits for the server') {
      await press('SAVE');
      const reply = standIn.holdNext(/PUT .*baseballGameSettings/);
      await press('OK');
      // Waits until the change is stored, which empties the score. The other scorer then enters
      // theirs before the app learns that it may send the old one again.
      await waitFor(() => expect(store.rows('baseballGameSettings').at(-1)!.half).toBe(false));
      enter();
      reply();
    } else enter();
    if (isTakenBack || moment === 'is open' || moment === 'waits for the next session') await press('SAVE');
    // The question comes up if the save changes who bats first. After a return to the first team
    // there is nothing to ask.
    if (moment === 'is open' || moment === 'waits for the next session') await press('OK');
    await untilQuiet();
    // If the user has put the first team back, our team still bats first. In the other cases the
    // change goes through.
    expect(store.rows('baseballGameSettings').at(-1)!.half).toBe(isTakenBack);
    const { us, opponent, ...rest } = saved()!;
    if (newer!.boxScores) expect(rest.boxScores.slice(1)).toEqual(newer!.boxScores.slice(1));
    else expect({ us: us ?? 0, opponent: opponent ?? 0 }).toEqual(newer);
  },
);

test.each([
  ['Edit Final Score', { us: 2, opponent: 5 }, '5–2', 'has entered 0–0'],
  ['Edit Final Score', { us: 2, opponent: 5 }, '5–2', 'has set the first team again'],
  ['Edit Scoreboard', { boxScores }, '3–1', 'has entered 0–0'],
  ['Edit Scoreboard', { boxScores }, '3–1', 'has set the first team again'],
])(
  '%s: %j was dropped as another team bats first. As its message says, "Retry" saves %s again if another scorer %s',
  async (editor, score, result, event) => {
    const { openScore, back, gameId, press, saved, sees, user } = await scoreGame({ score });
    await openScore();
    await press('Edit');
    await press(editor);
    if (editor === 'Edit Final Score') await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
    else {
      await batSecond(press);
    }
    await press('SAVE');
    cutOff(/PUT .*baseballGameSettings/, 'replyLost');
    await press('OK');
    // The message gives the top side first. Our team now bats second, so the result of 2–5 reads
    // 5–2, while the innings keep their halves and stay 3–1.
    await sees(new RegExp(`until you save ${result} again`));
    await back();
    await untilQuiet();
    const path = `teams/${saved()!.teamId}/events/${gameId}/baseballGameSettings`;
    // Both events look as if the other scorer had decided against the old score. The message has
    // promised that "Retry" saves it again, so here it does.
    if (event === 'has entered 0–0') store.update('scores', saved()!, { us: 0, opponent: 0 });
    else await standIn.as('ann@example.com', 'PUT', path, { half: true });
    await press('Retry');
    await untilQuiet();
    expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
    expect(saved()).toMatchObject(score);
  },
);

test('a scoreboard shows who bats first as another scorer has saved it since it was last open', async () => {
  const { open, back, gameId } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await screen.findByRole('button', { name: /^Top \/ Bottom.*Top$/ });
  await back();
  store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId: gameId })!, { half: false });
  // The board must take the half from the server now and not from its last visit, as nothing was
  // left unsaved there.
  await open('editBaseballScoreBoard', { gameId });
  await screen.findByRole('button', { name: /^Top \/ Bottom.*Bottom$/ });
});

test('runs that another scorer has reset stay away if an open scoreboard is saved', async () => {
  const { openScore, gameId, press, pick, saved } = await scoreGame({ score: { boxScores } });
  await openScore();
  await press('Edit');
  await press('Edit Scoreboard');
  await untilQuiet();
  const path = `teams/${saved()!.teamId}/events/${gameId}/baseballGameSettings`;
  // Sent as a request and not written to `store`, so that it also resets the runs. The open board
  // still shows the old 3–1.
  await standIn.as('ann@example.com', 'PUT', path, { half: false });
  await press(/^MVP/);
  await pick(/^MVP/, /Bob Cole/);
  await press('SAVE');
  await waitFor(() => expect(store.where('mvps', { eventId: gameId })).toHaveLength(1));
  await untilQuiet();
  // The user's change is an MVP, nothing else. The runs that are still on their board must not be
  // sent along, or they would undo the reset.
  expect(saved()!.boxScores).toEqual([]);
});

test('a final score stays if another scorer was the first to save who bats first', async () => {
  const score = { us: 2, opponent: 5 };
  const { openScore, gameId, press, saved, user } = await scoreGame({ half: null, score });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  // The game had no settings when the sheet was opened, and has some now. The save meets a stored
  // `half` that differs from the user's choice, so it becomes a change that empties the score, and
  // the 2–5 has to be sent again.
  store.add('baseballGameSettings', { teamId: saved()!.teamId, eventId: gameId, half: true });
  await press('SAVE');
  await waitFor(() => expect(store.find('baseballGameSettings', { eventId: gameId })!.half).toBe(false));
  await untilQuiet();
  expect(saved()).toMatchObject(score);
});

test('a final score stays if who bats first had not been saved before', async () => {
  const { openScore, press, saved, user } = await scoreGame({ half: null, score: { boxScores } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await press('SAVE');
  await untilQuiet();
  // Without settings our team was taken as batting first, with 3 runs at the top. The user says
  // that it was the other team, so on this sheet our 3 runs move to the bottom.
  expect(saved()!.boxScores[1]).toEqual([1, 3]);
});

test('who bats first in a game without settings can be put back after a dead line, which leaves nothing to go on with', async () => {
  const { openScore, press, sees, back, user } = await scoreGame({ half: null, score: { boxScores } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  // The team at the bottom is the one to press each time, so calling this twice returns to the
  // start.
  const swap = async () => user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await swap();
  cutOff(/POST .*baseballGameSettings/);
  await press('SAVE');
  await sees('The score was not saved.');
  await swap();
  await back();
  await untilQuiet();
  // After the second swap the sheet equals what it was opened with, and the failed POST has stored
  // nothing. So there is no draft and nothing to repeat.
  expect(screen.queryByRole('button', { name: /Continue|Retry/ })).toBeNull();
});

test('a new game’s final score leaves alone which team another scorer has saved as batting first, and the plays', async () => {
  const { openModal, gameId, press, saved, actions } = await scoreGame({ half: null });
  await openModal('editBaseballFinalScore', { gameId });
  await screen.findByRole('radio', { name: /, Bottom$/ });
  await act(async () => actions.change('gameFinalScore.formData.usRun', '4'));
  const { teamId } = store.get('events', gameId)!;
  store.add('baseballGameSettings', { teamId, eventId: gameId, half: false });
  // A recorded play. Changing who bats first would remove the plays, so the save must not send the
  // half that the sheet merely showed by default.
  store.add('baseballMoves', { eventId: gameId });
  await press('SAVE');
  await waitFor(() => expect(saved()).toMatchObject({ us: 4 }));
  await untilQuiet();
  expect(store.where('baseballMoves', { eventId: gameId })).toHaveLength(1);
  // Still one row with the other scorer's choice. This user has typed a result and left the
  // batting order alone.
  expect(store.where('baseballGameSettings', { eventId: gameId })).toMatchObject([{ half: false }]);
});

// The list holds the settings that the other scorer has stored: one row if they have finished,
// none if their save has only got as far as the result.
test.each([
  ['has saved', [true]],
  ['is saving', []],
])('who enters a new game’s final score is told of the other one that somebody %s', async (_, halves) => {
  const { openModal, gameId, press, saved, actions } = await scoreGame({ half: null });
  await openModal('editBaseballFinalScore', { gameId });
  await screen.findByRole('radio', { name: /, Bottom$/ });
  await act(async () => actions.change('gameFinalScore.formData', { id: 0, usRun: 4, opponentRun: 3 }));
  const common = { teamId: store.get('events', gameId)!.teamId, eventId: gameId };
  for (const half of halves) store.add('baseballGameSettings', { ...common, half });
  store.add('scores', { ...common, us: 9, opponent: 7, new: false });
  await press('SAVE');
  // The sheet was opened without a score, so both results are new. The later one counts, and its
  // scorer learns what it has replaced.
  await screen.findByText('9–7 and 4–3 were entered, which made it 4–3. Please check the score.');
  expect(saved()).toMatchObject({ us: 4, opponent: 3 });
});

test('who also changes who bats first is told of the result that another scorer has typed, though the sheet has loaded it', async () => {
  const { openModal, gameId, press, saved, sees, user, actions } = await scoreGame({ score: { boxScores } });
  await openModal('editBaseballFinalScore', { gameId });
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await act(async () => actions.change('gameFinalScore.formData.usRun', '7'));
  store.update('scores', saved()!, { us: 9, opponent: 3 });
  // The sheet has now loaded the 9–3. The user's own change is the 7 for our side, and the
  // opponent's number follows what was loaded.
  await act(() => actions.fetchGameFinalScore(gameId));
  await press('SAVE');
  await press('OK');
  // The user's 7 replaces the 9, and the 3 is taken over from the other scorer, which makes 7–3
  // and not the 7–1 that the innings would give.
  await sees(/^9–3 and 7–3 were entered, which made it 7–3/);
});

test('the "Retry" of a final score counts over runs that its scorer has entered since, and names nobody else’s', async () => {
  const { open, openModal, back, gameId, press, saved, sees, actions } = await scoreGame({ score: { boxScores } });
  await openModal('editBaseballFinalScore', { gameId });
  await act(async () => actions.change('gameFinalScore.formData.usRun', '7'));
  // The write and the reads after it fail, so the result of 7 waits for its "Retry" while the user
  // goes on to the scoreboard.
  standIn.failNext(/PUT .*scores/, 'offline', /getGameFinalScore/, /getGameFinalScore/);
  await press('SAVE');
  await sees('The score was not saved.');
  await back();
  await open('editBaseballScoreBoard', { gameId });
  await press('TOP 1ST: One more');
  await press('SAVE');
  await untilQuiet();
  await press('Retry');
  await waitFor(() => expect(saved()).toMatchObject({ us: 7 }));
  // The typed result counts over the innings. What it replaces was entered by the same user, so a
  // message about two entries would be wrong.
  expect(screen.queryByText(/were entered/)).toBeNull();
});

test('"Retry" tells of another scorer’s run if nobody was asked about it, though the open board shows it', async () => {
  const { open, gameId, press, saved, sees, actions } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press('BOT 1ST: One more');
  store.update('scores', saved()!, { boxScores: [zero, [3, 5]] });
  standIn.failNext(/PUT .*boxScores/, 'offline', /GET .*score$/);
  await press('SAVE');
  await sees('The score was not saved.');
  // The open board has now loaded the 3–5 that the user's run is going to replace. Showing it is
  // no question, so the "Retry" still has to name it.
  await act(() => actions.reloadScore(gameId));
  await press('Retry');
  await sees(/^3–5 \(Inning 1\) and 3–2 \(Inning 1\) were entered/);
});

test('the first save of who bats first leaves alone what another scorer enters meanwhile', async () => {
  const { openScore, press, saved } = await scoreGame({ half: null, score: { boxScores } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await untilQuiet();
  // Waits for the sheet to load and then empties the log, so that what is logged below belongs to
  // the save.
  standIn.calls.length = 0;
  const answer = standIn.holdNext(/POST .*baseballGameSettings/);
  await press('SAVE');
  await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/POST .*baseballGameSettings/));
  // Nothing about lineups or the score was asked for before the POST. The word boundary keeps the
  // pattern from fitting paths such as "scores".
  expect(standIn.calls.join()).not.toMatch(/Lineups|score\b/); // each request keeps the scorer waiting
  const newer = { boxScores: [...boxScores, [0, 2]] as [number, number][] };
  store.update('scores', saved()!, newer);
  answer();
  await untilQuiet();
  // The added 2nd inning is kept, and no result is written beside the innings. The sheet's 3–1 was
  // derived from them and not typed.
  expect(saved()).toMatchObject({ ...newer, us: null, opponent: null });
});

test.each(['at once', 'by a late retry'])(
  'runs that were kept %s don’t come back after another scorer has taken them out',
  async (moment) => {
    const { open, back, gameId, press, saved, sees } = await scoreGame({ score: { boxScores } });
    await open('editBaseballScoreBoard', { gameId });
    await batSecond(press);
    await press('SAVE');
    if (moment === 'by a late retry') cutOff(/PUT .*baseballGameSettings/);
    await press('OK');
    if (moment === 'by a late retry') {
      await sees(/^The score was not saved\./);
      await back();
      await press('Retry');
    }
    await waitFor(() => expect(screen.queryByText('Edit Scoreboard')).toBeNull());
    await untilQuiet();
    // The other scorer clears the runs after the app has sent its kept copy. That copy must be
    // used up by then, or the next opening would take the zeros for a reset and bring the runs
    // back.
    store.update('scores', saved()!, { boxScores: noRuns });
    await open('baseballScoreBoard', { gameId });
    await sees('TOP 1ST');
    await untilQuiet();
    await screen.findByLabelText('R: 0–0');
  },
);

test.each([
  ['the form is open', { boxScores }, 1, 3],
  ['the form is open', { boxScores, us: 6, opponent: 1 }, 1, 3],
  ['the form is open, with another result', { boxScores }, 1, 3],
  ['the form has closed', { boxScores }, 1, 3],
  ['the session has ended', { boxScores }, 1, 3],
  ['the form is open', { boxScores: noRuns }, 0, 0],
])('the innings outlast a final score’s save that was cut off: %s, %j', async (moment, score, top, bottom) => {
  // The last two numbers of each row are the top and bottom runs expected in every inning. The
  // runs go with the teams on this sheet, so 3–1 becomes 1–3.
  const { openScore, back, gameId, press, saved, sees, user, actions } = await scoreGame({ score });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  const isCorrected = moment.endsWith('another result');
  if (isCorrected) await act(async () => actions.change('gameFinalScore.formData.usRun', '4'));
  await press('SAVE');
  if (moment === 'the session has ended') {
    const reply = standIn.holdNext(/PUT .*baseballGameSettings/);
    await press('OK');
    await waitFor(() => expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false));
    await signInAgain(actions, reply);
    await press('Continue');
    await press('SAVE');
  } else {
    // The half is stored and the score emptied when the line dies at the innings, so "Retry" has
    // to send them from the app's copy.
    cutOff(/PUT .*boxScores/);
    await press('OK');
    await sees(/^The score was not saved\./);
    await untilQuiet();
    if (moment.startsWith('the form has closed')) await back();
    await press('Retry');
  }
  await untilQuiet();
  expect(saved()!.boxScores.slice(1)).toEqual(score.boxScores.slice(1).map(() => [top, bottom]));
  // The result to expect: 4 if the user has typed it, else the typed result of the row. Rows with
  // neither have no result of their own, and just their innings are checked.
  const ours = isCorrected ? 4 : 'us' in score && score.us;
  if (ours) expect(saved()).toMatchObject({ us: ours, opponent: 1 });
});

// The user adds a run for our team, then batting first. If the other scorer has turned 3–1 into
// 1–3, our runs are at the bottom: 1–4, or 1–5 with the second run. If they have left it at 3–1,
// the run stays at the top: 4–1.
test.each<[moment: string, swapped: [number, number], after: [number, number]]>([
  ['has not noticed', [1, 3], [1, 4]],
  ['has loaded that', [1, 3], [1, 5]],
  ['has not noticed', [3, 1], [4, 1]],
])(
  'a run joins those before it if another scorer swaps top and bottom: the scoreboard %s, 3–1 is now %j',
  async (moment, swapped, after) => {
    const { openScore, gameId, press, saved, actions } = await scoreGame({ score: { boxScores } });
    await openScore();
    await press('Edit');
    await press('Edit Scoreboard');
    await press('TOP 1ST: One more');
    store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId: gameId })!, { half: false });
    // The other scorer has also added an empty 2nd inning, which the save has to leave there.
    store.update('scores', saved()!, { boxScores: [swapped, swapped, [0, 0]] });
    if (moment === 'has loaded that') {
      await act(() => actions.reloadScore(gameId));
      await screen.findByLabelText('R: 1–4');
      // After the reload the board shows the user's run on the other side, 1–4, so one more for
      // the same team is entered at the bottom.
      await press('BOT 1ST: One more');
    }
    await press('SAVE');
    await untilQuiet();
    expect(saved()!.boxScores.slice(1)).toEqual([after, [0, 0]]);
    expect(store.find('baseballGameSettings', { eventId: gameId })).toMatchObject({ half: false });
  },
);

test.each([
  [{ us: 2, opponent: 5 }, /PUT .*baseballGameSettings/, 'only the reply is lost'],
  [{ boxScores, us: 6, opponent: 1 }, /PUT .*boxScores/, 'only the reply is lost'],
  [{ us: 2, opponent: 5 }, /PUT .*baseballGameSettings/, 'an outage of seconds begins'],
])('after another team bats first, the result of %j is back by itself if at %s %s', async (score, call, fault) => {
  const { openScore, gameId, press, saved, user } = await scoreGame({ score });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await press('SAVE');
  // Leaves enough time for the app to repeat the save by itself. The test presses no "Retry", and
  // waits up to eight seconds for the result below.
  const limit = jest.replaceProperty(appConstants, 'REPEAT_TIME', 40_000);
  // With `failNext` alone the repeat gets through. `cutOff` makes the next read of the settings
  // fail as well, so the outage outlasts the first repeat.
  if (fault.startsWith('only')) standIn.failNext(call, 'replyLost');
  else cutOff(call, 'replyLost');
  await press('OK');
  const isSaved = () => {
    expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
    expect(saved()).toMatchObject({ us: score.us, opponent: score.opponent });
  };
  await waitFor(isSaved, { timeout: 8000 });
  await untilQuiet();
  expect(screen.queryByText('Retry')).toBeNull();
  limit.restore();
});

test('a final score that was left while it was being saved opens again as it was entered', async () => {
  const { openScore, back, gameId, press, saved, user } = await scoreGame({ score: { us: 2, opponent: 5 } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await press('SAVE');
  const answer = standIn.holdNext(/PUT .*baseballGameSettings/);
  await press('OK');
  await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/PUT .*baseballGameSettings/));
  await back();
  await press('Edit');
  await press('Edit Final Score');
  // The sheet waits for the save that it was left with. Loading the score now would show it empty
  // or with the old order.
  await screen.findByText('Saving…');
  answer();
  await screen.findByRole('radio', { name: /^Harbor Hawks, Top$/, checked: true });
  await user.clear(await screen.findByDisplayValue('5'));
  // Clearing the 5 leaves a field with an empty value, by which it is found again. Changing it to
  // 7 has to work on top of the order that the running save has stored.
  await user.type(screen.getByDisplayValue(''), '7');
  await press('SAVE');
  await untilQuiet();
  expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false);
  expect(saved()).toMatchObject({ us: 2, opponent: 7 });
});

test('who batted first can be taken back after the rest of a scoreboard was not saved', async () => {
  const { openScore, gameId, press, saved } = await scoreGame({ score: { boxScores } });
  await openScore();
  await press('Edit');
  await press('Edit Scoreboard');
  await batIn('Bottom', press);
  await press('SAVE');
  const answer = standIn.holdNext(/PUT .*boxScores/);
  await press('OK');
  await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/PUT .*boxScores/));
  // The innings are stored when these failures are set, so they hit what the save does next: the
  // half and the runs are through, the rest isn't.
  standIn.failNext(/score$/, 'offline', /score$/, /score$/);
  answer();
  await untilQuiet();
  await batIn('Top', press);
  await press('SAVE');
  await press('OK');
  await untilQuiet();
  expect(store.find('baseballGameSettings', { eventId: gameId })).toMatchObject({ half: true });
  // Putting the first team back empties the innings a second time. They have to be sent once more,
  // in the halves where they have been all along.
  expect(saved()).toMatchObject({ boxScores });
});

// If the other scorer has changed both numbers of a result, the sheet's 2–6 counts whole; if they
// have changed just ours to 3, the two join as 3–6. Innings entered after the score was emptied
// are filled up from the kept ones where they have no runs: 1–0 over 3–1 gives 1–1, and the 0–2
// behind it returns.
test.each<[string, string, Options['score'], Options['score'], object, number[][]]>([
  ['Edit Final Score', 'since', { us: 2, opponent: 5 }, { us: 3, opponent: 7 }, { us: 3, opponent: 7 }, []],
  ['Edit Final Score', 'during an outage', { us: 2, opponent: 5 }, { us: 3, opponent: 7 }, { us: 3, opponent: 7 }, []],
  ['Edit Final Score', 'before', { us: 2, opponent: 5 }, { us: 3, opponent: 7 }, { us: 2, opponent: 6 }, []],
  ['Edit Final Score', 'before', { us: 2, opponent: 5 }, { us: 3, opponent: 5 }, { us: 3, opponent: 6 }, []],
  ['Edit Scoreboard', 'before', { boxScores }, { us: 6, opponent: 1 }, { us: 6, opponent: 1 }, [[3, 1]]],
  ['Edit Scoreboard', 'since', { boxScores }, { us: 6, opponent: 1 }, { us: 6, opponent: 1 }, [[3, 1]]],
  [
    'Edit Scoreboard',
    'since',
    { boxScores },
    { boxScores: [zero, zero, [1, 0]] },
    {},
    [
      [3, 1],
      [1, 0],
    ],
  ],
  [
    'Edit Scoreboard',
    'since',
    { boxScores: [zero, [3, 1], [0, 2]] },
    { boxScores: [zero, [1, 0]] },
    {},
    [
      [1, 1],
      [0, 2],
    ],
  ],
])(
  '%s with another team as batting first: what another scorer has entered %s joins %j: %j',
  async (editor, moment, score, newer, result, innings) => {
    const { openScore, press, saved, user, actions, getState } = await scoreGame({ score });
    await openScore();
    await press('Edit');
    await press(editor);
    if (editor === 'Edit Final Score') {
      await user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
      await act(async () => actions.change('gameFinalScore.formData.opponentRun', '6'));
    } else {
      await batSecond(press);
    }
    const enter = () => store.update('scores', saved()!, newer!);
    // "before" means that the entry is stored when the save starts, so the app can read it. In the
    // other cases it arrives once the old score is being replaced.
    if (moment === 'before') enter();
    await press('SAVE');
    const limit = jest.replaceProperty(appConstants, 'REPEAT_TIME', 40_000);
    if (moment === 'since') cutOff(/PUT .*baseballGameSettings/, 'replyLost');
    // The outage hits the read before the change, so nothing has been stored when the other scorer
    // enters the result.
    if (moment === 'during an outage') cutOff(/GET .*baseballGameSettings/);
    await press('OK');
    if (moment === 'during an outage') enter();
    await waitFor(() => expect(store.rows('baseballGameSettings').at(-1)!.half).toBe(false), { timeout: 8000 });
    if (moment === 'since') enter();
    await waitFor(() => expect(getState().baseballGameSettings.updating).toBe(false), { timeout: 8000 });
    await untilQuiet();
    expect(saved()).toMatchObject(result);
    expect(saved()!.boxScores.slice(1)).toEqual(innings);
    // An entry made during the save has replaced something of the user's, who is told once. One
    // that was there before the save has been taken into account and needs no such message.
    expect(screen.queryAllByText(/yours was/)).toHaveLength(moment === 'before' ? 0 : 1);
    limit.restore();
  },
);

test('a scoreboard that opens while another game’s last save is awaited stays with its own MVPs', async () => {
  const { open, back, gameId, press, pick, getState } = await scoreGame({ score: { boxScores } });
  await open('editBaseballScoreBoard', { gameId });
  await press(/^MVP Please/);
  await pick(/^MVP/, /Bob Cole/);
  const release = standIn.holdNext(/getGameMostValuablePlayers/);
  await press('SAVE');
  await back();
  await open('editBaseballScoreBoard', { gameId }); // waits
  await back();
  const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== gameId)!;
  // The first game's board was waiting for the running save when it was left. That wait is still
  // pending while the other game's board loads its own MVPs.
  await open('editBaseballScoreBoard', { gameId: other.id });
  await screen.findByRole('button', { name: /^MVP/ });
  await untilQuiet();
  expect(getState().gameMvp.subject).toBe(other.id);
  await act(async () => release());
  await untilQuiet();
  // When the wait ends, its result belongs to a board that is no longer open. Loading that game
  // now would put its MVPs on this one's board.
  expect(getState().gameMvp.subject).toBe(other.id);
});

test('another scorer’s result stays beside an untouched 0–0 if the reply to who bats first is lost', async () => {
  const { openScore, gameId, press, saved, user } = await scoreGame({ score: { us: 0, opponent: 0 } });
  await openScore();
  await press('Edit');
  await press('Edit Final Score');
  await user.press(await screen.findByRole('radio', { name: /^Harbor Hawks/ }));
  await press('SAVE');
  const row = store.find('scores', { eventId: gameId })!;
  // Entered while the question is open. The user's 0–0 was in the sheet from the start, so it is
  // no entry that could compete with the 2–5.
  store.update('scores', row, { us: 2, opponent: 5 });
  standIn.failNext(/PUT .*baseballGameSettings/, 'replyLost');
  await press('OK');
  await untilQuiet();
  await waitFor(() => expect(store.find('baseballGameSettings', { eventId: gameId })?.half).toBe(false));
  await untilQuiet();
  // After the lost reply the app sends the score again. It has to send the 2–5 and not the zeros
  // that the sheet was opened with.
  expect(saved()).toMatchObject({ us: 2, opponent: 5 });
});

test('a typed result is replaced by that of recorded plays only after a question', async () => {
  const { openScore, press } = await scoreGame({ score: { us: 4, opponent: 2 } });
  await openScore();
  await press('Edit');
  await press('Edit in Play-by-Play Mode');
  // Recorded plays bring their own result, so a typed 4–2 would vanish without a trace. The
  // question names it, and the recorder opens only after "OK".
  await screen.findByText(/will be lost:\s+• Result: 4–2/);
  await press('OK');
  await screen.findByTestId('recorderField');
});
