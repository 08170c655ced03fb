// Slow and failing loads of a score, while the user goes on to other pages.
import { act, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { editEvent } from '@/navigation/openers/editEvent';
import { openEvent } from '@/navigation/openers/openEvent';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import { openScore } from '@/navigation/openers/openScore';
import { tapPush } from '../../../test/pushAndLinkMocks';
import { mountSmallTeam } from '../../../test/smallTeam';

const { standIn } = globalThis;
const { store } = standIn;

const FUTSAL = 2;
const VOLLEYBALL = 1000;
const TENNIS = 2025;
const KENDO = 3000;

/**
 * Looks in the server's store at each call, so it follows changes made by the app and gives
 * undefined once a score is deleted.
 */
const scoreOf = (eventId: number) => store.find('scores', { eventId });
function push(type: 'scores' | 'events', eventId: number) {
  // A push about a score needs a stored one: for a game without a score, the lookup gives
  // undefined and taking its `id` throws.
  const { id, teamId } = type === 'scores' ? scoreOf(eventId)! : store.get('events', eventId)!;
  return act(async () => tapPush({ type, id: String(id), teamId: String(teamId) }));
}
/**
 * Releases a held reply, if one is given, and waits 100 ms of real time inside `act`, so that the
 * state updates that follow are rendered before the next check. Without an argument it just waits.
 */
const settle = (release = () => {}) =>
  act(async () => {
    release();
    await new Promise((resolve) => setTimeout(resolve, 100));
  });
const findScoreScreen = () => screen.findByRole('tab', { name: 'Recap' });

test.each(['a button', 'a push'])(
  'a score that %s opened leaves the next game’s form alone if it arrives late',
  async (by) => {
    const app = await mountSmallTeam(FUTSAL);
    const { won, unscored } = app.games;
    // The pattern takes in both ".../score" and ".../scores/12", so one hold serves the button and
    // the push alike.
    const release = standIn.holdNext(/GET .*\/(score|scores\/\d+)$/);
    await (by === 'a push' ? push('scores', won) : app.openScore(won));
    await app.back();
    await act(async () => openFinalScore(app, unscored));
    await app.type('Dockside Futsal', '7');
    // The reply for the won game arrives now, when the other game's form is open and has a 7 typed
    // into it.
    await settle(release);

    // Had the late reply taken over the form, "SAVE" would write the 7 to the won game. The form's
    // event is checked first, then the stored result.
    expect(app.getState().eventAlbumFiles.filter.event?.eventId).toBe(unscored);
    await app.press('SAVE');
    await waitFor(() => expect(scoreOf(unscored)?.us).toBe(7));
  },
);

test('of two pushes in quick succession, the first shows its score on the way back', async () => {
  const app = await mountSmallTeam(FUTSAL);
  // One hold for each push. Both are released after the way back, so the second game's reply also
  // comes in while the first game's page is on top.
  const releases = [standIn.holdNext(/GET .*scores\/\d+$/), standIn.holdNext(/GET .*scores\/\d+$/)];
  await push('scores', app.games.won);
  await push('scores', app.games.lost);
  await app.back();
  for (const release of releases) await settle(release);
  expect((await screen.findAllByText('Five Alive')).at(-1)).toBeVisible();
  await findScoreScreen();
});

// The columns are the type of the push, the sport, the tab to look at and a text of the won game
// on it. The last text is a pattern because just its beginning is fixed.
test.each([
  ['events', FUTSAL, 'Matchup', 'Five Alive'],
  ['scores', FUTSAL, 'Formations', 'Sami Haddad'],
  ['scores', TENNIS, 'Matchup', 'Alice Moreau'],
  ['scores', KENDO, 'Matchup', /^Sho Murata/],
] as const)(
  'a score that was read is there on a dead line after a push about another game (%s, %s, %s)',
  async (type, sportId, tab, text) => {
    const app = await mountSmallTeam(sportId);
    await app.openScore(app.games.won);
    await findScoreScreen();
    // The first score has to be read completely before the push, since the line is cut later and
    // what is missing by then can't be loaded.
    await settle();
    await push(type, app.games.lost);
    await settle();
    // Cut before going back, so what the page shows must come from what the app has kept.
    const reconnect = standIn.cutLine();
    await app.back();
    await settle();
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
    await app.pressTab(tab);
    expect((await screen.findAllByText(text)).at(-1)).toBeVisible();
    reconnect();
  },
);

test('a game’s player picker has its own rows and ticks after a push has led to others', async () => {
  const app = await mountSmallTeam(TENNIS);
  const { unscored, lost } = app.games;
  // Takes the last match, as several pages can list the same name. `getAllByRole` throws if there
  // is none, so a missing row fails the test even where a row is expected to be unticked.
  const rowOf = (name: string) => screen.getAllByRole('button', { name: new RegExp(name) }).at(-1);
  async function pick(eventId: number, row: RegExp, name: RegExp) {
    await app.openModal('editEvent', { eventId });
    await settle();
    await app.press(row);
    await app.press(name);
  }
  // Beth is ticked for the first game and its picker stays open below. Then the other game's
  // picker gets its own tick, Dora, and a search text.
  await pick(unscored, /^Players/, /Beth/);
  await push('events', lost);
  await pick(lost, /^Players/, /Dora/);
  await app.type('Enter player name...', 'Al');
  await settle();
  // The names in the list just say which page each step back leaves. The last one ends at the
  // first game's picker.
  for (const _ of ['the picker', 'the form', 'the event']) await app.back();
  await settle();
  // Both rows must be listed, although "Al" was typed into the other picker, and just the first
  // game's own tick may be set.
  expect(rowOf('Beth')).toBeSelected();
  expect(rowOf('Dora')).not.toBeSelected();

  // The same check for the opponent picker: another opponent's page is opened above it, and its
  // own rows must be there after two steps back.
  await app.back();
  await app.press(/^Opponent/);
  await push('events', lost);
  await app.open('opponentTeam', { opponentId: store.find('opponents', { name: 'Hilltop Rackets' })!.id });
  await settle();
  for (const _ of ['the opponent', 'the event']) await app.back();
  await settle();
  expect(rowOf('Robin Shaw')).toBeVisible();
});

test('a score shows its own players after another game was edited over it', async () => {
  const app = await mountSmallTeam(TENNIS);
  await app.openScore(app.games.won);
  await screen.findAllByText('Alex Reed');
  await push('events', app.games.lost);
  await settle();
  // `editEvent` gets the event from the app's state, so the push must have finished loading, or
  // the form would open for something else.
  await act(async () => editEvent(app, app.getState().event.data));
  await settle();
  // One step back leaves the form, the next the event's page, and the won game's score is on top
  // again.
  await app.back();
  await app.back();
  await findScoreScreen();
  expect((await screen.findAllByText('Alex Reed'))[0]).toBeVisible();
});

test('a score that is opened again after another one shows its own players', async () => {
  const app = await mountSmallTeam(TENNIS);
  const { won, lost } = app.games;
  const findPlayers = () => app.getState().players.data;
  await app.openScore(won);
  await settle();
  // Kept for comparison with what the state holds after the other game.
  const own = findPlayers();
  await app.back();
  await app.openScore(lost);
  await settle();
  // Proves that the other score did replace the players. Without this, the last check would also
  // pass if they had stayed the same all along.
  expect(findPlayers()).not.toEqual(own);
  await app.back();
  await app.openScore(won);
  await settle();
  expect(findPlayers()).toEqual(own);
});

test('a final score that is opened again after another game’s has on a dead line what was read', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { won, lost } = app.games;
  // The won game is read first and the lost one last, so the app must have kept more than the
  // latest result to show 3 and 1 on a dead line.
  for (const game of [won, lost]) {
    await act(async () => openFinalScore(app, game));
    await settle();
    await app.back();
  }
  const reconnect = standIn.cutLine();
  await act(async () => openFinalScore(app, won));
  for (const goals of ['3', '1']) expect(await screen.findByDisplayValue(goals)).toBeOnTheScreen();
  reconnect();
});

