import { type Subject, subjectOf } from './slice';
import type { RootState, Thunk } from './types';

/** Runs a follow-up only if the slice still holds that record, so that it never reloads one that the user has left. */
export const ifSubject =
  (key: keyof RootState, id: Subject, run: () => unknown): Thunk<unknown> =>
  (_, getState) =>
    subjectOf(getState()[key]) === id ? run() : undefined;
