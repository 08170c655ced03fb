import { useContext, useEffect, useEffectEvent } from 'react';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { LoadState } from '@/store/kit/loads';
import { type Subject, subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { useOnFirstFocus, useOnFocus, useOnOverlaysClosed } from './focus';
import { FormHostContext } from './useOwnForm';

interface Loaders {
  /** Loads the record, and whatever else the page shows about it. */
  load: () => unknown;
  /** Runs in place of `load` when the slice still holds the record. */
  refresh?: () => unknown;
  /** Whether the page lacks it, and isn't loading it. Default: the slice has failed to load. */
  isMissing?: (state: RootState) => boolean;
}

/** Whether this slice has failed to load. */
export function hasFailed(slice: RootState[keyof RootState]) {
  const { loaded, loading, error } = slice as Partial<LoadState<unknown>>;
  return !!error && !loaded && !loading;
}

/** A page may need several loads. A tap on "Retry" repeats all that have failed, not only the one whose error shows. */
export function useOnRetry(isMissing: (state: RootState) => boolean, load: () => unknown) {
  const { freshness, getState } = useAppStore();
  const host = useContext(FormHostContext);
  const retry = useEffectEvent(() => host?.isInView() && isMissing(getState()) && load());
  useEffect(() => freshness.onRetry(() => retry()), [freshness]);
}

/**
 * For a page about one record. The slice under `key` holds the record that was opened last, maybe by a link over this
 * page or under another tab, so the page loads its own again when it comes back into view.
 *
 * Returns false while the slice holds another record: the page then shows a spinner, not that record.
 */
export function useOwnRecord(
  key: keyof RootState,
  id: Subject | undefined,
  { load, refresh, isMissing = (state) => hasFailed(state[key]) }: Loaders,
): boolean {
  const { freshness, getState } = useAppStore();
  const isOwn = (state: RootState) => id === undefined || subjectOf(state[key]) === id;
  useOnFocus(() => {
    if (!isOwn(getState())) return load();
    freshness.notePage(key, { teamId: getState().currentTeam.id, subject: id, again: load });
    return refresh?.();
  });
  // A snackbar's "Edit" can open another record's sheet over this page.
  useOnOverlaysClosed(() => isOwn(getState()) || load());
  useOnRetry(isMissing, load);
  // A late reply, such as that of a deletion, can clear the slice under the page. It would show a spinner for ever.
  const host = useContext(FormHostContext);
  const isCleared = useStore((state) => id !== undefined && !subjectOf(state[key]));
  const loadAgain = useEffectEvent(() => host?.isInView() && !subjectOf(getState()[key]) && load());
  useEffect(() => {
    if (isCleared) loadAgain();
  }, [isCleared]);
  return useStore(isOwn);
}

/** The same for a page that loads its record itself when it opens. */
export function useLoadedRecord(key: keyof RootState, id: Subject, load: () => unknown): boolean {
  useOnFirstFocus(load);
  return useOwnRecord(key, id, { load });
}
