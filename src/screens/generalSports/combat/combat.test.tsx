/*
 * Runs the whole app against a simulated server and plays through the combat sports screens as a
 * scorer would. Each test begins with openGame, which seeds one game, mounts the app and ends on
 * the game's score page, and then works with the helpers it returns. Results are read from the
 * card and the rows of bouts, and from the server's store where the saved record matters. The
 * store can also be changed directly, which stands for what other scorers do meanwhile. Network
 * faults have to be set up before the request that they should hit.
 */
import { act, screen, waitFor, within } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { startKeepScore } from '@/navigation/openers/startKeepScore';
import { buildDemoTeam } from '../../../../standin/demo/demoTeam';
import { smallTeams } from '../../../../standin/demo/smallTeams';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';

const { standIn } = globalThis;
const { store } = standIn;
const [KENDO, KARATE] = [3000, 3003];
const kendo = smallTeams.find(({ team }) => team.sportId === KENDO)!;

interface Options {
  /** The demo's match of three bouts (2-0, 0-1, 2-1), rather than a game with an empty score. */
  isPlayed?: boolean;
  /**
   * Another sport is given to the same team, so players and opponents keep their names while the
   * methods and the way points are shown change.
   */
  sportId?: number;
  /**
   * The account that signs in. The default one may also delete the event itself.
   */
  as?: string;
  /** Changes the server's data before the app starts. */
  prepare?: (eventId: number) => unknown;
}

/**
 * Leaves the played match with its team settings but without bouts, so a test can begin at the
 * first of three places.
 */
function removeBouts(eventId: number) {
  store.remove('matchups', { eventId });
  store.remove('points', { eventId });
}

/** Opens the team's one game from the Scores tab. */
async function openGame({ isPlayed, sportId = KENDO, as = 'kendo@example.com', prepare }: Options = {}) {
  // Just one event is seeded, so the first row of events below is the game under test.
  const events = [kendo.events[isPlayed ? 0 : 2]!];
  standIn.reset(
    (seeding, now) => void buildDemoTeam(seeding, now, { ...kendo, team: { ...kendo.team, sportId }, events }),
  );
  const { id: eventId, teamId } = store.rows('events')[0]!;
  if (!isPlayed) store.add('scores', { teamId, eventId, us: 0, opponent: 0 });
  // This has to come after the seeding, which would wipe the changes, and before the app is
  // mounted, so that its first requests already see them.
  prepare?.(eventId);
  await markGuidesSeen();
  const app = await mountApp({ as });
  // Waits for an enabled button and takes the last if several have the name. A button that stays
  // disabled therefore makes the test fail here.
  const press = async (name: string | RegExp, role = 'button') => {
    await app.user.press((await screen.findAllByRole(role, { name, disabled: false })).at(-1)!);
  };
  // Ends only when the row shows the choice. For the row /^Method/ and the text "Kote" it waits
  // for a button that matches /^Method ?K/, so a following SAVE can't run ahead of the form.
  const choose = async (row: RegExp, text: string) => {
    await press(row);
    await app.user.press((await screen.findAllByText(text)).at(-1)!);
    // A method's row shows only its first letter.
    await screen.findByRole('button', { name: new RegExp(`${row.source} ?${text[0]}`) });
  };
  const isOn = (name: string) => waitFor(() => expect(app.navigator.getCurrentRoutes().at(-1)?.name).toBe(name));
  const saved = () => waitFor(() => expect(app.getState().scoreEntry.saving).toEqual([]));
  const menu = async (item: string) => {
    await press('More actions');
    await app.user.press(await screen.findByText(item));
  };
  await press('Scores', 'tab');
  await press(/vs West River Dojo[^,]/);
  // The card is there once the score has loaded, so tests can start without waiting for it.
  await screen.findByHintText('Final Score');
  return {
    ...app,
    ...{ eventId, press, choose, isOn, saved, menu },
    // A side without a name keeps what the form suggests. This returns when the score page is
    // back, which may be before the bout is stored; tests that need it stored call saved as well.
    async addBout(player?: string, opponent?: string) {
      await press('Add Matchup');
      if (player) await choose(/^Player/, player);
      if (opponent) await choose(/^Opponent/, opponent);
      await press('SAVE');
      await isOn('score');
    },
    // Without a method the suggested one is kept. Unlike addBout, this also waits until nothing is
    // being saved.
    async addPoint(method?: string) {
      await press('Add Score');
      if (method) await choose(/^Method/, method);
      await press('SAVE');
      await isOn('combatSportsGeneralView');
      await saved();
    },
  };
}

