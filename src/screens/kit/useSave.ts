import { useEffect, useRef, useState } from 'react';
import { isInputRefused, messageOf } from '@/api/errors';
import { showFailure } from '@/components/showFailure';
import { snackbar } from '@/components/snackbar';
import type { TextKey } from '@/i18n/t';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import type { Outcome } from '@/store/kit/write';
import { type FormKeys, useOwnForm } from './useOwnForm';

interface SaveOptions<Data> {
  keys: FormKeys;
  /** Starts the write, before any `await`. */
  send: () => Promise<Outcome<Data>>;
  /** Default: 'whenSaved'. With 'never', `onSaved` leads on. */
  closes?: 'atOnce' | 'whenSaved' | 'never';
  /** Shown in a snackbar once the server has accepted the input, also if the form has closed by then. */
  savedText?: TextKey;
  /** Runs once the server has accepted the input, if the form is still open; not before it is in view. */
  onSaved?: (reply: Data) => unknown;
}

/**
 * Saves a form. A failure is reported with "Retry". If the server refused the input and the form has closed, it is
 * reported with "Edit", which opens the filled form again with the errors at their fields.
 */
export function useSave<Data>({ keys, send, closes = 'whenSaved', savedText, onSaved }: SaveOptions<Data>) {
  const form = useOwnForm(keys);
  const [isSaving, setSaving] = useState(false);
  const isBusy = useRef(false);
  const lastFailure = useRef<WriteFailure>(undefined);
  // "Retry" over the open form saves what it holds by then.
  const saveAgain = useRef(() => {});

  const confirm = ({ ok }: Outcome<unknown>) => ok && savedText && snackbar(savedText);

  function report(failure: WriteFailure, reopen: (error: unknown) => void) {
    lastFailure.current = failure;
    if (!isInputRefused(failure.error)) {
      const retry = () => (form.isOpen() ? form.whenInView(saveAgain.current) : failure.retry().then(confirm));
      showFailure(failure, { text: 'retry', run: retry });
    } else if (form.isOpen()) {
      failure.onClose(snackbar(failure.text, { detail: messageOf(failure.error), onHide: failure.close }));
    } else {
      const edit = () => {
        failure.close();
        reopen(failure.error);
      };
      showFailure(failure, { text: 'edit', run: edit });
    }
  }

  async function save() {
    if (isBusy.current || !form.isOpen()) return;
    isBusy.current = true;
    setSaving(true);
    lastFailure.current?.close();
    const reopen = form.rememberScreen(keys);
    const saving = withFailureHandler((failure) => report(failure, reopen), send);
    if (closes === 'atOnce') form.close();
    const outcome = await saving;
    confirm(outcome);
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
