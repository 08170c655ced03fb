import { useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { findSentForm, reopenForm } from '@/store/kit/sentForms';
import { type Subject, subjectOf } from '@/store/kit/slice';
import type { FormPath, RootState } from '@/store/kit/types';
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
  const { actions, dispatch, getState, requests } = useAppStore();
  const keys = [key].flat() as Key[];
  const { isLoaded, error } = useStore((state) => {
    const slices = keys.map((one) => state[one] as { loaded?: boolean; error?: unknown });
    return {
      isLoaded: slices.every((slice) => subjectOf(slice) === id && slice.loaded),
      error: slices.find((slice) => slice.error)?.error,
    };
  });
  const state = isLoaded ? 'loaded' : error ? 'failed' : 'loading';
  const wasLoaded = useRef(host.isRestored);
  const cover = useEffectEvent((now: typeof state) => {
    wasLoaded.current ||= now === 'loaded';
    if (host.isSaving()) return;
    // What was typed stays in sight, also if somebody else has deleted the record.
    const hasInput = wasLoaded.current && now === 'failed';
    if (now === 'loaded' || host.isRestored || hasInput) return host.setCover(undefined);
    host.setCover(now === 'failed' ? { error, retry: load } : now);
  });
  const open = useEffectEvent(() => {
    // What was typed stays. The rest may have changed meanwhile, and the record may be gone.
    if (host.isRestored) return void (error || dispatch(reload(load)));
    fill();
    void dispatch(reload(load));
    // What the last form has saved is still on its way. This one goes on from there.
    for (const one of keys) {
      const sent = findSentForm(requests, one, id);
      for (const [field, value] of Object.entries(sent ? reopenForm(sent) : {}))
        actions.change(`${one}.${field}` as FormPath, value);
    }
  });
  useLayoutEffect(() => open(), []);
  // A link over the form may have turned the slice to another record.
  useOnFocus(() => {
    if (keys.some((one) => subjectOf(getState()[one]) !== id)) load();
  });

  useEffect(() => cover(state), [state]);
}
