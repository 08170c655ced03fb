import type { Host } from './host/createHost';
import { type Opened, open } from './host/open';
import { tabsOf } from './tables/tabs';

const stack = (name: string, screen: Opened) => ({ key: `tab ${screen.key}`, name, screens: [screen] });

/** Start, sign-in and all that comes before there is a team. */
export function showRoot(host: Host) {
  host.setRoot([stack('root', open('root', { name: 'root', component: 'Root' }))]);
}
/** In place of the feed the way to a team, for a user who has none, or whom the first has still to take in. */
export const showFeed = (host: Host) =>
  host.setRoot([stack('feed', open('alone', { name: 'feed', component: 'Welcome' }))]);
export const showTabs = (host: Host, sportId: number) =>
  host.setRoot(tabsOf(sportId).map((route) => stack(route, open('root', route))));
