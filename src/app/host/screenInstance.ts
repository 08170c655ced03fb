import { translateDynamic } from '@/i18n/t';
import { type Route, type RouteTarget, routeOf } from '@/navigation/routes';
import type { ComponentName } from '@/navigation/screenParams';
import { type ScreenOptions, screenOptions } from '../screenOptions';
import type { StackEntry } from './layers';
import { createTopBarState, type TopBarState } from './topBarState';

/** An open screen, sheet or menu. */
export interface ScreenInstance extends StackEntry {
  readonly component: ComponentName;
  readonly route: Route;
  readonly options: ScreenOptions;
  readonly bar: TopBarState;
}

let count = 0;

export function createScreen(as: keyof typeof screenOptions, target: RouteTarget, params?: unknown): ScreenInstance {
  const route = routeOf(target, params);
  const options: ScreenOptions = { ...(as === 'modal' && { left: ['close'] }), ...screenOptions[as].get(route.name) };
  const title = translateDynamic(options.title ?? route.name);
  return { ...newInstance(route), options, bar: createTopBarState({ ...options, title }) };
}

/** A sheet or menu has no route name, so its component's name is used. */
export const createOverlay = (component: ComponentName, params?: unknown): ScreenInstance => ({
  ...newInstance(routeOf({ name: component, component }, params)),
  options: {},
  bar: createTopBarState({}),
});

/** A new instance of a screen that was open before. Its key is new, so React Navigation mounts it afresh. */
export const recreateScreen = (screen: ScreenInstance): ScreenInstance => ({
  ...screen,
  ...newInstance(screen.route),
  bar: createTopBarState({ ...screen.options, title: translateDynamic(screen.options.title ?? screen.route.name) }),
});

const newInstance = (route: Route) => {
  count += 1;
  return { key: `${route.component}#${count}`, component: route.component, route };
};
