import type { RouteArgs, RouteKey } from '../routes';
import { routeOf } from '../routes';
import type { Navigator } from '../screen';

/**
 * Goes back to the page of this record if it is open, so that pages that lead to each other don't pile up. Otherwise it
 * pushes the page.
 */
export function returnOrPush<const T extends RouteKey>(navigator: Navigator, target: T, ...args: RouteArgs<T>) {
  const wanted = routeOf(target, args[0]);
  const routes = navigator.getCurrentRoutes();
  const index = routes.findLastIndex((route) =>
    Object.entries(wanted).every(([field, value]) => route[field as keyof typeof route] === value),
  );
  return index < 0 ? navigator.push(target, ...args) : navigator.popN(routes.length - 1 - index);
}
