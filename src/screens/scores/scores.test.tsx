/*
 * Drives the whole app through its scores pages and checks what is on screen, in the app's state
 * and in the server's rows. Each test starts from rows in which games already over have a score
 * and later ones do not. Rows that the first load should bring are added before `openScores`
 * mounts the app. After that, a change to the rows needs an action of the app to fetch it. Refused
 * requests and a cut line stand for the failures.
 */
import { act, screen, waitFor, within } from '@testing-library/react-native';
import type { ScoreListItem } from '@/api/records';
import { storage } from '@/api/storage';
import { colorsOf } from '@/theme/theme';
import { mountApp } from '../../../test/app';
import { markGuidesSeen } from '../../../test/markGuidesSeen';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * In milliseconds: 24 × 60 × 60 × 1000.
 */
const DAY = 86_400_000;

/** Adds a game that was played `daysAgo`. With `us` it has a score. */
function addGame(daysAgo: number, fields: object = {}, us?: number) {
  const teamId = store.rows('teams')[0]!.id;
  // Start and end are the same moment in the past, so the game is over. `fields` is spread last
  // below and can replace any of the defaults.
  const at = new Date(Date.now() - daysAgo * DAY).toISOString();
  const game = store.add('events', {
    teamId,
    eventType: 'game',
    title: 'Friendly',
    startsAt: at,
    endsAt: at,
    ...fields,
  });
  // Compared with `undefined`, so that a score of 0 is still added.
  if (us !== undefined) store.add('scores', { teamId, eventId: game.id, us, opponent: 0 });
  return game;
}

beforeEach(() => {
  // The next game can be scored from the day before, which may be today.
  const later = new Date(Date.now() + 2 * DAY).toISOString();
  // Runs before a test adds its own games, so a game from `addGame` without `us` stays without a
  // score and is the one on offer in the tests below.
  for (const game of store.rows('events').filter((it) => it.eventType === 'game'))
    if (Date.parse(game.endsAt) > Date.now()) store.update('events', game, { startsAt: later, endsAt: later });
    else store.add('scores', { teamId: game.teamId, eventId: game.id, us: 5, opponent: 3 });
});

async function openScores() {
  // Has to come before the mount, so that the app starts with the guides already marked.
  await markGuidesSeen();
  const app = await mountApp();
  await app.user.press(screen.getByRole('tab', { name: 'Scores' }));
  return app;
}

test('seasons are tabs; a card opens its game, and a chip its tournament', async () => {
  // This game ends up under 'Others' at the end of the test. It has no opponent, hence TBD, and
  // its 17 stands right after the team's name, Comets.
  addGame(400, {}, 17);
  const { press, back, getState } = await openScores();
  // A card's name begins with a digit and a tournament's chip is matched by its whole name, so the
  // patterns tell them apart although cards may contain the tournament's name too.
  await press(/^\d.*Hill Bears/);
  const game = store.find('events', { title: 'League game: Hill Bears' })!;
  await waitFor(() => expect(getState().score.data?.gameId).toBe(game.id));
  await back();

  await press(/^Rose Cup$/);
  await screen.findByRole('heading', { name: 'Rose Cup' });
  expect(await screen.findByRole('button', { name: /^\d.*Old Mill Nine/ })).not.toHaveTextContent(/Rose Cup/);
  expect(screen.queryByText('Hill Bears')).toBeNull();
  // The button on the tournament's page must hand its tournament on to the form. The two steps
  // back then leave the form and the tournament's page.
  await press('Add Score');
  await screen.findByText('Create Game (1/6)');
  expect(getState().event.formData).toMatchObject({ eventType: 'game', tournament: { name: 'Rose Cup' } });
  await back();
  await back();

  await press('Others', 'tab');
  expect(await screen.findByRole('button', { name: /TBD/ })).toHaveTextContent(/Comets17/);
});

