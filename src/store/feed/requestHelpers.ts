import { del } from '@/api/rest';
import { subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';

/** Runs a follow-up only if the slice still holds that record, so that it never returns to one that the user has left. */
export const ifSubject =
  (key: keyof RootState, id: number, run: () => unknown): Thunk<unknown> =>
  (_, getState) =>
    subjectOf(getState()[key]) === id ? run() : undefined;

/** A DELETE for which a 404 counts as success, as at a retry after a lost reply. */
export async function deleteIfPresent(path: string) {
  const reply = await del(path);
  return reply.status === 404 ? undefined : reply;
}

const EXCERPT_LENGTH = 40;

/** The start of a text, to name it in a failure message. */
export function excerpt(text: string) {
  const letters = [...text.trim().replace(/\s+/g, ' ')];
  return letters.slice(0, EXCERPT_LENGTH).join('') + (letters.length > EXCERPT_LENGTH ? '…' : '');
}