type Element = ReturnType<typeof screen.getByText>;
/**
 * Joins the texts within an element in their order, so a whole row or card can be compared with
 * one string.
 */
const textOf = (element: Element) =>
  within(element)
    .queryAllByText(/./)
    .map(({ children }) => children.join(''))
    .join(' ');
/**
 * A single bout shows its points alone. A team match shows the bouts won and then the points:
 * bouts of 2-0, 0-1 and 2-1 read "2 - 1 4 - 2".
 */
const expectCard = (text: string) => waitFor(() => expect(textOf(screen.getByHintText('Final Score'))).toBe(text));
/**
 * A row reads our fighter, our points, the bout's title, the opponent and their points. Called
 * without rows, it expects that no bout is listed.
 */
const expectBouts = (...rows: string[]) =>
  waitFor(() =>
    expect(
      screen.queryAllByRole('button', { name: /Details/ }).map((row) => textOf(row).replace(' Details', '')),
    ).toEqual(rows),
  );
const settingsOf = (eventId: number) => store.find('gameSettings', { eventId });
const memberId = (name: string) => store.find('members', { name })!.id;

test('a team match of five bouts is level, and the deciding bout wins it', async () => {
  const { press, choose, user, back, addBout, addPoint, saved, eventId } = await openGame();
  await press(/^Competition Type/);
  await choose(/^Competition Type/, 'Team');
  // The switch to a team match has filled in the default size.
  expect(screen.getByLabelText('Num of Players')).toHaveDisplayValue('5');
  await user.press(screen.getByRole('switch', { name: 'Extra Period' }));
  await press('SAVE');
  await expectCard('0 - 0 0 - 0');

  await addBout('Sho Murata', 'Jun Oda');
  await addBout('Ian Frost', 'Max Keller');
  // These bouts have no fighters and just use up the regular places, so that the next bout to be
  // added is the extra one.
  for (let bout = 3; bout <= 5; bout++) await addBout();
  await saved();
  await press(/Ian Frost.*Details/);
  await addPoint('Kote');
  await addPoint(); // with the same method, and in the same bout although the score was reloaded
  // The tab and the switch lead to the opponent's side of bout 1 without going back to the list,
  // so the next point must land there and not in bout 2.
  await press('1', 'tab');
  await press('Switch Team');
  await screen.findByText('West River Dojo');
  await addPoint('Men');
  await back();
  // Bout 1 is lost 0 to 1 and bout 2 is won 2 to 0, which makes one bout each and 2 to 1 in
  // points.
  await expectCard('1 - 1 2 - 1');

  // The sixth bout, after five regular ones, is the extra period.
  await addBout('Dae Park', 'Ravi Nair');
  await press(/Extra Period.*Details/);
  await press('Switch Team');
  await addPoint('Do');
  await back();
  // In kendo each point is shown as the first letter of its method. Bouts without fighters are
  // left with their number.
  await expectBouts(
    'Sho Murata 1 Jun Oda M',
    'Ian Frost K K 2 Max Keller',
    '3',
    '4',
    '5',
    'Dae Park D Extra Period Ravi Nair',
  );
  // The extra bout raises the bouts won to 2 to 1 but not the points, which stay at 2 to 1. Its
  // own point is shown apart as "1 E 0".
  await expectCard('2 - 1 2 - 1 1 E 0');
  expect(screen.queryByRole('button', { name: 'Add Matchup' })).toBeNull();
  // Only the place after the regular five may be stored as the extra period.
  expect(store.where('matchups', { eventId }).map((bout) => [bout.period, bout.extraPeriod])).toEqual(
    [1, 2, 3, 4, 5, 6].map((period) => [period, period === 6]),
  );
  // Listed in the order of entry, not by bout. The opponent's point names its scorer in
  // opponentPlayerId and has 0 as our player.
  expect(store.where('points', { eventId })).toMatchObject([
    { period: 2, player: memberId('Ian Frost'), opponentId: 0, point: 1 },
    { period: 2 },
    { period: 1, player: 0, opponentPlayerId: store.find('opponentMembers', { name: 'Jun Oda' })!.id },
    { period: 6, player: memberId('Dae Park') },
  ]);
  await back();
  await screen.findByRole('button', { name: /vs West River Dojo.*Kendo ?2.*Dojo ?1/ });
}, 60_000);

