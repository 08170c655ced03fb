// What lists that come page by page have in common, whether they count by offset or by cursor.
import type { Failed, LoadState } from './loads';

export interface PagedList<Row> extends LoadState<Row[]> {
  /** The same as `error` when it was a further page that failed, so that "Retry" knows what to repeat. */
  moreError?: unknown;
  /** The search and filter that the rows were loaded with. */
  rowsFilter?: string;
}

function filterOf(list: object) {
  const { query, eventType, filter } = list as { query?: unknown; eventType?: unknown; filter?: unknown };
  return JSON.stringify([query, eventType, filter]);
}

export const withRowsFilter = <S extends PagedList<unknown>>(s: S): S => ({ ...s, rowsFilter: filterOf(s) });

/** False while the first page of a new search or filter is still to come. */
export const hasRowsOfFilter = (s: PagedList<unknown>) => s.rowsFilter === filterOf(s);

/** After a failed first page: rows of another search or filter would pass for its results. */
export const withoutOtherRows = <S extends PagedList<unknown>>(s: S): S =>
  hasRowsOfFilter(s) ? s : { ...s, data: [] };

export const withMoreError = <S extends PagedList<unknown>>(s: S, { error }: Failed): S => ({
  ...s,
  error,
  moreError: error,
});

export interface PagedRow {
  id?: unknown;
}

/** The next page's rows or, if others have moved, all rows up to its end. */
export type FurtherRows<Row> = Row[] | { all: Row[] };

/** The loaded rows, then the new ones. A row that moved while the user scrolled comes twice, and is kept once. */
export const appendRows = <Row extends PagedRow>(rows: Row[], more: Row[]): Row[] => {
  const loaded = new Set(rows.map(({ id }) => id));
  const others = more.filter(({ id }) => !loaded.has(id));
  return others.length ? [...rows, ...others] : rows;
};

/** How many of the loaded rows come after those that were loaded again, since new ones have taken their places. */
export function countPushedOff(rows: readonly PagedRow[], again: readonly PagedRow[]) {
  const ids = new Set(again.map(({ id }) => id));
  return rows.length - 1 - rows.findLastIndex(({ id }) => ids.has(id));
}