test('a failed load offers a retry, and another tournament never shows the games of the one before', async () => {
  // Only the next matching request is refused, so the retry gets through.
  standIn.refuseNext(/GET .*\/scores$/, 503);
  const { press, back } = await openScores();
  await press('Retry');
  await press(/^Rose Cup$/);
  await screen.findByRole('heading', { name: 'Rose Cup' });
  await back();
  // The store still holds the games of Rose Cup at this point. If the page did not check whose
  // list it is, Old Mill Nine would show under the other tournament while its own load fails.
  standIn.refuseNext(/GET .*tournaments\/\d+\/scores/, 503);
  await press(/^Eastside League$/);
  await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByText('Old Mill Nine')).toBeNull();
  await press('Retry');
  await screen.findByText('Hill Bears');
});

test('a tournament’s list follows a change of its games, and of its name', async () => {
  const { press, actions } = await openScores();
  await press(/^Eastside League$/);
  await screen.findByRole('heading', { name: 'Eastside League' });
  await screen.findByText('Hill Bears');
  const { id } = store.find('events', { title: 'League game: Hill Bears' })!;
  // The game must leave the open list without a pull to refresh, while the tournament's other game
  // stays.
  await act(async () => actions.deleteScore({ id, title: '' }));
  await waitFor(() => expect(screen.queryByText('Hill Bears')).toBeNull());
  await screen.findByText('River Foxes');
  // The route still carries the old name, so the new heading can only come from the tournament in
  // the store, once the refresh has read it.
  store.update('tournaments', store.find('tournaments', { name: 'Eastside League' })!, { name: 'Eastside Cup' });
  await act(async () => actions.refreshTournamentScores());
  await screen.findByRole('heading', { name: 'Eastside Cup' });
});

test('the introduction comes until the user has gone past it; then a game without a score can be opened', async () => {
  const game = addGame(1, { title: 'Rain check', locationId: store.rows('locations')[0]!.id });
  const { press, back, getState } = await openScores();
  await press('Add Score');
  await screen.findByText('Adding Your First Score');
  // Closing the introduction leaves the whole page and does not mark it as seen, so the next press
  // on 'Add Score' brings it up again. Only 'Get Started' writes the mark.
  await press('Close');
  await waitFor(() => expect(screen.queryByText('Add New Game')).toBeNull());

  await press('Add Score');
  await press('Get Started');
  await waitFor(() => expect(screen.queryByText('Adding Your First Score')).toBeNull());
  expect(await storage.get('launchScore')).toEqual({ forTheFirstTime: false });
  await back();

  standIn.refuseNext(/gamesWithoutScores/, 503);
  await press('Add Score');
  await press('Retry');
  await press('Others', 'tab');
  expect(screen.queryByText('Adding Your First Score')).toBeNull();
  // The location is a link inside the game's row. Pressing it must open the location alone; a
  // press that also reached the row would start a score, which the check on the rows would find.
  await press(store.rows('locations')[0]!.name, 'link');
  await screen.findByRole('heading', { name: store.rows('locations')[0]!.name });
  expect(store.find('scores', { eventId: game.id })).toBeUndefined();
  await back();
  await press(/Rain check/);
  await waitFor(() => expect(getState().score.data?.gameId).toBe(game.id));
});

