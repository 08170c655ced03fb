import table from './routes.json';

/** Where a screen can be opened from: the name is also the key of its title, the component that of the screen table. */
export type RouteKey = keyof typeof table;

/** A route of the table, or one that the opener makes for a screen of its own feature. */
export type To = RouteKey | { readonly name: string; readonly component: string };

/** What the opener tells the screen; each opened screen has a copy of its own. */
export interface Route extends Readonly<Record<string, unknown>> {
  /** Missing where the opener made the route. */
  readonly key?: RouteKey;
  readonly name: string;
  readonly component: string;
}

export const routeOf = (to: To, extras?: object): Route =>
  typeof to === 'string' ? { ...extras, ...table[to], key: to } : { ...extras, ...to };