test('a score shows its players although it was loaded again before its first reply', async () => {
  const app = await mountSmallTeam(TENNIS);
  await act(async () => openFinalScore(app, app.games.won));
  // Set after the sheet has opened, so it catches a load that the detailed score sends.
  const release = standIn.holdNext(/GET .*\/score/);
  await app.press('Keep Detailed Score');
  // The first wait lets the other replies in while the held one is still out; the second delivers
  // it last.
  await settle();
  await settle(release);
  expect((await screen.findAllByText('Alex Reed')).at(-1)).toBeVisible();
});

test('a score shows the players that were saved with its game', async () => {
  const app = await mountSmallTeam(TENNIS);
  await app.openScore(app.games.won);
  await findScoreScreen();
  await app.press('More actions');
  await app.user.press(await screen.findByText('Edit Game Details'));
  // Both waits are needed before Beth is looked up: in a list that is not loaded yet, `find` gives
  // undefined, and the `!` hides that from the type check.
  await waitFor(() => expect(app.getState().teamMembers.players).toHaveLength(1));
  await waitFor(() => expect(app.getState().teamMembers.loaded).toBe(true));
  const beth = app.getState().teamMembers.data.player.find(({ userName }) => userName === 'Beth Okafor')!;
  // Replaces the selection in the state directly, without going through the picker. "SAVE" then
  // has to store it with the game, and the score page below has to show it.
  await act(async () => app.actions.setSelectedPlayers([beth]));
  await app.press('SAVE');
  await settle();
  expect((await screen.findAllByText('Beth Okafor'))[0]).toBeVisible();
});

