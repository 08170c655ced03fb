import { configureStore } from '..';
import type { Actions, RootState } from '../kit/types';

/** The placeholder slices whose data existing screens show. */
const shown: [keyof RootState, (actions: Actions) => Promise<unknown>][] = [
  ['scores', (actions) => actions.fetchScores()],
  ['scoreSetting', (actions) => actions.fetchScoreSettingIfNeeded()],
  ['recentEndGames', (actions) => actions.fetchRecentEndGames()],
  ['recentCreatedFinalScore', (actions) => actions.fetchRecentCreatedFinalScore()],
  ['stats', (actions) => actions.fetchStats()],
  ['statsByTournament', (actions) => actions.fetchStatsByTournament()],
  ['totalStats', (actions) => actions.fetchTotalStats()],
  ['notifications', (actions) => actions.fetchNotifications()],
  ['todos', (actions) => actions.fetchTodos()],
  ['notificationSetting', (actions) => actions.fetchNotificationSetting()],
  ['currentTeamMatchOffers', (actions) => actions.fetchCurrentTeamMatchOffers()],
  ['teamCard', (actions) => actions.fetchTeamCard()],
  ['referralProgram', (actions) => actions.fetchReferralProgram()],
  ['referrals', (actions) => actions.fetchReferrals()],
];

test.each(shown)('%s is read from the server', async (key, fetch) => {
  globalThis.standIn.signIn('ann@example.com');
  const { actions, getState } = configureStore();
  await actions.fetchMeOnly();
  await actions.fetchMyTeams();
  actions.setCurrentTeam(getState().myTeams.data[0]!);
  await fetch(actions);
  expect(getState()[key]).toMatchObject({ loading: false, loaded: true });
  expect(getState()[key]).not.toHaveProperty('error', expect.anything());
});
