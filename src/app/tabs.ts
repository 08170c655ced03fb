import type { IconName } from '@/components/icons/Icon';
import type { TabRoute } from '@/navigation/routes';

interface Tab {
  route: TabRoute;
  /** Selected and unselected. */
  icons: readonly [IconName, IconName];
}

/** The tabs from left to right. The route's name is the text key of the tab's title. */
export const tabs = [
  { route: 'feed', icons: ['Ionicons:home', 'Ionicons:home-outline'] },
  { route: 'events', icons: ['Ionicons:calendar', 'Ionicons:calendar-outline'] },
  { route: 'scores', icons: ['score', 'score-outline'] },
  { route: 'stats', icons: ['Ionicons:stats-chart', 'Ionicons:stats-chart-outline'] },
  { route: 'album', icons: ['photo-library', 'photo-library-outline'] },
] as const satisfies Tab[];

/** Sport 1 is "no sport", and its teams have no scores tab. */
export const tabsOf = (sportId: number): readonly TabRoute[] =>
  tabs.map(({ route }) => route).filter((route) => route !== 'scores' || sportId > 1);
