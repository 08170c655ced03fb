import type { TextKey } from '@/i18n/t';
import { type RouteRow, routeTable } from './routeTable';
import type { ComponentName, ParamsArgs, PlainComponent } from './screenParams';

type RouteTable = typeof routeTable;
export type RouteKey = keyof RouteTable;
export type TabRoute = Extract<RouteKey, 'feed' | 'events' | 'scores' | 'stats' | 'album'>;

/** The arguments that follow a route's key: the parameters that its screen takes. */
export type RouteArgs<K extends RouteKey> = ParamsArgs<RouteTable[K]['component']>;

/** A route that needs no parameters: the type for tables of rows that each open a screen. */
export type PlainRoute = { [K in RouteKey]: RouteTable[K]['component'] extends PlainComponent ? K : never }[RouteKey];

/** Parameters can't have the names of the route's own fields, which would replace them. */
export type RouteParams = object & { key?: never; name?: never; component?: never };

/** The route of an open screen, with the parameters that its opener gave. */
export type Route<Params = object> = Readonly<Params> & {
  /** Missing for a sheet or menu. */
  readonly key?: RouteKey;
  readonly name: string;
  readonly component: ComponentName;
};

export const rowOf = (key: RouteKey): RouteRow => routeTable[key];

/** Builds a screen's `route` prop. `params` is untyped because `Navigator`'s signatures have checked it. */
export function routeOf(key: RouteKey, params?: unknown): Route {
  const { component, name = key } = rowOf(key);
  return { ...(params as object | undefined), key, name, component };
}

type TitleIn<Key, Row> = Row extends { title: string } | { hidden: true }
  ? ''
  : Row extends { name: infer Name }
    ? Name
    : Key;
/** The text key of a route's title. An opener can give another one, as the parameter `barTitle`. */
export function titleOf({ key, ...params }: Route): TextKey | '' {
  const { barTitle } = params as { barTitle?: TextKey };
  if (barTitle || !key) return barTitle ?? '';
  const { title, name = key, hidden } = rowOf(key);
  // A route whose title isn't the key of a text doesn't compile here.
  return title ?? (hidden ? '' : (name as { [K in RouteKey]: TitleIn<K, RouteTable[K]> }[RouteKey]));
}
