import type { TeamRecord } from '@/api/records';
import { storage } from '@/api/storage';
import { setAnalyticsTeamId } from '@/platform/analytics';
import { setTeamId } from '@/platform/crash';
import { isOtherSport } from '@/sports/sports';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { forgetTeam } from '../shared/belongings';

/** Empty while there is no current team. */
const initial = (): Partial<TeamRecord> => ({});

const currentTeam = slice('currentTeam', initial, {
  SET_CURRENT_TEAM: (_, { team }: { team: TeamRecord }) => team,
  UNSET_CURRENT_TEAM: initial,
});

export { currentTeam as currentTeamSlice };

export const setCurrentTeam =
  (team: TeamRecord): Thunk<void> =>
  (dispatch) => {
    storage.save('currentTeam', { id: team.id }); // GraphQL requests name the stored team
    setAnalyticsTeamId(team.id);
    setTeamId(team.id);
    dispatch(currentTeam.SET_CURRENT_TEAM({ team }));
  };

/** The stored team stays: a user who comes back begins there again. */
export const unsetCurrentTeam = (): Thunk<void> => (dispatch, getState) => {
  if (getState().currentTeam.id) dispatch(forgetTeam());
  dispatch(currentTeam.UNSET_CURRENT_TEAM());
};

/** Switches the app to a team, or stores the fresh record of the current one. Waits for all that it loads. */
export const setCurrentTeamIfNeeded =
  (team: TeamRecord): Thunk =>
  async (dispatch, getState, actions) => {
    const { currentTeam: previous } = getState();
    if (previous.id === team.id) {
      if (previous.sportId !== team.sportId && !isOtherSport(team.sportId)) actions.setEmptyScoresData();
      actions.setCurrentTeam(team);
      return actions.updateRecentActiveTeams();
    }
    dispatch(forgetTeam());
    if (previous.id && getState().team.data.id === previous.id) actions.clearTeam(); // its profile was open
    actions.setCurrentTeam(team);
    return dispatch(loadCurrentTeam());
  };

/** Loads all that the tabs and the side menu show. */
export const loadCurrentTeam = (): Thunk => async (_, getState, actions) => {
  const { currentTeam: team, installation, auth } = getState();
  if (!team.id) return;
  await Promise.all([
    actions.fetchPosts(true),
    actions.fetchEvents(),
    actions.fetchCalendarMatchOffers(),
    actions.fetchUpcomingEvents(),
    actions.fetchFeedUpcomingEvents(),
    actions.fetchUnrespondedEvents(),
    actions.fetchPastEvents(),
    !isOtherSport(team.sportId ?? 1) && actions.fetchScores(),
    actions.fetchNotifications(),
    actions.fetchStats(),
    actions.fetchStatsByTournament(),
    actions.fetchTotalStats(),
    actions.fetchTodos(),
    actions.fetchAds(),
    actions.fetchNotificationSetting(),
    team.pushNotification == null
      ? actions.updatePushNotification(true, installation.data.deviceToken)
      : actions.change('notificationSetting.allPush', team.pushNotification),
    actions.change('notificationSetting.allEmail', team.emailNotification),
    actions.updateRecentActiveTeams(),
    actions.hiddenMyTeams(),
    actions.fetchReferralProgram(),
    actions.fetchEquipmentReminderSettings(),
    actions.fetchEventReminderSettings(),
    actions.fetchCurrentTeamMatchOffers(),
    actions.fetchTeamCardStartup(),
    actions.fetchAllAlbumFileFolders(),
    actions.fetchAlbumFiles(),
    auth.user && actions.getDefaultPublishLevel(team.id, auth.user.id),
    actions.fetchRecentEndGames(),
    actions.fetchRecentCreatedFinalScore(),
  ]);
};
