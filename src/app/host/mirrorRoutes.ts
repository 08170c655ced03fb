import type { Actions } from '@/store/kit/types';
import { type Layers, pathOf } from './layers';
import type { ScreenInstance } from './screenInstance';

/**
 * Mirrors the open screens, from the tab's first to the one in view, in the store's `route` key. A press on a tab
 * counts as a change of tab even if that tab is in view already.
 */
export function mirrorRoutes(
  actions: Actions,
  from: Layers<ScreenInstance>,
  to: Layers<ScreenInstance>,
  isTabPress: boolean,
) {
  const before = pathOf(from);
  const after = pathOf(to);
  let same = 0;
  while (!isTabPress && before[same] && before[same] === after[same]) same += 1;
  const gone = before.length - same;
  if (from.tabs[0]?.key !== to.tabs[0]?.key) actions.resetRoute(after[0]?.route.name);
  else if (!same && after[0]) actions.popToTopRoute(after[0].route.name);
  else if (gone === 1) actions.popRoute();
  else if (gone > 1) actions.popNRoute(gone);
  for (const { route } of after.slice(Math.max(same, 1))) actions.pushRoute(route);
}
