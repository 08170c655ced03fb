import { routeTable } from './routeTable';
import type { ComponentName, ParamsArgs, PlainComponent } from './screenParams';

type RouteTable = typeof routeTable;
export type RouteKey = keyof RouteTable;
export type TabRoute = Extract<RouteKey, 'feed' | 'events' | 'scores' | 'stats' | 'album'>;

/** A key of the route table, or a route written out. Its name is the text key of its title. */
export type RouteTarget = RouteKey | { readonly name: string; readonly component: ComponentName };

/** A target that needs no parameters: the type for tables of rows that each open a screen. */
export type PlainTarget =
  | { [K in RouteKey]: RouteTable[K]['component'] extends PlainComponent ? K : never }[RouteKey]
  | { readonly name: string; readonly component: PlainComponent };

type ComponentIn<Row> = Row extends { component: infer C extends ComponentName } ? C : never;
type ComponentOf<T> = ComponentIn<T extends RouteKey ? RouteTable[T] : T>;
type ExtraFields<T> = T extends string ? never : Exclude<keyof T, 'name' | 'component'>;

/** The arguments that follow the target. Parameters inside a written-out route would go unchecked, so they are refused. */
export type RouteArgs<T extends RouteTarget> = [ExtraFields<T>] extends [never]
  ? ParamsArgs<ComponentOf<T>>
  : [moveParametersHere: never];

/** Parameters can't have the names of the route's own fields, which would replace them. */
export type RouteParams = object & { key?: never; name?: never; component?: never };

/** The route of an open screen, with the parameters that its opener gave. */
export type Route<Params = object> = Readonly<Params> & {
  /** Missing where the opener wrote the route out. */
  readonly key?: RouteKey;
  readonly name: string;
  readonly component: ComponentName;
};

/** Builds a screen's `route` prop. `params` is untyped because `Navigator`'s signatures have checked it. */
export const routeOf = (target: RouteTarget, params?: unknown): Route => ({
  ...(params as object | undefined),
  ...(typeof target === 'string' ? { ...routeTable[target], key: target } : target),
});
