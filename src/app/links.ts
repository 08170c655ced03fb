// Links and push messages. Both name a team, a type and an id; anything that isn't understood is ignored.
import { showSnackbar } from '@/components/feedback/snackbar';
import { appConfig } from '@/config/appConfig';
import { isTargetType, needsId, needsTeam, openLinkTarget } from '@/navigation/linkTargets';
import type { PushData } from '@/platform/push';
import type { RootState } from '@/store/kit/types';
import type { Host } from './host/createHost';
import { createNavigator } from './host/navigator';
import { closePopups } from './popups';

const SCHEME = 'zorpa://';
const linkPrefixes = [SCHEME, ...appConfig.deepLinkHosts.flatMap((host) => [`https://${host}/`, `http://${host}/`])];

/** Parses `zorpa://teams/12/events/34`, `zorpa://coupons`, or the same paths on the web site. */
export function parseLink(url: string): PushData | undefined {
  const prefix = linkPrefixes.find((it) => url.startsWith(it));
  if (!prefix) return undefined;
  const [first, teamId, type, id] = url.slice(prefix.length).split(/[?#]/)[0]!.split('/');
  return first === 'teams' ? { teamId, type, id } : { type: first };
}
export const linkOf = ({ teamId, type, id }: PushData) =>
  SCHEME + (teamId ? ['teams', teamId, type, id] : [type]).filter(Boolean).join('/');

/** Opens what a link names, in the team that it names. A link without a target only switches the team. */
async function handleOpenURL(host: Host, url: string) {
  const target = parseLink(url);
  if (!target) return;
  if (target.type === 'updateEmail') return void host.store.actions.fetchMeOnly();
  if (isTeamless(target) || ((await switchTeam(host, target)) && hasTarget(target))) pushScene(host, target);
}

/** Opens what a tapped push message names, in the team that it names. One without a target shows that team's home. */
export async function handlePushNotification(host: Host, data: PushData) {
  if (isTeamless(data)) {
    if (host.store.getState().currentTeam.id) pushScene(host, data);
    return;
  }
  const { freshness, getState } = host.store;
  const { id } = getState().currentTeam;
  if (!(await switchTeam(host, data))) return;
  if (getState().currentTeam.id === id) freshness.markAll(); // lists that were loaded before may lack what it tells of
  if (hasTarget(data)) return pushScene(host, data);
  closePopups(host);
  host.goHome();
}

const isTeamless = ({ type }: PushData) => isTargetType(type) && !needsTeam(type);
const hasTarget = ({ type, id }: PushData) => !!type && (!!id || (isTargetType(type) && !needsId(type)));

/** Whether a link in a text leads to something that the app can show to its user. Others have a page on the web site. */
export function leadsIntoApp({ myTeams }: RootState, url: string) {
  const target = parseLink(url);
  if (!target || !isTargetType(target.type) || !hasTarget(target)) return false;
  return isTeamless(target) || myTeams.data.some(({ id }) => `${id}` === target.teamId);
}

/** Makes the named team the current one. False when it isn't one of the user's. */
async function switchTeam(host: Host, data: PushData): Promise<boolean> {
  const { actions, getState } = host.store;
  const { teamId = '' } = data;
  const findTeam = () => getState().myTeams.data.find(({ id }) => id === Number.parseInt(teamId, 10));
  if (teamId && !findTeam()) {
    const { auth, myTeams } = getState();
    await actions.refreshMyTeams(); // the user may just have joined it
    const others = [...host.store.requests.pendingRequests].filter(({ key }) => key === 'myTeams');
    await Promise.all(others.map(({ ended }) => ended)); // a newer load may have taken its place
    if (getState().auth.user?.id !== auth.user?.id) return false; // somebody else may have signed in
    if (getState().myTeams === myTeams) {
      const isWanted = await new Promise<boolean>((answer) =>
        showSnackbar('networkRequestFailed', {
          action: { text: 'retry', run: () => answer(true) },
          onHide: () => answer(false),
        }),
      );
      return isWanted && switchTeam(host, data);
    }
  }
  const team = findTeam();
  if (team && team.id !== getState().currentTeam.id) void actions.setCurrentTeamIfNeeded(team);
  return !!team;
}

function pushScene(host: Host, { type, id }: PushData) {
  const { actions, getState } = host.store;
  closePopups(host);
  host.forms.interrupt(() => openLinkTarget({ actions, getState, navigator: createNavigator(host) }, type, id));
}

/** True while the app is starting or shows the sign-in: there is no stack to open a screen on yet. */
export const isAtRoot = (host: Host) => host.get().layers.tabs[0]?.name === 'root';

/** A link can be followed once the user is signed in, and the team and the home screen have loaded. */
export const isReady = ({ auth, currentTeam, myTeams, posts }: RootState) =>
  auth.user && myTeams.loaded && (!currentTeam.id || posts.loaded || posts.error);

/** Follows the stored link once, as soon as the app is ready. One that another user has tapped is dropped. */
export function followStoredLink(host: Host) {
  const { actions, getState, watch } = host.store;
  return watch(() => {
    const { app, auth } = getState();
    const { initialURL: url, initialURLUserId: userId } = app;
    if (!url || !isReady(getState()) || isAtRoot(host)) return;
    actions.clearInitialURL();
    if (userId && userId !== auth.user?.id) return;
    setTimeout(() => handleOpenURL(host, url)); // not during the dispatch that made it ready
  });
}
