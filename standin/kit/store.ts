// In-memory tables. Rows are immutable: a change replaces the row, so a reset only has to restore the initial arrays.
import { defaultRow, type Row, type Table, tables } from '../tables.ts';

type Lists = { [Name in Table]: readonly Row<Name>[] };
type Match<Name extends Table> = Partial<Row<Name>>;
export interface StoreState {
  lastId: number;
  lists: Lists;
  chat: unknown;
}

const tableNames = Object.keys(tables) as Table[];
const emptyLists = () => Object.fromEntries(tableNames.map((name) => [name, []])) as unknown as Lists;

const withoutUndefined = <Values extends object>(values: Values): Values =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Values;

export function createStore(onChange: () => void = () => {}) {
  let state: StoreState = { lastId: 100, lists: emptyLists(), chat: null };
  /** Tables whose array was copied since the last snapshot or restore; only these may be appended to in place. */
  let mutableTables = new Set<Table>();
  /** Built per table and field on first use, and dropped when the table changes. */
  const indexes = new Map<Table, Map<string, Map<unknown, unknown[]>>>();
  const memos = new Map<string, unknown>();

  const rows = <Name extends Table>(table: Name): readonly Row<Name>[] => state.lists[table];
  function afterWrite(table: Table) {
    indexes.delete(table);
    memos.clear();
    onChange();
  }
  function replaceRows<Name extends Table>(table: Name, list: readonly Row<Name>[]) {
    (state.lists as Record<Table, readonly unknown[]>)[table] = list;
    mutableTables.add(table);
    afterWrite(table);
  }
  function rowsBy<Name extends Table>(table: Name, field: string, value: unknown) {
    if (!indexes.has(table)) indexes.set(table, new Map());
    const index = indexes.get(table)!;
    if (!index.has(field))
      index.set(
        field,
        Map.groupBy(rows(table), (row) => row[field as keyof Row<Name>]),
      );
    return (index.get(field)!.get(value) ?? []) as Row<Name>[];
  }

  const store = {
    get state() {
      return state;
    },
    rows,
    /** Put the most selective field last in `match`: its index is used for the lookup. */
    where<Name extends Table>(table: Name, match: Match<Name> = {}): Row<Name>[] {
      const conditions = Object.entries(match);
      const last = conditions.pop();
      if (!last) return [...rows(table)];
      return rowsBy(table, ...last).filter((row) =>
        conditions.every(([field, value]) => row[field as keyof Row<Name>] === value),
      );
    },
    find: <Name extends Table>(table: Name, match: Match<Name>): Row<Name> | undefined => store.where(table, match)[0],
    get: <Name extends Table>(table: Name, id: number): Row<Name> | undefined => rowsBy(table, 'id', id)[0],
    add<Name extends Table>(table: Name, values: Match<Name>): Row<Name> {
      const createdAt = values.createdAt ?? new Date().toISOString();
      const row = {
        ...defaultRow(table),
        id: ++state.lastId,
        createdAt,
        updatedAt: createdAt,
        ...withoutUndefined(values),
      };
      if (mutableTables.has(table)) {
        (rows(table) as Row<Name>[]).push(row);
        afterWrite(table);
      } else replaceRows(table, [...rows(table), row]);
      return row;
    },
    update<Name extends Table>(table: Name, { id }: { id: number }, changes: Match<Name>): Row<Name> {
      const list = [...rows(table)];
      const index = list.findIndex((row) => row.id === id);
      if (index < 0) throw new Error(`no ${table} ${id}`);
      const row = { ...list[index]!, updatedAt: new Date().toISOString(), ...withoutUndefined(changes) };
      list[index] = row;
      replaceRows(table, list);
      return row;
    },
    remove<Name extends Table>(table: Name, match: Match<Name>): Row<Name>[] {
      const removed = store.where(table, match);
      const ids = new Set(removed.map((row) => row.id));
      if (ids.size)
        replaceRows(
          table,
          rows(table).filter((row) => !ids.has(row.id)),
        );
      return removed;
    },
    /** Caches a value that is computed from the tables until the next write. Callers must not mutate it. */
    memoize<Value>(key: string, compute: () => Value): Value {
      if (!memos.has(key)) memos.set(key, compute());
      return memos.get(key) as Value;
    },
    /** The current state, for `restore`. Later writes to the tables don't affect it. */
    snapshot(): StoreState {
      mutableTables = new Set();
      return { ...state, lists: { ...state.lists } };
    },
    restore(snapshot: StoreState) {
      mutableTables = new Set();
      indexes.clear();
      memos.clear();
      state = { ...snapshot, lists: { ...emptyLists(), ...snapshot.lists } };
    },
  };
  return store;
}
export type Store = ReturnType<typeof createStore>;