test('from its event, a score loads along with its details, also if somebody has just entered it anew', async () => {
  const app = await mountSmallTeam(VOLLEYBALL);
  const { won } = app.games;
  await app.open('event', { eventId: won });
  await screen.findByText('Show Score');
  // Dropping the `id` lets the store give the same result a new one, as if it had been deleted and
  // entered again after the event's page was loaded.
  const { id, ...entered } = scoreOf(won)!;
  store.remove('scores', { id });
  store.add('scores', entered);
  // Matches ".../score" with or without a query, but not ".../scores/12".
  const release = standIn.holdNext(/GET .*\/score(\?|$)/);
  // Calls made up to here are left out of the count, so it covers just what "Show Score" sends.
  const before = standIn.calls.length;
  await app.press('Show Score');
  const findLoads = () => standIn.calls.slice(before).filter((call) => /getPlayerGeneralStats/.test(call));
  // The details are asked for while the score's reply is still held, so they don't wait for it.
  // The same count after the release shows that the reply doesn't make them load a second time.
  expect(findLoads()).toHaveLength(1);
  await settle(release);
  await findScoreScreen();
  expect(findLoads()).toHaveLength(1);
  expect(app.getState().score.data?.id).toBe(scoreOf(won)!.id);
});

test('a deleted score is not created again by a screen that still shows it', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { won, lost } = app.games;
  await app.openScore(won);
  await findScoreScreen();
  // Opens the same score once more, so that a second page still shows it when the upper one
  // deletes it.
  await push('scores', won);
  await findScoreScreen();
  await app.press('More actions');
  await app.user.press(await screen.findByText('Delete Score'));
  // The confirmation has a "Delete Score" button too. Waiting for its other choice makes sure that
  // the dialog is there before the press.
  await screen.findByText('Delete Event with the Score');
  await app.press('Delete Score');
  // Two waits give the remaining page time to load again, which is when it could create the score
  // anew.
  await settle();
  await settle();
  expect(scoreOf(won)).toBeUndefined();

  // The `id` is read before the removal, because the score is opened below with the id of a row
  // that is gone.
  const { id } = scoreOf(lost)!;
  store.remove('scores', { id }); // by somebody else, while its card is on show
  await act(async () => openScore(app, { gameId: lost, scoreId: id }));
  await screen.findByText('The requested resource is not available.');
  expect(scoreOf(lost)).toBeUndefined();
});

