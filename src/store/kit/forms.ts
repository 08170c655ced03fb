/*
 * Reads and replaces values deep in the state by a text path. The plain functions split a path
 * into keys and copy only the objects and lists along it. `omit` and `push` read the current value
 * with them, build a new one and dispatch it whole as a `CHANGE`.
 */
import type { Action } from './slice';
import type { FormPath, Thunk } from './types';

export const CHANGE = 'form/change';
export const RESET = 'form/reset';
export interface FormAction extends Action {
  path: string;
  value?: unknown;
}

// "gameMvp.formData[0].title" -> gameMvp, formData, 0, title
export const segments = (path: string) => path.split(/[.[\]]+/).filter(Boolean);
export const valueAt = (value: unknown, keys: readonly string[]): unknown =>
  keys.reduce<unknown>((at, key) => (at as Record<string, unknown> | undefined | null)?.[key], value);
export function withValueAt(old: unknown, keys: readonly string[], value: unknown): unknown {
  const [key, ...rest] = keys;
  if (key === undefined) return value;
  const before = (old as Record<string, unknown> | undefined)?.[key];
  const after = withValueAt(before, rest, value);
  // An unchanged value gives back the old object itself, so that nothing above it is copied
  // either. An absent key set to undefined is still added.
  if (after === before && old != null && key in (old as object)) return old;
  // Where nothing exists yet, a key of digits starts a list: `formData`, `0`, `title` set on
  // undefined gives `{ formData: [{ title }] }`.
  const isList = Array.isArray(old) || (old == null && /^\d+$/.test(key));
  const copy = (isList ? [...((old as unknown[]) ?? [])] : { ...(old as object) }) as Record<string, unknown>;
  copy[key] = after;
  return copy;
}

export const change = (path: FormPath, value: unknown): FormAction => ({ type: CHANGE, path, value });
export const reset = (path: FormPath): FormAction => ({ type: RESET, path });
export const omit =
  (path: FormPath, names: string | string[]): Thunk<FormAction> =>
  (dispatch, getState) => {
    const left = { ...(valueAt(getState(), segments(path)) as Record<string, unknown>) };
    for (const name of [names].flat()) delete left[name];
    return dispatch(change(path, left));
  };
export const push =
  (path: FormPath, item: unknown): Thunk<FormAction> =>
  (dispatch, getState) =>
    dispatch(change(path, [...((valueAt(getState(), segments(path)) as unknown[]) ?? []), item]));
