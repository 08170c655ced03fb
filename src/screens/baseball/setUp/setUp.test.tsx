/*
 * Runs the set-up of a baseball game in the mounted app, from the choice of half to the positions
 * of both teams. openGame fills the server's tables and mounts the app, then a test presses
 * buttons by their names and compares what the server has stored and which page is open. Requests
 * can be made to fail, lose their reply or be held, and rows are changed directly in the store to
 * play the part of another scorer.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { Row } from '../../../../standin/tables';
import { mountApp } from '../../../../test/app';
import { signInAgain, untilQuiet } from '../../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { tapPush } from '../../../../test/pushAndLinkMocks';

// A pager renders nothing before it has been measured.
jest.mock('@/components/media/Pager', () => ({
  // This one renders the page at index and ignores swipes, so the tests change players with the
  // arrow buttons or by placing somebody.
  Pager: ({ index, children }: { index: number; children: (index: number) => unknown }) => children(index),
}));

const { standIn } = globalThis;
const { store } = standIn;
const SOFTBALL = 10000;

type Entry = Partial<Row<'baseballLineups'>>;
/** Nine batters by their positions, and with a pitcher who doesn't bat a tenth player in front. */
const nine = (positions: number[], withPitcher = false): Entry[] => [
  ...(withPitcher ? [{ playerName: 'Pitcher', battingOrder: 0, position: 1 }] : []),
  ...positions.map((position, i) => ({ playerName: `Guest ${i + 1}`, battingOrder: i + 1, position })),
];

interface Options {
  isSoftball?: boolean;
  /**
   * Without it the game has no settings, so the page has to create them. An empty object stores
   * settings in which nothing is chosen explicitly.
   */
  settings?: Partial<Row<'baseballGameSettings'>>;
  ours?: Entry[];
  theirs?: Entry[];
}

/**
 * Takes a game that has no score yet. The rows are stored before the app is mounted, so its first
 * requests find them. Rows that a test adds afterwards are unknown to the app until it fetches
 * again.
 */
async function openGame({ isSoftball, settings, ours = [], theirs = [] }: Options = {}) {
  const team = store.rows('teams')[0]!;
  if (isSoftball) store.update('teams', team, { sportId: SOFTBALL });
  const { id: gameId, teamId } = store
    .rows('events')
    .find(({ id, eventType }) => eventType === 'game' && !store.find('scores', { eventId: id }))!;
  const ids = { teamId, eventId: gameId };
  if (settings) store.add('baseballGameSettings', { ...ids, ...settings });
  for (const entry of ours) store.add('baseballLineups', { ...ids, ...entry, ours: true });
  for (const entry of theirs) store.add('baseballLineups', { ...ids, ...entry, ours: false });

  await markGuidesSeen();
  const app = await mountApp();
  return {
    ...app,
    gameId,
    // Presses the buttons one after the other, so a single call can go through a page, a question
    // and a retry.
    async press(...names: (string | RegExp)[]) {
      for (const name of names) await app.pressEnabled(name);
    },
    routeName: () => app.navigator.getCurrentRoutes().at(-1)?.name,
    settings: () => store.find('baseballGameSettings', { eventId: gameId }),
    // Reads the positions from the server's table, not from the app, so they show what was really
    // saved. Pass false for the opponent's.
    positions: (isOurs = true) =>
      store.where('baseballLineups', { eventId: gameId, ours: isOurs }).map(({ position }) => position),
  };
}
/**
 * Navigation follows a request in many of these tests, so the route is waited for.
 */
const arrives = (app: { routeName: () => unknown }, route: string) =>
  waitFor(() => expect(app.routeName()).toBe(route));

