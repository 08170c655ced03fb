// The facade: plain functions callable from anywhere. The state lives in React Navigation; props, options and overlays here.
import { CommonActions, createNavigationContainerRef } from '@react-navigation/native';
import type { ComponentType, ReactElement } from 'react';
import * as T from './tree';

export interface Button {
  id: string;
  text?: string;
  icon?: string;
  enabled?: boolean;
  component?: { name: string; passProps?: object };
}
export interface Options {
  topBar?: {
    visible?: boolean;
    title?: { text?: string; component?: { name: string; passProps?: object } };
    leftButtons?: Button[];
    rightButtons?: Button[];
    back?: boolean;
    background?: string;
  };
  bottomTabs?: { visible?: boolean };
  bottomTab?: { text?: string; icon?: string };
  modal?: { presentation?: 'pageSheet' | 'fullScreen' | 'overContext'; swipeToDismiss?: boolean };
  drawer?: { name: string; passProps?: object };
}
export interface Layout {
  id?: string;
  name: string;
  passProps?: Record<string, unknown>;
  options?: Options;
}
export type RootLayout = { stack: Layout[]; id?: string } | { id: string; tabs: { id: string; stack: Layout[] }[] };
/**
 * Events with an `undefined` payload are mere signals: a listener reads the new value itself,
 * through overlayList(), drawerOpen(), getTheme() or isCovered().
 */
export interface Events {
  button: { id: string; key: string; buttonId: string };
  appear: { id: string; key: string; name: string };
  tab: { selected: number; previous: number };
  swiped: { id: string; key: string };
  overlays: undefined;
  drawer: undefined;
  theme: undefined;
  covered: undefined;
}

// --- registry, events, one small store per concern
const registry = new Map<string, () => ComponentType<any>>();
export const register = (name: string, load: () => ComponentType<any>) => void registry.set(name, load);
export const componentOf = (name: string): ComponentType<any> => {
  const load = registry.get(name);
  if (!load) throw new T.NavError(`"${name}" is not registered`);
  return load();
};
const listeners = new Map<string, Set<(e: any) => void>>();
export function on<K extends keyof Events>(type: K, f: (e: Events[K]) => void): () => void {
  const set = listeners.get(type) ?? new Set();
  listeners.set(type, set.add(f));
  return () => void set.delete(f);
}
/**
 * Runs the listeners at once, in the order they were added. They are copied first because a Set
 * also visits what is added during a walk; with the copy, a listener that subscribes another can't
 * prolong the round. A listener that throws stops the rest, and the error reaches the caller.
 */
export const emit = <K extends keyof Events>(type: K, e: Events[K]) =>
  [...(listeners.get(type) ?? [])].forEach((f) => f(e));

interface Instance {
  passProps: Record<string, unknown>;
  options: Options;
  listeners: Set<() => void>;
}
const instances = new Map<string, Instance>();
export const instance = (key: string) => instances.get(key);
export const size = () => instances.size;
let count = 0;
/**
 * Creates the record that a key leads to; the returned view carries just id, name and key. The
 * counter keeps two copies of one screen apart: with `count` at 4, the layout { name: 'post' }
 * gets the key "post#5". `place` is the index in the stack, which `map(make)` passes along, so
 * that every screen but the first gets a back arrow unless its own options say otherwise.
 */
function make(l: Layout, place: number): T.View {
  if (!registry.has(l.name)) throw new T.NavError(`"${l.name}" is not registered`);
  const key = `${l.id ?? l.name}#${++count}`;
  instances.set(key, {
    passProps: l.passProps ?? {},
    options: merge({ topBar: { back: place > 0 } }, l.options ?? {}),
    listeners: new Set(),
  });
  return { id: l.id ?? l.name, name: l.name, key };
}
const plain = (v: unknown): v is Record<string, unknown> => !!v && Object.getPrototypeOf(v) === Object.prototype;
/**
 * Returns a new object and leaves `a` as it was. Plain objects are merged level by level; arrays,
 * a `component` and other values are replaced whole, so that the props of a former component don't
 * mix with those of the next. Merging { topBar: { visible: false } } into { topBar: { back: true }
 * } keeps `back`. A key that `b` holds with the value undefined does overwrite.
 */