test('a link to a score leaves the bout and the side on show in the page beneath', async () => {
  const { press, open, back, isOn, eventId } = await openGame({ isPlayed: true });
  await press(/Sho Murata.*Details/);
  // Bout 3 and the opponent's side are what the page beneath has to remember.
  await press('3', 'tab');
  await press('Switch Team');
  // Opens a second score page above the bout. Another bout is opened from there and its side
  // switched, so state shared by both pages would show up below.
  await open('score', { gameId: eventId });
  await press(/Ian Frost.*Details/);
  await press('Switch Team');
  // The first step back leaves the second bout, the next one the linked score page.
  await back();
  await back();
  await isOn('combatSportsGeneralView');
  await screen.findByRole('button', { name: /^Ravi Nair/ });
  expect(screen.getByRole('tab', { name: '3' })).toBeSelected();
});

test('in a single bout a point is searched, corrected and deleted, and a player is replaced', async () => {
  const { press, choose, user, back, addBout, isOn, eventId } = await openGame({ sportId: KARATE });
  await addBout('Sho Murata', 'Jun Oda');
  // Karate shows totals instead of letters, so a bout without points reads 0 on both sides.
  await expectBouts('Sho Murata 0 Individual Jun Oda 0');
  // The single bout has taken the only place.
  expect(screen.queryByRole('button', { name: 'Add Matchup' })).toBeNull();
  await press(/Details/);
  await press('Add Score');
  await choose(/^Method/, 'Yuko'); // counted in bulk
  // The count starts at 1, which is the lower limit here, so one less changes nothing and one more
  // makes it 2.
  for (const step of ['One less', 'One more']) await press(`Points: ${step}`);
  await press('SAVE');
  await isOn('combatSportsGeneralView');
  await press('Add Score');
  // With a single bout there is no position to choose.
  expect(screen.queryByText('Position')).toBeNull();
  await choose(/^Player/, 'Dae Park');
  await press(/^Method/);
  // The capitals check that the search ignores case.
  await user.type(await screen.findByPlaceholderText('Enter score method name...'), 'IPP');
  expect(screen.queryByRole('button', { name: /Senshu/ })).toBeNull();
  await press(/Ippon/);
  await press('SAVE');

  // An edit keeps a scorer who isn't the bout's player. Given to the opponent, the point is their fighter's.
  await press(/^Dae Park/);
  await screen.findByText('Ippon: 3');
  await press('Edit');
  await screen.findByRole('button', { name: /^Player.*Dae Park/ });
  // The saved point has no scorer on the other side, so the edit form must already suggest the
  // bout's opponent.
  await user.press(screen.getByRole('switch', { name: 'Opponent' }));
  await press('SAVE');
  await isOn('combatSportsGeneralView');
  await press('Edit Matchup');
  await choose(/^Player/, 'Ian Frost');
  await press('SAVE');
  await isOn('combatSportsGeneralView');
  await back();
  // The bulk entry's 2 points stay with our side although its fighter was replaced, and the
  // Ippon's 3 have moved to the opponent.
  await expectBouts('Ian Frost 2 Individual Jun Oda 3');
  await expectCard('2 - 3');

  await press(/Details/);
  await press('Switch Team');
  await press(/^Jun Oda.*Ippon/);
  await press('Delete');
  await screen.findByText('Are you sure you want to delete this Score?');
  await press('OK');
  await isOn('combatSportsGeneralView');
  await back();
  await expectCard('2 - 0');
  // The 2 points that are left were entered in bulk and are one stored entry.
  expect(store.where('points', { eventId })).toHaveLength(1);
}, 60_000);

test('a single bout is fought by whoever has taken the place of its player in the game', async () => {
  await openGame({
    prepare(eventId) {
      const { teamId } = store.get('events', eventId)!;
      // The stored bout still names a player who is then taken out of the game. The only one left
      // must be shown in that place.
      store.add('matchups', { teamId, eventId, period: 1, player: memberId('Sho Murata') });
      store.remove('players', { eventId });
      store.add('players', { teamId, eventId, player: memberId('Ian Frost') });
    },
  });
  await expectBouts('Ian Frost Individual');
});