test('the half and the DH are saved before the next step; changing them later asks first', async () => {
  const app = await openGame();
  await app.open('baseballSetSelectHalf', { gameId: app.gameId, mode: 'BoxScore' });
  await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  await app.user.press(screen.getByRole('switch', { name: 'DH' }));
  // The first attempt to create the settings fails, and the retry has to send the same choice and
  // then go on.
  standIn.failNext(/POST .*baseballGameSettings/, 'offline');
  await app.press('NEXT', /^retry$/i);
  await arrives(app, 'baseballSetUpScoreLineups');
  expect(app.settings()).toMatchObject({ half: false, useDH: true });

  await app.back();
  // Forgets the earlier requests, so the check below sees just those of the second "NEXT".
  standIn.calls.length = 0;
  await app.press('NEXT');
  await arrives(app, 'baseballSetUpScoreLineups');
  // Nothing was changed since the save, so going on may read but must not write.
  expect(standIn.calls.filter((call) => !call.startsWith('GET'))).toEqual([]);

  await app.back();
  await app.user.press(screen.getByRole('switch', { name: 'DH' }));
  // "Cancel" leaves the server's settings alone and the switch as it was turned, so the next press
  // asks again.
  await app.press('NEXT', 'Cancel');
  expect(app.settings()).toMatchObject({ useDH: true });
  await app.press('NEXT', 'OK');
  await arrives(app, 'baseballSetUpScoreLineups');
  expect(app.settings()).toMatchObject({ half: false, useDH: false });
});

test('the settings of a saved score are edited on the same page', async () => {
  const app = await openGame({ isSoftball: true, settings: { half: true } });
  await act(async () => void app.actions.fetchBaseballGameSettings(app.gameId));
  // The app has already loaded these settings with the old useDH. The page has to show the new
  // one, and the save below must change half without undoing it.
  store.update('baseballGameSettings', app.settings()!, { useDH: true }); // by somebody else
  await app.open('baseballEditScoreSettings', { gameId: app.gameId });
  await waitFor(() => expect(screen.getByRole('switch', { name: 'DP/FLX' })).toBeChecked());
  await app.user.press(screen.getByRole('radio', { name: /, Bottom$/ }));
  await app.press('SAVE', 'OK');
  await waitFor(() => expect(app.settings()).toMatchObject({ half: false, useDH: true }));
  await arrives(app, 'feed');
});

// The pairs are batting order and position. In the first case Guest 2 is the designated hitter
// with position 10, so the pitcher takes batting place 2 and Guest 2 drops to [0, 0]. In the
// second nobody has position 10, so both guests stay and the pitcher bats third.
test.each([
  [
    'in that one’s place',
    [2, 10],
    [
      [1, 2],
      [2, 1],
      [0, 0],
    ],
  ],
  [
    'last, if nobody is it yet',
    [2, 0],
    [
      [1, 2],
      [2, 0],
      [3, 1],
    ],
  ],
])('without the designated hitter, the pitcher bats %s', async (_, positions, expected) => {
  const app = await openGame({ settings: { useDH: true }, ours: nine(positions, true) });
  // Puts a lineup into the app that is out of date after the next change. Finding "Jo" at the end
  // shows that the save started from the server's lineup and not from this one.
  await act(async () => void (await app.actions.fetchBaseballLineups('us', app.gameId)));
  const player = store.find('baseballLineups', { eventId: app.gameId, playerName: 'Guest 1' })!;
  store.update('baseballLineups', player, { playerName: 'Jo' }); // by somebody else
  await app.open('baseballEditScoreSettings', { gameId: app.gameId });
  await app.user.press(await screen.findByRole('switch', { name: 'DH' }));
  // The lineup can't be read at first, so the retry has to get it before the pitcher can be given
  // a place.
  standIn.failNext(/GET .*baseballLineups/, 'offline');
  await app.press('SAVE', 'OK', /^retry$/i);
  await arrives(app, 'feed');
  const lineup = store.where('baseballLineups', { eventId: app.gameId });
  expect(lineup.map(({ battingOrder, position }) => [battingOrder, position])).toEqual(expected);
  expect(lineup.map(({ playerName }) => playerName)).toContain('Jo');
});