test('a game whose score somebody has deleted gets a new one when it is opened again after another', async () => {
  const app = await mountSmallTeam(VOLLEYBALL);
  const { won, lost } = app.games;
  // Opening the lost game last puts the won one out of the current state, so its next opening
  // starts from what the app remembers of it.
  for (const gameId of [won, lost]) {
    await app.openScore(gameId);
    await settle();
    await app.back();
  }
  store.remove('scores', scoreOf(won)!);
  await app.openScore(won);
  await findScoreScreen();
  // `scoreOf` gives undefined until the new score is stored, and `waitFor` tries again until then.
  // The stored row was removed above, so a match must be a newly created one.
  await waitFor(() => expect(scoreOf(won)).toMatchObject({ new: true }));
  expect(screen.queryByText('This game’s score has been deleted.')).toBeNull();
});

test('a doubles match is there with both names although its players don’t load', async () => {
  // Adds Beth as a second player of the game. It looks her up when `prepare` calls it, not when
  // the test starts.
  const addPartner = (eventId: number) => {
    const { id: player, teamId } = store.find('members', { name: 'Beth Okafor' })!;
    store.add('players', { teamId, eventId, player });
  };
  const app = await mountSmallTeam(TENNIS, { prepare: ({ won }) => addPartner(won) });
  // The players' reply stays out until the end, so both names must come from another load.
  const release = standIn.holdNext(/GET .*\/players$/);
  await app.openScore(app.games.won);
  await findScoreScreen();
  expect(screen.getByText('Alex Reed')).toBeVisible();
  expect(screen.getByText('Beth Okafor')).toBeVisible();
  await settle(release);
});

test.each(['Matchup', 'Lineups'])('MVPs that fail to load offer a retry on the page "%s"', async (page) => {
  const app = await mountSmallTeam(VOLLEYBALL);
  // Refuses one load, so the one that "Retry" sends gets through.
  standIn.refuseNext(/getGameMostValuablePlayers/, 503);
  await app.openScore(app.games.won);
  await app.pressTab(page);
  await app.press(/Retry/i);
  expect(await screen.findByText(/Most Valuable Player/i)).toBeVisible();
});

// The columns are the word for the title, the sport, the load that fails, the key of its state and
// a side's name that must stay readable.
test.each([
  ['MVPs', FUTSAL, /getGameMostValuablePlayers/, 'gameMvp', 'Five Alive'],
  ['players', TENNIS, /GET .*\/players$/, 'players', 'Alice Moreau'],
] as const)(
  'a score whose %s never loaded says once that the line is dead, and "Retry" loads them too',
  async (_, sportId, load, key, side) => {
    const app = await mountSmallTeam(sportId);
    // On the first visit just this load fails and the score itself is read. On the second visit
    // the whole line is dead, so several loads fail together.
    standIn.failNext(load, 'offline');
    await app.openScore(app.games.won);
    await screen.findByText('Network request failed');
    await app.back();
    const reconnect = standIn.cutLine();
    await app.openScore(app.games.won);
    await settle();
    // `getAllByText` with a length of 1 rules out a message for each failed load.
    expect(screen.getAllByText('Network request failed')).toHaveLength(1);
    expect(screen.getAllByText(side).at(-1)).toBeVisible();
    reconnect();
    await app.press('Retry');
    await app.isGone('Network request failed');
    // The message being gone doesn't prove that the missing part was loaded, so its own `loaded`
    // flag is checked too.
    expect(app.getState()[key].loaded).toBe(true);
  },
);

test('MVPs that failed to load come by themselves later', async () => {
  // Shortens the wait for the next load to 50 ms. The cast is for the type checker, which knows
  // the constant by its literal value. Nobody presses "Retry" here, so the MVP has to come with a
  // later load.
  const interval = jest.replaceProperty(appConstants, 'LIVE_MVP_INTERVAL', 50 as 60_000);
  const app = await mountSmallTeam(VOLLEYBALL);
  standIn.refuseNext(/getGameMostValuablePlayers/, 503);
  await app.openScore(app.games.won);
  expect(await screen.findByText(/Most Valuable Player/i)).toBeVisible();
  interval.restore();
});

