import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { openScore } from '@/navigation/openers/openScore';
import { buildDemoTeam } from '../../../../standin/demo/demoTeam';
import { smallTeams } from '../../../../standin/demo/smallTeams';
import { getGameStats } from '../../../../standin/stats/gameStats';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

const GOAL_SPORT = 10;
const BASKETBALL = 35;
const VOLLEYBALL = 1000;
const lineup = ['Huw Bevan', 'Tama Reid', 'Finn Casey'];

/** Opens the score of a game without entries, for the demo's rugby team playing that sport. */
async function openGame(sportId: number, players = lineup) {
  // The plan comes from a shared list, so its event, team and result are replaced in copies;
  // writing to `plan` itself would carry one test's sport into the next.
  const plan = smallTeams.find(({ team }) => team.name.includes('Rugby'))!;
  const events = [{ ...plan.events[0]!, result: { periods: [[0, 0]] as [number, number][] } }];
  standIn.reset(
    (seeding, now) => void buildDemoTeam(seeding, now, { ...plan, events, team: { ...plan.team, sportId } }),
  );
  const event = store.rows('events')[0]!;
  const ids = { teamId: event.teamId, eventId: event.id };
  const memberId = (name: string) => store.find('members', { name })!.id;
  // The seeding may bring entries of its own, so this game's rows are cleared before the lineup is
  // added. An empty `players` therefore leaves the game without a lineup.
  for (const table of ['lineups', 'points', 'stats', 'cards'] as const) store.remove(table, ids);
  for (const name of players) store.add('lineups', { ...ids, teamMemberId: memberId(name) });

  // Mounted only after the store is complete, so the app's first requests already see this lineup.
  const app = await mountApp({ as: plan.people[0]!.email });
  // Takes the last match, because a screen lower in the stack can hold a control with the same
  // name. `findAllByRole` waits for a first match and rejects if none appears.
  const find = async (role: string, name: string | RegExp) => (await screen.findAllByRole(role, { name })).at(-1)!;
  // Rejects if two inputs share the label. Once figures are typed on two players' tabs, the tests
  // therefore take the last of `findAllByLabelText` instead.
  const input = (label: string) => screen.findByLabelText(label);
  return {
    ...app,
    gameId: event.id,
    input,
    // Tests that need an MVP, a goalie or a failing request in place first call `openGame`,
    // prepare it, and only then call this.
    open: () => act(async () => openScore(app, { gameId: event.id })),
    tab: async (name: string) => app.user.press(await find('tab', name)),
    /** The tab bar at the bottom has "Stats" too. */
    async showStats() {
      const scoreTabs = within((await find('tab', 'Matchup')).parent!);
      await app.user.press(await scoreTabs.findByRole('tab', { name: sportId === BASKETBALL ? 'Box Score' : 'Stats' }));
    },
    press: app.pressEnabled,
    /** The input keeps the focus. */
    type: async (label: string, text: string) => fireEvent.changeText(await input(label), text),
    isAt: (name: string) => waitFor(() => expect(app.navigator.getCurrentRoutes().at(-1)?.name).toBe(name)),
    // Reads the store and not the app's state, so it proves what was really saved. A player
    // without entries gives `{}`.
    storedStats: (name: string) => getGameStats(store, event).get(memberId(name)) ?? {},
    /** As from another phone. */
    addGoal: (name: string) =>
      store.add('points', {
        ...ids,
        period: 1,
        player: memberId(name),
        scoreMethod: sportId * 100 + 1,
        point: 1,
        attempts: 1,
        success: true,
      }),
  };
}
/**
 * The score must be open before its tabs can be found, hence this order.
 */
async function openStats(sportId: number, players = lineup) {
  const game = await openGame(sportId, players);
  await game.open();
  await game.showStats();
  return game;
}

