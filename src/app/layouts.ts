import type { Host } from './host/createHost';
import { open } from './host/open';
import { type TabRoute, tabsOf } from './tables/tabs';

const tab = (route: TabRoute, as: 'root' | 'alone' = 'root') => {
  const screen = open(as, route);
  return { key: `tab ${screen.key}`, name: route, screens: [screen] };
};

/** Start, sign-in and all that comes before there is a team. */
export function showRoot(host: Host) {
  const screen = open('root', { name: 'root', component: 'Root' });
  host.setRoot([{ key: `tab ${screen.key}`, name: 'root', screens: [screen] }]);
}
/** The feed alone, for a user whose first team has still to take them in. */
export const showFeed = (host: Host) => host.setRoot([tab('feed', 'alone')]);
export const showTabs = (host: Host, sportId: number) => host.setRoot(tabsOf(sportId).map((route) => tab(route)));
