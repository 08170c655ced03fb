/*
 * Drives the whole app against a test server and follows stats from typing through saving,
 * failure, retry and figures entered by others. openGame puts a game and its lineups into the
 * server's store, opens the score page and returns helpers that share that store. Tests type in
 * the editors, change the store as another scorer would, and then compare what is stored with what
 * is on screen. Holds and faults apply to the next matching request, so they have to be set before
 * the press that sends it.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import type { BoxScoreBatting } from '@/api/records';
import { appConstants } from '@/config/appConstants';
import { openScore } from '@/navigation/openers/openScore';
import { getBoxScores } from '../../../../standin/baseball/boxScore';
import { mountApp } from '../../../../test/app';
import { measureViews } from '../../../../test/measureViews';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

/** Guests all have the player id 0. The third player came in for the second. */
const lineup = [
  { playerName: 'Kim', battingOrder: 1, position: 1 },
  { playerName: 'Lee', battingOrder: 2, position: 0 },
  { playerName: 'Lee', battingOrder: 2, position: 2 },
];

/** The score page of a game without plays. */
async function openGame({ ours = lineup, theirs = [{ playerName: 'Pat', battingOrder: 1, position: 1 }] } = {}) {
  // The last game is taken, so a test that needs another one can look for a game with a different
  // id.
  const event = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const ids = { teamId: event.teamId, eventId: event.id };
  store.add('scores', { ...ids, new: false });
  // The ids of the lineup entries are kept because they are the player ids of the box score. They
  // stay in the order of the entries: ours[0] is Kim, ours[1] the first Lee and ours[2] the
  // second.
  const addLineup = (entries: typeof lineup, isOurs: boolean) =>
    entries.map((entry) => store.add('baseballLineups', { ...ids, ...entry, ours: isOurs }).id);
  const players = { ours: addLineup(ours, true), theirs: addLineup(theirs, false) };
  measureViews();

  const app = await mountApp();
  await act(async () => openScore(app, { gameId: event.id }));
  // Of several matches the last one counts. With two tabs named "Lee", tab('Lee') therefore goes
  // to the second Lee.
  const find = async (role: string, name: string | RegExp) => (await screen.findAllByRole(role, { name })).at(-1)!;
  const press = app.pressEnabled;
  return {
    ...app,
    gameId: event.id,
    players,
    /** As from another phone. */
    enter: (player: number, figures: Record<string, number>) =>
      store.add('boxScoreRows', { eventId: event.id, list: 'batting', player, figures }),
    /** Leaves the editor while it is being saved. That fails once the returned function is called. */
    async leaveDuringSave(fault: 'offline' | 'replyLost' = 'offline') {
      // The same request is held and set to fail, so the editor can be left while the outcome is
      // open. With "offline" the figures don't reach the server; with "replyLost" they are stored
      // although the app sees a failure.
      const release = standIn.holdNext(/PUT .*boxScoreBattings/);
      standIn.failNext(/PUT .*boxScoreBattings/, fault);
      await press('DONE');
      await app.back();
      return () => act(async () => release());
    },
    // A player without a batting row gives undefined, which the cast hides. Tests of removal rely
    // on that and read figures with "?.".
    stored: (player: number) =>
      getBoxScores(store, event.id).batting.find(({ playerId }) => playerId === player) as Partial<BoxScoreBatting>,
    press,
    tab: async (name: string) => app.user.press(await find('tab', name)),
    /** The tab bar at the bottom has "Stats" too. */
    async showStats() {
      // The search is limited to the parent of the "Matchup" tab, which leaves out the bar at the
      // bottom.
      const scoreTabs = within((await find('tab', 'Matchup')).parent!);
      await app.user.press(await scoreTabs.findByRole('tab', { name: 'Stats' }));
    },
    // The whole text is replaced in one change, so an empty string clears the field.
    type: async (label: string, text: string) => fireEvent.changeText(await screen.findByLabelText(label), text),
    isAt: (name: string) => waitFor(() => expect(app.navigator.getCurrentRoutes().at(-1)?.name).toBe(name)),
  };
}