test('settings that reset the bouts ask first, and edits that were not saved are dropped', async () => {
  const { menu, press, choose, user, back, isOn, eventId } = await openGame({ isPlayed: true });
  const warning = /scores will be reset/;
  const typePlayers = async (text: string) => {
    await user.clear(await screen.findByLabelText('Num of Players'));
    await user.type(screen.getByLabelText('Num of Players'), text);
  };
  await expectCard('2 - 1 4 - 2');
  await menu('Edit Score Settings');
  // A number below the three bouts already entered would lose some of them, so saving has to ask.
  await typePlayers('-2.');
  await press('SAVE');
  await screen.findByText(warning);
  await press('Cancel');
  await waitFor(() => expect(screen.queryByText(warning)).toBeNull());
  await back();

  await menu('Edit Score Settings');
  // The form is filled anew when it is opened again, so it shows the stored 3 and not what was
  // typed before.
  expect(await screen.findByLabelText('Num of Players')).toHaveDisplayValue('3');
  // Four places hold the three bouts, so this time no question comes. The failed request is sent
  // again by the retry, with the same edits.
  await typePlayers('4');
  await choose(/^Team Competition Type/, 'Tournament');
  standIn.failNext(/PUT .*gameSettings/, 'offline');
  await press('SAVE');
  await press(/^retry$/i);
  // With three bouts in four places there is one left to add.
  await screen.findByRole('button', { name: 'Add Matchup' });
  expect(settingsOf(eventId)).toMatchObject({ playerNum: 4, teamCompetition: 'tournament' });
  expect(screen.getAllByRole('button', { name: /Details/ })).toHaveLength(3);

  await menu('Edit Score Settings');
  // A single bout can't keep a team match's bouts, so the question comes again, and this time it
  // is accepted.
  await choose(/^Competition Type/, 'Individual');
  expect(screen.queryByLabelText('Num of Players')).toBeNull();
  await press('SAVE');
  await press('OK');
  await isOn('score');
  await expectBouts();
  await expectCard('0 - 0');
  // The tournament and the four players are gone as well, because the whole form was replaced and
  // not just its competition.
  expect(settingsOf(eventId)).toMatchObject({ competition: 'individual', teamCompetition: 'matchup', playerNum: 1 });
}, 60_000);

test('settings don’t reset the bouts that another scorer has entered meanwhile, nor mix with theirs', async () => {
  // Five places leave room for the bout that the other scorer adds below.
  const prepare = (eventId: number) => store.update('gameSettings', settingsOf(eventId)!, { playerNum: 5 });
  const { menu, press, choose, user, eventId } = await openGame({ isPlayed: true, prepare });
  const path = `teams/${store.get('events', eventId)!.teamId}/events/${eventId}`;
  await menu('Edit Score Settings');
  await user.clear(await screen.findByLabelText('Num of Players'));
  // Three places are enough for the three bouts that the app knows, so it has no reason to ask.
  await user.type(screen.getByLabelText('Num of Players'), '3');
  // The fourth bout arrives while the form is open. The app hasn't seen it, so the server has to
  // refuse the smaller number.
  await standIn.as('sal@example.com', 'POST', `${path}/matchups`, { period: 4, player: memberId('Dae Park') });
  await press('SAVE');
  await screen.findByText('Bouts have been entered since then. They would be lost.');
  expect(store.where('matchups', { eventId })).toHaveLength(4);
  await press('Edit');
  await choose(/^Competition Type/, 'Individual');
  // The other scorer turns on the extra period while this form is open. The settings saved next
  // must be this form's alone, so it ends up off.
  await standIn.as('sal@example.com', 'PUT', `${path}/gameSettings`, { ...settingsOf(eventId), extraPeriod: true });
  await press('SAVE');
  await press('OK');
  await expectBouts();
  expect(settingsOf(eventId)).toMatchObject({ competition: 'individual', playerNum: 1, extraPeriod: false });
});

test('no point is stored for a bout that the game doesn’t have', async () => {
  const { press, choose, eventId, saved } = await openGame({ isPlayed: true });
  const { teamId } = store.get('events', eventId)!;
  const bouts = store.where('matchups', { eventId });
  await press(/Dae Park.*Details/);
  await press('Add Score');
  // Removed on the server only, so the form still offers position 2.
  store.remove('matchups', { eventId, period: 2 });
  await choose(/^Position/, '2');
  await press('SAVE');
  await screen.findByText('The game has no such bout. Add it first.');
  // The one point is the demo's own from bout 2. A second would mean that the refused point was
  // stored.
  expect(store.where('points', { eventId, period: 2 })).toHaveLength(1);
  // With the bout back in its place, the same entry can be opened from the notice and saved
  // without typing it again.
  store.add('matchups', { teamId, eventId, period: 2, player: bouts[1]!.player });
  await press('Edit');
  await press('SAVE');
  await saved();
  expect(store.where('points', { eventId, period: 2 })).toHaveLength(2);
});

