import { type Failed, type ReloadingSlice, type Reloads, reload, reloads, unlessLoaded } from './loads';
import { read } from './read';
import type { Action } from './slice';
import type { Actions, RootState, Thunk } from './types';

/** A long list that comes page by page as people scroll, and that they may search. */
export interface OffsetList<Row> extends Reloads<Row[]> {
  showSearch: boolean;
  query: string;
  limit: number;
  /** Where the page that was asked for last begins. */
  offset: number;
  /** Rows that went since the last load. */
  deleteCount: number;
}
export const offsetList = <Row>(): OffsetList<Row> => ({
  loaded: false,
  refreshing: false,
  data: [],
  showSearch: false,
  query: '',
  limit: 10,
  offset: 0,
  deleteCount: 0,
});

/** The held rows, then the new ones: a row that moved while people scrolled comes twice. */
export const merge = <Row extends { id?: unknown }>(rows: Row[], more: Row[]): Row[] => {
  const held = new Set(rows.map(({ id }) => id));
  return [...rows, ...more.filter(({ id }) => !held.has(id))];
};

const top = { offset: 0, deleteCount: 0 };
export const offsetRows = <Row extends { id?: unknown }, S extends OffsetList<Row>>() => {
  const { LOAD, REFRESH, ...rows } = reloads<S>();
  return {
    ...rows,
    LOAD: (s: S): S => ({ ...LOAD(s), ...top }),
    REFRESH: (s: S): S => ({ ...REFRESH(s), ...top }),
    /** While people type into the search the rows stay. */
    RESET_OFFSET: (s: S): S => ({ ...s, offset: 0 }),
    LOAD_MORE: (s: S): S => ({ ...s, offset: s.offset + s.limit, error: undefined }),
    LOAD_MORE_SUCCESS: (s: S, { data }: { data: Row[] }): S => rows.LOAD_SUCCESS(s, { data: merge(s.data, data) }),
    /** The next attempt asks for the same page. */
    LOAD_MORE_FAIL: (s: S, failed: Failed): S => ({ ...rows.LOAD_FAIL(s, failed), offset: s.offset - s.limit }),
    /** The rows behind move up by one, so the next page begins one earlier. */
    DELETE: (s: S, { index }: { index: number }): S => ({
      ...s,
      loading: false,
      loaded: false,
      data: s.data.filter((_, i) => i !== index),
      deleteCount: s.deleteCount + 1,
      offset: s.offset - 1,
    }),
  };
};

interface OffsetSlice extends ReloadingSlice {
  RESET_OFFSET(): Action;
  LOAD_MORE(): Action;
  LOAD_MORE_SUCCESS(fields: { data: never }): Action;
  LOAD_MORE_FAIL(fields: Failed): Action;
}

/** The page that a list wants next, as its path says it. `extra` stands behind the search text. */
export const pageOf = ({ query, limit, offset }: OffsetList<unknown>, extra = '') =>
  `?q=${encodeURIComponent(query)}${extra}&limit=${limit}&offset=${Math.max(0, offset)}`;
export const isSearching = ({ showSearch, query }: OffsetList<unknown>) => showSearch && query !== '';

interface Steps {
  need: (s: RootState) => unknown;
  send: (s: RootState) => Promise<Response>;
  then?: (rows: never, actions: Actions) => unknown;
}
/** The calls of such a list. Without a team they do nothing, silently: the list waits for one. */
export function offsetCalls(slice: OffsetSlice, held: (s: RootState) => OffsetList<unknown>, steps: Steps) {
  const { need, send, then } = steps;
  const fetch = (): Thunk => (dispatch, getState) =>
    dispatch(
      read(slice, {
        begin: isSearching(held(getState())) ? 'RESET_OFFSET' : 'LOAD',
        need,
        refuse: null,
        send,
        ok: 'LOAD_SUCCESS',
        then,
        fail: 'LOAD_FAIL',
      }),
    );
  return {
    fetch,
    fetchIfNeeded: (): Thunk => unlessLoaded(held, fetch),
    more: (): Thunk =>
      read(slice, {
        when: (s) => held(s).data.length >= held(s).offset,
        begin: 'LOAD_MORE',
        need,
        refuse: null,
        send,
        follows: 'LOAD_SUCCESS',
      }),
    refresh: (): Thunk => read(slice, { ...reload, need, refuse: null, send, then }),
    clear: () => slice.CLEAR(),
  };
}