// The last value is the useDH that the server should hold after the failure. If the settings
// themselves fail, nothing has changed. If the lineups fail, the settings are stored already and
// half of the work is left.
test.each([
  ['keeps its plays if that can’t be saved', /PUT .*baseballGameSettings/, true],
  ['has everybody bat after a retry, also if its settings were stored', /PUT .*baseballLineups/, false],
])('a recorded game that is to give up its designated hitter %s', async (_, call, useDH) => {
  const app = await openGame({ settings: { useDH: true }, ours: nine([2, 10], true) });
  const { gameId: eventId } = app;
  store.add('baseballMoves', { eventId });
  await app.open('baseballEditScoreSettings', { gameId: eventId });
  await app.user.press(await screen.findByRole('switch', { name: 'DH' }));
  standIn.failNext(call, 'offline', ...(useDH ? [] : [call])); // once the settings are stored, the rest is sent again
  await app.press('SAVE', 'OK');
  await screen.findByText(/settings were not saved/);
  // The play is gone once the changed settings are stored, and still there if they never arrived.
  expect(store.where('baseballMoves', { eventId })).toHaveLength(useDH ? 1 : 0);
  expect(app.settings()).toMatchObject({ useDH });
  if (useDH) return;
  // After this the app knows the stored settings, which already have the chosen useDH. The retry
  // must send the lineups all the same.
  await act(async () => void (await app.actions.fetchBaseballGameSettings(eventId)));
  await app.press(/^retry$/i);
  await arrives(app, 'feed');
  const lineup = store.where('baseballLineups', { eventId });
  // Guest 1 keeps place 1, the pitcher gets place 2 and the former designated hitter no longer
  // bats.
  expect(lineup.map(({ battingOrder }) => battingOrder)).toEqual([1, 2, 0]);
});

test('a late "Retry" of the settings keeps what another scorer has recorded since', async () => {
  const app = await openGame({ settings: { half: true } });
  const { gameId: eventId } = app;
  await app.open('baseballEditScoreSettings', { gameId: eventId });
  await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  standIn.failNext(/PUT .*baseballGameSettings/, 'offline');
  await app.press('SAVE', 'OK');
  await screen.findByText(/settings were not saved/);
  // Added between the failed save and its retry, so the consent given to the first question didn't
  // cover this play.
  store.add('baseballMoves', { eventId });
  await app.press(/^retry$/i);
  await screen.findByText('Plays have been recorded since then. They would be lost.');
  expect(store.where('baseballMoves', { eventId })).toHaveLength(1);
  // Saving afresh asks again, and this time the loss of the play is accepted.
  await app.press('SAVE', 'OK');
  await arrives(app, 'feed');
  expect(app.settings()).toMatchObject({ half: false });
});

test('the first settings of a game ask before they drop what another scorer has recorded meanwhile', async () => {
  const app = await openGame();
  const { gameId: eventId } = app;
  await app.open('baseballSetSelectHalf', { gameId: eventId, mode: 'PlayByPlay' });
  await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  // The page was opened while the game had no settings, so the app learns of these by the fetch
  // that "NEXT" makes. From then on it is a change to stored settings and needs a question.
  store.add('baseballGameSettings', { teamId: store.get('events', eventId)!.teamId, eventId, half: true });
  store.add('baseballMoves', { eventId });
  // Cancelling keeps the other scorer's play. The second press finds the settings known, and asks
  // again because the chosen half still differs.
  await app.press('NEXT', 'Cancel');
  expect(store.where('baseballMoves', { eventId })).toHaveLength(1);
  await app.press('NEXT', 'OK');
  await arrives(app, 'baseballSetUpScoreLineups');
  expect(app.settings()).toMatchObject({ half: false });
});

test('the first settings of a game are saved also if the page is closed meanwhile', async () => {
  const app = await openGame();
  await app.open('baseballSetSelectHalf', { gameId: app.gameId, mode: 'PlayByPlay' });
  await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  // Holds the fetch that comes before the first save, so the page can be closed while it is under
  // way. The settings must be created although nobody is left to be asked.
  const reply = standIn.holdNext(/GET .*baseballGameSettings/);
  await app.press('NEXT');
  await app.back();
  await act(async () => reply());
  await waitFor(() => expect(app.settings()).toMatchObject({ half: false }));
});