test('a tap edits that player; a reload keeps what is typed, and the save keeps what was entered meanwhile', async () => {
  const { press, type, input, isAt, actions, gameId, addGoal, storedStats } = await openStats(GOAL_SPORT);
  // One label for each of the three players in the lineup, all without a goal so far.
  expect(await screen.findAllByLabelText('GL%: 0%')).toHaveLength(lineup.length);
  expect(screen.getByText(/^BLK – /)).toBeOnTheScreen();
  expect(screen.queryByText('(Edited)')).toBeNull();
  await press('Tama Reid');
  // Characters that are no digits are dropped, the minus sign included: '-1x2' is shown as 12
  // below.
  await type('BLK', '-1x2');
  await type('STL', '');

  // The reload must bring the new goal into the untouched GLM, 0 to 1, and leave the typed BLK
  // alone.
  addGoal('Tama Reid');
  await act(() => actions.reloadScore(gameId));
  expect(await input('GLM')).toHaveDisplayValue('1');
  expect(await input('BLK')).toHaveDisplayValue('12');
  // The percentage is worked out from other figures, so the editor has no input for it.
  expect(screen.queryByLabelText('GL%')).toBeNull();

  // This goal comes after the reload. The store must end with `goalMade: 2`, so a save that wrote
  // back the loaded 1 along with BLK would fail here.
  addGoal('Tama Reid');
  await press('DONE');
  await isAt('score');
  expect(storedStats('Tama Reid')).toMatchObject({ goalMade: 2, block: 12 });
  expect(screen.getByLabelText('BLK: 12')).toBeOnTheScreen();
  expect(screen.getByText('(Edited)')).toBeOnTheScreen();
});

test('attempts never stay below what was made, also when DONE is pressed from inside the input', async () => {
  const { press, type, input, isAt, storedStats } = await openStats(BASKETBALL);
  expect(screen.queryByText('Goalie')).toBeNull();
  await press('Edit');
  await screen.findByText('Edit Box Score');
  // Leaves the input after typing, as the attempts are adjusted on blur, and returns 2PA whichever
  // label was typed in.
  const enter = async (label: string, text: string) => {
    await type(label, text);
    await fireEvent(await input(label), 'blur');
    return input('2PA');
  };
  // With 9 made, the attempts rise from 0 to 9; typing 2 is put back to 9, while 10 is above the
  // minimum and stays.
  expect(await enter('2PM', '9')).toHaveDisplayValue('9');
  expect(await enter('2PA', '2')).toHaveDisplayValue('9');
  expect(await enter('2PA', '10')).toHaveDisplayValue('10');
  // No blur this time: DONE itself has to raise the free throw attempts from 0 to 4.
  await type('FTM', '4');
  await press('DONE');
  await isAt('score');
  expect(storedStats('Huw Bevan')).toMatchObject({ '2ptShotAttempted': 10, freeThrowMade: 4, freeThrowAttempted: 4 });
});

test('failures are no column and are saved as attempts; a failed save keeps the editor open', async () => {
  const { press, type, input, isAt, storedStats } = await openStats(VOLLEYBALL);
  await press('Finn Casey');
  await type('ATK', '6');
  // 6 attacks and 2 failures are saved as 8 attempts, which makes 6 / 8 = 75%. `toEqual` also
  // makes sure that no separate failure figure is stored.
  await type('ATKF', '2');
  // Has to be set before DONE, which sends the request. The retry further down goes through.
  standIn.failNext(/updatePlayerGeneralStats/, 'offline');
  await press('DONE');
  await screen.findByText("The players' stats were not saved.");
  expect(await input('ATKF')).toHaveDisplayValue('2');
  await press(/^retry$/i);
  await isAt('score');
  expect(storedStats('Finn Casey')).toEqual({ attack: 6, attackAttempted: 8 });
  expect(screen.getByLabelText('ATK%: 75%')).toBeOnTheScreen();
  expect(screen.queryByText('ATKF')).toBeNull();
});

test('goals still count after a correction, also as attempts, and during it for the other players', async () => {
  const { press, type, isAt, addGoal, storedStats } = await openStats(GOAL_SPORT);
  await press('Huw Bevan');
  await type('BLK', '4');
  await type('GLA', '3');
  // Holds the save halfway, so that goals can arrive while it is under way.
  const release = standIn.holdNext(/getPlayerGeneralStats/); // the save's own
  addGoal('Huw Bevan');
  await press('DONE');
  addGoal('Tama Reid');
  await act(async () => release());
  await isAt('score');
  addGoal('Tama Reid');
  addGoal('Huw Bevan');
  // Huw's typed 3 attempts already include the goal added before DONE, and the goal after the save
  // makes them 4. Counting the first goal on top would give 5. His made goals were not typed, so
  // both count.
  expect(storedStats('Huw Bevan')).toMatchObject({ block: 4, goalMade: 2, goalAttempted: 4 });
  // One goal fell during the save and one after it; correcting Huw's figures must swallow neither.
  expect(storedStats('Tama Reid')).toMatchObject({ goalMade: 2 });
});

