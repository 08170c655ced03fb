import type { Host } from './host/createHost';
import { createScreen, type ScreenInstance } from './host/screenInstance';
import { tabsOf } from './tabs';

const stack = (name: string, screen: ScreenInstance) => ({ key: `tab ${screen.key}`, name, screens: [screen] });

/** The layout for start-up, sign-in and everything else before there is a team. */
export function showRoot(host: Host) {
  host.setRoot([stack('root', createScreen('root'))]);
}
/** The layout for a user who has no team, or whose application to join one is still pending. */
export const showFeed = (host: Host) => host.setRoot([stack('feed', createScreen('welcome'))]);
export const showTabs = (host: Host, sportId: number) =>
  host.setRoot(tabsOf(sportId).map((route) => stack(route, createScreen(route))));
