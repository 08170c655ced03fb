import { read } from './read';
import type { Action, AnySlice } from './slice';
import type { RootState, Thunk } from './types';

/** What a slice holds of one question to the server: the last answer, and how the next one is getting on. */
export interface Loads<Data> {
  loaded: boolean;
  loading?: boolean;
  data: Data;
  updatedAt?: number;
  error?: unknown;
}
/** The same where people may ask again and go on looking at what they have. */
export interface Reloads<Data> extends Loads<Data> {
  refreshing: boolean;
}
export interface Failed {
  error: unknown;
}

/** The rows of such slices, to be spread into their tables: `...loads<State>()`. */
export const loads = <S extends Loads<unknown>>() => ({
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
export const reloads = <S extends Reloads<unknown>>() => ({
  ...loads<S>(),
  REFRESH: (s: S): S => ({ ...s, refreshing: true, error: undefined }),
  REFRESH_DONE: (s: S): S => ({ ...s, refreshing: false }),
});

/** The steps by which a call asks again. */
export const reload = { begin: 'REFRESH', ok: 'LOAD_SUCCESS', fail: 'LOAD_FAIL', end: 'REFRESH_DONE' } as const;

export interface ReloadingSlice extends AnySlice {
  LOAD(): Action;
  LOAD_SUCCESS(fields: { data: never }): Action;
  LOAD_FAIL(fields: Failed): Action;
  REFRESH(): Action;
  REFRESH_DONE(): Action;
  CLEAR(): Action;
}
interface Question {
  need: (s: RootState) => unknown;
  send: (s: RootState) => Promise<Response>;
}

/** The calls of a slice with `reloads` rows; `ask` says what is asked for, of the given subject or the held one. */
export function reloadCalls(
  slice: ReloadingSlice,
  held: (s: RootState) => Loads<unknown>,
  ask: (id?: number) => Question,
) {
  const fetch = (id?: number): Thunk => read(slice, { begin: 'LOAD', ...ask(id) });
  return {
    fetch,
    fetchIfNeeded: (): Thunk => unlessLoaded(held, fetch),
    /** Without a subject there is nothing to ask again. */
    refresh: (): Thunk => read(slice, { ...reload, ...ask(), when: ask().need }),
    clear: () => slice.CLEAR(),
  };
}

export const unlessLoaded =
  (held: (s: RootState) => Loads<unknown>, fetch: () => Thunk): Thunk =>
  async (dispatch, getState) => {
    if (!held(getState()).loaded) await dispatch(fetch());
  };

/** The same for lists that tell how their last refresh ended. */
export interface Refreshes<Data> extends Reloads<Data> {
  refreshed: boolean;
}
export const refreshes = <S extends Refreshes<unknown>>() => ({
  ...loads<S>(),
  REFRESH: (s: S): S => ({ ...s, refreshing: true, refreshed: false, error: undefined }),
  REFRESH_SUCCESS: (s: S, { data }: { data: S['data'] }): S => ({ ...s, refreshing: false, refreshed: true, data }),
  REFRESH_FAIL: (s: S, { error }: Failed): S => ({ ...s, refreshing: false, refreshed: false, error }),
});