test('an editor that is opened again while it is being saved shows what was sent, which can be put back', async () => {
  const { press, type, input, back, isAt, storedStats } = await openStats(GOAL_SPORT);
  await press('Edit');
  await type('BLK', '7');
  // While this is held, the 7 is sent but not yet stored, which is the state in which the editor
  // is opened again.
  const release = standIn.holdNext(/getPlayerGeneralStats/); // the save's own
  await press('DONE');
  await back();
  await press('Edit');
  expect(await input('BLK')).toHaveDisplayValue('7');
  await type('BLK', '0');
  await act(async () => release());
  // The first save has to arrive before the second DONE, so that the 0 is a correction of a stored
  // 7.
  await waitFor(() => expect(storedStats('Huw Bevan')).toEqual({ block: 7 }));
  await press('DONE');
  await isAt('score');
  // The 0 is stored as a figure of its own; an entry that was merely dropped would give `{}`.
  expect(storedStats('Huw Bevan')).toEqual({ block: 0 });
});

test('a late retry does not undo a newer correction, and an abandoned one is not saved with the next', async () => {
  const { press, type, input, back, isAt, storedStats } = await openStats(GOAL_SPORT);
  await press('Edit');
  await type('BLK', '1');
  await type('STL', '2');
  // Both figures fail to be saved, and the notice with its retry outlives the editor.
  standIn.failNext(/updatePlayerGeneralStats/, 'offline');
  await press('DONE');
  await screen.findByText("The players' stats were not saved.");
  await back();
  await press('Edit');
  // Going back gave up the typed figures, so the new editor starts from the stored ones and its
  // save carries only BLK.
  expect(await input('STL')).toHaveDisplayValue('0');
  await type('BLK', '5');
  await press('DONE');
  await isAt('score');
  // The old request holds BLK 1 and STL 2. BLK has been corrected to 5 since, so only the 2 may
  // still be written.
  await press(/^retry$/i);
  await waitFor(() => expect(storedStats('Huw Bevan')).toEqual({ block: 5, steal: 2 }));
});

