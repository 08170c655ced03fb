import type { TeamRecord } from '@/api/records';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { setAnalyticsTeamId } from '@/platform/analytics';
import { setTeamId } from '@/platform/reportCrash';
import { isOtherSport } from '@/sports/sports';
import { setTeamTimeZone } from '@/utils/teamClock';
import { waitAtMost } from '@/utils/waitAtMost';
import { deferReads } from '../kit/deferReads';
import { withFailureHandler } from '../kit/failures';
import { slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { isBeingToggled } from '../shared/optimisticToggle';
import { resetTeamState } from '../shared/resetState';

/** Empty while there is no current team. */
const initial = (): Partial<TeamRecord> => ({});

const currentTeam = slice('currentTeam', initial, {
  SET_CURRENT_TEAM: (_, { team }: { team: TeamRecord }) => team,
  UNSET_CURRENT_TEAM: initial,
});

export { currentTeam as currentTeamSlice };

export const setCurrentTeam =
  (team: TeamRecord): Thunk<void> =>
  (dispatch, _getState, actions) => {
    storage.save('currentTeam', { id: team.id }); // GraphQL requests name the stored team
    setAnalyticsTeamId(team.id);
    setTeamId(team.id);
    setTeamTimeZone(team.timeZone);
    dispatch(currentTeam.SET_CURRENT_TEAM({ team }));
    // The record may have a change whose reply was lost.
    const switches = { allPush: team.pushNotification, allEmail: team.emailNotification };
    for (const [name, isOn] of Object.entries(switches))
      if (!isBeingToggled(`teams/${team.id}/${name}`)) actions.change(`notificationSetting.${name}`, !!isOn);
  };

/** The stored team stays: a user who comes back begins there again. */
export const unsetCurrentTeam = (): Thunk<void> => (dispatch, getState) => {
  if (getState().currentTeam.id) dispatch(resetTeamState());
  dispatch(currentTeam.UNSET_CURRENT_TEAM());
};

/** Switches the app to a team, or stores the fresh record of the current one. Waits for all that it loads. */
export const setCurrentTeamIfNeeded =
  (team: TeamRecord): Thunk =>
  async (dispatch, getState, actions) => {
    const { currentTeam: previous } = getState();
    if (previous.id === team.id) {
      actions.setCurrentTeam(team);
      if (previous.sportId !== team.sportId && !isOtherSport(team.sportId)) {
        actions.setEmptyScoresData();
        actions.refreshStats();
        actions.refreshStatsByTournament();
        actions.refreshTotalStats();
      }
      return actions.updateRecentActiveTeams();
    }
    dispatch(resetTeamState());
    const isProfileOpen = !!previous.id && getState().team.data.id === previous.id;
    actions.setCurrentTeam(team);
    if (isProfileOpen) actions.clearTeam(); // only now, when its form has closed and its input is kept
    return dispatch(loadCurrentTeam());
  };

/** The longest that a slow feed holds back the other calls. */
const FEED_HEAD_START_MS = 1000;

/** Loads all that the tabs and the side menu show. The feed's calls leave first, the others once it has rendered. */
const loadCurrentTeam = (): Thunk => async (dispatch, getState, actions) => {
  const state = getState();
  const teamId = state.currentTeam.id;
  if (!teamId) return;
  const awaitedByFeed = Promise.all([actions.fetchPosts(true), actions.fetchFeedUpcomingEvents(), actions.fetchAds()]);
  await Promise.all([
    awaitedByFeed,
    // Their widgets would push the posts down if they came later.
    actions.fetchRecentEndGames(),
    actions.fetchRecentCreatedFinalScore(),
    dispatch(deferReads(afterRender(awaitedByFeed, FEED_HEAD_START_MS), () => loadTabsAndMenu(teamId, state, actions))),
  ]);
};

/** Resolves when `loaded` has settled and its result has had time to appear, or after `limit` ms. */
async function afterRender(loaded: Promise<unknown>, limit: number) {
  if (await waitAtMost(loaded, limit)) await new Promise((resolve) => setTimeout(resolve, appConstants.DRAWING_TIME));
}

function loadTabsAndMenu(teamId: number, { currentTeam: team, installation, auth }: RootState, actions: Actions) {
  return Promise.all([
    actions.fetchEvents(),
    actions.fetchUpcomingEvents(),
    actions.fetchUnrespondedEvents(),
    actions.fetchPastEvents(),
    !isOtherSport(team.sportId ?? 1) && actions.fetchScores(),
    actions.fetchNotifications(),
    actions.fetchStats(),
    actions.fetchStatsByTournament(),
    actions.fetchTotalStats(),
    actions.fetchTodos(),
    actions.fetchNotificationSetting(),
    team.pushNotification == null &&
      withFailureHandler(
        ({ close }) => close(), // nobody has asked for it, and the next start tries again
        () => actions.updatePushNotification(true, installation.data.deviceToken),
      ),
    actions.updateRecentActiveTeams(),
    actions.hiddenMyTeams(),
    actions.fetchReferralProgram(),
    actions.fetchEquipmentReminderSettings(),
    actions.fetchEventReminderSettings(),
    actions.fetchCurrentTeamMatchOffers(),
    actions.fetchTeamCardStartup(),
    actions.fetchAllAlbumFileFolders(),
    actions.fetchAlbumFiles(),
    auth.user && actions.getDefaultPublishLevel(teamId, auth.user.id),
  ]);
}