test('settings that are stored as the session ends aren’t offered again', async () => {
  const app = await openGame({ settings: { half: true } });
  await app.open('baseballEditScoreSettings', { gameId: app.gameId });
  await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
  // The server stores the change while its reply is held, as the wait below confirms. The app
  // can't know that when the session ends.
  const reply = standIn.holdNext(/PUT .*baseballGameSettings/);
  await app.press('SAVE', 'OK');
  await waitFor(() => expect(app.settings()).toMatchObject({ half: false }));
  await signInAgain(app.actions, reply);
  // With the settings stored and no lineup to adapt, there is nothing left to continue.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('everybody bats after all if the session ends between the settings and the lineups', async () => {
  const app = await openGame({ settings: { useDH: true }, ours: nine([2, 10], true) });
  await app.open('baseballEditScoreSettings', { gameId: app.gameId });
  await app.user.press(await screen.findByRole('switch', { name: 'DH' }));
  // Stops the save halfway: the settings no longer have a designated hitter, but the lineup still
  // does.
  const reply = standIn.holdNext(/PUT .*baseballGameSettings/);
  await app.press('SAVE', 'OK');
  await waitFor(() => expect(app.settings()).toMatchObject({ useDH: false }));
  await signInAgain(app.actions, reply);
  // The restored page has to send again, although the server already holds the chosen settings,
  // because the lineups haven't followed.
  await app.press('Continue', 'SAVE');
  await untilQuiet();
  const lineup = store.where('baseballLineups', { eventId: app.gameId });
  expect(lineup.map(({ battingOrder }) => battingOrder)).toEqual([1, 2, 0]);
});

test('the pitcher of a recorded game bats too if a push opens another team during that save', async () => {
  // Gives the user a second team for the push to open.
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const app = await openGame({ settings: { useDH: true }, ours: nine([2, 10], true) });
  const { gameId: eventId } = app;
  store.add('baseballMoves', { eventId });
  await app.open('baseballEditScoreSettings', { gameId: eventId });
  await app.user.press(await screen.findByRole('switch', { name: 'DH' }));
  // Holds the first baseball record that the save fetches, so the current team changes in the
  // middle of it. The rest must still reach the game in which the save began.
  const reply = standIn.holdNext(/GET .*baseball/);
  await app.press('SAVE', 'OK');
  await act(async () => tapPush({ teamId: `${store.find('teams', { name: 'Night Owls' })!.id}` }));
  reply();
  await waitFor(() => expect(app.settings()).toMatchObject({ useDH: false }));
  const lineup = store.where('baseballLineups', { eventId });
  expect(lineup.map(({ battingOrder, position }) => [battingOrder, position])).toEqual([
    [1, 2],
    [2, 1],
    [0, 0],
  ]);
});

// Each row starts with four players without positions and the first one shown. In the second row
// "P" goes to Guest 1 and the carousel moves on, so the next tap gives it to Guest 2 and leaves
// Guest 1 with 0. A free position is named by its label alone, a held one also by its player.
// "Reset" doesn't move the carousel, so "1B" then goes to Guest 3.
test.each<[string, (string | RegExp)[], number[]]>([
  ['free positions are filled player by player', ['P', 'C', '1B'], [1, 2, 3, 0]],
  ['a position is taken from its holder, who is not placed elsewhere', ['P', /^P, /], [0, 1, 0, 0]],
  ['a player leaves the old position', ['P', 'Previous player', 'SS'], [6, 0, 0, 0]],
  ['a player’s own position is given up', ['P', 'Previous player', /^P, /, 'SS'], [6, 0, 0, 0]],
  ['after the last player comes the first', ['Previous player', 'P', 'C'], [2, 0, 0, 1]],
  ['all positions are reset', ['P', 'C', 'Reset', '1B'], [0, 0, 3, 0]],
])('%s', async (_, presses, expected) => {
  const app = await openGame({ settings: {}, ours: nine([0, 0, 0, 0]) });
  await app.open('baseballPositions', { gameId: app.gameId, mode: 'BoxScore' });
  await app.press(...presses, 'NEXT');
  // The question comes after the save, so the positions can be read from the server once it is
  // there.
  await screen.findByText(/^Continue to set lineups/);
  expect(app.positions()).toEqual(expected);
});

