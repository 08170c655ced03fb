import { change, segments, valueAt } from './forms';
import type { Dispatch, FormPath, RootState } from './types';

/**
 * Marks the form of a new record, so that a later save of it is known to be about the same one. Changes and "Continue"
 * keep it, an emptied form has none, and requests leave it out.
 */
const DRAFT_ID = Symbol('draft id');
let count = 0;

export const draftIdOf = (s: RootState, path: FormPath) =>
  (valueAt(s, segments(path)) as { [DRAFT_ID]?: string })[DRAFT_ID];

export function markDraft({ dispatch, getState }: { dispatch: Dispatch; getState: () => RootState }, path: FormPath) {
  if (draftIdOf(getState(), path)) return;
  const form = valueAt(getState(), segments(path)) as object;
  dispatch({ ...change(path, { ...form, [DRAFT_ID]: `draft ${++count}` }), isOfRequest: true });
}