test('a scorer enters our stats and then the opponent’s, and the score shows the rates', async () => {
  const { open, back, gameId, press, type, tab, isAt, showStats } = await openGame();
  await open('baseballAddStats', { gameId });
  await press(/Kim/);
  // Two hits, a single and a home run, in 4 at bats, and one walk. The rates checked below follow
  // from these.
  for (const [label, count] of Object.entries({ AB: '4', H: '2', '1B': '1', HR: '1', BB: '1' }))
    await type(label, count);
  // Leaving with the back button sends nothing. The list shows the typed count, but its rate has
  // to wait for the server.
  await back();
  await isAt('baseballAddStats');
  expect(await screen.findByLabelText('AB: 4')).toBeOnTheScreen();
  expect(screen.getByLabelText(/^AVG: *$/)).toBeOnTheScreen();
  // DONE in the editor is what saves, so Kim's page is opened once more. AVG then comes back as 2
  // / 4 = .500.
  await press(/Kim/);
  await press('DONE');
  await isAt('baseballAddStats');
  expect(await screen.findByLabelText('AVG: .500')).toBeOnTheScreen();

  await press('NEXT');
  await press('Continue');
  await isAt('baseballAddOpponentStats');
  await tab('Pitching');
  await press(/Pat/);
  await type('IP: Inning', '5');
  await type('IP: Out Count', '2');
  // Three outs would be a whole inning, so the field reports an error and keeps the 2. That is why
  // the score shows 5.2 innings in the end.
  await type('IP: Out Count', '3');
  expect(screen.getByText('Please enter the out counts less than three.')).toBeOnTheScreen();
  await type('ER', '3');
  await type('H', '6');
  // The letter doesn't spoil the count: WHIP comes out as 6 hits in 5 2/3 innings, or 1.06, with
  // no walk in it.
  await type('BB', '0x');
  await press('DONE');
  await isAt('baseballAddOpponentStats');
  // The first DONE closed the editor, and this one ends the entry as a whole.
  await press('DONE');
  await isAt('score');

  await showStats();
  // OBP is (2 hits + 1 walk) / (4 at bats + 1 walk) = .600. SLG is (1 + 4 bases) / 4 = 1.250, and
  // OPS is their sum.
  for (const rate of ['OBP: .600', 'SLG: 1.250', 'OPS: 1.850'])
    expect(await screen.findByLabelText(rate)).toBeOnTheScreen();
  await tab('Pitching');
  // 3 earned runs in 17 outs, by 9 innings
  for (const figure of ['IP: 5.2', 'ERA: 4.76', 'WHIP: 1.06'])
    expect(await screen.findByLabelText(figure)).toBeOnTheScreen();
});

test('without the opponent’s players, NEXT ends the entry', async () => {
  const { open, gameId, press, isAt } = await openGame({ theirs: [] });
  await open('baseballAddStats', { gameId });
  // With opponents, "Continue" has to be pressed after this. Here there is no second step to go on
  // to.
  await press('NEXT');
  await isAt('score');
});

test('typed stats outlast another game’s scoreboard, and "Finish Scoring" asks before it drops them', async () => {
  const { open, back, gameId, players, press, type, isAt, showStats, stored } = await openGame();
  // Any other game will do. Its scoreboard is opened later, to see whether loading it drops the
  // stats typed for the first game.
  const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== gameId)!;
  await open('baseballScoreBoard', { gameId });
  await press('NEXT');
  await isAt('baseballAddStats');
  await press(/Kim/);
  await type('AB', '4');
  await back();
  await isAt('baseballAddStats');
  await back();
  await press('Finish Scoring');
  // Text matching collapses whitespace, so the list of what will be lost and the question after it
  // are matched as one line.
  await screen.findByText(/will be lost: • Stats: Kim Are/);
  // Cancelling has to leave the typed figure alone, because the rest of the test still needs it.
  await press('Cancel');
  await back();

  await open('editBaseballScoreBoard', { gameId: other.id });
  await screen.findByRole('button', { name: 'TOP 1ST: One more' });
  await back();
  await showStats();
  // Lee's page is opened, not Kim's. DONE saves the editor's rows together, so Kim's 4 from before
  // has to be among them.
  await press(/^2 Lee/);
  await press('DONE');
  await waitFor(() => expect(stored(players.ours[0]!)).toMatchObject({ AB: 4 }));
});

test('a failed save keeps what is typed, and a retry leaves what another scorer has entered', async () => {
  const { showStats, press, type, isAt, players, enter, stored } = await openGame();
  const [kim, pat] = [players.ours[0]!, players.theirs[0]!];
  await showStats();
  await press(/Edit: .*Comets/);
  await type('AB', '4');
  // Both figures arrive after the editor was opened, so it doesn't know them. Pat is on the other
  // side, and Kim is the very player being edited.
  enter(pat, { AB: 3, H: 1 });
  enter(kim, { RBI: 2 });
  standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  expect(screen.getByLabelText('AB')).toHaveDisplayValue('4');
  await press(/^retry$/i);
  await isAt('score');
  // The retry joins figures instead of replacing rows: Kim has the typed AB and the other scorer's
  // RBI.
  expect(stored(kim)).toMatchObject({ AB: 4, RBI: 2 });
  expect(stored(pat)).toMatchObject({ AB: 3, H: 1 });
  // A kind of stats in which nothing was typed isn't sent, although the batting editor lists all
  // three kinds as its saves.
  expect(standIn.calls.filter((call) => /PUT .*boxScore(Pitch|Field)ings/.test(call))).toEqual([]);
});

