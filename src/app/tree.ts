// Pure functions over React Navigation's state tree. No React, no library import: testable alone.
export interface Route {
  key: string;
  name: string;
  params?: Record<string, unknown>;
  /**
   * Set on containers (single, tabs, modal and each tab) and absent on screens; the functions
   * below tell the two apart by it.
   */
  state?: Node;
}
export interface Node {
  stale: false;
  type: 'stack' | 'tab';
  key: string;
  index: number;
  routeNames: string[];
  routes: Route[];
  preloadedRoutes?: Route[];
  preloadedRouteKeys?: string[];
  history?: { type: 'route'; key: string }[];
}
export interface View {
  id: string;
  name: string;
  key: string;
}
export type Root = { stack: View[]; id?: string } | { id: string; tabs: { id: string; stack: View[] }[] };
export type Change = (state: Node) => Node;
export class NavError extends Error {}

const ROOT = ['single', 'tabs', 'modal'];
const leaf = (v: View): Route => ({ key: v.key, name: 'screen', params: { id: v.id, name: v.name } });
/**
 * The last route is the shown one, so `index` has to follow the length whenever routes change.
 */
const stack = (key: string, routeNames: string[], routes: Route[]): Node => ({
  stale: false,
  type: 'stack',
  key,
  index: routes.length - 1,
  routeNames,
  routes,
  preloadedRoutes: [],
});
/**
 * Needs at least one view, as the key comes from the first. Later edits copy the node with its
 * key, so the stack keeps its identity when its screens change.
 */
const screens = (views: View[]) => stack('s:' + views[0].key, ['screen'], views.map(leaf));

export const rootState = (root: Root): Node =>
  stack('root', ROOT, [
    'tabs' in root
      ? {
          key: 'r:' + root.tabs[0].stack[0].key,
          name: 'tabs',
          params: { id: root.id, tabs: root.tabs.map((t) => t.id) },
          state: tabs(root.tabs),
        }
      : { key: 'r:' + root.stack[0].key, name: 'single', params: { id: root.id }, state: screens(root.stack) },
  ]);
const tabs = (list: { id: string; stack: View[] }[]): Node => {
  const routes = list.map((t) => ({
    key: 't:' + t.stack[0].key,
    name: t.id,
    params: { id: t.id },
    state: screens(t.stack),
  }));
  return {
    stale: false,
    type: 'tab',
    key: 'tabs:' + routes[0].key,
    index: 0,
    routeNames: list.map((t) => t.id),
    routes,
    history: [{ type: 'route', key: routes[0].key }],
    preloadedRouteKeys: [],
  };
};

/**
 * One index per level, from the root down: [0, 2, 1] is the second screen in the third tab of the
 * root's first route.
 */
type Path = number[];
/** Topmost first: modals above root, the shown tab before the others, the top of a stack before what lies below. `id` may be an instance key. */
export function find(node: Node, id: string): Path | undefined {
  const order = node.routes.map((_, i) => i).reverse();
  // The sort is stable: with three tabs and the second shown, [2, 1, 0] becomes [1, 2, 0].
  if (node.type === 'tab') order.sort((a, b) => Number(b === node.index) - Number(a === node.index));
  for (const i of order) {
    const r = node.routes[i];
    // What lies inside is searched before the route itself, so a screen wins over a container with
    // the same id.
    const below = r.state && find(r.state, id);
    if (below) return [i, ...below];
    if (r.key === id || r.params?.id === id) return [i];
  }
  return undefined;
}
const at = (node: Node, path: Path): Route => path.slice(1).reduce((r, i) => r.state!.routes[i], node.routes[path[0]]);
/**
 * Copies just the nodes and routes along the path and keeps every other branch by reference. An
 * empty path applies `f` to the node itself.
 */
const edit = (node: Node, path: Path, f: (n: Node) => Node): Node =>
  path.length === 0
    ? f(node)
    : {
        ...node,
        routes: node.routes.map((r, i) => (i === path[0] ? { ...r, state: edit(r.state!, path.slice(1), f) } : r)),
      };
const need = (s: Node, id: string) => {
  const p = find(s, id);
  if (!p) throw new NavError(`no component "${id}"`);
  return p;
};

/** The stack an id addresses: the one that holds the screen, or a tab's or modal's own. Gives its path and the screen's place (-1: the stack itself). */
function stackOf(s: Node, id: string): { path: Path; place: number; node: Node } {
  const path = need(s, id),
    r = at(s, path);
  if (r.state) return { path, place: -1, node: r.state };
  // A screen has no state of its own, so its stack is one level up. Routes at the root level all
  // have state, which keeps this path from being empty.
  const up = path.slice(0, -1);
  return { path: up, place: path[path.length - 1], node: at(s, up).state! };
}
const withRoutes =
  (routes: Route[]) =>
  (n: Node): Node => ({ ...n, routes, index: routes.length - 1 });
