import { applyMiddleware, legacy_createStore, type Middleware } from 'redux';
import { createEmitter } from '@/utils/observable';
import { type AnyCatalogue, rootReducer } from './reducer';
import { createRequestContext } from './requestContext';
import type { Action } from './slice';
import type { Actions, Dispatch, RootState } from './types';

type Watcher = (before: RootState, after: RootState, changed: readonly string[]) => void;
type Creators = Readonly<Record<string, unknown>>;

/** A store with the catalogue's keys, and with `creators` bound to it as its `actions`. */
export function createStore(catalogue: AnyCatalogue, creators: Creators, preloaded?: RootState) {
  const { initialState, reduce } = rootReducer<RootState>(catalogue);
  const changes = createEmitter<Parameters<Watcher>>();
  /** Listeners by root key, so that a change only reaches the components that read that key. */
  const keyListeners = new Map<string, Set<() => void>>();
  let changed: string[] = [];

  const thunk: Middleware =
    ({ dispatch, getState }) =>
    (next) =>
    (action) =>
      typeof action === 'function' ? action(dispatch, getState, actions, requests) : next(action);
  // Each watcher gets the states of this very change, whatever an earlier watcher dispatches.
  const notify: Middleware = () => (next) => (action) => {
    const before = getState();
    changed = [];
    const keys = changed;
    const result = next(action);
    const after = getState();
    if (after === before) return result;
    if (after.auth.user?.id !== before.auth.user?.id) requests.startSession();
    changes.emit(before, after, keys);
    for (const listener of new Set(keys.flatMap((key) => [...(keyListeners.get(key) ?? [])]))) safely(listener);
    return result;
  };

  const store = legacy_createStore(
    ((state: RootState = initialState, action: Action) => reduce(state, action, changed)) as never,
    preloaded as never,
    applyMiddleware(thunk, notify) as never,
  );
  const dispatch = store.dispatch as unknown as Dispatch;
  const getState = store.getState as unknown as () => RootState;
  const actions = actionCreators(creators, dispatch);
  const requests = createRequestContext({ catalogue, creators, dispatch, getState });

  const watch = (watcher: Watcher) => changes.subscribe((...change) => safely(() => watcher(...change)));
  const subscribeKey = (key: string, listener: () => void) => {
    const others = keyListeners.get(key);
    if (others) others.add(listener);
    else keyListeners.set(key, new Set([listener]));
  };
  const unsubscribeKey = (key: string, listener: () => void) => void keyListeners.get(key)?.delete(listener);
  return { getState, dispatch, actions, requests, watch, subscribeKey, unsubscribeKey };
}

/** Binds every creator: calling it dispatches what it makes, and returns what `dispatch` returns. */
function actionCreators(creators: Creators, dispatch: Dispatch): Actions {
  const bound: Record<string, unknown> = {};
  for (const [name, creator] of Object.entries(creators)) {
    if (typeof creator === 'function') bound[name] = (...args: unknown[]) => dispatch(creator(...args));
  }
  return bound as Actions;
}

/** Rethrows outside the dispatch, so that a watcher's bug doesn't look like a failed request. */
function safely(run: () => void) {
  try {
    run();
  } catch (error) {
    setTimeout(() => {
      throw error;
    });
  }
}