test('a page that is open follows another scorer who makes it a team match', async () => {
  // Polls every 50 ms, so that the other scorer's changes arrive within the time a test waits. The
  // cast is needed because the constant's type is its literal value.
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { eventId, press } = await openGame();
  await screen.findByRole('button', { name: /^Competition Type/ });
  const { teamId } = store.get('events', eventId)!;
  // Written straight to the store, so the page can learn of it only by polling.
  store.add('gameSettings', { teamId, eventId, competition: 'team', teamCompetition: 'matchup', playerNum: 3 });
  for (const period of [1, 2]) store.add('matchups', { teamId, eventId, period });
  await expectBouts('1', '2');
  // Two bouts in three places leave one to add, which shows that the new settings have arrived
  // too.
  await screen.findByRole('button', { name: 'Add Matchup' });
  await press(/^2.*Details/);
  await screen.findByRole('button', { name: 'Add Score' });
  // The page of bout 2 is open at this point and has to say that its entry is gone.
  store.remove('matchups', { eventId });
  await screen.findByText('This entry has been deleted.');
  interval.restore();
});

test('the page of a bout shows the new score that another scorer begins after deleting the old one', async () => {
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
  const { eventId, press } = await openGame({ isPlayed: true });
  const { teamId } = store.get('events', eventId)!;
  const path = `teams/${teamId}/events/${eventId}`;
  await press(/Ian Frost.*Details/);
  await screen.findByRole('button', { name: 'Add Score' });
  // The request goes past the app, as if it came from another device.
  await standIn.as('kendo@example.com', 'DELETE', `${path}/score`);
  const notice = await screen.findByText('This game’s score has been deleted.');
  // At 50 ms this leaves time for several polls. The element found before must still be on the
  // screen, so a notice that was removed and drawn again would fail.
  await act(() => new Promise((done) => setTimeout(done, 200)));
  expect(notice).toBeOnTheScreen(); // without blinking
  // Asking for the score is what begins a new one here.
  await standIn.as('kendo@example.com', 'GET', `${path}/score`);
  await screen.findByRole('button', { name: 'Show Score' });
  // The new score gets a bout of its own, and the page must move on to it instead of staying with
  // the deleted one.
  await standIn.as('kendo@example.com', 'POST', `${path}/matchups`, { period: 1, player: memberId('Dae Park') });
  await screen.findByText('Dae Park');
  expect(screen.queryByText(/has been deleted/)).toBeNull();
  interval.restore();
});

test('the only bout, which another scorer has entered meanwhile, is not overwritten but shown', async () => {
  const { addBout, eventId } = await openGame();
  const { teamId } = store.get('events', eventId)!;
  // Added behind the app's back, so it still takes the single place for free.
  store.add('matchups', { teamId, eventId, period: 1, player: memberId('Ian Frost') });
  await addBout('Sho Murata');
  await screen.findByText('This bout has already been entered.');
  // The other scorer's bout is listed, and the one entered here has not replaced it.
  await expectBouts('Ian Frost Individual');
});

