/*
 * Runs the goal score page through the app as a user would, with taps and visible text, against a
 * store the tests can inspect and requests they can make fail. The tests cover the start of a
 * score, the way through the lineup to play-by-play, the targets of the action button, and the
 * rows and items that depend on the sport. Most begin with `openGoalGame`, whose options decide
 * whether a score or a lineup exists.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import type { TeamRecord } from '@/api/records';
import { findButton, HANDBALL, openGoalGame, sees } from '../../../../test/goalGame';
import { measureViews } from '../../../../test/measureViews';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

// Runs before each test, so that none depends on measurements left by another.
beforeEach(measureViews);

test('a game without a score offers the modes; bulk edit creates the score, also after a failure', async () => {
  const { press } = await openGoalGame(HANDBALL, { hasScore: false });
  await sees('How would you like to add score?');
  expect(store.rows('scores')).toEqual([]);
  // Just the next matching request fails, so the first tap ends at "Retry" and the second tap on
  // Bulk Edit succeeds.
  standIn.failNext(/GET .*score$/, 'offline');
  await press(/^Bulk Edit/);
  await findButton('Retry');
  await press(/^Bulk Edit/);
  await findButton(/Card Details/);
  // Exactly one row shows that the failed try left no score behind and the second didn't create a
  // duplicate.
  expect(store.rows('scores')).toHaveLength(1);
});

test('play-by-play goes through the lineup to the counter, and DONE closes both', async () => {
  const { press, routeName } = await openGoalGame(HANDBALL, { hasScore: false });
  await press(/^Play-by-Play/, /Tama Reid/, 'NEXT');
  await sees('0 - 0');
  await press('DONE');
  await waitFor(() => expect(routeName()).toBe('score'));
  await findButton(/Goal Details/);
});

test('a lineup’s guests are there after a link to the list without them, also if the line is dead by then', async () => {
  const { back, game, getState, open } = await openGoalGame(HANDBALL);
  // Made a guest so that the lineup lists him while the plain list of team members, opened later,
  // does not.
  store.update('members', store.find('members', { name: 'Marc Duval' })!, { role: 'guest' });
  await open('selectLineups', { gameId: game.id });
  await sees('Marc Duval');
  // The push leads to the same game and team, putting further screens above the lineup that is
  // still open.
  await act(async () => tapPush({ teamId: `${game.teamId}`, type: 'events', id: `${game.id}` }));
  await open('teamMembers');
  await sees('Tama Reid');
  // From here on nothing can be fetched, so going back has to show the guest from what the app
  // already holds.
  const reconnect = standIn.cutLine();
  // Goes back by route name and not by a fixed number of steps, until the pushed event is gone and
  // the lineup is on top again.
  while (getState().route.names.includes('event')) await back();
  await sees('Marc Duval');
  reconnect();
});

// The first two cases differ in the lineup alone: the same item leads to the counter with one, and
// to the lineup selection without.
test.each([
  ['Edit in Play-by-Play Mode', true, 'playByPlay'],
  ['Edit in Play-by-Play Mode', false, 'selectLineups'],
  ['Penalty Shootout', true, 'generalPenaltyShootout'],
  ['Edit Final Score', true, 'finalScore'],
  ['Select MVP', true, 'selectGameMvp'],
])('"%s", with a lineup: %s, opens %s', async (item, hasLineup, route) => {
  const { press, routeName } = await openGoalGame(HANDBALL, { hasLineup });
  await press('Add', item);
  await waitFor(() => expect(routeName()).toBe(route));
});

test('a sport without cards, shoot-out and attempts has no rows and items for them', async () => {
  const { press } = await openGoalGame(34);
  // Zeros on both sides of the title show that the row is there before any entry, with points in
  // place of a rate.
  await findButton(/^0 0 \/ 0 Goal Details 0 0 \/ 0$/);
  expect(screen.queryByText('Card')).toBeNull();
  // The menu must be open before absent items are checked; the wait for "Edit Final Score" ensures
  // that.
  await press('Add');
  await findButton('Edit Final Score');
  expect(screen.queryByText(/Penalty Shootout|Play-by-Play/)).toBeNull();
});

test("with nothing else to offer, an individual team's button opens the final score at once", async () => {
  // This sport has no shoot-out or play-by-play item, so MVP and final score remain. Making the
  // team individual removes the MVP, which leaves one action and no menu.
  const { actions, getState, press, routeName } = await openGoalGame(34);
  // None of the stand-in's goal sports is an individual one.
  await act(
    async () => void actions.setCurrentTeam({ ...(getState().currentTeam as TeamRecord), sportType: 'individual' }),
  );
  await press('Add');
  await waitFor(() => expect(routeName()).toBe('finalScore'));
});
