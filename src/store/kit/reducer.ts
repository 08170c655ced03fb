import { FORGET, type ForgetAction } from './forget';
import { CHANGE, type FormAction, RESET, segments, valueAt, withValueAt } from './forms';
import type { Action, Table } from './slice';

type Reduce = (state: never, action: Action) => unknown;
type Catalogue = Readonly<
  Record<
    string,
    {
      table: Pick<Table<unknown>, 'initial' | 'asked'> & { rows: Readonly<Record<string, Reduce>> };
      form?: true;
      namespace?: string;
    }
  >
>;

/** Whether two values show the same: the same one, or plain records or lists of the same ones. */
export function alike(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (!isPlain(a) || !isPlain(b) || Array.isArray(a) !== Array.isArray(b)) return false;
  const keys = Object.keys(a) as (keyof typeof a)[];
  return keys.length === Object.keys(b).length && keys.every((key) => key in b && Object.is(a[key], b[key]));
}
const isPlain = (value: unknown): value is object =>
  typeof value === 'object' &&
  value !== null &&
  (Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype);

/** The first state, and the root reducer. It looks up who answers to an action's type, instead of asking every slice. */
export function rootReducer<S extends object>(catalogue: Catalogue) {
  const start: Record<string, unknown> = {};
  const answers: Record<string, { key: string; row: Reduce; namespace?: string }[]> = {};
  for (const [key, { table, namespace }] of Object.entries(catalogue)) {
    start[key] = table.initial();
    for (const [type, row] of Object.entries(table.rows)) {
      answers[type] ??= [];
      answers[type].push({ key, row, namespace });
    }
  }

  const reduce = (before: typeof start, action: Action & { namespace?: string }, changed: string[]) => {
    let state = before;
    const put = (key: string, value: unknown) => {
      if (alike(value, state[key])) return; // so screens need only compare identities
      if (state === before) state = { ...before }; // once, also where a team switch changes a hundred keys
      state[key] = value;
      changed.push(key);
    };
    if (action.type === CHANGE || action.type === RESET) {
      const { path, value } = action as FormAction;
      const [key = '', ...rest] = segments(path);
      if (catalogue[key]?.form)
        put(key, withValueAt(state[key], rest, action.type === RESET ? valueAt(start[key], rest) : value));
    }
    if (action.type === FORGET) {
      const { kept } = action as ForgetAction;
      for (const [key, row] of Object.entries(catalogue))
        if (kept[key] !== true) put(key, firstState(row, state[key], kept[key]));
    }
    for (const { key, row, namespace } of answers[action.type] ?? []) {
      if (!namespace || namespace === action.namespace) put(key, row(state[key] as never, action));
    }
    return state;
  };
  return { start: start as S, reduce: reduce as (state: S, action: Action, changed: string[]) => S };
}

/** A slice begun anew but for some fields; what is being read for it is no longer wanted. */
function firstState({ table }: Catalogue[string], state: unknown, kept: readonly string[] = []): unknown {
  for (const namespace in table.asked) table.asked[namespace] = {};
  const first = table.initial();
  if (!kept.length) return first;
  return { ...(first as object), ...Object.fromEntries(kept.map((field) => [field, valueAt(state, [field])])) };
}
