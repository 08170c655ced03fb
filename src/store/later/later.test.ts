/*
 * Runs each listed fetch as a signed-in user with a current team, then checks that its slice ends
 * up loaded and without an error.
 */
import { configureStore } from '..';
import type { Actions, RootState } from '../kit/types';

/** The placeholder slices whose data existing screens show. */
const shown: [keyof RootState, (actions: Actions) => Promise<unknown>][] = [
  ['stats', (actions) => actions.fetchStats()],
  ['statsByTournament', (actions) => actions.fetchStatsByTournament()],
  ['totalStats', (actions) => actions.fetchTotalStats()],
];

test.each(shown)('%s is read from the server', async (key, fetch) => {
  globalThis.standIn.signIn('ann@example.com');
  const { actions, getState } = configureStore();
  await actions.fetchMeOnly();
  await actions.fetchMyTeams();
  // The team has to be set before the fetch runs, and it comes from the list loaded just above, so
  // that order matters.
  actions.setCurrentTeam(getState().myTeams.data[0]!);
  await fetch(actions);
  expect(getState()[key]).toMatchObject({ loading: false, loaded: true });
  // `expect.anything()` matches neither null nor undefined, so an `error` key that holds undefined
  // passes and a real error fails.
  expect(getState()[key]).not.toHaveProperty('error', expect.anything());
});