// In baseball "C" skips the pitcher, "DH" goes to Guest 1, the tap on the held "P" does nothing
// and "2B" goes to Guest 2. In softball the pitcher takes "C", Guest 1 "DP", Guest 2 the freed "P"
// and Guest 3 "2B".
test.each<[string, boolean, string, number[]]>([
  ['baseball', false, 'DH', [1, 10, 4, 0]],
  ['softball', true, 'DP', [2, 10, 1, 4]],
])('the pitcher who doesn’t bat is fixed in baseball, not in softball: %s', async (_, isSoftball, hitter, expected) => {
  // Ten rows, because the pitcher is fixed only in a lineup of more than nine.
  const ours = nine([0, 0, 0, 0, 0, 0, 0, 0, 0], true);
  const app = await openGame({ isSoftball, settings: { useDH: true }, ours });
  await app.open('baseballPositions', { gameId: app.gameId, mode: 'BoxScore' });
  // The first who has no position is shown. With the pitcher, "C" only shows the next player in baseball.
  await app.press('Previous player', 'C', hitter, isSoftball ? 'P' : /^P, /, '2B', 'NEXT');
  await screen.findByText(/^Continue to set lineups/);
  expect(app.positions().slice(0, 4)).toEqual(expected);
});

// The substitute has no position either. If the bench counted, the tap on "C" would place the
// substitute; instead Guest 1 moves there and Guest 2 is left with 0.
test('if all who bat have their positions, the first tap is for the first of them, not for the bench', async () => {
  const ours = [...nine([1, 2, 3, 4, 5, 6, 7, 8, 9]), { playerName: 'Sub', battingOrder: 0, position: 0 }];
  const app = await openGame({ settings: {}, ours });
  await app.open('baseballPositions', { gameId: app.gameId, mode: 'BoxScore' });
  await app.press(/^C, /, 'NEXT');
  await screen.findByText(/^Continue to set lineups/);
  expect(app.positions()).toEqual([2, 0, 3, 4, 5, 6, 7, 8, 9, 0]);
});

test('live scoring needs all fielders of both teams, and begins when the opponent’s are saved', async () => {
  const app = await openGame({
    settings: {},
    ours: nine([1, 2, 3, 4, 5, 6, 7, 8, 0]),
    theirs: nine([1, 2, 3, 4, 5, 6, 7, 8, 9]),
  });
  // Leaves the game's score page in the stack, over which the recorder is expected at the end.
  await app.open('score', { gameId: app.gameId });
  await app.open('baseballPositions', { gameId: app.gameId, mode: 'PlayByPlay' });
  await app.press('NEXT');
  await screen.findByText('Please set all positions');
  expect(app.routeName()).toBe('baseballSetUpScorePositions');

  // Goes to Guest 9 without a press of the arrows, since the carousel starts at the first batter
  // who lacks a position.
  await app.press('RF');
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await app.press('NEXT', /^retry$/i);
  await arrives(app, 'baseballSetUpScoreOpponentLineups');
  expect(app.positions()).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9]);

  await app.open('baseballOpponentPositions', { gameId: app.gameId, mode: 'PlayByPlay' });
  expect(screen.queryByRole('button', { name: 'Skip' })).toBeNull();
  // The first tap gives up the position of Guest 1, who stays shown, and the second gives it back.
  // The lineup is therefore complete again when "NEXT" checks it.
  await app.press(/^P, /, 'P', 'NEXT');
  await arrives(app, 'baseballPlayByPlayScore');
  // The pages of the set-up are gone, so going back from the recorder leads to the score and not
  // into the wizard.
  expect(app.navigator.getCurrentRoutes().map(({ name }) => name)).toEqual([
    'feed',
    'score',
    'baseballPlayByPlayScore',
  ]);
});

