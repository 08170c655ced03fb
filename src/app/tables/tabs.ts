import type { IconName } from '@/components/Icon';
import type { RouteKey } from '@/screens/kit/routes';

interface Tab {
  route: RouteKey;
  icon: IconName;
}

/** The tabs from left to right. A tab is known by its route; the route's name is its title. */
export const tabs = [
  { route: 'feed', icon: 'home' },
  { route: 'events', icon: 'event' },
  { route: 'scores', icon: 'scoreboard' },
  { route: 'stats', icon: 'bar-chart' },
  { route: 'album', icon: 'photo-library' },
] as const satisfies Tab[];

export type TabRoute = (typeof tabs)[number]['route'];

/** Teams of the first sport, "no sport", keep no scores. */
export const tabsOf = (sportId: number): readonly TabRoute[] =>
  tabs.map(({ route }) => route).filter((route) => route !== 'scores' || sportId > 1);
