import { isRecord, isSame } from './merge';

type Fields = Readonly<Record<string, unknown>>;

/** The row with the record's values. A row may hold fewer fields than the record, and keeps what the record hasn't. */
export function withFields<Row extends object>(row: Row, record: object): Row {
  const [now, next] = [row, record] as [Fields, Fields];
  const news = Object.keys(now).filter((field) => field in next && !isSame(now[field], next[field]));
  return news.length ? { ...row, ...Object.fromEntries(news.map((field) => [field, next[field]])) } : row;
}

function mapRows(rows: readonly unknown[], id: unknown, record?: Fields): readonly unknown[] {
  const next = rows.flatMap((row) => {
    if (!isRecord(row)) return [row];
    if (row.id === id) return record ? [withFields(row, record)] : [];
    return [row];
  });
  return next.length === rows.length && next.every((row, i) => row === rows[i]) ? rows : next;
}

const rowsIn = (data: unknown): readonly unknown[] => {
  if (Array.isArray(data)) return data;
  return isRecord(data) && !('id' in data) ? Object.values(data).filter(Array.isArray).flat() : [];
};

/**
 * A slice after a load, with the rows of `before` that are still the same: a list draws each row again that is another
 * object. Its rows may be in groups.
 */
export function withKnownRows<S>(slice: S, before: unknown): S {
  const { data } = slice as { data?: unknown };
  const held = (before as { data?: unknown }).data;
  const known = data === held ? new Map() : new Map(rowsIn(held).map((row) => [isRecord(row) && row.id, row]));
  if (!known.size || !rowsIn(data).length) return slice;
  const keep = (rows: unknown) =>
    Array.isArray(rows)
      ? rows.map((row) => {
          const old = isRecord(row) && known.get(row.id);
          return isSame(old, row) ? old : row;
        })
      : rows;
  const next = Array.isArray(data)
    ? keep(data)
    : Object.fromEntries(Object.entries(data as Fields).map(([name, rows]) => [name, keep(rows)]));
  return { ...slice, data: next };
}

/** The row itself if its selection stays, so that it isn't drawn again. */
export const withSelection = <Row extends { selected?: boolean }>(row: Row, selected: boolean): Row =>
  !!row.selected === selected ? row : { ...row, selected };

/** The one record that a slice holds. Where `data` is a form's input, it stands in `record`. */
export const recordIn = (slice: unknown) => {
  const { record, data } = (slice ?? {}) as { record?: unknown; data?: unknown };
  return record ?? data;
};

/**
 * A slice whose `data` has the record's newest values, or no longer has it: in a list, in a list of each group, or as the
 * one record that it holds.
 */
export function withRecord<S>(slice: S, id: unknown, record?: object): S {
  const own = (slice as { record?: object }).record;
  if (own) {
    const next = withRecord({ data: own }, id, record).data;
    return next === own ? slice : { ...slice, record: next };
  }
  const { data } = slice as { data?: unknown };
  const news = record as Fields | undefined;
  if (Array.isArray(data)) {
    const rows = mapRows(data, id, news);
    return rows === data ? slice : { ...slice, data: rows };
  }
  if (!isRecord(data)) return slice;
  if (data.id === id) {
    const next = news ? withFields(data, news) : data; // a page shows itself that its record is gone
    return next === data ? slice : { ...slice, data: next };
  }
  if ('id' in data) return slice; // another record, whose lists hold records of other kinds
  const groups = Object.entries(data).filter(([, rows]) => Array.isArray(rows));
  const changed = groups.flatMap(([name, rows]) => {
    const next = mapRows(rows as unknown[], id, news);
    return next === rows ? [] : [[name, next]];
  });
  return changed.length ? { ...slice, data: { ...data, ...Object.fromEntries(changed) } } : slice;
}
