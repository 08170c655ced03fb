import { textOf } from '@/i18n/t';
import { type Route, routeOf, type To } from '@/screens/kit/routes';
import { type Look, looks } from '../tables/looks';
import { type Bar, createBar } from './bar';
import type { Place } from './layers';

/** A screen, sheet or menu that was opened. */
export interface Opened extends Place {
  readonly route: Route;
  readonly look: Look;
  readonly bar: Bar;
  /** What a sheet or menu is given beside the usual. */
  readonly props?: object;
}

let count = 0;

export function open(as: keyof typeof looks, to: To, extras?: object): Opened {
  const route = routeOf(to, extras);
  const look: Look = { ...(as === 'modal' && { left: ['close'] }), ...looks[as].get(route.name) };
  const title = textOf(look.title ?? route.name);
  return { ...opened(route), look, bar: createBar({ ...look, title }) };
}

/** A sheet or menu is known by its component alone. */
export const openOverlay = (component: string, props?: object): Opened => ({
  ...opened({ name: component, component }),
  look: {},
  bar: createBar({}),
  props,
});

/** A new instance of a screen that was open before. Its key is new, so React Navigation mounts it afresh. */
export const openAgain = (screen: Opened): Opened => ({
  ...screen,
  ...opened(screen.route),
  bar: createBar({ ...screen.look, title: textOf(screen.look.title ?? screen.route.name) }),
});

const opened = (route: Route) => {
  count += 1;
  return { key: `${route.component}#${count}`, component: route.component, route };
};
