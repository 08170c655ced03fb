import { useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { getErrorMessage, isGone, isPassing } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { WriteFailure } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { LoadState } from '@/store/kit/loads';
import { isStored } from '@/store/kit/outcome';
import { reload } from '@/store/kit/reload';
import type { WriteIdentity } from '@/store/kit/requestContext';
import { findSaveOfFiles, findSavesInForm, findSentForm, reopenForm } from '@/store/kit/sentForms';
import { type Subject, subjectOf } from '@/store/kit/slice';
import type { FormPath, RootState } from '@/store/kit/types';
import { useOnFocus } from './focus';
import { FormHostContext } from './useOwnForm';
import { hasFailed, useOnRetry } from './useOwnRecord';

interface Options {
  /** Puts the slice's copy of this record into the form, or an empty one with its id. */
  fill: () => unknown;
  /** Loads the record, from which the slice fills the form with `refillForm`. */
  load: () => unknown;
  /** The form also holds the record's `files`. */
  hasFiles?: true;
}

type Key = keyof RootState;

/**
 * Fills a form over the stored record with this id when its screen opens: at once with the copy that the slice under
 * `key` holds, and again with the server's, which may be newer. Until there is one, the screen is covered. A form over
 * several slices names all their keys.
 */
export function useRecordForm(key: Key | readonly Key[], id: Subject | undefined, { fill, load, hasFiles }: Options) {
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
  useOnRetry((s) => keys.some((one) => hasFailed(s[one])), load);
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
  const uncover = useEffectEvent(() => {
    host.setCover(undefined);
    cover(state); // it may still be loading
  });
  const reloadFiles = useEffectEvent((stored: RootState['files']) => {
    // After a link over the form, its files are as before.
    host.whenInView(() => {
      actions.dropSentFiles(stored);
      void dispatch(reload(load));
    });
  });
  /** Covers the form while `save` is sending the files that it holds too, which a save of its own would store twice. */
  async function awaitFiles(save: WriteIdentity, files: RootState['files']) {
    const saving = requests.pendingWrites.get(save);
    if (!saving) return;
    host.setCover('saving');
    const isSaved = isStored(await saving);
    uncover();
    // If the form hasn't gone on from that save, its "Retry" alone has the files.
    if (isSaved || !host.saves.has(save)) return reloadFiles(files);
    const failure = requests.openFailures.get(save);
    if (!failure || !host.isOpen()) return;
    if (canBeEdited(failure)) {
      tellWithoutEdit(failure);
      host.whenInView(host.keepUnfinished); // all that was refused can be gone on with, if its user leaves the form
    } else failure.onClose(() => queueMicrotask(() => awaitFiles(save, files))); // its "Retry" sends them again
  }
  /** What the last form has saved may still be on its way. This one goes on from there. */
  function goOnFromSent() {
    for (const one of keys) {
      // A form without files, such as a questionnaire over the profile, hasn't gone on from those of a save.
      for (const save of findSavesInForm(requests, one, id)) if (hasFiles || !save.form?.files) host.saves.add(save);
      const sent = findSentForm(requests, one, id);
      for (const [field, value] of Object.entries(sent ? reopenForm(sent) : {}))
        actions.change(`${one}.${field}` as FormPath, value);
    }
    const save = hasFiles && findSaveOfFiles(requests, keys[0], id);
    if (!save) return;
    actions.reopenFiles(save.sentFrom.files);
    if (save.form?.files) void awaitFiles(save, save.form.files);
  }
  const open = useEffectEvent(() => {
    // What was typed stays. The rest may have changed meanwhile, and the record may be gone.
    if (host.isRestored) return void dispatch(reload(load));
    fill();
    void dispatch(reload(load));
    goOnFromSent();
  });
  useLayoutEffect(() => open(), []);
  /** A link over the form may have turned the slice to another record, or have cancelled the load of this one. */
  function isMissing(slice: Partial<LoadState<unknown>>) {
    const { loaded, loading, error } = slice;
    return subjectOf(slice) !== id || !(loaded || loading || error);
  }
  useOnFocus(() => {
    if (keys.some((one) => isMissing(getState()[one] as object))) load();
  });

  useEffect(() => cover(state), [state]);
}

/** Whether its message has an "Edit", which opens the form. */
const canBeEdited = ({ error }: WriteFailure) => !isPassing(error) && !isGone(error);
/** For a form that is open already. */
function tellWithoutEdit({ text, error, close }: WriteFailure) {
  close();
  showSnackbar(text, { detail: getErrorMessage(error) });
}
