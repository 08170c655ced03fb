import {
  type Failed,
  type ReloadingSlice,
  type ReloadState,
  refreshActions,
  reloadReducers,
  unlessLoaded,
} from './loads';
import {
  appendRows,
  countPushedOff,
  type FurtherRows,
  hasRowsOfFilter,
  type PagedList,
  type PagedRow,
  withMoreError,
  withoutOtherRows,
  withRowsFilter,
} from './pagedList';
import { read } from './read';
import type { ReadReply } from './request';
import type { Action } from './slice';
import type { Actions, RootState, Thunk } from './types';

/** A searchable list that is loaded page by page, by offset. */
export interface OffsetList<Row> extends ReloadState<Row[]>, PagedList<Row> {
  showSearch: boolean;
  query: string;
  limit: number;
  /** Where the page that was asked for last begins. */
  offset: number;
  /** How many rows were deleted since the last load. */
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

const firstPage = { offset: 0, deleteCount: 0 };
export const offsetReducers = <Row extends { id?: unknown }, S extends OffsetList<Row>>() => {
  const { LOAD, REFRESH, ...rows } = reloadReducers<S>();
  return {
    ...rows,
    LOAD: (s: S): S => ({ ...LOAD(s), ...firstPage }),
    REFRESH: (s: S): S => ({ ...REFRESH(s), ...firstPage }),
    /** The next page follows these rows, also if further ones came while they were under way. */
    LOAD_SUCCESS: (s: S, reply: { data: S['data'] }): S =>
      withRowsFilter({ ...rows.LOAD_SUCCESS(s, reply), offset: Math.max(0, reply.data.length - s.limit) }),
    LOAD_FAIL: (s: S, failed: Failed): S => withoutOtherRows(rows.LOAD_FAIL(s, failed)),
    /** Begins a search. The rows stay while the user types, but get no further ones. */
    RESET_OFFSET: (s: S): S => ({ ...s, offset: 0, error: undefined, rowsFilter: undefined }),
    LOAD_MORE: (s: S): S => ({ ...s, offset: s.offset + s.limit, error: undefined }),
    LOAD_MORE_SUCCESS: (s: S, { data }: { data: FurtherRows<Row> }): S => {
      if (Array.isArray(data)) return rows.LOAD_SUCCESS(s, { data: appendRows(s.data, data) });
      // It never goes back, so a server that orders equal rows otherwise each time isn't asked without end.
      return { ...rows.LOAD_SUCCESS(s, { data: data.all }), offset: Math.max(s.offset, data.all.length - s.limit) };
    },
    /** The next attempt asks for the same page. */
    LOAD_MORE_FAIL: (s: S, failed: Failed): S => ({
      ...withMoreError(rows.LOAD_FAIL(s, failed), failed),
      offset: s.offset - s.limit,
    }),
    /** The later rows move up by one, so the next page begins one earlier. */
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

export interface OffsetSlice extends ReloadingSlice {
  RESET_OFFSET(): Action;
  LOAD_MORE(): Action;
  LOAD_MORE_SUCCESS(fields: { data: never }): Action;
  LOAD_MORE_FAIL(fields: Failed): Action;
}

/** The query string of the list's next page. `extra` is put after the search text. */
export const pageQuery = ({ query, limit, offset }: OffsetList<unknown>, extra = '') =>
  `?q=${encodeURIComponent(query)}${extra}&limit=${limit}&offset=${Math.max(0, offset)}`;
const isSearching = ({ showSearch, query }: OffsetList<unknown>) => showSearch && query !== '';

interface ListRequest {
  need: (s: RootState) => unknown;
  send: (s: RootState) => Promise<Response>;
  then?: (rows: never, actions: Actions) => unknown;
}
/** The action creators of an offset list. While `need` isn't met they send nothing and store no error. */
export function offsetActionCreators(
  slice: OffsetSlice,
  select: (s: RootState) => OffsetList<PagedRow>,
  request: ListRequest,
) {
  const { need, send, then } = request;
  const sendRows = (s: RootState, offset: number, limit: number) => {
    const list = select(s);
    const rows = { ...list, offset, limit };
    return send(Object.fromEntries(Object.entries(s).map(([key, it]) => [key, it === list ? rows : it])) as RootState);
  };
  /** All loaded pages as one, and what new rows have pushed off their end: it may be in view. */
  const sendAgain = async (s: RootState, readReply: ReadReply) => {
    const list = select(s);
    const { offset, limit } = list;
    const data = hasRowsOfFilter(list) ? list.data : [];
    const count = Math.max(offset + limit, limit, data.length);
    const rows = await readReply<typeof data>(sendRows(s, 0, count));
    const pushedOff = rows.length < count ? 0 : countPushedOff(data, rows);
    if (!pushedOff) return rows as never;
    const others = await readReply<typeof data>(sendRows(s, count, pushedOff));
    return appendRows(rows, others) as never;
  };
  const fetch = (): Thunk => (dispatch, getState) =>
    dispatch(
      read(slice, {
        begin: isSearching(select(getState())) ? 'RESET_OFFSET' : 'LOAD',
        need,
        refuse: null,
        send,
        sendAgain,
        ok: 'LOAD_SUCCESS',
        then,
        fail: 'LOAD_FAIL',
      }),
    );
  return {
    fetch,
    fetchIfNeeded: (): Thunk => unlessLoaded(select, fetch),
    /**
     * Asks for the last loaded row too. If another stands in its place, rows were added or deleted above, and all pages are
     * loaded again together with the next one.
     */
    more: (): Thunk =>
      read(slice, {
        when(s) {
          const list = select(s);
          return hasRowsOfFilter(list) && list.data.length >= list.offset;
        },
        begin: 'LOAD_MORE',
        need,
        refuse: null,
        async send(s, readReply) {
          const { data, limit } = select(s);
          const page = await readReply<typeof data>(sendRows(s, data.length - 1, limit + 1));
          return (page[0]?.id === data.at(-1)?.id ? page.slice(1) : { all: await sendAgain(s, readReply) }) as never;
        },
        then(rows: FurtherRows<PagedRow>, actions) {
          const loaded = Array.isArray(rows) ? rows : rows.all;
          return loaded.length > 0 && then?.(loaded as never, actions);
        },
      }),
    refresh: (): Thunk => read(slice, { ...refreshActions, need, refuse: null, send: sendAgain, then }),
    clear: () => slice.CLEAR(),
  };
}
