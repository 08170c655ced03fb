// Converts the layers to React Navigation's state, and reads back what a swipe has closed.
import type { NavigationState, PartialState } from '@react-navigation/native';
import { shallowEqual } from '@/utils/shallowEqual';
import type { Layers, Modal, Stack, StackEntry } from './layers';

/**
 * Builds nested states: the tabs are the first route of the root stack, and each modal is a route
 * above them with its own stack inside. The way back matches routes by key alone, so both
 * directions depend on the same keys. It hands back unchanged stacks as the same objects, which
 * keeps their cached states in use.
 */
type Routes = { key: string; name: string; params?: object; state?: object }[];

/**
 * `stale: false` tells React Navigation that the state is complete, so it isn't rehydrated.
 */
const state = (type: 'stack' | 'tab', key: string, routeNames: string[], routes: Routes, index: number) => ({
  stale: false,
  type,
  key,
  index,
  routeNames,
  routes,
  ...(type === 'tab'
    ? { history: [{ type: 'route', key: routes[index]?.key }], preloadedRouteKeys: [] }
    : { preloadedRoutes: [] }),
});

/** Cached by stack, so that an unchanged stack doesn't render again. */
const cache = new WeakMap<object, object>();
function cached(source: object, make: () => object): object {
  const value = cache.get(source) ?? make();
  cache.set(source, value);
  return value;
}

const stackState = (stack: Stack) =>
  cached(stack, () => {
    const routes = stack.screens.map(({ key }) => ({ key, name: 'screen' }));
    return state('stack', `${stack.key} stack`, ['screen'], routes, routes.length - 1);
  });

export function navigationState({ tabs, tab, modals }: Layers): NavigationState {
  // Depends on the first tab alone, so switching tabs or opening a modal keeps the mounted tabs.
  // Another first tab gives a new key and mounts them afresh.
  const base = `tabs ${tabs[0]?.key}`;
  const tabRoutes = tabs.map((it) => ({ key: it.key, name: it.name, state: stackState(it) }));
  const names = tabs.map(({ name }) => name);
  const routes: Routes = [
    { key: base, name: 'tabs', state: state('tab', `${base} state`, names, tabRoutes, tab) },
    ...modals.map((it) => ({ key: it.key, name: 'modal', params: it.options, state: stackState(it) })),
  ];
  // The last route is in front: with two modals there are three routes and the index is 2, without
  // modals it is 0, the tabs.
  return state('stack', 'layers', ['tabs', 'modal'], routes, routes.length - 1) as unknown as NavigationState;
}

type AnyState = NavigationState | PartialState<NavigationState>;
const keysOf = (of?: AnyState) => of && new Set(of.routes.map(({ key }) => key));

/** The layers without the screens and modals that a swipe on iOS has removed from React Navigation's state. */
export function afterSwipe<P extends StackEntry>(layers: Layers<P>, now: NavigationState): Layers<P> {
  const layerKeys = keysOf(now);
  const stackStates = new Map(
    [...now.routes, ...(now.routes[0]?.state?.routes ?? [])].map(({ key, state: own }) => [key, own]),
  );
  const withoutClosedScreens = <S extends Stack<P>>(stack: S): S => {
    const keys = keysOf(stackStates.get(stack.key)); // undefined for a tab that was never shown
    // This only removes: of the screens a, b and c, with a and b left in the state, c goes. A key
    // that only React Navigation has is ignored.
    const screens = keys ? stack.screens.filter(({ key }) => keys.has(key)) : stack.screens;
    return screens.length === stack.screens.length ? stack : { ...stack, screens };
  };
  const modals: Modal<P>[] = layers.modals.filter(({ key }) => layerKeys?.has(key)).map(withoutClosedScreens);
  const tabs = layers.tabs.map(withoutClosedScreens);
  return shallowEqual(layers.modals, modals) && shallowEqual(layers.tabs, tabs) ? layers : { ...layers, tabs, modals };
}