test('what was typed before the back button is still offered after a newer save, but for what that has replaced', async () => {
  const { press, tab, type, back, isAt, storedStats } = await openStats(GOAL_SPORT);
  await press('Huw Bevan');
  await type('BLK', '1');
  await tab('Tama Reid');
  // Both players' pages are mounted by now and each has a BLK input; the last one is Tama's.
  await fireEvent.changeText((await screen.findAllByLabelText('BLK')).at(-1)!, '4');
  await back();
  await press('Edit');
  await type('BLK', '2');
  await press('DONE');
  await isAt('score');
  // Brings back what was typed before: Tama's 4, but not Huw's 1, which the save of 2 has
  // replaced.
  await press('Continue');
  await press('DONE');
  await isAt('score');
  expect([storedStats('Huw Bevan'), storedStats('Tama Reid')]).toEqual([{ block: 2 }, { block: 4 }]);

  // The first round types 5 and leaves by the back button; the second types 6 into the same figure
  // and is then saved. Nothing of the first is left to offer, so there must be no "Continue".
  for (const blocks of ['5', '6']) {
    await press(blocks === '5' ? 'Huw Bevan' : 'Edit');
    await type('BLK', blocks);
    if (blocks === '5') await back();
  }
  await press('DONE');
  await isAt('score');
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('what was typed can still be read if somebody else has deleted the game', async () => {
  const { press, type, input, gameId } = await openStats(GOAL_SPORT);
  await press(/^Tama Reid/);
  await type('AST', '7');
  // The editor learns of this only through its failing save. The screen must then stay, as the
  // typed 7 exists nowhere else.
  store.remove('events', { id: gameId });
  await press('DONE');
  await screen.findByText(/not saved/);
  await untilQuiet();
  expect(await input('AST')).toHaveDisplayValue('7');
});

test('nothing can be typed once somebody else has deleted the game', async () => {
  // Polls every 50 ms, so that the deletion is noticed within the time `waitFor` allows. The cast
  // only satisfies the constant's literal type.
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { press, input, gameId } = await openStats(GOAL_SPORT);
  await press(/^Tama Reid/);
  await input('AST');
  store.remove('events', { id: gameId });
  // Unlike in the test before, nothing is typed, so there is nothing to keep on screen.
  await waitFor(() => expect(screen.queryByLabelText('AST')).toBeNull());
  interval.restore();
});

test('an MVP is removed from the stats only after a question that says so', async () => {
  const { press, gameId, open, showStats } = await openGame(GOAL_SPORT);
  // The MVP refers to the id of the lineup entry, not to that of the member. The first entry is
  // Huw's.
  const { id: playerId } = store.find('lineups', { eventId: gameId })!;
  store.add('mvps', { eventId: gameId, playerId, note: '' });
  await open();
  await showStats();
  await press('Huw Bevan');
  await press('Remove Member from Stats');
  await screen.findByText(/remove Huw Bevan from your stats\?\s+• MVP: Huw Bevan$/);
});

test('removing a player closes the editor, unless something is typed for another', async () => {
  const { press, tab, type, input, isAt, storedStats } = await openStats(GOAL_SPORT);
  await press('Finn Casey');
  await press('Remove Member from Stats');
  await screen.findByText('Are you sure you want to remove Finn Casey from your stats?');
  await press('OK');
  // Nothing was typed, so the editor has no reason to stay open.
  await isAt('score');
  expect(screen.queryByText('Finn Casey')).toBeNull();

  await press('Huw Bevan');
  await type('BLK', '3');
  await tab('Tama Reid');
  await fireEvent.changeText((await screen.findAllByLabelText('BLK')).at(-1)!, '4');
  await press('Remove Member from Stats');
  await press('OK');
  // Tama's page goes with the typed 4, but Huw's 3 is still unsaved and keeps the editor open.
  await waitFor(() => expect(screen.queryByRole('tab', { name: 'Tama Reid' })).toBeNull());
  expect(await input('BLK')).toHaveDisplayValue('3');
  await press('DONE');
  await isAt('score');
  expect(storedStats('Huw Bevan')).toEqual({ block: 3 });
  // The scorer removed Tama in this very editor, so the loss of the 4 needs no notice.
  expect(screen.queryByText(/not saved/)).toBeNull();
});

describe('somebody else removes a player for whom something is typed', () => {
  const notSaved = 'The stats of Tama Reid were not saved, because they have been removed from this game.';

  // Leaves the editor open with BLK 3 for Huw and 4 for Tama, both unsaved. The removal is
  // returned as a function, so that each test decides when it happens.
  async function typeForTwo() {
    const game = await openStats(GOAL_SPORT);
    await game.press('Huw Bevan');
    await game.type('BLK', '3');
    await game.tab('Tama Reid');
    await fireEvent.changeText((await screen.findAllByLabelText('BLK')).at(-1)!, '4');
    const entry = { eventId: game.gameId, teamMemberId: store.find('members', { name: 'Tama Reid' })!.id };
    return { ...game, removeTama: () => store.remove('lineups', entry), addTama: () => store.add('lineups', entry) };
  }

  test.each(['at once', 'after a lost reply'])(
    'the others’ figures are saved, and what is lost is told %s',
    async (when) => {
      const { press, removeTama, storedStats } = await typeForTwo();
      removeTama();
      if (when === 'after a lost reply') standIn.failNext(/updatePlayerGeneralStats/, 'replyLost');
      await press('DONE');
      if (when === 'after a lost reply') await press(/^retry$/i);
      // After a lost reply the save is sent twice, yet the notice may appear only once.
      expect(await screen.findAllByText(notSaved)).toHaveLength(1);
      // The lost figure is spelled out, so that it can be entered again by hand.
      expect(screen.getByText('Tama Reid: BLK 4')).toBeOnTheScreen();
      expect(storedStats('Huw Bevan')).toEqual({ block: 3 });
    },
  );

  test('the editor tells it too if nothing is left to be saved, and keeps the figures of who is added again', async () => {
    const { actions, press, gameId, isAt, type, removeTama, addTama, storedStats } = await typeForTwo();
    removeTama();
    // Makes the open editor aware of the removal before DONE; the tab disappears, but the typed 4
    // is kept behind it.
    await act(() => actions.fetchPlayerGeneralStats(gameId));
    expect(screen.queryByRole('tab', { name: 'Tama Reid' })).toBeNull();
    addTama();
    await press('DONE');
    await isAt('score');
    expect([storedStats('Huw Bevan'), storedStats('Tama Reid')]).toEqual([{ block: 3 }, { block: 4 }]);

    await press('Tama Reid');
    await type('BLK', '5');
    removeTama();
    await act(() => actions.fetchPlayerGeneralStats(gameId));
    // Only Tama's 5 was typed, so no figure remains to be sent, and the loss has to be told all
    // the same.
    await press('DONE');
    await screen.findByText(notSaved);
    await isAt('score');
  });

  test('who is no longer a goalie loses the typed saves alone', async () => {
    const { press, tab, gameId, isAt, type, showStats, storedStats, open } = await openGame(GOAL_SPORT);
    // Entries follow the order of `lineup`, so index 1 is Tama Reid. A goalie refers to the lineup
    // entry's id.
    const { id } = store.where('lineups', { eventId: gameId })[1]!;
    store.add('goalies', { eventId: gameId, playerId: id });
    await open();
    await showStats();
    await tab('Goalie');
    await press('Tama Reid');
    await type('SV', '7');
    // Tama stays in the lineup and loses only the role, so the SV 7 has no place to go and nothing
    // is stored.
    store.remove('goalies', { eventId: gameId });
    await press('DONE');
    await isAt('score');
    await screen.findByText(notSaved);
    expect(screen.getByText('Tama Reid: SV 7')).toBeOnTheScreen();
    expect(storedStats('Tama Reid')).toEqual({});
  });
});

test('without a lineup, the editor leads to its picker and back to the table', async () => {
  const { press, isAt } = await openStats(GOAL_SPORT, []);
  await press('Add');
  await press('Add Lineups');
  await press(/Marc Duval/);
  await press('DONE');
  await isAt('score');
  expect(screen.getByRole('button', { name: 'Marc Duval' })).toBeOnTheScreen();
});

test.each([
  ['from the lineup', lineup],
  ['after the lineup is picked', []],
])('a goalie is chosen %s, and gets saves', async (_, players) => {
  const { getState, press, showStats, tab, type, isAt } = await openStats(GOAL_SPORT, players);
  await tab('Goalie');
  await press('Add');
  await press('Select Goalie');
  // Without a lineup its picker comes first, and NEXT leads on to the same goalie picker.
  if (!players.length) {
    await press(/Huw Bevan/);
    await press(/Tama Reid/);
    await press('NEXT');
  }
  await isAt('selectGoalieLineups');
  await press(/Tama Reid/);
  // A notification tapped in the middle of choosing interrupts it. DONE follows "Continue" without
  // a new choice, so the chosen goalie must have survived.
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  await press('Continue');
  await press('DONE');
  await isAt('score');
  await showStats();
  await tab('Goalie');
  // Huw is in the lineup in both cases, but was not chosen as a goalie.
  expect(screen.queryByText('Huw Bevan')).toBeNull();

  await press('Tama Reid');
  await screen.findByText('Edit Goalie Stats');
  await type('SV', '7');
  await press('DONE');
  await isAt('score');
  expect(screen.getByLabelText('Saves: 7')).toBeOnTheScreen();
  // With no goal against, the 7 saves alone make up the shots.
  expect(screen.getByLabelText('Shots On Target: 7')).toBeOnTheScreen();
});

test('who is chosen as a goalie is told of if another scorer takes them out of the lineup', async () => {
  const { gameId, press, tab, isAt } = await openStats(GOAL_SPORT);
  await tab('Goalie');
  await press('Add');
  await press('Select Goalie');
  await isAt('selectGoalieLineups');
  await press(/Tama Reid/);
  await press(/Huw Bevan/);
  // Happens between the choice and DONE, so the picker still holds a player who has left the
  // lineup.
  store.remove('lineups', { eventId: gameId, teamMemberId: store.find('members', { name: 'Tama Reid' })!.id });
  await press('DONE');
  expect(await screen.findByText(/^No longer chosen/)).toBeOnTheScreen();
  expect(screen.getByText('Tama Reid')).toBeOnTheScreen();
});

test('a goalie who wasn’t saved is still there for "Retry" after another one was', async () => {
  const { press, tab, back, isAt } = await openStats(GOAL_SPORT);
  const choose = async (name: RegExp) => {
    await tab('Goalie');
    await press('Add');
    await press('Select Goalie');
    await isAt('selectGoalieLineups');
    await press(name);
    await press('DONE');
  };
  standIn.failNext(/createGoaliePlayers/, 'offline');
  await choose(/Tama Reid/);
  await screen.findByText('Retry');
  // Twice, because the goalie picker lies on top of the editor, and `choose` starts from the
  // table's tabs.
  await back();
  await back();
  await choose(/Huw Bevan/);
  await isAt('score');
  // Sends Tama's failed choice again; it must add to Huw's and not replace it.
  await press('Retry');
  for (const name of ['Tama Reid', 'Huw Bevan']) await screen.findByRole('button', { name });
});

test('stats that failed to load can be loaded again', async () => {
  const { open, press, showStats } = await openGame(GOAL_SPORT);
  // Set before the score is opened, since opening it already requests the stats; the retry is
  // offered before their tab is shown.
  standIn.failNext(/getPlayerGeneralStats/, 'offline');
  await open();
  await press(/^retry$/i);
  await waitFor(() => expect(screen.queryByRole('button', { name: /^retry$/i })).toBeNull());
  await showStats();
  expect(await screen.findByRole('button', { name: 'Tama Reid' })).toBeOnTheScreen();
});