test('every page that can’t load a result that was just saved says once that it may be missing, and its form shows it', async () => {
  const delay = jest.replaceProperty(appConstants, 'SLOW_SAVE', 50 as 5000);
  const app = await mountSmallTeam(FUTSAL);
  // Visits the "Scores" tab before the result is saved, so that it has older data to show
  // afterwards.
  await app.pressTab('Scores');
  await app.pressTab('Home');
  await app.press('Keep Score');
  await app.type('Dockside Futsal', '17');
  // Enough failures to outlast every reload in this part. The pattern leaves the save alone, so
  // the result is stored but can't be read back.
  for (let i = 0; i < 50; i++) standIn.failNext(/^GET|getRecent/, 'offline');
  await app.press('SAVE');
  const expectNotice = async () => {
    await screen.findByText(/^Saved changes may not be shown/);
    // Waits once more before counting, because a second notice could turn up after the first.
    await settle();
    expect(screen.getAllByText(/^Saved changes may not be shown/)).toHaveLength(1);
  };
  await expectNotice();
  expect(scoreOf(app.games.unscored)).toMatchObject({ us: 17 });
  await app.back();
  expect(screen.getByRole('button', { name: 'Keep Score' })).toBeVisible();
  await expectNotice();
  await app.pressTab('Scores');
  await expectNotice();
  delay.restore();

  const { unscored, lost } = app.games;
  // Leads to another game first, so the event's page can't rely on the saved game still being the
  // current one.
  await push('scores', lost);
  const event = app.getState().pastEvents.data.find(({ id }) => id === unscored)!;
  await act(async () => openEvent(app, event, { from: '' }));
  await expectNotice();
  expect(screen.getByRole('button', { name: 'Show Score' })).toBeVisible();

  await app.goHome();
  // This load is never released, so the 17 in the form has to come from what the app knows of its
  // own save.
  standIn.holdNext(/getGameFinalScore/);
  await app.press('Keep Score');
  expect(await screen.findByDisplayValue('17')).toBeVisible();
  await app.type('Five Alive', '3');
  await app.press('SAVE');
  // Just the 3 was typed this time. The 17 must be sent along or left as it is, not emptied.
  await waitFor(() => expect(scoreOf(app.games.unscored)).toMatchObject({ us: 17, opponent: 3 }));
});

test('a score page shows the result that was saved over it, also if it can’t be loaded again', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { unscored } = app.games;
  await app.openScore(unscored);
  await act(async () => openFinalScore(app, unscored));
  await app.type('Dockside Futsal', '17');
  // Reads fail from here on, but the save goes through, so the 17 on the score page comes from the
  // form.
  for (let i = 0; i < 50; i++) standIn.failNext(/^GET/, 'offline');
  await app.press('SAVE');
  expect((await screen.findAllByText('17'))[0]).toBeVisible();
  await settle();
  await app.back();
  // Another score is opened in between, so on the return the 17 must have been remembered for its
  // game.
  await app.openScore(app.games.lost);
  await app.back();
  await app.openScore(unscored);
  expect((await screen.findAllByText('17'))[0]).toBeVisible();
});

test('an event’s page says that a goal may be missing until it can load it', async () => {
  const delay = jest.replaceProperty(appConstants, 'RELOAD_DELAY', 200 as 2000);
  const app = await mountSmallTeam(FUTSAL);
  const { won } = app.games;
  await app.open('event', { eventId: won });
  await app.press('Show Score');
  await findScoreScreen();
  await app.openModal('editScore', { gameId: won });
  await app.user.press((await screen.findAllByRole('button', { name: /Add/ }))[0]!);
  // Holds the goal until the failures below are lined up. Otherwise the event could be read again
  // before they apply.
  const release = standIn.holdNext(/POST .*goals$/);
  await app.press('SAVE');
  for (let i = 0; i < 4; i++) standIn.failNext(/^GET .*events/, 'offline');
  await settle(release);
  await app.back();
  await app.back();
  expect(await screen.findByText(/^Saved changes may not be shown/)).toBeVisible();
  // The won game had 3 goals, and the added one makes it 4. The longer timeout leaves room for the
  // reloads that fail first; the library gives up after one second by default.
  expect(await screen.findByText('4', {}, { timeout: 5000 })).toBeVisible();
  expect(screen.queryByText(/^Saved changes may not be shown/)).toBeNull();
  delay.restore();
});