test('of two who save a box score at the same moment, neither undoes the other', async () => {
  const { showStats, gameId, press, type, isAt, players, enter, stored } = await openGame();
  const [kim, pat] = [players.ours[0]!, players.theirs[0]!];
  await showStats();
  await press(/Edit: .*Comets/);
  await type('AB', '4');
  // The reply is held, not the storing. The next wait sees AB 4 on the server while the app still
  // takes its save to be running.
  const release = standIn.holdNext(/PUT .*boxScoreBattings/);
  await press('DONE');
  await waitFor(() => expect(stored(kim)).toMatchObject({ AB: 4 }));
  // The other has read it before that.
  store.remove('boxScoreRows', { eventId: gameId });
  // The stored rows are now what the other scorer's save left behind: Pat's 3, and nothing of
  // Kim's 4.
  enter(pat, { AB: 3 });
  await act(async () => release());
  await isAt('score');
  // Kim's 4 was deleted from the store above, so it is back because the app has sent it again
  // after the reply.
  expect(stored(kim)).toMatchObject({ AB: 4 });
  expect(stored(pat)).toMatchObject({ AB: 3 });
});

test('whoever replaces a figure that another scorer has entered a moment before is told', async () => {
  const { showStats, press, type, players, enter, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  // Saving reads the score first. The other scorer's 5 lands right after that read, so the app
  // can't know of it when it sends its 4.
  standIn.afterNext(/^GET .*score$/, () => enter(players.ours[0]!, { AB: 5 }));
  await press('DONE');
  await screen.findByText(/^AB 5 \(Kim\) and AB 4 \(Kim\) were entered/, {}, { timeout: 5000 });
  // The later figure stands. The message tells the scorer, but nothing is rolled back.
  expect(stored(players.ours[0]!)).toMatchObject({ AB: 4 });
});

test.each([/^1 Kim/, /^2 Lee/])(
  'what was typed before the back button is still offered after a newer save, but for what that has replaced (%s)',
  async (row) => {
    const { showStats, press, type, tab, isAt, players, back, stored } = await openGame();
    // Gives the at bats of Kim, the first Lee and the second Lee, in that order.
    const atBats = () => players.ours.map((player) => stored(player)?.AB);
    await showStats();
    await press(/^1 Kim/);
    await type('AB', '4');
    await tab('Lee');
    await type('AB', '3');
    await back();
    // Opening a row starts a new editor without the 4 and the 3 typed before. Either row has to
    // lead to the same result.
    await press(row);
    await tab('Kim');
    await type('AB', '5');
    await press('DONE');
    await isAt('score');
    // The second Lee's 3 belongs to the editor that was left, so this save doesn't include it.
    expect(atBats()).toEqual([5, 0, 0]);
    // What was left is taken up again, without Kim's 4, since the saved 5 has replaced it. The
    // second Lee's 3 remains and is stored by the next DONE.
    await press('Continue');
    await press('DONE');
    await isAt('score');
    expect(atBats()).toEqual([5, 0, 3]);
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

test.each(['the back button', 'a tap on a tab'])(
  'after %s, the steps of a box score can no longer undo what was saved since, and a recap is still offered',
  async (way) => {
    const { open, gameId, press, type, back, user, actions, showStats, isAt, players, stored, ...app } =
      await openGame();
    // An unsaved recap is left behind first. It has to survive everything that happens to the
    // stats below.
    await open('editRecap', { gameId });
    await type('Wrap up how the game went', 'A close game');
    await back();
    await open('baseballAddStats', { gameId });
    await press(/Kim/);
    await type('AB', '4');
    // Two steps back lead from the editor over the list of players to the score. The tap on a tab
    // leaves all steps at once.
    if (way === 'a tap on a tab') await user.press(screen.getAllByRole('tab', { name: 'Home' })[0]!);
    else for (let steps = 0; steps < 2; steps += 1) await back();
    // The destructuring above took actions out of app, so it has to be passed along again.
    await act(async () => openScore({ ...app, actions }, { gameId }));
    await showStats();
    await press(/^1 Kim/);
    await type('AB', '5');
    await press('DONE');
    await isAt('score');
    expect(stored(players.ours[0]!)).toMatchObject({ AB: 5 });
    // This has to offer the recap. If it still led to the typed AB 4, a save could undo the 5.
    await press('Continue');
    await screen.findByDisplayValue('A close game');
  },
);

test('a substitution in between keeps what is typed, and adds the new player', async () => {
  // Ray has neither a place in the batting order nor a position, so he is free to come in for
  // somebody.
  const ours = [...lineup, { playerName: 'Ray', battingOrder: 0, position: 0 }];
  const { showStats, press, type, tab, isAt, back } = await openGame({ ours });
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  async function openSubstitution() {
    await press('More actions');
    await press('Player Substitution');
    await screen.findByRole('button', { name: /^Out Kim/ });
  }
  await openSubstitution();
  await press(/^In /);
  await press(/Ray/);
  await type('Inning', '7');
  // The substitution itself is left unfinished and opened again. The button "In Ray" below shows
  // that the choice was kept.
  await back();
  await openSubstitution();
  await screen.findByRole('button', { name: /^In Ray/ });
  await press('SAVE');
  await isAt('baseballEditBattingStats');
  // Ray has a tab because the editor has taken over the new lineup. That must not reset Kim's
  // field, which is checked next.
  await tab('Ray');
  await tab('Kim');
  expect(screen.getByLabelText('AB')).toHaveDisplayValue('4');
});

test('removing one of two players of the same name saves what was typed for the other', async () => {
  const { showStats, press, type, tab, isAt, players, stored } = await openGame();
  await showStats();
  // The number picks out the first Lee. The second came in as a substitute, whose row has no
  // batting order and is named "Lee C".
  await press(/^2 Lee/);
  await type('H', '1');
  await tab('Lee'); // the second
  await press('Remove Member from Stats');
  await screen.findByText('Are you sure you want to remove Lee from your stats?');
  await press('OK');
  await isAt('score');
  // Kim has an untouched row, the first Lee has the typed hit, and the second Lee has no batting
  // row any more. Going by the name would mix up the last two.
  expect(players.ours.map((player) => stored(player)?.H)).toEqual([0, 1, undefined]);
  await screen.findByRole('button', { name: /^2 Lee/ });
  expect(screen.queryByRole('button', { name: 'Lee C' })).toBeNull();
  await tab('Fielding');
  // The removal concerns batting alone, so the same player is still found among the fielders.
  expect(await screen.findByRole('button', { name: 'Lee C' })).toBeOnTheScreen();
});

test.each(['on another page', 'after another save'])(
  'who is to be removed is, and nobody else, if “Retry” is tapped %s',
  async (when) => {
    const { showStats, press, type, tab, isAt, players, stored } = await openGame();
    await showStats();
    await press(/^1 Kim/);
    await press('Remove Member from Stats');
    // The fault hits the removal, so Kim stays in the box score and "Retry" is offered.
    standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
    await press('OK');
    await screen.findByText('“Kim” was not deleted.');
    await tab('Lee');
    await type('H', '1');
    const buttons = ['Retry', 'DONE'];
    // The second run reverses the order: DONE first saves the hit and leaves the editor, and
    // "Retry" then works from the score page.
    for (const button of when === 'on another page' ? buttons : buttons.reverse()) {
      await press(button);
      if (button === 'DONE') await isAt('score');
    }
    // Both orders end alike. "Retry" has to remove Kim, although the second Lee's page was the one
    // last open.
    await waitFor(() => expect(players.ours.map((player) => stored(player)?.H)).toEqual([undefined, 0, 1]));
  },
);

test('who is to be removed still can be, once the editor was left and continued', async () => {
  const { showStats, press, type, tab, back, players, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await press('Remove Member from Stats');
  standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
  await press('OK');
  await screen.findByText('“Kim” was not deleted.');
  await tab('Lee');
  await type('H', '1');
  await back();
  // Continuing has to bring back the typed hit as well as the removal that is still to be done.
  await press('Continue');
  await tab('Lee');
  await screen.findByDisplayValue('1');
  // The second Lee's page is open at this point, yet the one to go is Kim.
  await press('Retry');
  await waitFor(() => expect(stored(players.ours[0]!)).toBeUndefined());
  await press('DONE');
  await waitFor(() => expect(players.ours.map((player) => stored(player)?.H)).toEqual([undefined, 0, 1]));
});

test('what is typed while somebody is being removed is stored for the player on whose page it was typed', async () => {
  const { showStats, press, type, tab, back, players, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await press('Remove Member from Stats');
  const release = standIn.holdNext(/PUT .*boxScoreBattings/);
  await press('OK');
  // The server has already removed Kim, while the app still waits for the reply.
  await waitFor(() => expect(stored(players.ours[0]!)).toBeUndefined());
  await back();
  await press(/^2 Lee/);
  // Waiting for Kim's tab to go makes sure that the editor has loaded the shorter list before
  // anything is typed.
  await waitFor(() => expect(screen.queryByRole('tab', { name: 'Kim' })).toBeNull());
  await tab('Lee');
  await type('H', '1');
  // The removal ends while the second Lee's page is open. Fields are bound to an index in the
  // form's list, so a row that goes must not shift the typed hit to another player.
  await act(async () => release());
  await press('DONE');
  await waitFor(() => expect(players.ours.map((player) => stored(player)?.H)).toEqual([undefined, 0, 1]));
});

test('what is typed for somebody while they are being removed is lost, which is told', async () => {
  const { showStats, press, type, back, players, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  await press('Remove Member from Stats');
  const release = standIn.holdNext(/PUT .*boxScoreBattings/);
  await press('OK');
  await waitFor(() => expect(stored(players.ours[0]!)).toBeUndefined());
  await back();
  // Holding this load keeps the newly opened editor from learning that Kim is gone, so a figure
  // can still be typed for him.
  const releaseLoad = standIn.holdNext(/GET .*score/);
  await press(/^1 Kim/);
  await type('H', '1');
  // Both replies arrive together: the end of the removal and the score without Kim.
  await act(async () => {
    release();
    releaseLoad();
  });
  await screen.findByText('The stats of Kim were not saved, because they have been removed from this game.');
  // What was lost is listed, so that it isn't gone without a trace. The list has the hit typed
  // during the removal, not the AB from before it.
  expect(screen.getByText('Kim: H 1')).toBeOnTheScreen();
});

test('what was typed for somebody whom another coach removes during a “Retry” for another player is told', async () => {
  const { showStats, press, type, back, actions, gameId, players, stored } = await openGame();
  await showStats();
  await press(/^2 Lee/);
  await type('AB', '4');
  standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
  await press('DONE');
  await screen.findByRole('button', { name: 'Retry' });
  await back();
  await press(/^1 Kim/);
  await type('H', '5');
  // The retry of Lee's figures is held, which leaves time for Kim to disappear while his hit is
  // typed but unsaved.
  const release = standIn.holdNext(/PUT .*boxScoreBattings/);
  await press('Retry');
  await waitFor(() => expect(stored(players.ours[1]!)).toMatchObject({ AB: 4 }));
  // Taking the lineup entry away is how another coach removes a player. The reload lets the app
  // notice it before the retry ends.
  store.remove('baseballLineups', { id: players.ours[0]! });
  await act(() => actions.reloadScore(gameId));
  await act(async () => release());
  await screen.findByText('Kim: H 5');
});

test('an editor that is opened during a save has what another coach has entered meanwhile, also if that save fails', async () => {
  const { leaveDuringSave, showStats, press, type, isAt, enter, players, stored } = await openGame();
  const [kim, lee] = [players.ours[0]!, players.ours[1]!];
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  const endSave = await leaveDuringSave();
  // Both figures come in after the editor was left, so the one opened next has to load them.
  enter(lee, { H: 2 });
  enter(kim, { R: 1 });
  await press(/^2 Lee/);
  await waitFor(() => expect(screen.getByLabelText('H')).toHaveDisplayValue('2'));
  // The save fails now, with the second editor open. Its rows must not fall back to what the first
  // editor knew.
  await endSave();
  await screen.findByText(/stats.* were not saved\.$/);
  expect(screen.getByLabelText('H')).toHaveDisplayValue('2');
  await press('DONE');
  await isAt('score');
  // The open editor has taken over the unsaved AB 4, so its DONE stores that together with what
  // the other coach entered.
  expect(stored(kim)).toMatchObject({ AB: 4, R: 1 });
  expect(stored(lee)).toMatchObject({ H: 2 });
});

test('a figure that was put back after the server has refused it leaves nothing to go on with', async () => {
  const { showStats, press, type, back } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  // The server answers this request and turns it down, so the figure is known not to be stored.
  standIn.refuseNext(/PUT .*boxScoreBattings/, 422);
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  // Clearing the field brings back the state before typing. With no difference left, there is
  // nothing to continue.
  await type('AB', '');
  await back();
  await screen.findByRole('button', { name: /^1 Kim/ });
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('stats whose reply was lost are no longer reported as unsaved after the next save', async () => {
  const { showStats, press, type, back, isAt } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  standIn.failNext(/PUT .*boxScoreBattings/, 'replyLost');
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  await back();
  await press(/^1 Kim/);
  // The loaded score shows that the 4 did arrive. The report of unsaved stats is out of date from
  // here on.
  await waitFor(() => expect(screen.getByLabelText('AB')).toHaveDisplayValue('4'));
  await type('R', '1');
  await press('DONE');
  await isAt('score');
  // The second save sends a different figure, R, and still has to clear the report about AB.
  await waitFor(() => expect(screen.queryByText(/stats.* were not saved\.$/)).toBeNull());
});

test('in an editor that is opened again during a save, its players are up to date, and what is put back counts', async () => {
  const { leaveDuringSave, showStats, press, type, tab, gameId, isAt, players, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  const endSave = await leaveDuringSave('replyLost');
  const { teamId } = store.get('events', gameId)!;
  // Ray joins the lineup while the save is open, so the editor opened next has to have a tab for
  // him.
  const ray = store.add('baseballLineups', { teamId, eventId: gameId, playerName: 'Ray', battingOrder: 4, ours: true });
  await press(/^2 Lee/);
  await tab('Ray');
  await type('AB', '3');
  await endSave();
  await screen.findByText(/stats.* were not saved\.$/);
  expect(stored(players.ours[0]!)).toMatchObject({ AB: 4 });
  await tab('Kim');
  // The 0 equals what Kim had at first, but the server has 4 by now, so it has to count as a
  // change.
  await type('AB', '0');
  await press('DONE');
  await isAt('score');
  expect([players.ours[0]!, ray.id].map((player) => stored(player)?.AB)).toEqual([0, 3]);
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test('a figure that is put back after a lost reply is saved', async () => {
  const { showStats, press, type, isAt, players, stored } = await openGame();
  const atBats = () => stored(players.ours[0]!)?.AB;
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  standIn.failNext(/PUT .*boxScoreBattings/, 'replyLost');
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  // The app was told of a failure, yet the figure is stored.
  expect(atBats()).toBe(4);
  // For the editor this is the value it started from. Comparing with that alone would send nothing
  // and leave the 4 on the server.
  await type('AB', '0');
  await press('DONE');
  await isAt('score');
  expect(atBats()).toBe(0);
});

test.each(['Retry', 'DONE', 'DONE after the game has loaded again'])(
  'whoever replaces what another coach has entered since is told, with %s',
  async (way) => {
    const { showStats, press, type, back, isAt, gameId, actions, enter, players, stored } = await openGame();
    await showStats();
    await press(/^1 Kim/);
    await type('AB', '4');
    await type('R', '1');
    standIn.failNext(/PUT .*boxScoreBattings/, 'replyLost');
    await press('DONE');
    await screen.findByText(/stats.* were not saved\.$/);
    // The other coach's AB differs from the typed 4, while R is the same. The message below
    // therefore names AB and not R.
    enter(players.ours[0]!, { AB: 3, R: 1 });
    if (way === 'Retry') await back();
    // In this run the app already knows the other coach's 3 before DONE is pressed. It still has
    // to tell of the replacement.
    if (way.includes('loaded again')) await act(() => actions.reloadScore(gameId));
    await press(way === 'Retry' ? way : 'DONE');
    await isAt('score');
    await screen.findByText(
      'AB 3 (Kim) and AB 4 (Kim) were entered, which made it AB 4 (Kim). Please check the score.',
    );
    expect(stored(players.ours[0]!)).toMatchObject({ AB: 4, R: 1 });
  },
);

test('another coach’s figures that a save without a reply has undone come back with "Retry"', async () => {
  // The app gives up on a request after 300 ms here, so the test doesn't have to wait long. The
  // cast is needed because the constant's type is the literal 30_000.
  const timeout = jest.replaceProperty(appConstants, 'TIMEOUT', 300 as 30_000);
  const { showStats, press, type, back, enter, players, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  // R 2 is entered between the app's read and its write, so the write doesn't contain it and
  // undoes it.
  standIn.afterNext(/GET .*score$/, () => enter(players.ours[0]!, { R: 2 }));
  let reconnect = () => {};
  standIn.failNext(/PUT .*boxScoreBattings/, 'replyLost');
  // With the line cut right after the write, the app can't look at what the server has now and
  // repair it at once.
  standIn.afterNext(/PUT .*boxScoreBattings/, () => {
    reconnect = standIn.cutLine();
  });
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  await back();
  // The line has to be back before "Retry", which then restores R 2 along with storing AB 4.
  reconnect();
  await press('Retry');
  await waitFor(() => expect(stored(players.ours[0]!)).toMatchObject({ AB: 4, R: 2 }));
  timeout.restore();
});

test('who has given up a figure isn’t told of another coach who enters the same', async () => {
  const { showStats, press, type, isAt, gameId, actions, enter, players } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  // This differs from the typed 4, so a save that succeeded would have had something to tell.
  enter(players.ours[0]!, { AB: 3 });
  standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  await press('Back');
  await isAt('score');
  // First comes a figure other than the one given up, then the same one. The reload after each
  // lets the app see it, and neither may be reported.
  for (const AB of [3, 4]) {
    enter(players.ours[0]!, { AB });
    await act(() => actions.reloadScore(gameId));
  }
  expect(screen.queryByText(/were entered, which made it/)).toBeNull();
});

test('of two saves that have failed the last one is sent again, and a coach alone is told of no other one', async () => {
  const { showStats, press, type, back, isAt, players, stored } = await openGame();
  await showStats();
  // Each round types a figure, lets its save fail and leaves, so two failed saves of the same
  // field are waiting: 4 and then 6.
  for (const figure of ['4', '6']) {
    await press(/^1 Kim/);
    await type('AB', figure);
    standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
    await press('DONE');
    await screen.findAllByText(/stats.* were not saved\.$/);
    await back();
    await isAt('score');
  }
  await press('Retry');
  await waitFor(() => expect(stored(players.ours[0]!)?.AB).toBe(6));
  // The 4 that was replaced is the coach's own, so it mustn't be taken for somebody else's.
  expect(screen.queryByText(/were entered, which made it/)).toBeNull();
});

test('a failed save of one figure is still offered once another one of the same player is saved', async () => {
  const { leaveDuringSave, showStats, press, type, isAt, players, stored } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB/RISP', '1');
  const endSave = await leaveDuringSave();
  await endSave();
  await screen.findByText(/stats.* were not saved\.$/);
  await press(/^1 Kim/);
  // Another field of the same player is saved in between. It doesn't replace AB/RISP, so the
  // failed save of that one has to stay.
  await type('AB', '4');
  await press('DONE');
  await isAt('score');
  await press('Retry');
  await waitFor(() => expect(stored(players.ours[0]!)).toMatchObject({ AB: 4, 'AB/RISP': 1 }));
});

test('removing a batter leaves what was typed for a pitcher', async () => {
  const { open, gameId, press, type, tab, back, isAt } = await openGame();
  await open('baseballAddStats', { gameId });
  await tab('Pitching');
  await press(/Kim/);
  // The figure for the pitcher is typed but not saved.
  await type('ER', '9');
  await back();
  await tab('Batting');
  await press(/^2 Lee/);
  await press('Remove Member from Stats');
  await press('OK');
  // The removal saves the batting stats and leads back to the list. Unsaved figures of another
  // kind have to outlast that.
  await isAt('baseballAddStats');
  await tab('Pitching');
  await press(/Kim/);
  await screen.findByDisplayValue('9');
});

test('a figure that failed to save is no longer offered once its editor was opened again and it was put back', async () => {
  const { leaveDuringSave, showStats, press, type, isAt, actions, gameId } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  const endSave = await leaveDuringSave();
  // The editor is opened again while the save is still open, so the failure reaches it with its
  // fields already in use.
  await press(/^1 Kim/);
  await endSave();
  await screen.findByText(/stats.* were not saved\.$/);
  await act(() => actions.reloadScore(gameId));
  // The server never got the 4 and still has 0. Typing 0 agrees with it, so the failed save has no
  // purpose any more.
  await type('AB', '0');
  await press('DONE');
  await isAt('score');
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test('an editor that was left during a failed save can be continued after another one: it has what the server has by then', async () => {
  const { leaveDuringSave, showStats, press, type, back, isAt, players, stored, user } = await openGame();
  // Resolves to a function that lets the save fail, so the caller decides when that happens.
  const failing = async (figure: string) => {
    await type('AB', figure);
    return leaveDuringSave();
  };
  await showStats();
  await press(/^1 Kim/);
  const failFirst = await failing('7');
  await press(/^1 Kim/);
  // R 1 is typed in a second editor while the save of AB 7 is open. This is the editor that is
  // continued later.
  await type('R', '1');
  await back();
  await failFirst();
  await press(/^1 Kim/);
  // The inner await types 5 and leaves during the save, and the outer one lets that save fail.
  await (await failing('5'))();
  await press('Continue');
  // Neither 7 nor 5 was stored, so the continued editor shows the server's 0.
  expect(await screen.findByLabelText('AB')).toHaveDisplayValue('0');
  await user.press(screen.getAllByRole('button', { name: 'Retry' })[0]!); // the newest
  // The retry succeeds while the editor is open, and its field has to follow. Otherwise DONE could
  // put the old 0 back.
  await waitFor(() => expect(screen.getByLabelText('AB')).toHaveDisplayValue('5'));
  await press('DONE');
  await isAt('score');
  expect(stored(players.ours[0]!)).toMatchObject({ AB: 5, R: 1 });
});

test('a failed save of the stats of somebody who is removed then is no longer offered', async () => {
  const { showStats, press, type, back, isAt } = await openGame();
  await showStats();
  await press(/^2 Lee/);
  await type('AB', '3');
  standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
  await press('DONE');
  await screen.findByText(/stats.* were not saved\.$/);
  await back();
  await press(/^2 Lee/);
  await press('Remove Member from Stats');
  await press('OK');
  await isAt('score');
  // The failed save was for the first Lee, who is gone now. Sending it again would have no player
  // to go to.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull());
});

test('a player who couldn’t be taken out of the stats still can be after "Finish Scoring"', async () => {
  const { open, gameId, press, back, isAt, players, stored, getState } = await openGame();
  await open('baseballScoreBoard', { gameId });
  await press('NEXT');
  await isAt('baseballAddStats');
  await press(/Kim/);
  await press('Remove Member from Stats');
  standIn.failNext(/PUT .*boxScoreBattings/, 'offline');
  await press('OK');
  await screen.findByText('“Kim” was not deleted.');
  // Two steps back lead from the editor over the list to the scoreboard, which has "Finish
  // Scoring".
  await back();
  await back();
  await press('Finish Scoring');
  // A single route left means that the steps of the entry are closed. The retry must not depend on
  // them.
  await waitFor(() => expect(getState().route.names).toHaveLength(1));
  await press('Retry');
  await waitFor(() => expect(stored(players.ours[0]!)).toBeUndefined());
});

test('a failed save of one player’s stats is still offered once those of another one are saved', async () => {
  const { leaveDuringSave, showStats, press, type, back, isAt, players, stored } = await openGame();
  await showStats();
  await press(/^2 Lee/);
  await type('AB', '3');
  await back();
  await press(/^1 Kim/);
  await type('AB', '4');
  const endSave = await leaveDuringSave();
  // This opens the editor with Lee's typed 3 while Kim's save is still open.
  await press('Continue');
  await endSave();
  await screen.findByText(/stats.* were not saved\.$/);
  await press('DONE');
  await isAt('score');
  // DONE has stored Lee's 3, and Kim's 4 is still waiting. The result has to contain both.
  await press('Retry');
  await waitFor(() => expect(players.ours.map((player) => stored(player)?.AB)).toEqual([4, 3, 0]));
});

test.each(['before DONE', 'while the editor loads again'])(
  'who is removed by somebody else %s loses what was typed for them, which is told',
  async (when) => {
    const { showStats, press, type, tab, gameId, isAt, actions, players, stored } = await openGame();
    await showStats();
    await press(/^1 Kim/);
    await type('AB', '4');
    // The second Lee's page opens, and this is the player who is removed below.
    await tab('Lee');
    await type('AB', '3');
    await type('HR', '1');
    store.remove('baseballLineups', { id: players.ours[2]! }); // the last "Lee"
    const message = 'The stats of Lee were not saved, because they have been removed from this game.';
    // In this run the loss is already told when the game loads again, before anything is saved.
    if (when !== 'before DONE') {
      await act(() => actions.reloadScore(gameId));
      await screen.findByText(message);
      // getByText throws when nothing matches, so it needs no expect around it.
      screen.getByText('Lee has been removed from these stats.'); // and no fields of another player
    }
    await press('DONE');
    await isAt('score');
    expect(stored(players.ours[0]!)).toMatchObject({ AB: 4 });
    // One message has to be left in either run: DONE must not repeat what the reload has told.
    expect(await screen.findAllByText(message)).toHaveLength(1);
    expect(screen.getByText('Lee: AB 3, HR 1')).toBeOnTheScreen();
  },
);

test('catchers have stats of their own, and a side without rows leads to its lineup', async () => {
  const { showStats, press, tab, isAt, back, getState } = await openGame({ theirs: [] });
  await showStats();
  // The opponent has no rows to edit, so the button offers to add players and leads to the lineup.
  await press(/^Add: /);
  await isAt('baseballOpponentLineupsPositions');
  await back();
  await tab('Fielding');
  await tab('Catching');
  // Of our players, Lee is at position 2, the catcher's, and Kim at 1. Kim therefore has no row in
  // this table.
  await screen.findByRole('button', { name: /^Lee/ });
  expect(screen.queryByRole('button', { name: /Kim/ })).toBeNull();
  await press(/^Edit: /);
  // SBATT is among the inputs of catchers and not among those of other fielders, although both use
  // the same editor screen.
  expect(await screen.findByLabelText('SBATT')).toBeOnTheScreen();
  expect(getState().route.names.at(-1)).toBe('baseballEditFieldingStats');
});

test('the editor of pitching stats leads back to them, also after a push has led to another score', async () => {
  const { showStats, press, tab, isAt, back } = await openGame();
  const { teamId, id: eventId } = store.rows('events').find(({ eventType }) => eventType === 'game')!;
  // Gives the push a score to open, so that a second score page comes to lie above the editor.
  const { id } = store.add('scores', { teamId, eventId, new: false });
  await showStats();
  await tab('Pitching');
  await press(/Kim/);
  // The ids are passed as strings, as the data of a push.
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'scores', id: `${id}` }));
  await isAt('score');
  // Going back has to reach the editor beneath, with the way to its own game intact.
  await back();
  await press('DONE');
  await isAt('score');
  expect(await screen.findByRole('tab', { name: 'Pitching' })).toBeSelected();
});

test('the stats that are entered stay in view while their game loads again, because another one was looked at', async () => {
  const { open, back, gameId } = await openGame();
  // The copy leaves out the id, so the store gives it a new one. The new game has no lineup, hence
  // no Kim in it.
  const { id: _, ...event } = store.get('events', gameId)!;
  const other = store.add('events', event);
  await open('baseballAddStats', { gameId });
  await screen.findByRole('button', { name: /Kim/ });
  await open('score', { gameId: other.id });
  await waitFor(() => expect(screen.queryByRole('button', { name: /Kim/ })).toBeNull());
  // While this request is held the server can't deliver the rows, so Kim has to come from what the
  // app has kept.
  const release = standIn.holdNext(/GET .*scores/);
  await back();
  await screen.findByRole('button', { name: /Kim/ });
  release();
});

test.each([
  ['the scoreboard', 'editBaseballScoreBoard', 'TOP 1ST: One more'],
  ['the recap', 'editRecap', undefined],
])('typed stats that were left can still be gone on with once %s was saved', async (_, form, change) => {
  // The third column names a button to press on the scoreboard. The recap has none, so text is
  // typed there instead.
  const { open, back, gameId, players, press, type, showStats, stored, enter, actions } = await openGame();
  await showStats();
  await press(/^1 Kim/);
  await type('AB', '4');
  await back();
  await open(form as 'editBaseballScoreBoard', { gameId });
  if (change) await press(change);
  else fireEvent.changeText(await screen.findByLabelText(/how the game went/), 'Close.');
  // Another scorer's hit and a reload come while the other form is open. Neither they nor SAVE may
  // drop the AB that was left behind.
  enter(players.ours[1]!, { H: 1 });
  await act(() => actions.reloadScore(gameId));
  await press('SAVE');
  // "Continue" takes up the stats again, and DONE then stores them.
  for (const name of ['Continue', 'DONE']) await press(name);
  await waitFor(() => expect(stored(players.ours[0]!)).toMatchObject({ AB: 4 }));
});
