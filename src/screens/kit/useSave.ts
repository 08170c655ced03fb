import { useEffect, useRef, useState } from 'react';
import { isInputRefused } from '@/api/errors';
import { showFailure } from '@/components/showFailure';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import type { RootState } from '@/store/kit/types';
import { only, useAppStore } from '@/store/kit/use';
import type { Outcome } from '@/store/kit/write';
import { type FormKeys, useOwnForm } from './useOwnForm';

interface SaveOptions<Data> {
  keys: FormKeys;
  /** Starts the write, before any `await`. */
  send: () => Promise<Outcome<Data>>;
  /** Default: 'whenSaved'. With 'never', `onSaved` leads on. */
  closes?: 'atOnce' | 'whenSaved' | 'never';
  /** Runs once the server has accepted the input, if the form is still open; not before it is in view. */
  onSaved?: (reply: Data) => unknown;
}

/**
 * Saves a form. A failure is reported with "Retry". If the server refused the input and the form has closed, it is
 * reported with "Edit", which opens the filled form again with the errors at their fields.
 */
export function useSave<Data>({ keys, send, closes = 'whenSaved', onSaved }: SaveOptions<Data>) {
  const { getState } = useAppStore();
  const form = useOwnForm(keys);
  const [isSaving, setSaving] = useState(false);
  const isBusy = useRef(false);
  const lastFailure = useRef<WriteFailure>(undefined);
  // "Retry" over the open form saves what it holds by then.
  const saveAgain = useRef(() => {});

  function report(failure: WriteFailure, sent: Partial<RootState>, reopen: (states: Partial<RootState>) => void) {
    lastFailure.current = failure;
    const retry = () => (form.isOpen() && closes !== 'atOnce' ? form.whenInView(saveAgain.current) : failure.retry());
    const edit = () => {
      failure.close();
      if (!form.isOpen()) reopen({ ...sent, [keys[0]]: { ...(sent[keys[0]] as object), error: failure.error } });
    };
    showFailure(failure, isInputRefused(failure.error) ? { text: 'edit', run: edit } : { text: 'retry', run: retry });
  }

  async function save() {
    if (isBusy.current || !form.isOpen()) return;
    isBusy.current = true;
    setSaving(true);
    lastFailure.current?.close();
    const sent = only(getState(), ...keys);
    const reopen = form.rememberScreen();
    const saving = withFailureHandler((failure) => report(failure, sent, reopen), send);
    if (closes === 'atOnce') form.close();
    const outcome = await saving;
    const finish = () => {
      isBusy.current = false;
      setSaving(false);
    };
    if (!outcome.ok) return finish();
    form.whenInView(() => {
      if (closes === 'whenSaved') form.close();
      else finish();
      onSaved?.(outcome.data);
    });
  }
  useEffect(() => {
    saveAgain.current = save;
  });

  return { save, isSaving };
}
