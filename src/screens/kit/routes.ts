import table from './routes.json';

/** Where a screen can be opened from: the name is also the key of its title, the component that of the screen table. */
export type RouteKey = keyof typeof table;

/** What the opener tells the screen; each opened screen has a copy of its own. */
export interface Route extends Readonly<Record<string, unknown>> {
  readonly key: RouteKey;
  readonly name: string;
  readonly component: string;
}

export const routeOf = (key: RouteKey, extras?: object): Route => ({ ...extras, ...table[key], key });
