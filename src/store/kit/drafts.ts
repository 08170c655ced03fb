import { change, segments, valueAt } from './forms';
import type { Dispatch, FormPath, RootState } from './types';

/**
 * Marks the form of a new record, so that a later save of it is known to be about the same one. Changes and "Continue"
 * keep it, an emptied form has none, and requests leave it out. It is an object, so that a `WeakMap` forgets with the form
 * what is kept about it.
 */
export interface Draft {
  readonly name: string;
  /** The current team when it was first sent. */
  readonly teamId: number | undefined;
}
const DRAFT = Symbol('draft');
let count = 0;

export const draftOf = (s: RootState, path: FormPath) => (valueAt(s, segments(path)) as { [DRAFT]?: Draft })[DRAFT];

export function markDraft({ dispatch, getState }: { dispatch: Dispatch; getState: () => RootState }, path: FormPath) {
  if (draftOf(getState(), path)) return;
  const form = valueAt(getState(), segments(path)) as object;
  const draft: Draft = { name: `draft ${++count}`, teamId: getState().currentTeam.id };
  dispatch({ ...change(path, { ...form, [DRAFT]: draft }), isOfRequest: true });
}