/** In a game without a score yet. */
async function addGoalSlowly(app: Awaited<ReturnType<typeof mountSmallTeam>>) {
  await app.press('Keep Score');
  await app.press('Keep Detailed Score');
  await app.user.press((await screen.findAllByRole('button', { name: /Add/ }))[0]!);
  await settle();
  // The goal is still on its way when this function returns. The caller gets the release, so it
  // can line up failures or open another page before the goal is stored.
  const release = standIn.holdNext(/POST .*goals$/);
  await app.press('SAVE');
  return release;
}

test.each([
  ['takes it over later', false],
  ['is saved with it', true],
])('a final score sheet that can’t load a goal that was just saved says so, and %s', async (_, isSavedAtOnce) => {
  const app = await mountSmallTeam(FUTSAL);
  const release = await addGoalSlowly(app);
  // Lined up before the release, so the goal is saved but the loads that would show it fail.
  for (let i = 0; i < 50; i++) standIn.failNext(/^GET|getRecent/, 'offline');
  await settle(release);
  await push('scores', app.games.won);
  await app.goHome();
  standIn.failNext(/getGameFinalScore/, 'offline', /getGameFinalScore/);
  await app.press('Keep Score');
  expect(await screen.findByText(/^Saved changes may not be shown/)).toBeVisible();
  await app.type('Five Alive', '3');
  // Here "SAVE" is pressed while the sheet still lacks the goal. The other case waits for the
  // sheet to load it.
  if (isSavedAtOnce) {
    const reply = standIn.holdNext(/getGameFinalScore/);
    await app.press('SAVE');
    // Finds the notice also while something on top hides it from accessibility queries.
    const underCover = { includeHiddenElements: true };
    expect(screen.getByText(/^Saved changes may not be shown/, underCover)).toBeOnTheScreen();
    await settle(reply);
    await app.press('Retry');
    // The 1 is the goal saved earlier and the 3 was typed into the sheet, so the saved result must
    // join them.
    return waitFor(() => expect(scoreOf(app.games.unscored)).toMatchObject({ us: 1, opponent: 3 }));
  }
  // The goal comes in without a press, and the 3 typed meanwhile must survive it. The timeout is
  // long because earlier loads may have to fail first.
  expect(await screen.findByDisplayValue('1', {}, { timeout: 8000 })).toBeVisible();
  expect(screen.getByDisplayValue('3')).toBeVisible();
  expect(screen.queryByText(/^Saved changes may not be shown/)).toBeNull();
});

test('a final score sheet that lacks a goal doesn’t undo it, also if another game’s result was open when it was saved', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { won, unscored } = app.games;
  const release = await addGoalSlowly(app);
  // Makes another game the one in the final score form at the moment the goal is saved.
  await act(async () => openFinalScore(app, won));
  await settle();
  const reconnect = standIn.cutLine(/POST .*goals$/);
  await settle(release);
  await app.goHome();
  await act(async () => openFinalScore(app, unscored));
  expect(await screen.findByText(/^Saved changes may not be shown/)).toBeVisible();
  await app.type('Five Alive', '3');
  reconnect();
  await app.press('SAVE');
  // The user entered just the 3. If the sheet sent its own side as it stood, without the goal, the
  // stored 1 would be lost.
  await waitFor(() => expect(scoreOf(unscored)).toMatchObject({ us: 1, opponent: 3 }));
});

test('a final score sheet takes over a goal that is saved while it is open', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { unscored } = app.games;
  await app.openScore(unscored);
  await app.openModal('editScore', { gameId: unscored });
  await app.user.press((await screen.findAllByRole('button', { name: /Add/ }))[0]!);
  // The goal stays unsaved while the sheet is opened over it and the 3 is typed, so it is "Retry"
  // that brings it in.
  for (const _ of [1, 2]) standIn.failNext(/POST .*goals$/, 'offline');
  await app.press('SAVE');
  await act(async () => openFinalScore(app, unscored));
  await settle();
  await app.type('Five Alive', '3');
  await app.press('Retry');
  expect(await screen.findByDisplayValue('1')).toBeVisible();
  await app.press('SAVE');
  await waitFor(() => expect(scoreOf(unscored)).toMatchObject({ us: 1, opponent: 3 }));
});

