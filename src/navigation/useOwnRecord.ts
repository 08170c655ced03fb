import { useContext, useEffect, useEffectEvent, useRef } from 'react';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { LoadState } from '@/store/kit/loads';
import { reload } from '@/store/kit/reload';
import { restoreState } from '@/store/kit/rootActions';
import { type Subject, subjectOf, withRecordOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { type ShownRecords, shownRecords } from '@/store/shownRecords';
import { useOnFirstFocus, useOnFocus, useOnOverlaysClosed } from './focus';
import { FormHostContext } from './useOwnForm';

interface Loaders {
  /** Loads the record, and whatever else the page shows about it. */
  load: () => unknown;
  /** Runs in place of `load` when the slice still holds the record. */
  refresh?: () => unknown;
  /** Other slices about the same record, which `load` fills too. */
  details?: readonly (keyof RootState)[];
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

/** What these slices held of the page's record when another one took its place. */
function useLastOwn(keys: readonly (keyof RootState)[], isOwn: (state: RootState, key: keyof RootState) => boolean) {
  const { requests, watch } = useAppStore();
  const lastOwn = useRef<Partial<RootState>>({});
  const note = useEffectEvent((before: RootState, after: RootState) => {
    for (const key of keys) {
      if (before[key] === after[key]) continue;
      const isStillOwn = isOwn(after, key);
      if (!isStillOwn && !isOwn(before, key)) continue;
      const [last, next] = [before[key], after[key]] as Partial<LoadState<unknown>>[];
      const isReplaced = !isStillOwn && (!!subjectOf(next) || next?.loading); // else it was cleared
      const isStored = last?.loaded && !requests.pendingWrites.size; // a vote that is being sent shows at once, and may fail
      const { keepsOtherGames } = (shownRecords as ShownRecords)[key] ?? {};
      const isKept = isReplaced && isStored && !keepsOtherGames;
      lastOwn.current = { ...lastOwn.current, [key]: isKept ? last : undefined };
    }
  });
  useEffect(() => watch((before, after) => note(before, after)), [watch]);
  return lastOwn;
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
  { load, refresh, details = [], isMissing = (state) => hasFailed(state[key]) }: Loaders,
): boolean {
  const { dispatch, freshness, getState } = useAppStore();
  const isOwn = (state: RootState, slice = key) => id === undefined || subjectOf(state[slice]) === id;
  const lastOwn = useLastOwn([key, ...details], isOwn);
  const pageAbout = (subject?: Subject) => ({ teamId: getState().currentTeam.id, subject, again: load });
  /** What was read stays in view until the newest copy comes. */
  function comeBack() {
    const earlier = lastOwn.current;
    if (!earlier[key]) return load();
    const state = getState();
    const kept = [key, ...details].filter((slice) => earlier[slice]);
    dispatch(restoreState(Object.fromEntries(kept.map((it) => [it, withRecordOf(state[it], earlier[it])]))));
    return freshness.cameBack(key, pageAbout(subjectOf(earlier[key])));
  }
  useOnFocus(() => {
    if (!isOwn(getState())) return comeBack();
    freshness.notePage(key, pageAbout(id));
    return refresh?.();
  });
  // A snackbar's "Edit" can open another record's sheet over this page.
  useOnOverlaysClosed(() => isOwn(getState()) || comeBack());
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

/**
 * The same for a page that loads anew each time it opens, rather than showing what a list knows of the record. If it was the
 * last one that was read, it stays in view until the reply comes.
 */
export function useLoadedRecord(key: keyof RootState, id: Subject, load: () => unknown): boolean {
  const { dispatch } = useAppStore();
  useOnFirstFocus(() => dispatch(reload(load)));
  return useOwnRecord(key, id, { load });
}
