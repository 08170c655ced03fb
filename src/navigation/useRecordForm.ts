import { useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { isOutOfReach } from '@/api/errors';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { LoadState } from '@/store/kit/loads';
import { reload } from '@/store/kit/reload';
import { fillInSent } from '@/store/kit/sentForms';
import { type Subject, subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { useOnFocus } from './focus';
import { FormHostContext } from './useOwnForm';
import { hasFailed, useOnRetry } from './useOwnRecord';

interface Options {
  /** Puts the slice's copy of this record into the form, or an empty one with its id. */
  fill: () => unknown;
  /** Loads the record, from which the slice fills the form with `refillForm`. */
  load: () => unknown;
  /** `fill` itself puts in what is still being sent, so that the form needn't wait for that. */
  fillsInSent?: true;
}

type Key = keyof RootState;

/**
 * Fills a form over the stored record with this id when its screen opens: at once with the copy that the slice under
 * `key` holds, and again with the server's, which may be newer. Until there is one, the screen is covered. A form over
 * several slices names all their keys.
 */
export function useRecordForm(
  key: Key | readonly Key[],
  id: Subject | undefined,
  { fill, load, fillsInSent }: Options,
) {
  const host = useContext(FormHostContext)!;
  const { dispatch, freshness, getState } = useAppStore();
  const keys = [key].flat() as Key[];
  const { isLoaded, error } = useStore((state) => {
    const slices = keys.map((one) => state[one] as { loaded?: boolean; error?: unknown });
    return {
      isLoaded: slices.every((slice) => subjectOf(slice) === id && slice.loaded),
      error: slices.find((slice) => slice.error)?.error,
    };
  });
  useOnRetry((s) => keys.some((one) => hasFailed(s[one])), load);
  const state = isLoaded ? 'loaded' : error ? 'failed' : 'loading';
  const wasLoaded = useRef(false);
  const getEdits = useRef<ReturnType<typeof host.watchEdits>>(undefined);
  const cover = useEffectEvent((now: typeof state) => {
    wasLoaded.current ||= now === 'loaded';
    if (host.isSaving()) return;
    // What was typed stays in sight, also if somebody else has deleted the record. But nobody is to begin in vain.
    const isInVain = isOutOfReach(error) && getEdits.current?.() === 'nothing';
    const staysInSight = host.isRestored() || (wasLoaded.current && now === 'failed' && !isInVain);
    if (now === 'loaded' || staysInSight) return host.setCover(undefined);
    host.setCover(now === 'failed' ? { error, retry: load } : now);
  });
  const open = useEffectEvent(() => {
    getEdits.current = host.watchEdits();
    void dispatch(reload(load)); // what is known of the record is there at once
    // What was typed stays. The rest may have changed meanwhile, and the record may be gone.
    if (!host.isRestored()) {
      host.fill(() => {
        fill();
        for (const one of keys) dispatch(fillInSent(one, id));
      });
      if (!fillsInSent) host.goOnFromLastSave(open);
      if (host.isRestored()) void dispatch(reload(load)); // the input of a failed save has cancelled the first
    }
    cover(state);
  });
  useLayoutEffect(() => open(), []);
  /** A link over the form may have turned the slice to another record, or have cancelled the load of this one. */
  function isMissing(slice: Partial<LoadState<unknown>>) {
    const { loaded, loading, error } = slice;
    return subjectOf(slice) !== id || !(loaded || loading || error);
  }
  useOnFocus(() => {
    if (keys.some((one) => isMissing(getState()[one] as object))) return load();
    for (const one of keys) freshness.notePage(one, { teamId: getState().currentTeam.id, subject: id, again: load });
  });

  useEffect(() => cover(state), [state]);
}