test('whoever has counted a goal, and replaces another coach’s result on a dead line, is told both', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { unscored } = app.games;
  await app.press('Keep Score');
  await app.press('Keep Detailed Score');
  await app.user.press((await screen.findAllByRole('button', { name: /Add/ }))[0]!);
  await app.press('SAVE');
  await settle();
  // The sheet can't read the stored result when it opens, so what it knows of the game is what
  // this user has counted.
  standIn.failNext(/getGameFinalScore/, 'offline');
  await act(async () => openFinalScore(app, unscored));
  await app.type('Dockside Futsal', '2');
  await app.type('Five Alive', '1');
  expect(screen.queryByText(/^Saved changes may not be shown/)).toBeNull();
  // Written straight to the store, as another coach would do it, so the app doesn't hear of it
  // before "SAVE".
  store.update('scores', store.find('scores', { eventId: unscored })!, { us: 3, opponent: 2 });
  await app.press('SAVE');
  // The first pair is the other coach's 3–2, the second the 2–1 typed here, which was saved last
  // and so stands.
  await screen.findByText('3–2 and 2–1 were entered, which made it 2–1. Please check the score.');
});

test('a second MVP joins the first at once, and an older load does not take it away', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { won } = app.games;
  await app.openScore(won);
  await settle();
  const release = standIn.holdNext(/getGameMostValuablePlayers/);
  // `void` drops the promise, so `act` doesn't wait for a load that is held until the end of the
  // test.
  await act(async () => void app.actions.reloadScore(won));
  await act(async () => openMvpForm(app, won));
  await app.press(/^MVP/);
  await app.press(/^Ken Abe/);
  const saved = standIn.holdNext(/createGameMostValuablePlayers/);
  await app.press('SAVE');
  await settle();
  // Refuses the load that follows the save, so Ken Abe can be in the list just through the save
  // itself.
  standIn.refuseNext(/getGameMostValuablePlayers/, 503);
  await settle(saved);
  const names = () => app.getState().gameMvp.data.map(({ player }) => player.name);
  expect(names()).toEqual(['Dani Ortega', 'Ken Abe']);
  // Now the load that began before the save is let through. Its list must not replace the newer
  // one.
  await settle(release);
  expect(names()).toEqual(['Dani Ortega', 'Ken Abe']);
});

test('an MVP’s note outlasts a push about another game over the picker', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { won, lost } = app.games;
  await app.openScore(won);
  await settle();
  await act(async () => openMvpForm(app, won));
  // The note is typed before the picker opens, so it has to outlast both the picker and the push
  // above it.
  await app.type('Explain the reasons for selection', 'Assist');
  await app.press(/^MVP/);
  await push('scores', lost);
  await settle();
  await app.back();
  await settle();
  await app.press(/^Ken Abe/);
  await app.press('SAVE');
  // The new MVP comes second, after the one the game already had. `gameId` shows that it was saved
  // for this game and not for the one in the push.
  await waitFor(() => expect(app.getState().gameMvp.data[1]).toMatchObject({ gameId: won, note: 'Assist' }));
});

test('a game gets its score also if the score setting fails to load at first', async () => {
  const app = await mountSmallTeam(VOLLEYBALL);
  // Clears the setting that was loaded at the start, so that the score has to load it again and
  // meets the refusal.
  await act(async () => app.actions.clearScoreSetting());
  standIn.refuseNext(/scoreSettings/, 503);
  await app.openScore(app.games.unscored);
  await findScoreScreen();
  // As long as `data` is null, reading `id` throws and `waitFor` tries again, so the check passes
  // once a score with a positive id is there.
  await waitFor(() => expect(app.getState().score.data!.id).toBeGreaterThan(0));
});