test('at the end of the keep-score wizard, live scoring opens over the list of scores', async () => {
  const all = nine([1, 2, 3, 4, 5, 6, 7, 8, 9]);
  const app = await openGame({ settings: {}, ours: all, theirs: all });
  // Here the wizard was not entered from a score page, so the recorder has to put one below
  // itself, with this game's score loaded.
  await app.open('baseballScore', { gameId: app.gameId });
  await app.open('baseballOpponentPositions', { gameId: app.gameId, mode: 'PlayByPlay' });
  await app.press('NEXT');
  await arrives(app, 'baseballPlayByPlayScore');
  const routes = app.navigator.getCurrentRoutes().map(({ name }) => name);
  expect(routes).toEqual(['scores', 'score', 'baseballPlayByPlayScore']);
  expect(app.getState().score.data?.gameId).toBe(app.gameId);
});

test('a box score can do without the opponent’s lineup; unsaved positions outlast a link to another game', async () => {
  const app = await openGame({ settings: {}, ours: nine([0, 0]), theirs: nine([0]) });
  const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== app.gameId)!;
  await app.open('baseballPositions', { gameId: app.gameId, mode: 'BoxScore' });
  await app.press('SS');
  await act(async () => tapPush({ teamId: String(other.teamId), type: 'events', id: String(other.id) }));
  // The app holds our lineup for one game at a time, so this load replaces the one being edited.
  // The wait checks that it really did before the test goes back.
  await act(async () => void app.actions.fetchBaseballLineups('us', other.id));
  await waitFor(() => expect(app.getState().baseballLineups).toMatchObject({ subject: other.id, loaded: true }));
  await app.back();
  await app.press('2B', 'NEXT');
  await app.press('Skip');
  await arrives(app, 'baseballScoreBoard');
  // Guest 1 got 6 before the detour and Guest 2 got 4 after it, so both survived.
  expect(app.positions()).toEqual([6, 4]);

  await app.back();
  await app.press('NEXT', 'Continue');
  await arrives(app, 'baseballSetUpScoreOpponentLineups');
  await app.open('baseballOpponentPositions', { gameId: app.gameId, mode: 'BoxScore' });
  // This "Skip" saves before it goes on, so the position just given is stored.
  await app.press('CF', 'Skip');
  await arrives(app, 'baseballScoreBoard');
  expect(app.positions(false)).toEqual([8]);
});

test('the set-up begins with what others have saved meanwhile, but keeps what was edited', async () => {
  const app = await openGame({ settings: {} });
  // Goes back over the lineups and the choice of half, to the score page.
  const leave = async () => {
    await app.back();
    await app.back();
  };
  // Gives the names in the order in which they are shown, which is the batting order under test.
  const findNames = async () => (await screen.findAllByText(/^(Kim|Lee)$/)).map(({ props }) => props.children);
  await app.open('score', { gameId: app.gameId });
  await screen.findByRole('button', { name: /^Box Score/ });
  await app.press(/^Box Score/, 'NEXT');
  await screen.findByText('You have no lineups');
  await leave();
  const { teamId } = store.get('events', app.gameId)!;
  for (const [i, playerName] of ['Kim', 'Lee'].entries())
    store.add('baseballLineups', { teamId, eventId: app.gameId, ours: true, playerName, battingOrder: i + 1 });
  await app.press(/^Box Score/, 'NEXT');
  expect(await findNames()).toEqual(['Kim', 'Lee']);

  // Moves the player by the action for screen readers, which needs no drag. The new order is not
  // saved before the page is left.
  const up = { nativeEvent: { actionName: 'up' } };
  await fireEvent(screen.getByRole('button', { name: 'Move Lee' }), 'accessibilityAction', up);
  await leave();
  await app.press(/^Box Score/, 'NEXT');
  expect(await findNames()).toEqual(['Lee', 'Kim']);
});