/**
 * `keep` answers how many routes stay, counted from the bottom. Popping one of three keeps 2;
 * popping the only one would keep 0 and throws. If nothing has to go, the same state object comes
 * back.
 */
const cut = (s: Node, id: string, keep: (n: Node, place: number) => number): Node => {
  const { path, place, node } = stackOf(s, id),
    k = keep(node, place);
  if (k < 1) throw new NavError('nothing to pop');
  return k >= node.routes.length ? s : edit(s, path, withRoutes(node.routes.slice(0, k)));
};

export const push =
  (id: string, view: View): Change =>
  (s) => {
    const { path, node } = stackOf(s, id);
    return edit(s, path, withRoutes([...node.routes, leaf(view)]));
  };
/**
 * Counts from the top of the stack, even when `id` names a screen further down.
 */
export const pop =
  (id: string, n = 1): Change =>
  (s) =>
    cut(s, id, (node) => node.routes.length - n);
/**
 * The named screen stays: at place 1 of four, two are kept. For the id of a container, place is
 * -1, which keeps 0 and throws.
 */
export const popTo =
  (id: string): Change =>
  (s) =>
    cut(s, id, (_, place) => place + 1);
export const popToRoot =
  (id: string): Change =>
  (s) =>
    cut(s, id, () => 1);
export const setStackRoot =
  (id: string, views: View[]): Change =>
  (s) =>
    edit(s, stackOf(s, id).path, withRoutes(views.map(leaf)));
/**
 * `tab` has to be the id of a tab, which is also its route name; the index is looked up by that
 * name. The history is replaced rather than extended, so it holds the shown tab alone.
 */
export const selectTab =
  (tab: string): Change =>
  (s) => {
    const path = need(s, tab).slice(0, -1);
    return edit(s, path, (n) => {
      const index = n.routes.findIndex((r) => r.name === tab);
      return index === n.index ? n : { ...n, index, history: [{ type: 'route', key: n.routes[index].key }] };
    });
  };
/**
 * Ignores the old state, so open modals go with it.
 */
export const setRoot =
  (root: Root): Change =>
  () =>
    rootState(root);
export const showModal =
  (views: View[], look: object): Change =>
  (s) =>
    withRoutes([...s.routes, { key: 'm:' + views[0].key, name: 'modal', params: { look }, state: screens(views) }])(s);
/** A modal under others cannot leave alone (iOS forbids it): it is marked, and goes when the one above goes. */
export const dismissModal =
  (id: string): Change =>
  (s) => {
    // The first index of the path is the place at the root level, whichever screen inside the
    // modal `id` names.
    const [i] = need(s, id);
    if (s.routes[i].name !== 'modal') throw new NavError(`"${id}" is in no modal`);
    return sweep({
      ...s,
      routes: s.routes.map((r, j) => (j === i ? { ...r, params: { ...r.params, closing: true } } : r)),
    });
  };
/**
 * Removes marked modals from the top down and stops at the first unmarked one. With modals A and B
 * above the root, dismissing A only marks it; dismissing B then removes both. The bottom route
 * stays in any case.
 */
export const sweep: Change = (s) => {
  let k = s.routes.length;
  while (k > 1 && s.routes[k - 1].params?.closing) k--;
  return k === s.routes.length ? s : withRoutes(s.routes.slice(0, k))(s);
};
export const dismissAllModals: Change = (s) => (s.routes.length === 1 ? s : withRoutes(s.routes.slice(0, 1))(s));

export const top = (s: Node): Route => {
  const r = s.routes[s.index];
  return r.state ? top(r.state) : r;
};
export const keys = (s: Node): string[] => s.routes.flatMap((r) => (r.state ? keys(r.state) : [r.key]));
/**
 * How many routes lie below the shown screen, summed over nested stacks. A modal with two screens
 * directly over the root gives 1 + 1 = 2. The index of a tab adds nothing, since switching tabs is
 * not going deeper.
 */
export const depth = (s: Node): number => {
  const r = s.routes[s.index];
  return s.type === 'tab' ? depth(r.state!) : s.index + (r.state ? depth(r.state) : 0);
};
/** Screens that may sleep: two or more below the top of their stack. A stack's first screen never does: it may hold listeners. */
export const covered = (s: Node): Set<string> =>
  new Set(
    s.routes.flatMap((r, i) => (r.state ? [...covered(r.state)] : i > 0 && i < s.routes.length - 2 ? [r.key] : [])),
  );
