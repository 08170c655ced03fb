import { applyMiddleware, legacy_createStore, type Middleware } from 'redux';
import { createEmitter } from '@/utils/observable';
import type { ShownRecords } from '../shownRecords';
import { createEarlierRecords } from './earlierRecords';
import { createFreshness } from './freshness';
import { type AnyCatalogue, rootReducer } from './reducer';
import { createRequestContext } from './requestContext';
import type { Action, ActionMeta } from './slice';
import type { Actions, Dispatch, RootState } from './types';

type Watcher = (before: RootState, after: RootState, changed: readonly string[], action: Action & ActionMeta) => void;
type Creators = Readonly<Record<string, unknown>>;

interface StoreOptions {
  preloaded?: RootState;
  shownRecords?: ShownRecords;
}

/** A store with the catalogue's keys, and with `creators` bound to it as its `actions`. */
export function createStore(
  catalogue: AnyCatalogue,
  creators: Creators,
  { preloaded, shownRecords = {} }: StoreOptions = {},
) {
  const { initialState, reduce } = rootReducer<RootState>(catalogue);
  const changes = createEmitter<Parameters<Watcher>>();
  /** Listeners by root key, so that a change only reaches the components that read that key; each with its `isInView`. */
  const keyListeners = new Map<string, Map<() => void, () => boolean>>();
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
    earlierRecords.note(action as Action & ActionMeta, [before, after], keys, requests.isSending);
    if (after === before) return result;
    if (after.auth.user?.id !== before.auth.user?.id) requests.startSession();
    if (before.auth.user && !after.auth.user) {
      requests.hasLoggedOut = !!before.auth.loggingOut;
      if (requests.hasLoggedOut) requests.unansweredWrites.clear();
    }
    changes.emit(before, after, keys, action as Action);
    for (const listener of new Set(keys.flatMap((key) => [...(keyListeners.get(key)?.keys() ?? [])]))) safely(listener);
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
  const isShown = (key: string) => [...(keyListeners.get(key)?.values() ?? [])].some((isInView) => isInView());
  const freshness = createFreshness({ shownRecords, dispatch, getState, isShown });
  const earlierRecords = createEarlierRecords(catalogue);
  const requests = createRequestContext({ catalogue, creators, dispatch, getState, freshness, earlierRecords });

  const watch = (watcher: Watcher) => changes.subscribe((...change) => safely(() => watcher(...change)));
  /** `isInView`: whether the user looks at what the listener shows. */
  const subscribeKey = (key: string, listener: () => void, isInView = () => false) => {
    const listeners = keyListeners.get(key) ?? new Map<() => void, () => boolean>();
    keyListeners.set(key, listeners.set(listener, isInView));
  };
  const unsubscribeKey = (key: string, listener: () => void) => void keyListeners.get(key)?.delete(listener);
  return { getState, dispatch, actions, requests, freshness, watch, subscribeKey, unsubscribeKey };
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