describe('on a bad network', () => {
  test('a bout is not offered again while it is being saved, and is stored once if its reply is lost', async () => {
    const { addBout, saved, eventId } = await openGame();
    // The delay gives the test time to see the disabled button before the failure is reported.
    standIn.slowNext(/POST .*matchups/, 600);
    standIn.failNext(/POST .*matchups/, 'replyLost', /GET .*score$/);
    await addBout('Sho Murata');
    // One place is left and one entry is being saved, so there is nothing to offer until the
    // outcome is known.
    expect(screen.getByRole('button', { name: 'Add Matchup' })).toBeDisabled();
    await screen.findByText('“Matchup · Sho Murata” was not saved.');
    // The first bout did arrive although its reply was lost. Entering the bout again must
    // therefore replace it rather than collide with it.
    await addBout('Ian Frost');
    await saved();
    await expectBouts('Ian Frost Individual');
    expect(store.where('matchups', { eventId })).toHaveLength(1);
    // The notice about the first attempt has to go as well, or its retry would bring the old
    // fighter back.
    await waitFor(() => expect(screen.queryByText(/was not saved/)).toBeNull());
  });

  test.each([false, true])(
    'all bouts of a team match that were entered without a connection are stored in their places; it was made one there too: %s',
    async (isNew) => {
      const { addBout, press, choose, saved, user } = await openGame();
      const makeTeamMatch = async () => {
        await press(/^Competition Type/);
        await choose(/^Competition Type/, 'Team');
        await press('SAVE');
      };
      if (!isNew) await makeTeamMatch();
      // Requests still under way would fail with the cut line too and add notices that the test
      // doesn't expect.
      await untilQuiet();
      const reconnect = standIn.cutLine();
      // In this case the settings wait for the connection as well, and the second bout gets its
      // place from settings that only the app knows.
      if (isNew) await makeTeamMatch();
      for (const name of ['Sho Murata', 'Ian Frost']) {
        await addBout(name);
        await screen.findByText(`“Matchup · ${name}” was not saved.`);
      }
      reconnect();
      // Three entries wait if the settings were changed offline, otherwise the two bouts.
      for (const _ of isNew ? ['settings', 1, 2] : [1, 2]) {
        const newestFirst = await screen.findAllByRole('button', { name: 'Retry' });
        // The settings were entered first and must arrive first, as the second bout has no place
        // without them, so that case goes from the oldest on. The other case starts with the
        // newest, to show that the places don't depend on the order of sending.
        await user.press(newestFirst.at(isNew ? -1 : 0)!);
        await untilQuiet();
      }
      await saved();
      // The bouts stand in the order in which they were entered, whichever was sent first.
      await expectBouts('Sho Murata 1', 'Ian Frost 2');
    },
  );

  test('a bout that had to move to the next place, and lost its reply, is stored once if it is entered again', async () => {
    const { addBout, saved, eventId } = await openGame({ isPlayed: true, prepare: removeBouts });
    await untilQuiet();
    // Takes the first place without the app knowing, so the bout entered next has to move to the
    // second.
    store.add('matchups', { teamId: store.get('events', eventId)!.teamId, eventId, period: 1 });
    standIn.failNext(/POST .*matchups/, 'replyLost', /GET .*score$/);
    await addBout('Sho Murata');
    await screen.findByText('Retry');
    // The first attempt is already stored in place 2. The same bout entered again must be
    // recognised there, not put into place 3.
    await addBout('Sho Murata');
    await saved();
    await expectBouts('1', 'Sho Murata 2');
  });

  test('the next bout of a team match can be entered while one is being saved', async () => {
    const { addBout } = await openGame({ isPlayed: true, prepare: removeBouts });
    // Holds the request back until release is called, so the first bout is surely still being
    // saved when the second is entered.
    const release = standIn.holdNext(/POST .*matchups/);
    await addBout('Sho Murata');
    // Three places are free and one entry is being saved, so the button must still be enabled.
    await addBout('Ian Frost');
    await act(async () => release());
    await expectBouts('Sho Murata 1', 'Ian Frost 2');
  });

  test('of the only bout, which was entered twice without a connection, the last one is stored', async () => {
    const { addBout, press, saved } = await openGame();
    await untilQuiet();
    const reconnect = standIn.cutLine();
    for (const name of ['Sho Murata', 'Ian Frost']) {
      await addBout(name);
      await screen.findByText(`“Matchup · ${name}” was not saved.`);
    }
    // The second entry takes the place of the first, which leaves a single Retry for the press
    // below.
    expect(screen.queryByText('“Matchup · Sho Murata” was not saved.')).toBeNull();
    reconnect();
    await press('Retry');
    await saved();
    await expectBouts('Ian Frost Individual');
  });

  test('of the only bout, which was entered again while the first waited for its turn, the last one is stored', async () => {
    const { addBout, back, press, saved } = await openGame();
    await untilQuiet();
    // The bout is entered while a request for the score is held, and stays in the queue until
    // release.
    const release = standIn.holdNext(/GET .*score$/);
    await addBout('Sho Murata');
    // Opening the page again gives the button a fresh state, so the bout can be entered a second
    // time although the first is still waiting.
    await back();
    await press(/vs West River Dojo[^,]/);
    await addBout('Ian Frost');
    await act(async () => release());
    await saved();
    await expectBouts('Ian Frost Individual');
  });

  test('a bout that has arrived without a reply is not added again once it was corrected', async () => {
    // Five places leave two free after the demo's three bouts.
    const prepare = (eventId: number) => store.update('gameSettings', settingsOf(eventId)!, { playerNum: 5 });
    const { addBout, press, choose, saved, actions, eventId } = await openGame({ isPlayed: true, prepare });
    standIn.failNext(/POST .*matchups/, 'replyLost', /GET .*score$/);
    await addBout('Sho Murata');
    await screen.findByText('Retry');
    // The reload shows the bout that had arrived, so it can be corrected while its notice still
    // offers a retry.
    await act(() => actions.reloadScore(eventId));
    await press(/4.*Details/);
    await press('Edit Matchup');
    await choose(/^Opponent/, 'Max Keller');
    await press('SAVE');
    await saved();
    // The stored bout now has an opponent and differs from what was sent first. The retry must
    // still recognise it.
    await press('Retry');
    await saved();
    // The demo's three bouts and the one added, with no second copy.
    expect(store.where('matchups', { eventId })).toHaveLength(4);
  });

  test("the retry of the opponent's point doesn't count it twice", async () => {
    const { press, addPoint, saved, back } = await openGame({ isPlayed: true });
    await press(/Dae Park.*Details/);
    await press('Switch Team');
    // The reloads that follow are made to fail too, so the app can't find out by itself that the
    // point has arrived.
    standIn.failNext(/POST .*points/, 'replyLost', /GET .*score$/, /GET .*score$/);
    await addPoint();
    await press(/^retry$/i);
    await saved();
    await back();
    // The point makes bout 3 level at 2 to 2, so one bout each is left, and the points go from 4-2
    // to 4-3. Counted twice, the bout would be lost.
    await expectCard('1 - 1 4 - 3');
  });

  test('a saved point that could not be reloaded is not just missing from its bout', async () => {
    const { press, addPoint } = await openGame({ isPlayed: true });
    await press(/Ian Frost.*Details/);
    // The point itself is saved, and it is the loading of the score afterwards that fails.
    standIn.failNext(/GET .*\/score$/, 'offline', /GET .*\/score$/);
    await addPoint();
    await press('Retry');
    // Our side had no point in this bout before, so the M can only be the new one.
    await screen.findByRole('button', { name: /^Ian Frost ?M$/ });
  });

  test('bouts get their names once the players can be loaded', async () => {
    // Set up before the app starts, so it hits the first loading of the opponent's players.
    const prepare = () => standIn.failNext(/GET .*opponentPlayers/, 'offline');
    const { press } = await openGame({ isPlayed: true, prepare });
    await press(/^retry$/i);
    // Both names are checked, as a row needs the players of both sides.
    await screen.findByRole('button', { name: /Ian Frost.*Max Keller/ });
  });
});

