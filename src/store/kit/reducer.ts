/*
 * Builds the initial state of the catalogue's slices and one function that applies an action to
 * it. Actions that name their slices by path or key are handled first; after that the reducers
 * registered for the action's type run on the result. Every new value goes through `put`, which
 * copies the state at the first real change and notes the key, so an action without effect returns
 * the same object.
 */
import { shallowEqual } from '@/utils/shallowEqual';
import { CHANGE, type FormAction, RESET, segments, valueAt, withValueAt } from './forms';
import {
  LOWER_BUSY_FLAGS,
  type LowerBusyFlagsAction,
  RESET_STATE,
  RESTORE_STATE,
  type ResetStateAction,
  type RestoreStateAction,
  UPDATE_RECORD,
  type UpdateRecordAction,
} from './rootActions';
import { withKnownRows, withRecord } from './rows';
import { type Action, type ActionMeta, type SliceDefinition, withoutBusyFlags } from './slice';

type Reduce = (state: never, action: Action) => unknown;
interface Entry {
  definition: Omit<SliceDefinition<unknown>, 'reducers'> & { reducers: Readonly<Record<string, Reduce>> };
  form?: true;
  namespace?: string;
}
export type AnyCatalogue = Readonly<Record<string, Entry>>;

/** The initial state and the root reducer, which looks up the slices that handle an action instead of running all. */
export function rootReducer<S extends object>(catalogue: AnyCatalogue) {
  const initialState: Record<string, unknown> = {};
  const handlers: Record<string, { key: string; reducer: Reduce; namespace?: string }[]> = {};
  for (const [key, { definition, namespace }] of Object.entries(catalogue)) {
    initialState[key] = definition.initial();
    for (const [type, reducer] of Object.entries(definition.reducers)) {
      handlers[type] ??= [];
      handlers[type].push({ key, reducer, namespace });
    }
  }

  /** Adds the keys that it changes to `changed`. */
  const reduce = (before: typeof initialState, action: Action & ActionMeta, changed: string[]) => {
    let state = before;
    const put = (key: string, value: unknown) => {
      if (shallowEqual(value, state[key])) return; // so that screens need only compare identities
      if (state === before) state = { ...before }; // copied once, also where a team switch changes a hundred keys
      state[key] = value;
      changed.push(key);
    };
    if (action.type === CHANGE || action.type === RESET) {
      const { path, value } = action as FormAction;
      const [key = '', ...rest] = segments(path);
      // Only a slice marked as `form` can be written by path; for a reset, the value at the same
      // path of the initial state is put back.
      if (catalogue[key]?.form)
        put(key, withValueAt(state[key], rest, action.type === RESET ? valueAt(initialState[key], rest) : value));
    } else if (action.type === RESET_STATE) {
      const { preserved } = action as ResetStateAction;
      // `true` keeps a slice whole, a list of fields keeps those, and no entry resets everything.
      for (const [key, entry] of Object.entries(catalogue))
        if (preserved[key] !== true) put(key, resetEntry(entry, state[key], preserved[key]));
    } else if (action.type === RESTORE_STATE) {
      for (const [key, earlier] of Object.entries((action as RestoreStateAction).states)) {
        // A slice that hasn't changed since is skipped, so that its running requests aren't
        // cancelled for nothing.
        if (earlier === state[key]) continue;
        cancelRequests(catalogue[key]!);
        put(key, withoutBusyFlags(earlier));
      }
    } else if (action.type === UPDATE_RECORD) {
      const { keys, id, record } = action as UpdateRecordAction;
      for (const key of keys) put(key, withRecord(state[key], id, record));
    } else if (action.type === LOWER_BUSY_FLAGS) {
      const { key } = action as LowerBusyFlagsAction;
      put(key, withoutBusyFlags(state[key]));
    }
    for (const { key, reducer, namespace } of handlers[action.type] ?? []) {
      // An entry without a namespace takes the action whatever namespace that names.
      if (namespace && namespace !== action.namespace) continue;
      const next = reducer(state[key] as never, action);
      put(key, 'receivedAt' in action ? withKnownRows(next, state[key]) : next); // a reply of the server
    }
    return state;
  };
  return { initialState: initialState as S, reduce: reduce as (state: S, action: Action, changed: string[]) => S };
}

function cancelRequests({ definition, namespace = '' }: Entry) {
  // A new object, because a request's token compares the object as well as the count. If the
  // counts were only emptied, the next request would count to 1 again, and a late reply that holds
  // 1 would land.
  definition.requestCounts[namespace] = {};
}

function resetEntry(entry: Entry, state: unknown, preserved: readonly string[] = []): unknown {
  // With its `subject` kept, the slice is still about the same record, and replies under way may
  // land.
  if (!preserved.includes('subject')) cancelRequests(entry);
  const initial = entry.definition.initial();
  if (!preserved.length) return initial;
  return { ...(initial as object), ...Object.fromEntries(preserved.map((field) => [field, valueAt(state, [field])])) };
}
