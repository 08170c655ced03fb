import { isPassing } from '@/api/errors';
import { read } from './read';
import type { Action, AnySlice } from './slice';
import type { RootState, Thunk } from './types';

/** The state of a slice that loads one thing: the last reply, and how the current request stands. */
export interface LoadState<Data> {
  loaded: boolean;
  loading?: boolean;
  data: Data;
  updatedAt?: number;
  error?: unknown;
}
/** The state of a slice that can be refreshed while its data stays on the screen. */
export interface ReloadState<Data> extends LoadState<Data> {
  refreshing: boolean;
}
export interface Failed {
  error: unknown;
}

/** The reducers of such slices, to be spread into theirs: `...loadReducers<State>()`. */
export const loadReducers = <S extends LoadState<unknown>>() => ({
  LOAD: (s: S): S => ({ ...s, loading: true, error: undefined }),
  LOAD_SUCCESS: (s: S, { data }: { data: S['data'] }): S => ({
    ...s,
    loading: false,
    loaded: true,
    updatedAt: Date.now(),
    data,
  }),
  LOAD_FAIL: (s: S, { error }: Failed): S => ({ ...s, loading: false, loaded: false, error }),
});
/** For a search: the list stays in view until the answer comes. If it has failed, or holds nothing yet, it says that it loads. */
export const beginSearch = <S extends LoadState<unknown>>(s: S): S =>
  s.loaded ? s : { ...s, loading: true, error: undefined };
/** For one record: if it was read before, its page goes on showing that when a load gets no answer. */
export const recordReducers = <S extends LoadState<unknown>>() => ({
  ...loadReducers<S>(),
  LOAD_FAIL: (s: S, { error }: Failed): S => ({ ...s, loading: false, loaded: s.loaded && isPassing(error), error }),
});
export const reloadReducers = <S extends ReloadState<unknown>>() => ({
  ...loadReducers<S>(),
  REFRESH: (s: S): S => ({ ...s, refreshing: true, error: undefined }),
  REFRESH_DONE: (s: S): S => ({ ...s, refreshing: false }),
  /** Unlike LOAD_FAIL, it keeps `loaded`. A read opts in with `fail` or `refuse`. */
  REFRESH_FAIL: (s: S, { error }: Failed): S => ({ ...s, refreshing: false, error }),
});

/** The actions of a refresh, to be spread into a read. */
export const refreshActions = { begin: 'REFRESH', ok: 'LOAD_SUCCESS', fail: 'LOAD_FAIL', end: 'REFRESH_DONE' } as const;

export interface ReloadingSlice extends AnySlice {
  LOAD(): Action;
  LOAD_SUCCESS(fields: { data: never }): Action;
  LOAD_FAIL(fields: Failed): Action;
  REFRESH(): Action;
  REFRESH_DONE(): Action;
  REFRESH_FAIL(fields: Failed): Action;
  CLEAR(): Action;
}
interface LoadRequest {
  need: (s: RootState) => unknown;
  send: (s: RootState) => Promise<Response>;
}

/** The action creators of a slice with `reloadReducers`. `request` is about the given record, or the loaded one. */
export function reloadActionCreators(
  slice: ReloadingSlice,
  select: (s: RootState) => LoadState<unknown>,
  request: (id?: number) => LoadRequest,
) {
  const fetch = (id?: number): Thunk => read(slice, { begin: 'LOAD', ...request(id) });
  return {
    fetch,
    fetchIfNeeded: (): Thunk => unlessLoaded(select, fetch),
    /** Without a subject there is nothing to refresh. */
    refresh: (): Thunk => read(slice, { ...refreshActions, ...request(), when: request().need }),
    clear: () => slice.CLEAR(),
  };
}

/** Loads the slice unless it is loaded or being loaded. */
export const unlessLoaded =
  (select: (s: RootState) => LoadState<unknown>, fetch: () => Thunk): Thunk =>
  async (dispatch, getState) => {
    const { loaded, loading } = select(getState());
    if (!loaded && !loading) await dispatch(fetch());
  };