test('an entry that is worth nothing decides a level bout, and needs a scorer if the game names no opposing team', async () => {
  // With 0 the game names no opposing team, so a point of the other side can be told only by its
  // scorer.
  const prepare = (id: number) => store.update('events', store.get('events', id)!, { opponentId: 0 });
  const app = await openGame({ sportId: KARATE, prepare });
  const { press, choose, user, back, addBout, addPoint, eventId } = app;
  await press(/^Competition Type/);
  await choose(/^Competition Type/, 'Team');
  await user.clear(screen.getByLabelText('Num of Players')); // counts as one
  await user.press(screen.getByRole('switch', { name: 'Extra Period' }));
  await press('SAVE');
  await expectCard('0 - 0 0 - 0');
  // Stored as 0, although the game has one regular bout.
  expect(settingsOf(eventId)).toMatchObject({ playerNum: 0 });
  await addBout('Sho Murata');
  await press(/Details/);
  await press('Switch Team');
  await press('Add Score');
  await press('SAVE');
  // Nothing else would mark the point as the opponent's, so it can't be saved without a player.
  await screen.findByText('Choose the opponent’s player first.');
  await press('OK');
  await back();
  await press('Switch Team');
  await addPoint('Senshu');
  await screen.findByRole('button', { name: /^Sho Murata ?Senshu/ });
  await back();
  // Senshu adds no points, yet it wins the bout that is otherwise level at 0.
  await expectCard('1 - 0 0 - 0');
}, 60_000);

test('a point whose method has been removed can be moved to another bout, and keeps its value', async () => {
  // The point has a method that the score setting doesn't list, and no scorer.
  const prepare = (eventId: number) =>
    store.add('points', {
      eventId,
      teamId: store.get('events', eventId)!.teamId,
      period: 2,
      scoreMethod: 7,
      point: 4,
      success: true,
    });
  const { press, choose, isOn } = await openGame({ isPlayed: true, prepare });
  await press(/Ian Frost.*Details/);
  await press(/^Unspecified/);
  // The edit form takes name and value from the entry itself, and suggests the fighter of bout 2
  // as the missing scorer.
  await press('Edit');
  await choose(/^Position/, '3');
  await press('SAVE');
  await isOn('combatSportsGeneralView');
  // The page follows the point to the bout it was moved to.
  await screen.findByRole('tab', { name: '3', selected: true });
  // The value of 4 is kept. The scorer is still the fighter of bout 2, since moving the point
  // doesn't replace a scorer already in the form.
  expect(store.find('points', { scoreMethod: 7 })).toMatchObject({
    period: 3,
    point: 4,
    player: memberId('Ian Frost'),
  });
});

