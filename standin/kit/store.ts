// Tables of plain records in memory. Rows are never changed in place: a change puts a new row where the old one was, so
// that a reset only has to put back the lists of the start.
import { blank, type Row, type Table, tables } from '../tables.ts';

type Lists = { [Name in Table]: readonly Row<Name>[] };
type Match<Name extends Table> = Partial<Row<Name>>;
export interface State {
  lastId: number;
  lists: Lists;
  chat: unknown;
}

const names = Object.keys(tables) as Table[];
const noLists = () => Object.fromEntries(names.map((name) => [name, []])) as unknown as Lists;

/** What is left undefined stays as it is. */
const told = <Given extends object>(given: Given): Given =>
  Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined)) as Given;

export function createStore(changed: () => void = () => {}) {
  let state: State = { lastId: 100, lists: noLists(), chat: null };
  /** Lists made since the last `keep`: only these may grow in place. */
  let own = new Set<Table>();
  /** Rows by the value of one field, made when first asked for. */
  const indexes = new Map<Table, Map<string, Map<unknown, unknown[]>>>();

  const rows = <Name extends Table>(table: Name): readonly Row<Name>[] => state.lists[table];
  function put<Name extends Table>(table: Name, list: readonly Row<Name>[]) {
    (state.lists as Record<Table, readonly unknown[]>)[table] = list;
    own.add(table);
    indexes.delete(table);
    changed();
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
    /** Name the field that tells most last: the rows are looked up by it. */
    where<Name extends Table>(table: Name, match: Match<Name> = {}): Row<Name>[] {
      const wanted = Object.entries(match);
      const last = wanted.pop();
      if (!last) return [...rows(table)];
      return rowsBy(table, ...last).filter((row) =>
        wanted.every(([field, value]) => row[field as keyof Row<Name>] === value),
      );
    },
    find: <Name extends Table>(table: Name, match: Match<Name>): Row<Name> | undefined => store.where(table, match)[0],
    get: <Name extends Table>(table: Name, id: number): Row<Name> | undefined => rowsBy(table, 'id', id)[0],
    add<Name extends Table>(table: Name, given: Match<Name>): Row<Name> {
      const createdAt = given.createdAt ?? new Date().toISOString();
      const row = { ...blank(table), id: ++state.lastId, createdAt, updatedAt: createdAt, ...told(given) };
      if (own.has(table)) {
        (rows(table) as Row<Name>[]).push(row);
        indexes.delete(table);
        changed();
      } else put(table, [...rows(table), row]);
      return row;
    },
    change<Name extends Table>(table: Name, { id }: { id: number }, change: Match<Name>): Row<Name> {
      const list = [...rows(table)];
      const at = list.findIndex((row) => row.id === id);
      if (at < 0) throw new Error(`no ${table} ${id}`);
      const row = { ...list[at]!, updatedAt: new Date().toISOString(), ...told(change) };
      list[at] = row;
      put(table, list);
      return row;
    },
    remove<Name extends Table>(table: Name, match: Match<Name>): Row<Name>[] {
      const gone = store.where(table, match);
      const ids = new Set(gone.map((row) => row.id));
      if (ids.size)
        put(
          table,
          rows(table).filter((row) => !ids.has(row.id)),
        );
      return gone;
    },
    /** The present state, to be given back to `start`. */
    keep(): State {
      own = new Set();
      return { ...state, lists: { ...state.lists } };
    },
    start(from: State) {
      own = new Set();
      indexes.clear();
      state = { ...from, lists: { ...noLists(), ...from.lists } };
    },
  };
  return store;
}
export type Store = ReturnType<typeof createStore>;