test.each([
  ['before the positions are given', false],
  ['just before the save', true],
])('who sets up a lineup is told if another coach has saved one %s', async (_, isLate) => {
  const app = await openGame({ settings: {} });
  const { teamId } = store.get('events', app.gameId)!;
  await app.open('baseballOpponentLineups', { gameId: app.gameId, mode: 'BoxScore' });
  await app.press('Set Placeholder Player');
  // Goes on to the positions and places a player, so the other coach's lineup turns up at the
  // actual save.
  if (isLate) await app.press('NEXT', 'P');
  store.add('baseballLineups', { teamId, eventId: app.gameId, playerName: 'Kim', battingOrder: 1, position: 2 });
  await app.press('NEXT');
  await screen.findByText(/^Somebody else has entered one/);
  // The expected [2] is Kim alone: the other coach's lineup stands and the placeholder players
  // were not written over it.
  await app.press('NEXT');
  expect(app.positions(false)).toEqual([2]);
});

test('who sets up a lineup is also told if another coach’s is just loading', async () => {
  const app = await openGame({ settings: {} });
  const { teamId } = store.get('events', app.gameId)!;
  await app.open('baseballOpponentLineups', { gameId: app.gameId, mode: 'BoxScore' });
  await screen.findByRole('button', { name: 'Set Placeholder Player' });
  // Lets the page's own requests finish, so the hold below catches the fetch that the test starts.
  await untilQuiet();
  store.add('baseballLineups', { teamId, eventId: app.gameId, playerName: 'Kim', battingOrder: 1, position: 2 });
  const reply = standIn.holdNext(/GET .*OpponentLineups/);
  await act(async () => void app.actions.fetchBaseballLineups('opponent', app.gameId));
  // The lineup is begun while the other one is on its way, so the arriving reply has to bring the
  // message without a press of "NEXT".
  await app.press('Set Placeholder Player');
  await act(async () => reply());
  await screen.findByText(/^Somebody else has entered one/);
});

test('who sets up a lineup isn’t told if another coach has only added a substitute to it, before its lost reply', async () => {
  const app = await openGame({ settings: {} });
  const { teamId } = store.get('events', app.gameId)!;
  await app.open('baseballOpponentLineups', { gameId: app.gameId, mode: 'BoxScore' });
  await app.press('Set Placeholder Player', 'NEXT', 'P');
  // The server stores the lineup, but to the app the save has failed.
  standIn.failNext(/PUT .*Lineups/, 'replyLost');
  await app.press('NEXT');
  await screen.findByText('The lineup was not saved.');
  // A substitute with neither a batting place nor a position, added to the lineup that had been
  // stored. The retry has to recognise the rest as its own.
  store.add('baseballLineups', { teamId, eventId: app.gameId, playerName: 'Kim', battingOrder: 0, position: 0 });
  await app.press('Retry');
  await untilQuiet();
  expect(screen.queryByText('The lineup was not saved.')).toBeNull();
});

test('a new lineup whose save got no reply can still be changed, also after a save that didn’t arrive', async () => {
  const app = await openGame({ settings: {} });
  await app.open('baseballOpponentLineups', { gameId: app.gameId, mode: 'BoxScore' });
  await app.press('Set Placeholder Player');
  // The players share one name, so the app can't tell by names which stored row belongs to which
  // player.
  const namesakes = app.getState().baseballOpponentLineups.data.map((row) => ({ ...row, playerName: 'Sato' }));
  await act(async () => app.actions.setBaseballLineups('opponent', namesakes));
  await app.press('NEXT', 'P');
  standIn.failNext(/PUT .*Lineups/, 'replyLost');
  await app.press('NEXT');
  await screen.findByText('The lineup was not saved.');
  // The first save was stored without the app knowing, and this one doesn't arrive, so the server
  // holds an older state of the same lineup. The third attempt must treat that as its own and
  // bring both positions.
  standIn.failNext(/PUT .*Lineups/, 'offline');
  await app.press('C', 'NEXT');
  await untilQuiet();
  await app.press('NEXT');
  // "P" went to the first player and "C" to the second, and the third has none.
  await waitFor(() => expect(app.positions(false).slice(0, 3)).toEqual([1, 2, 0]));
  expect(screen.queryByText(/^Somebody else/)).toBeNull();
});