test('a member enters the final score, and may delete the score but not the game', async () => {
  const { user, press, menu, isOn, navigator, eventId } = await openGame({ as: 'sal@example.com' });
  // Kept for comparison: entering the final score must neither leave a page behind nor close one.
  const routes = navigator.getCurrentRoutes();
  await user.press(screen.getByHintText('Final Score'));
  // The first of the two fields is ours.
  await user.type((await screen.findAllByPlaceholderText('0'))[0]!, '3');
  await press('SAVE');
  await expectCard('3 - 0');
  expect(navigator.getCurrentRoutes()).toEqual(routes);
  await user.press(screen.getByHintText('Final Score'));
  await press('Keep Detailed Score');
  await isOn('score');
  expect(navigator.getCurrentRoutes()).toEqual(routes);

  await menu('Delete Score');
  await screen.findByText('Are you sure you want to delete the score?');
  await press('OK');
  await isOn('scores');
  await waitFor(() => expect(store.find('scores', { eventId })).toBeUndefined());
  // Deleting the score leaves the event in place.
  expect(store.get('events', eventId)).toBeDefined();
});

test('an administrator edits the game, which keeps its players and bouts, and deletes it with its score', async () => {
  const { press, menu, isOn, eventId } = await openGame({ isPlayed: true });
  await menu('Edit Game Details');
  // The form must have its players before it is saved, as this test checks that they survive.
  await screen.findByRole('button', { name: /^Players.*Sho Murata/ });
  await press('SAVE');
  await isOn('score');
  // The bouts and points are the same as before the edit.
  await expectBouts('Sho Murata D M 1 Jun Oda', 'Ian Frost 2 Max Keller M', 'Dae Park M M 3 Ravi Nair K');
  await menu('Delete Score');
  // This choice removes the event together with its score, so the store must lose its row.
  await press('Delete Event with the Score');
  await isOn('scores');
  await waitFor(() => expect(store.get('events', eventId)).toBeUndefined());
});

test("the wizard's score step takes bouts and the final score, and stays open", async () => {
  const app = await openGame({ isPlayed: true });
  const { press, user, isOn, back } = app;
  // The wizard is started from the list of scores, not from the game's page.
  await back();
  await act(async () => startKeepScore(app));
  // Six steps lead to the seventh, which is the score. One player of each side is picked on the
  // way, in steps 3 and 4.
  for (let step = 1; step < 7; step++) {
    await screen.findByText(`Add Score (${step}/9)`);
    // NEXT is pressed only after the step has loaded.
    await waitFor(() => expect(screen.queryByLabelText('Loading')).toBeNull());
    if (step === 3) await press(/^Tim Novak/);
    if (step === 4) await press(/^Ben Ames/);
    await press('NEXT');
  }
  await press('Add Matchup');
  // Saved without choosing anybody: the only player of each side is already in the form.
  await press('SAVE');
  await expectBouts('Tim Novak Individual Ben Ames');
  await press(/^Competition Type/);
  await app.choose(/^Competition Type/, 'Team');
  await press('SAVE');
  // The bout survives the change to a team match, and its title turns from Individual into its
  // number.
  await expectBouts('Tim Novak 1 Ben Ames');
  await screen.findByRole('button', { name: 'Add Matchup' });
  expect(screen.getAllByText('Ben Ames')).toHaveLength(2); // on the card and in the bout
  // The progress still stands at step 7, and there is one such indicator.
  expect(screen.container.queryAll(({ props }) => props['aria-valuenow'] === 7)).toHaveLength(1);
  await user.press(screen.getByHintText('Final Score'));
  // The second field is the opponent's.
  await user.type((await screen.findAllByPlaceholderText('0'))[1]!, '2');
  await press('SAVE');
  // In a team match the final score stands for bouts won, so the points after it stay at 0.
  await expectCard('0 - 2 0 - 0');
  // Saving the final score must not close the wizard.
  await isOn('individualSportsKeepScore');
}, 60_000);
