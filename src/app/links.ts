// Links and push messages. Both name a team, a type and an id; anything that isn't understood is ignored.
import { appConfig } from '@/config/appConfig';
import type { PushData } from '@/platform/push';
import { isTargetType, needsId, needsTeam, openTarget } from '@/screens/kit/targets';
import type { RootState } from '@/store/kit/types';
import type { Host } from './host/createHost';
import { navigatorOf } from './host/navigator';
import { closePopups } from './popups';

const SCHEME = 'zorpa://';
const starts = [SCHEME, ...appConfig.deepLinkHosts.flatMap((host) => [`https://${host}/`, `http://${host}/`])];

/** Parses `zorpa://teams/12/events/34`, `zorpa://coupons`, or the same paths on the web site. */
export function readLink(url: string): PushData | undefined {
  const start = starts.find((it) => url.startsWith(it));
  if (!start) return undefined;
  const [first, teamId, type, id] = url.slice(start.length).split(/[?#]/)[0]!.split('/');
  return first === 'teams' ? { teamId, type, id } : { type: first };
}
export const linkOf = ({ teamId, type, id }: PushData) =>
  SCHEME + (teamId ? ['teams', teamId, type, id] : [type]).filter(Boolean).join('/');

/** Opens what a link or a push message names, in the team that it names. */
function follow(host: Host, { teamId, type, id }: PushData) {
  const { actions, getState } = host.store;
  if (type === 'updateEmail') return void actions.fetchMeOnly();
  const isOfUser = isTargetType(type) && !needsTeam(type);
  if (!isOfUser) {
    const team = getState().myTeams.data.find((it) => it.id === Number.parseInt(teamId ?? '', 10));
    if (!team) return;
    if (team.id !== getState().currentTeam.id) void actions.setCurrentTeamIfNeeded(team);
    if (!type || (!id && isTargetType(type) && needsId(type))) {
      closePopups(host);
      return host.goHome();
    }
  }
  closePopups(host);
  host.forms.interrupt(() => openTarget({ actions, getState, navigator: navigatorOf(host) }, type, id));
}

/** A link can be followed once the user is signed in, and the team and the home screen have loaded. */
const isReady = ({ auth, currentTeam, myTeams, posts }: RootState) =>
  auth.user && myTeams.loaded && (!currentTeam.id || posts.loaded || posts.error);

/** Follows the stored link once, as soon as the app is ready. */
export function followKeptLink(host: Host) {
  const { actions, getState, watch } = host.store;
  return watch(() => {
    const url = getState().app.initialURL;
    if (!url || !isReady(getState()) || host.get().layers.tabs[0]?.name === 'root') return;
    actions.clearInitialURL();
    const target = readLink(url);
    if (target) setTimeout(() => follow(host, target)); // not during the dispatch that made it ready
  });
}
