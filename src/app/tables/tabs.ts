import type { IconName } from '@/components/Icon';
import type { RouteKey } from '@/screens/kit/routes';

interface Tab {
  route: RouteKey;
  /** While it is shown, and while another is. */
  icons: readonly [IconName, IconName];
}

/** The tabs from left to right. A tab is known by its route; the route's name is its title. */
export const tabs = [
  { route: 'feed', icons: ['Ionicons:home', 'Ionicons:home-outline'] },
  { route: 'events', icons: ['Ionicons:calendar', 'Ionicons:calendar-outline'] },
  { route: 'scores', icons: ['score', 'score-outline'] },
  { route: 'stats', icons: ['Ionicons:stats-chart', 'Ionicons:stats-chart-outline'] },
  { route: 'album', icons: ['photo-library', 'photo-library-outline'] },
] as const satisfies Tab[];

export type TabRoute = (typeof tabs)[number]['route'];

/** Teams of the first sport, "no sport", keep no scores. */
export const tabsOf = (sportId: number): readonly TabRoute[] =>
  tabs.map(({ route }) => route).filter((route) => route !== 'scores' || sportId > 1);