export function merge<A extends object>(a: A, b: object): A {
  const out: any = { ...a };
  for (const [k, v] of Object.entries(b))
    out[k] = plain(v) && plain(out[k]) && k !== 'component' ? merge(out[k], v) : v;
  return out;
}

// --- running a change
export const container = createNavigationContainerRef<any>();
let first: T.Node | undefined;
/** The raw state: getRootState() would drop the stacks of tabs that were never shown. Until the first change it is stale; then `first` holds. */
export const state = (): T.Node => {
  const raw = container.getState() as unknown as T.Node | undefined;
  return raw?.stale === false ? raw : (first as T.Node);
};
export const firstState = () => first;
let ours = true;
let waiting: { settle: () => void }[] = [];
/**
 * `build` runs inside the try, so an unregistered name or a change that throws becomes a
 * rejection. Before the container is ready, the change goes into `first` and its promise waits for
 * committed() like the others; afterwards the new state is dispatched as a reset of the root
 * navigator.
 */
function run(build: () => T.Change): Promise<void> {
  return new Promise((resolve, reject) => {
    try {
      const change = build();
      if (!container.isReady()) {
        first = change(first as T.Node);
        waiting.push({ settle: resolve });
        emit('theme', undefined);
        return;
      }
      const now = state(),
        next = change(now);
      // The same object back means that there is nothing to do. No dispatch follows, so a promise
      // put into `waiting` here would have no commit of its own to settle it.
      if (next === now) return resolve();
      waiting.push({ settle: resolve });
      ours = true;
      covered = T.covered(next);
      emit('covered', undefined); // before the change, so that a screen thaws in the commit that shows it
      container.dispatch({ ...CommonActions.reset(next as never), target: container.getRootState()!.key });
    } catch (e) {
      reject(e);
    }
  });
}
let covered = new Set<string>();
export const isCovered = (key: string) => covered.has(key);
let shown: string | undefined;
/** After each commit: settle the promises, drop what has gone, tell what came into view. */
export function committed() {
  // Sweeping comes first: if T.sweep has something to remove, that is run as a change of its own,
  // and the steps below are left to the commit that it causes.
  const now = state();
  if (T.sweep(now) !== now) return void run(() => T.sweep);
  const alive = new Set([...T.keys(now), ...overlays.map((o) => o.key)]);
  for (const key of [...instances.keys()].reverse())
    if (!alive.has(key)) {
      instances.delete(key);
      if (!ours) emit('swiped', { id: key.replace(/#\d+$/, ''), key }); // a finger on an iPhone took it away, not a call
    }
  ours = false;
  // Taken out before `appear` is told: a change that a listener starts then joins the new list and
  // waits for its own commit.
  const done = waiting;
  waiting = [];
  const t = T.top(now);
  if (t.key !== shown) {
    closeDrawer();
    shown = t.key;
    emit('appear', { id: String(t.params?.id), key: t.key, name: String(t.params?.name) });
  }
  if (done.length) setTimeout(() => done.forEach((w) => w.settle()), 0); // in a task of its own: callers chain the next change, and React forbids endless changes inside one commit
}

// --- the operations
export const setRoot = (r: RootLayout) => {
  return run(() => {
    const root: T.Root =
      'tabs' in r
        ? { id: r.id, tabs: r.tabs.map((t) => ({ id: t.id, stack: t.stack.map(make) })) }
        : { id: r.id, stack: r.stack.map(make) };
    return T.setRoot(root);
  });
};
export const push = (id: string, l: Layout) => run(() => T.push(id, make(l, 1)));
export const pop = (id: string, n = 1) => run(() => T.pop(id, n));
export const popTo = (id: string) => run(() => T.popTo(id));
export const popToRoot = (id: string) => run(() => T.popToRoot(id));
export const setStackRoot = (id: string, ls: Layout[]) => run(() => T.setStackRoot(id, ls.map(make)));
export const selectTab = (id: string) => run(() => T.selectTab(id));
/**
 * The first screen's `modal` options hold for the whole modal. `ls[0]` is read inside run(), so an
 * empty list rejects the promise instead of throwing at the caller.
 */
export const showModal = (ls: Layout[]) => run(() => T.showModal(ls.map(make), ls[0].options?.modal ?? {}));
export const dismissModal = (id: string) => run(() => T.dismissModal(id));
export const dismissAllModals = () => run(() => T.dismissAllModals);
export function mergeOptions(id: string, options: Options) {
  const path = instances.has(id) ? id : keyOf(id),
    it = path ? instances.get(path) : undefined;
  if (!it) return;
  it.options = merge(it.options, options);
  it.listeners.forEach((f) => f());
}
/**
 * Follows the route indexes that T.find gives: for [1, 0] it takes the key of routes[1], goes down
 * into that route's state and ends with the key of its routes[0]. Without a path the result is
 * undefined.
 */
const keyOf = (id: string) => {
  let n: T.Node | undefined = state(),
    key: string | undefined;
  for (const i of T.find(n, id) ?? []) {
    key = n!.routes[i].key;
    n = n!.routes[i].state;
  }
  return key;
};

// --- overlays and drawer: above the container
let overlays: T.View[] = [];
export const overlayList = () => overlays;
const setOverlays = async (next: T.View[]) => {
  overlays = next;
  emit('overlays', undefined);
};
export const showOverlay = async (l: Layout) => setOverlays([...overlays, make(l, 0)]);
/**
 * The latest overlay wins when several share an id. Its instance is deleted here, since closing an
 * overlay changes nothing in the container and so brings no commit after which committed() would
 * clear it away.
 */
export const dismissOverlay = async (id: string) => {
  const i = overlays.findLastIndex((o) => o.id === id || o.key === id);
  if (i < 0) throw new T.NavError(`no overlay "${id}"`);
  instances.delete(overlays[i].key);
  return setOverlays(overlays.filter((_, j) => j !== i));
};
export const dismissAllOverlays = () => setOverlays([]);
let open = false;
export const drawerOpen = () => open;
/** The drawer belongs to a tab's root screen: only while that is in view can it be opened or swiped in. */
export const drawerOf = () => {
  const s = container.isReady() ? state() : undefined;
  return s && T.depth(s) === 0 ? instances.get(T.top(s).key)?.options.drawer : undefined;
};
const setDrawer = (next: boolean) => {
  if (next !== open) {
    open = next;
    emit('drawer', undefined);
  }
};
export const openDrawer = () => {
  if (drawerOf()) setDrawer(true);
};
export const closeDrawer = () => setDrawer(false);

// --- back: hardware button, browser button and the bar's arrow all come here
export const canGoBack = () => open || T.depth(state()) > 0;
/**
 * True means that the press was dealt with, false that nothing lies behind the current screen. An
 * open drawer takes the press first. Otherwise the screen isn't popped here: a `button` event goes
 * out, and what happens next is up to its listeners.
 */
export function back(buttonId = 'hardwareBack'): boolean {
  if (open) {
    closeDrawer();
    return true;
  }
  const s = state(),
    t = T.top(s);
  if (T.depth(s) === 0) return false;
  emit('button', { id: String(t.params?.id), key: t.key, buttonId });
  return true;
}

// --- theme defaults
export interface Theme {
  background: string;
  bar: string;
  barText: string;
  tabBar: string;
  tab: string;
  tabSelected: string;
}
let theme: Theme = {
  background: '#fff',
  bar: '#205493',
  barText: '#fff',
  tabBar: '#fff',
  tab: '#888',
  tabSelected: '#205493',
};
export const getTheme = () => theme;
export const setDefaultOptions = (t: Partial<Theme>) => {
  theme = { ...theme, ...t };
  emit('theme', undefined);
};
export type Element = ReactElement;
