import { textOf } from '@/i18n/t';
import { type Route, type RouteTarget, routeOf } from '@/screens/kit/routes';
import type { ComponentName } from '@/screens/kit/screenParams';
import { type Look, looks } from '../tables/looks';
import { type Bar, createBar } from './bar';
import type { Place } from './layers';

/** An open screen, sheet or menu. */
export interface Opened extends Place {
  readonly route: Route;
  readonly look: Look;
  readonly bar: Bar;
}

let count = 0;

export function open(as: keyof typeof looks, target: RouteTarget, params?: unknown): Opened {
  const route = routeOf(target, params);
  const look: Look = { ...(as === 'modal' && { left: ['close'] }), ...looks[as].get(route.name) };
  const title = textOf(look.title ?? route.name);
  return { ...opened(route), look, bar: createBar({ ...look, title }) };
}

/** A sheet or menu has no route name, so its component's name is used. */
export const openOverlay = (component: ComponentName, params?: unknown): Opened => ({
  ...opened(routeOf({ name: component, component }, params)),
  look: {},
  bar: createBar({}),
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