describe('a card', () => {
  // A draw of 2 to 2 whose shoot-out the opponent wins by 5 to 3, so a card that ignores the
  // shoot-out and one that counts it give different colours. Each case replaces only the fields it
  // is about.
  const score: ScoreListItem = {
    id: 1,
    gameId: 1,
    gameStartsAt: '2024-05-03T12:00:00',
    gameTitle: 'Final',
    teamName: 'Ann\nBob',
    gameOpponent: { name: 'Owls' },
    publishLevel: 'private',
    us: 2,
    opponent: 2,
    penaltyShootout: true,
    usPenaltyShootout: 3,
    opponentPenaltyShootout: 5,
    liked: false,
    likesCount: 0,
    commentsCount: 0,
    openCommentsCount: 0,
  };
  // Differs from the 2 to 2 above, so the text shows which pair of fields the card has read.
  const fullTime = { usFullTime: 1, opponentFullTime: 1 };
  const weather = { weatherObservation: { temp: 21, weatherCode: 999 } };

  // Each row holds a title, the team's sport, the fields to replace, the text of the card and the
  // colour expected for the name Owls. Where the colour is undefined it is not checked.
  test.each([
    ['football: the shoot-out decides', { sportId: 3 }, fullTime, /Us1 - 13 PK 5OOwls/, 'winScoreText'],
    [
      'football without the flag',
      { sportId: 2 },
      { ...fullTime, penaltyShootout: false },
      /1 - 1OOwls/,
      'drawScoreText',
    ],
    ['lacrosse: a draw stays one', { sportId: 4 }, {}, /Us2 - 23 PK 5OOwls/, 'drawScoreText'],
    [
      'softball, batting second',
      { sportId: 10000 },
      { usRun: 7, opponentRun: 4, latter: true },
      /Owls4UUs7/,
      'loseScoreText',
    ],
    ['a net sport for teams', { sportId: 1000 }, weather, /^vs Owls2024\/05\/03 \(Fri\)21°2 - 2\(3 - 5\)D/, undefined],
    ['doubles', { sportId: 2000, sportType: 'individual' }, {}, /^FinalAnnBob2 \(3\)Owls2 \(5\)2024/, 'winScoreText'],
  ] as const)('%s', async (_, team, fields, text, opponentColor) => {
    store.update('teams', store.rows('teams')[0]!, { name: 'Us', logo: '', ...team });
    const { actions, getState } = await openScores();
    // The first load must be over, or its answer would replace the score that is put into the
    // state next.
    await waitFor(() => expect(getState().scores.loaded).toBe(true));
    await act(async () => actions.change('scores.data[0].scores', [{ ...score, ...fields }]));
    const card = await screen.findByRole('button', { name: /Owls/ });
    expect(card).toHaveTextContent(text);
    if (opponentColor)
      expect(within(card).getByText('Owls')).toHaveStyle({ color: colorsOf(getState().styles.theme)[opponentColor] });
  });
});

test('the games without a score that were read before are there on a dead line', async () => {
  addGame(1);
  // Keeps the introduction away, as the test is about the list behind it.
  await storage.save('launchScore', { forTheFirstTime: false });
  const { press, back } = await openScores();
  await press('Add Score');
  await screen.findByText('Friendly');
  await back();
  // The first visit has read the games. On the second the fetch fails, and the page must show the
  // error and the held games together.
  standIn.cutLine();
  await press('Add Score');
  await screen.findByText('Network request failed');
  expect(screen.getByText('Friendly')).toBeOnTheScreen();
});

test('a game that has got its score is no longer offered for one: Back leads to the scores', async () => {
  const { id, teamId } = addGame(1);
  await storage.save('launchScore', { forTheFirstTime: false });
  const { press, back, actions } = await openScores();
  await press('Add Score');
  await press('Friendly');
  await waitFor(() => expect(store.find('scores', { teamId, eventId: id })).toBeDefined());
  // Pressing the game has created its score, still marked as new. The page closes itself only for
  // a score that is no longer new, so the row is changed and then fetched into the app's state
  // before going back.
  store.update('scores', store.find('scores', { eventId: id })!, { us: 1, new: false });
  await act(async () => actions.fetchScoreWithEvents(id));
  await back();
  await waitFor(() => expect(screen.queryByText('Add New Game')).toBeNull());
  await press('Others', 'tab');
  await screen.findByRole('button', { name: /TBD/ });
  // The added game was the only one on offer; the games moved to two days ahead are not offered
  // yet, so the list is now empty.
  await press('Add Score');
  await screen.findByText('You have no games');
});
