import { useContext, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { type Subject, subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { useOnFocus } from './focus';
import { FormHostContext } from './useOwnForm';

interface Options {
  /** Puts the slice's copy of this record into the form, or an empty one with its id. */
  fill: () => unknown;
  /** Loads the record, from which the slice fills the form with `refillForm`. */
  load: () => unknown;
}

type Key = keyof RootState;

/**
 * Fills a form over the stored record with this id when its screen opens: at once with the copy that the slice under
 * `key` holds, and again with the server's, which may be newer. Until there is one, the screen is covered. A form over
 * several slices names all their keys.
 */
export function useRecordForm(key: Key | readonly Key[], id: Subject | undefined, { fill, load }: Options) {
  const host = useContext(FormHostContext)!;
  const { dispatch, getState } = useAppStore();
  const { isLoaded, error } = useStore((state) => {
    const slices = [key].flat().map((one) => state[one as Key] as { loaded?: boolean; error?: unknown });
    return {
      isLoaded: slices.every((slice) => subjectOf(slice) === id && slice.loaded),
      error: slices.find((slice) => slice.error)?.error,
    };
  });
  const open = useEffectEvent(() => {
    if (host.isRestored) return;
    fill();
    void dispatch(reload(load));
  });
  useLayoutEffect(() => open(), []);
  // A link over the form may have turned the slice to another record.
  useOnFocus(() => {
    if ([key].flat().some((one) => subjectOf(getState()[one as Key]) !== id)) load();
  });

  const state = isLoaded ? 'loaded' : error ? 'failed' : 'loading';
  const cover = useEffectEvent((now: typeof state) => {
    if (host.isRestored) return;
    host.setCover(now === 'loaded' ? undefined : now === 'failed' ? { error, retry: load } : now);
  });
  useEffect(() => cover(state), [state]);
}
