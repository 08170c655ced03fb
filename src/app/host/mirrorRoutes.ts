import type { Actions } from '@/store/kit/types';
import type { Opened } from './open';

/** Keeps the store's `route` in step with the screens from the tab's first to the one in view. */
export function mirrorRoutes(actions: Actions, before: readonly Opened[], after: readonly Opened[]) {
  let same = 0;
  while (before[same] && before[same] === after[same]) same += 1;
  const gone = before.length - same;
  if (!same && after[0] !== before[0]) actions.popToTopRoute(after[0]?.route.name);
  else if (gone === 1) actions.popRoute();
  else if (gone > 1) actions.popNRoute(gone);
  for (const { route } of after.slice(Math.max(same, 1))) actions.pushRoute(route);
}
