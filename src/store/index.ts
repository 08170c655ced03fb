import { applyMiddleware, legacy_createStore as createStore, type Middleware } from 'redux';
import { catalogue } from './catalogue';
import { rootReducer } from './kit/reducer';
import type { Action } from './kit/slice';
import type { Actions, Dispatch, RootState } from './kit/types';
import * as slices from './slices';

type Watcher = (before: RootState, after: RootState, changed: readonly string[]) => void;
export type AppStore = ReturnType<typeof configureStore>;

export function configureStore(preloaded?: RootState) {
  const { start, reduce } = rootReducer<RootState>(catalogue);
  const watchers = new Set<Watcher>();
  /** By key, whom its changes concern: a screen shows a hundred things, and a change concerns a few. */
  const readers = new Map<string, Set<() => void>>();
  let changed: string[] = [];

  const thunk: Middleware =
    ({ dispatch, getState }) =>
    (next) =>
    (action) =>
      typeof action === 'function' ? action(dispatch, getState, actions) : next(action);
  // Tells the watchers of each change with the states of this very change, whatever a watcher dispatches.
  const tell: Middleware =
    ({ getState }) =>
    (next) =>
    (action) => {
      const before = getState();
      changed = [];
      const mine = changed;
      const result = next(action);
      const after = getState();
      if (after !== before) {
        for (const watcher of [...watchers]) safely(() => watcher(before, after, mine));
        const concerned = new Set(mine.flatMap((key) => [...(readers.get(key) ?? [])]));
        for (const reader of concerned) safely(reader);
      }
      return result;
    };

  const store = createStore(
    ((state: RootState = start, action: Action) => reduce(state, action, changed)) as never,
    preloaded as never,
    applyMiddleware(thunk, tell) as never,
  );
  const dispatch = store.dispatch as unknown as Dispatch;
  const getState = store.getState as unknown as () => RootState;
  const actions = actionCreators(dispatch);
  const watch = (watcher: Watcher) => {
    watchers.add(watcher);
    return () => void watchers.delete(watcher);
  };
  /** Runs `reader` at every change of this key. */
  const follow = (key: string, reader: () => void) => {
    const others = readers.get(key);
    if (others) others.add(reader);
    else readers.set(key, new Set([reader]));
  };
  const unfollow = (key: string, reader: () => void) => void readers.get(key)?.delete(reader);
  return { getState, dispatch, actions, watch, follow, unfollow };
}

/** Every creator of every slice, bound: calling it dispatches what it makes, and returns what dispatch returns. */
export function actionCreators(dispatch: Dispatch): Actions {
  const bound: Record<string, unknown> = {};
  for (const [name, creator] of Object.entries(slices) as [string, (...args: unknown[]) => Action][]) {
    if (typeof creator === 'function') bound[name] = (...args: unknown[]) => dispatch(creator(...args));
  }
  return bound as Actions;
}

/** A watcher's fault must not look like a failed request to whoever dispatched. */
function safely(run: () => void) {
  try {
    run();
  } catch (error) {
    setTimeout(() => {
      throw error;
    });
  }
}
