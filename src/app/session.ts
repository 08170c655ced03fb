import { type ApiError, isPassing } from '@/api/errors';
import { expireSession } from '@/store/kit/request';
import type { RootState } from '@/store/kit/types';
import type { Host } from './host/createHost';
import { showFeed, showRoot, showTabs } from './layouts';
import { tabsOf } from './tabs';

/** The stage of start-up, derived from the session. */
export type Stage =
  | 'waiting'
  | 'offline'
  | 'maintenance'
  | 'sessionFailed'
  | 'teamsFailed'
  | 'applicationFailed'
  | 'signIn'
  | 'feed'
  | 'tabs';

type Session = Pick<RootState, 'app' | 'auth' | 'currentTeam' | 'myTeams' | 'styles' | 'teamMemberApplication'>;

export function stageOf({ app, auth, currentTeam, myTeams, styles, teamMemberApplication }: Session): Stage {
  if (app.launching || auth.loading || auth.loggingOut || styles.loading) return 'waiting';
  if (!auth.loaded) {
    const error: Partial<ApiError> = Array.isArray(auth.error) ? {} : (auth.error ?? {});
    if (error.message === 'Network request failed') return 'offline';
    if (error.code === 503) return 'maintenance';
    const isSigningIn = auth.loggingIn !== undefined;
    return auth.error && isPassing(auth.error) && !isSigningIn ? 'sessionFailed' : 'signIn';
  }
  // During onboarding the user stays on Root even after the team is created, because inviting members comes next.
  if (auth.scene === 'onboarding') return 'signIn';
  if (currentTeam.id) return 'tabs';
  if (auth.scene === 'welcome') return 'signIn';
  if (myTeams.error && !myTeams.loading) return 'teamsFailed';
  const { error: applicationError, created } = teamMemberApplication;
  const isJoining = created !== undefined;
  if (applicationError && isPassing(applicationError) && !isJoining) return 'applicationFailed';
  if (applicationError) return 'signIn'; // the user has no application, and is to create or join a team
  return teamMemberApplication.created || teamMemberApplication.loaded ? 'feed' : 'waiting';
}

/** The layout for this state: Root until there is a session and a team. */
function layoutOf(state: RootState, isStarting: boolean): readonly string[] {
  const { auth, currentTeam } = state;
  if (!isStarting) {
    if (!auth.user || auth.loggingOut) return ['root'];
    return currentTeam.id ? tabsOf(currentTeam.sportId ?? 0) : ['feed'];
  }
  const stage = stageOf(state);
  if (stage === 'tabs') return tabsOf(currentTeam.sportId ?? 0);
  return stage === 'feed' ? ['feed'] : ['root'];
}

/**
 * Keeps the layout in step with the session: sign-in, sign-out and team switches. Each team gets new tabs, so nothing
 * that was open or typed in one team carries over to the next.
 */
export function followSession(host: Host) {
  const { store } = host;
  const follow = (state: RootState, isStarting: boolean, isOtherTeam: boolean) => {
    const wanted = layoutOf(state, isStarting);
    const names = host.get().layers.tabs.map(({ name }) => name);
    if (wanted.join() === names.join() && !(isOtherTeam && wanted.length > 1)) return;
    if (wanted[0] === 'root') showRoot(host);
    else if (wanted.length === 1) showFeed(host);
    else showTabs(host, state.currentTeam.sportId ?? 0);
  };
  return store.watch(({ auth: before, currentTeam: team }, after) => {
    const isStarting = host.get().layers.tabs[0]?.name === 'root';
    // After the start, nothing else decides on the layout.
    if (!isStarting && after.auth === before && after.currentTeam === team) return;
    follow(after, isStarting, after.currentTeam.id !== team.id);
    if (before.user && !after.auth.user) host.goHome();
    const hasFailed = before.loggingOut && !after.auth.loggingOut && after.auth.user;
    if (!hasFailed) return;
    void store.actions.fetchMeIfNeeded(); // the user may still be signed in; Root finds out and moves on
  });
}

/** A browser's tabs share one session. Once somebody else signs in there, this tab would send what is typed as theirs. */
export function watchOtherTabs({ store: { getState, requests } }: Host) {
  globalThis.window?.addEventListener?.('storage', ({ key, newValue }) => {
    const { user } = getState().auth;
    if (key === 'lastUser' && user && newValue !== `${user.id}`) expireSession(requests);
  });
}
