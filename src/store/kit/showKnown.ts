import { createAttempt, type RequestOptions } from './request';
import type { RequestContext } from './requestContext';
import { updateRecord } from './rootActions';
import { type AnySlice, type Subject, subjectOf } from './slice';
import type { RootState } from './types';

interface Opened {
  /** The root key of the slice. */
  key: string;
  subject: Subject;
  teamId: number | undefined;
}

/**
 * Shows what is known of a record that is being loaded: what the slice holds of it or held before, or the copy that a list
 * has. Returns whether that stays until the reply comes, also if none does.
 */
export function showKnown<T extends AnySlice, Begin extends string, Ok extends string>(
  context: RequestContext,
  slice: T,
  options: RequestOptions<T, Begin, Ok> & { showsFailure?: boolean },
  { key, subject, teamId }: Opened,
): boolean {
  const { dispatch, earlierRecords, freshness, getState } = context;
  const held = getState()[key as keyof RootState] as { loaded?: boolean; error?: unknown; query?: string };
  const isOpen = subjectOf(held) === subject;
  if (isOpen && held.loaded && !held.query) return !(options.showsFailure || context.isPulled);
  const hasFailed = isOpen && held.error && !held.query; // a failed search says nothing of the whole list
  const earlier = hasFailed ? undefined : earlierRecords.find(key, subject);
  const listCopy = freshness.listCopy(key, subject);
  const { emit, ok } = createAttempt(context, slice, options, { meta: { subject, earlier }, teamId });
  if (earlier) {
    emit(options.begin);
    if (listCopy) dispatch(updateRecord([key], listCopy)); // the list may have been loaded since
  } else if (listCopy) emit(ok, { data: listCopy });
  return !!earlier || !!listCopy;
}
