import { errors } from '@/api/errors';
import type { User } from '@/api/records';
import { get, post } from '@/api/rest';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { setAnalyticsUserId } from '@/platform/analytics';
import { setUserId } from '@/platform/reportCrash';
import { waitAtMost } from '@/utils/waitAtMost';
import { STALE } from '../kit/outcome';
import { read } from '../kit/read';
import type { RequestContext, WriteIdentity } from '../kit/requestContext';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { resetSessionState, resetUserState } from '../shared/resetState';
import { auth } from './authSlice';
import { languageHeader } from './requestHelpers';
import { forgetUnfinishedLogout, isLogoutUnfinished, noteLogout } from './unfinishedLogout';

/**
 * Await this before putting a signed-in user into the store. If another user was signed in on this device before, it
 * clears their state and stored teams. Resolves with `user`.
 */
export const clearPreviousUser =
  <U extends Pick<User, 'id'>>(user: U): Thunk<Promise<U>> =>
  async (dispatch, _, actions) => {
    const lastUserId = await storage.get<number>('lastUser');
    if (lastUserId !== undefined && lastUserId !== user.id) {
      dispatch(resetUserState());
      await Promise.all([storage.delete('currentTeam'), actions.deleteAllRecentActiveTeams()]);
    }
    storage.save('lastUser', user.id);
    return user;
  };

/** Runs after sign-in. Resolves when the user's teams have loaded. */
export const afterSignIn =
  ({ id }: Pick<User, 'id'>, earlyTeams?: Promise<Response | undefined>): Thunk =>
  (_dispatch, _getState, actions) => {
    const teams = earlyTeams ? actions.awaitMyTeams(earlyTeams) : actions.fetchMyTeams();
    actions.fetchCustomToken();
    actions.prepareAds();
    setAnalyticsUserId(id);
    setUserId(id);
    if (!earlyTeams) void forgetUnfinishedLogout(); // of an earlier session
    void teams.then(() => actions.nameLostUploads());
    return teams;
  };

const loadUser =
  (request: () => Promise<Response>, then?: (user: User) => Thunk): Thunk =>
  (dispatch) =>
    dispatch(
      read(auth, {
        begin: 'LOAD',
        send: async (_, readReply) => dispatch(clearPreviousUser(await readReply<User>(request()))),
        then: (user, _, scoped) => then && scoped(then(user)),
      }),
    );

const requestUser = () => get('users/me', languageHeader());
async function postLogout() {
  const { status } = await post('logout');
  if (status !== 204 && status !== 401) throw errors(status); // 401: the session had ended already
}

async function requestUserAtStart() {
  const user = requestUser();
  if (!(await isLogoutUnfinished())) return user;
  user.catch(() => {});
  await postLogout();
  void forgetUnfinishedLogout();
  return requestUser();
}

/** Resolves with undefined if they are still to be requested. */
const requestTeamsEarly = async () =>
  (await storage.get('lastUser')) === undefined ? undefined : get('myteams').catch(() => undefined);

/**
 * Requests the user and, where somebody has signed in before, their teams along with them: the feed shows a round trip
 * sooner. The app's start does it before there is a store to take the replies.
 */
export function requestSession() {
  const user = requestUserAtStart();
  user.catch(() => {}); // `fetchMe` handles it
  return { user, teams: requestTeamsEarly() };
}

export const fetchMe =
  ({ user, teams } = requestSession()): Thunk =>
  (dispatch) =>
    dispatch(
      loadUser(
        () => user,
        (me) => afterSignIn(me, teams),
      ),
    );
/** Reloads only the user, for example after they confirmed a new e-mail address. */
export const fetchMeOnly = () => loadUser(requestUser);
export const fetchMeIfNeeded = (): Thunk => async (dispatch, getState) => {
  if (!getState().auth.loaded) await dispatch(fetchMe());
};

export const fetchCustomToken = (): Thunk =>
  read(auth, {
    ok: 'LOAD_CUSTOM_TOKEN_SUCCESS',
    fail: 'LOAD_CUSTOM_TOKEN_FAIL',
    send: () => get('users/token'),
  });

/** For a 401. Resets the store, because the next user to sign in may be somebody else. */
export const endSession = (): Thunk<void> => (dispatch, getState) => {
  const wasSignedIn = !!getState().auth.user;
  dispatch(auth.LOGOUT_SUCCESS());
  if (wasSignedIn) dispatch(resetSessionState());
};

/** Run before the user signs out, and may ask them. With false they stay. Else it returns what ends with the session. */
export const logoutChecks = new Set<() => Promise<false | (() => unknown)>>();

export const logout = (): WriteThunk => async (dispatch, getState) => {
  const endings: (() => unknown)[] = [];
  // With the account deleted, there is nothing to stay for.
  for (const check of getState().auth.deleting ? [] : logoutChecks) {
    const end = await check();
    if (!end) return STALE;
    endings.push(end);
  }
  return dispatch(sendLogout(endings));
};

const isLogout = ({ kind }: WriteIdentity) => kind.startsWith('auth/LOGOUT/');

/**
 * What is still being saved would end with the session. Resolves as soon as some of it fails, with the error, so that its user
 * stays and can send it again. What takes very long is named on the sign-in page.
 */
async function awaitSaves({ pendingWrites, followUps, openFailures, waits }: RequestContext): Promise<unknown> {
  const saves = [...pendingWrites].filter(([save]) => !save.isSilent && !isLogout(save));
  let error: unknown;
  // Somebody may tap the message about a failure, which closes it, before the other saves have ended.
  const endings = saves.map(async ([save, outcome]) => {
    await outcome;
    error ??= openFailures.get(save)?.error;
    if (error) throw error;
  });
  const ended = Promise.all(endings).then(() => Promise.all(followUps));
  const waiting = waitAtMost(ended, appConstants.TIMEOUT);
  waits.emit(waiting, 'label.savingBeforeLogout');
  await waiting;
  return error;
}

const sendLogout =
  (endings: readonly (() => unknown)[]): WriteThunk =>
  (dispatch, _getState, _actions, requests) =>
    dispatch(
      write(auth, {
        input: () => [],
        failureText: 'notSignedOut',
        begin: 'LOGOUT',
        end: 'LOGOUT_DONE',
        find: async () => (await requestUser()).status === 401,
        async send({ auth: { deleting } }) {
          const { session } = requests;
          void noteLogout();
          try {
            const error = deleting ? undefined : await awaitSaves(requests);
            if (requests.session !== session) return; // the server has ended it meanwhile
            if (error) throw error;
            for (const end of endings) await end();
            await postLogout();
          } finally {
            void forgetUnfinishedLogout();
          }
        },
        then: (_, actions, dispatch) => {
          // A form that was put back meanwhile may have cancelled these.
          dispatch(auth.LOGOUT());
          dispatch(auth.LOGOUT_SUCCESS());
          dispatch(resetUserState());
          actions.popToTopRoute();
          setAnalyticsUserId(0);
          setUserId(null);
          return actions.deleteAllRecentActiveTeams();
        },
      }),
    );
