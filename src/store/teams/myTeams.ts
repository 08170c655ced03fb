import { isPassing } from '@/api/errors';
import type { TeamRecord } from '@/api/records';
import { get } from '@/api/rest';
import { storage } from '@/api/storage';
import { type LoadState, loadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { reload } from '../kit/reload';
import { slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';

interface MyTeams extends LoadState<TeamRecord[]> {
  /** The side menu's team list is collapsed. */
  hidden: boolean;
}
const initial = (): MyTeams => ({ loading: false, loaded: false, hidden: true, data: [] });

const myTeams = slice('myTeams', initial, {
  ...loadReducers<MyTeams>(),
  HIDDEN: { hidden: true },
  SHOW: { hidden: false },
  CLEAR: initial,
});

export { myTeams as myTeamsSlice };

export const hiddenMyTeams = () => myTeams.HIDDEN();
export const showMyTeams = () => myTeams.SHOW();
export const clearMyTeams = () => myTeams.CLEAR();

const loadMyTeams =
  (send: () => Promise<Response>): Thunk =>
  (dispatch, getState, _actions, { freshness }) =>
    dispatch(
      read(myTeams, {
        begin: 'LOAD',
        send,
        sendAgain: () => get('myteams'),
        then: (teams, actions) =>
          teams.length ? chooseCurrentTeam(teams, getState, actions) : handleNoTeams(getState(), actions),
        otherwise(error, actions) {
          const { currentTeam, myTeams } = getState();
          if (!currentTeam.id && !myTeams.data.length) return; // the page in view says that it has failed
          if (!currentTeam.id) void chooseCurrentTeam(myTeams.data, getState, actions); // it was just deleted
          if (isPassing(error)) freshness.loadFailed('myTeams'); // links wait for it
        },
      }),
    );

/** Reloads the user's teams and, with them, the current team's record; chooses a current team where there is none. */
export const fetchMyTeams = () => loadMyTeams(() => get('myteams'));
/** The same at the app's start, where the request has left already. Without a reply it is made again. */
export const awaitMyTeams = (earlyReply: Promise<Response | undefined>) =>
  loadMyTeams(async () => (await earlyReply) ?? get('myteams'));
/** The same without a spinner. */
export const refreshMyTeams = (): Thunk => (dispatch) => dispatch(reload(() => dispatch(fetchMyTeams())));
/** The server has refused something of the current team, from which its user may have been removed. */
export const checkMembership =
  (): Thunk =>
  async (dispatch, _getState, _actions, { pendingRequests }) => {
    if (![...pendingRequests].some(({ key }) => key === 'myTeams')) await dispatch(refreshMyTeams());
  };
export const fetchMyTeamsIfNeeded = () => unlessLoaded((s) => s.myTeams, fetchMyTeams);

const isCheckingApplication = ({ teamMemberApplication }: RootState) =>
  teamMemberApplication.from === 'applicationConfirm';

/** Prefers the current team, and at the app's start the one of its last run. Another tab may have stored its own. */
async function chooseCurrentTeam(teams: TeamRecord[], getState: () => RootState, actions: Actions) {
  const [stored] = await Promise.all([storage.get<{ id: number }>('currentTeam'), actions.renewRecentActiveTeams()]);
  const state = getState();
  if (isCheckingApplication(state)) {
    await actions.setShownCoachMarks();
    actions.resetTeamMemberApplicationFrom();
  }
  const [recent = teams[0]!] = state.recentActiveTeams.data;
  const lastId = state.currentTeam.id ?? stored?.id;
  actions.setCurrentTeamIfNeeded(teams.find(({ id }) => id === lastId) ?? recent);
}

function handleNoTeams(state: RootState, actions: Actions) {
  actions.unsetCurrentTeam();
  void actions.deleteAllRecentActiveTeams();
  if (isCheckingApplication(state)) actions.notConfirmedToast();
  return actions.fetchTeamMemberApplicationByUserId();
}
