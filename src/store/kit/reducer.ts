import { CHANGE, type FormAction, RESET, segments, valueAt, withValueAt } from './forms';
import type { Action } from './slice';

type Reduce = (state: never, action: Action) => unknown;
type Catalogue = Readonly<
  Record<
    string,
    { table: { initial: () => unknown; rows: Readonly<Record<string, Reduce>> }; form?: true; namespace?: string }
  >
>;

export function alike(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  const keys = Object.keys(a) as (keyof typeof a)[];
  return keys.length === Object.keys(b).length && keys.every((key) => key in b && Object.is(a[key], b[key]));
}

// The first state, and the root reducer. It looks up who answers to an action's type, instead of asking every slice.
export function rootReducer<S extends object>(catalogue: Catalogue) {
  const start: Record<string, unknown> = {};
  const answers: Record<string, { key: string; row: Reduce; namespace?: string }[]> = {};
  for (const [key, { table, namespace }] of Object.entries(catalogue)) {
    start[key] = table.initial();
    for (const [type, row] of Object.entries(table.rows)) (answers[type] ??= []).push({ key, row, namespace });
  }
  const reduce = (state: typeof start, action: Action & { namespace?: string }, changed: string[]) => {
    const put = (key: string, value: unknown) => {
      if (alike(value, state[key])) return; // so screens need only compare identities
      state = { ...state, [key]: value };
      changed.push(key);
    };
    if (action.type === CHANGE || action.type === RESET) {
      const { path, value } = action as FormAction;
      const [key = '', ...rest] = segments(path);
      if (catalogue[key]?.form)
        put(key, withValueAt(state[key], rest, action.type === RESET ? valueAt(start[key], rest) : value));
    }
    for (const { key, row, namespace } of answers[action.type] ?? []) {
      if (!namespace || namespace === action.namespace) put(key, row(state[key] as never, action));
    }
    return state;
  };
  return { start: start as S, reduce: reduce as (state: S, action: Action, changed: string[]) => S };
}
