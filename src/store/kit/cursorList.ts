import { type Failed, loadReducers } from './loads';
import { appendRows, type PagedList, withMoreError, withoutOtherRows, withRowsFilter } from './pagedList';
import { read } from './read';
import type { ActionCreator, AnySlice, Subject } from './slice';
import type { Actions, Dispatch, RootState, Thunk } from './types';

/** A GraphQL list that is loaded page by page, by cursor, newest first. */
export interface CursorList<Row> extends PagedList<Row> {
  pageInfo: PageInfo;
  total?: number;
}
export interface PageInfo {
  hasNextPage?: boolean;
  endCursor?: string;
  /** How many rows the page is to have at least, where all loaded ones are loaded again. */
  atLeast?: number;
}
export interface Page<Row> {
  rows: Row[];
  pageInfo: PageInfo;
  total?: number;
}
export interface PageReply<Row> {
  data: Page<Row>;
}

/** The variables for the page after the given one, or for the first. */
export const pageParam = ({ endCursor, atLeast = 0 }: PageInfo = {}, size = 10) => ({
  cursor: endCursor ?? null,
  before: true,
  size: Math.max(size, atLeast),
});

/** Turns a GraphQL connection into what the reducers below store. */
export const toPage = <Node, Row>(
  { edges, pageInfo, total }: { edges: { node: Node }[]; pageInfo: PageInfo; total?: number },
  toRow: (node: Node) => Row,
): Page<Row> => ({ rows: edges.map(({ node }) => toRow(node)), pageInfo, total });

export const cursorReducers = <Row extends { id: unknown }, S extends CursorList<Row>>() => {
  const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loadReducers<S>();
  const withPage = (s: S, data: Row[], { pageInfo, total }: Page<Row>): S => ({
    ...LOAD_SUCCESS(s, { data }),
    pageInfo,
    total,
  });
  return {
    LOAD,
    LOAD_SUCCESS: (s: S, { data }: PageReply<Row>): S => ({
      ...withRowsFilter(withPage(s, data.rows, data)),
      error: undefined, // a read without LOAD leaves it
    }),
    LOAD_FAIL: (s: S, failed: Failed): S => withoutOtherRows(LOAD_FAIL(s, failed)),
    LOAD_MORE: (s: S): S => ({ ...s, error: undefined }),
    LOAD_MORE_SUCCESS: (s: S, { data }: PageReply<Row>): S => withPage(s, appendRows(s.data, data.rows), data),
    LOAD_MORE_FAIL: withMoreError<S>,
  };
};

/** The actions that the loads of a cursor list dispatch. */
export interface CursorActions<Row> {
  LOAD: unknown;
  LOAD_SUCCESS: PageReply<Row>;
  LOAD_FAIL: Failed;
  LOAD_MORE: unknown;
  LOAD_MORE_SUCCESS: PageReply<Row>;
  LOAD_MORE_FAIL: Failed;
}
export type SliceOf<Actions> = AnySlice & { [K in keyof Actions]: ActionCreator<Actions[K]> };

const currentTeamId = (s: RootState) => s.currentTeam.id;

/**
 * The loads of a cursor list: its first page, and the next one if there is any. If `getPage` takes an id, the rows are
 * about the record with that id, which becomes the slice's subject. `then` runs after the first page.
 */
export function cursorActionCreators<Row, About extends [] | [id: Subject] = []>(
  slice: SliceOf<CursorActions<Row>>,
  select: (s: RootState) => CursorList<Row>,
  getPage: (s: RootState, after: PageInfo | undefined, ...about: About) => Promise<Page<Row>>,
  then?: (page: Page<Row>, actions: Actions, dispatch: Dispatch, before: RootState) => unknown,
) {
  return {
    fetch: (...about: About): Thunk =>
      read(slice, {
        subject: () => about[0],
        begin: 'LOAD',
        need: currentTeamId,
        send: (s) => getPage(s, undefined, ...about),
        sendAgain: (s) => getPage(s, { atLeast: select(s).data.length }, ...about),
        then,
      }),
    fetchMore: (...about: About): Thunk =>
      read(slice, {
        when: (s) => select(s).pageInfo.hasNextPage,
        subject: () => about[0],
        begin: 'LOAD_MORE',
        need: currentTeamId,
        send: (s) => getPage(s, select(s).pageInfo, ...about),
      }),
  };
}
