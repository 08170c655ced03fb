import { useEffect, useRef, useState } from 'react';
import { getErrorMessage, isPassing } from '@/api/errors';
import { showFailure } from '@/components/feedback/showFailure';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { TextKey } from '@/i18n/t';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { isStored, type Outcome } from '@/store/kit/outcome';
import { useOnClosed } from './useOnClosed';
import { type FormKeys, type FormTraits, useOwnForm } from './useOwnForm';

export interface SaveOptions<Data> extends Pick<FormTraits, 'isApart' | 'isPicker' | 'isSingle' | 'restOf'> {
  keys: FormKeys;
  /** Starts the write, before any `await`. */
  send: () => Promise<Outcome<Data>>;
  /** Default: 'whenSaved'. With 'never', the caller navigates in `onSaved`. A sheet that slides out meanwhile: 'byItself'. */
  closes?: 'atOnce' | 'whenSaved' | 'never' | 'byItself';
  /**
   * Shown in a snackbar once the server has accepted the input, also if the form has closed by then. A function shows it
   * in another way, such as a dialog with the next step.
   */
  savedMessage?: TextKey | (string & {}) | (() => unknown);
  /** The wizard goes on after this save. If something closes it meanwhile, it can be continued, and `onSaved` runs then. */
  isStep?: boolean;
  /** Runs once the server has accepted the input, unless the form has closed by then; not before it is in view. */
  onSaved?: (reply: Data) => unknown;
}

/**
 * Saves a form, which is covered meanwhile unless it has closed. A failure is reported with "Retry". If the server has
 * refused the input and the form has closed, it is reported with "Edit", which opens the filled form again with the
 * errors at their fields.
 */
export function useSave<Data>(options: SaveOptions<Data>) {
  const { keys, send, closes = 'whenSaved', savedMessage, isStep, onSaved, ...traits } = options;
  const form = useOwnForm(keys, traits);
  const [isSaving, setSaving] = useState(false);
  const lastFailure = useRef<WriteFailure>(undefined);
  /** Opens the form as it was when it went on from an earlier one's failed save. */
  const reopenTaken = useRef<() => void>(undefined);
  /** Its message is about what the open form holds, and leaves with it. */
  const refusal = useRef<WriteFailure>(undefined);
  useOnClosed(() => {
    refusal.current?.close();
    // Continued, the form has a SAVE of its own. "Retry" would store the same beside it.
    form.whenInView(() => lastFailure.current?.close());
  });
  // "Retry" saves what the open form holds by then. Without that, a new record would be stored in two versions.
  const saveAgain = useRef(() => {});

  function report(failure: WriteFailure, reopen: () => void) {
    const editsSince = form.watchEdits();
    form.whenClosed((isLeaving) => {
      const edits = editsSince();
      // What was to be created is still something without any change: it may be a copy.
      const isTakenBack = edits === 'putBack' && !failure.isCreation;
      // "Continue" leads to all that the form holds by then.
      if (isTakenBack || (edits === 'changed' && (isLeaving || form.isInDoubt()))) failure.close();
    });
    form.setRefusal(keys, failure.error);
    const canContinue = isStep && !form.isOpen();
    if (!canContinue) form.reportFailed(failure);
    if (isPassing(failure.error)) {
      showFailure(failure, {
        text: 'retry',
        run() {
          // Under a link's page, the form still holds what was sent. A picker over it may change it, and would be too late.
          const isAsSent = form.isInterrupted() && editsSince() === 'nothing';
          // Whoever has gone back to a wizard's earlier step may have changed something there.
          const isInEarlierStep = closes === 'never' && !form.isOpen() && form.isStepInView();
          if (isInEarlierStep) return awaitOutcome(start(reopen));
          if (!form.isOpen() || isAsSent) return awaitOutcome(failure.retry());
          form.comeBack();
          // A link over the form may have turned the slice to another record, so the form's own is loaded first.
          return form.whenInView(() => form.whenUncovered(() => saveAgain.current()));
        },
      });
      form.whenClosed(() => failure.onStored?.(() => awaitOutcome(failure.retry())));
    } else if (canContinue) {
      showFailure(failure); // without "Edit": the wizard has its "Continue"
    } else if (form.isInView()) {
      failure.onClose(showSnackbar(failure.text, { detail: getErrorMessage(failure.error), onHide: failure.close }));
      refusal.current = failure;
    } else {
      // A form that a link has covered says it by itself when the user comes back to it.
      form.whenInView(failure.close);
      const edit = () => {
        failure.close();
        if (form.isOpen()) form.comeBack();
        else reopen();
      };
      showFailure(failure, { text: 'edit', run: edit });
    }
  }

  /** Keeps the form busy until the write has its outcome, and closes it after a success. */
  async function awaitOutcome(saving: Promise<Outcome<unknown>>) {
    const setBusy = (value: boolean) => {
      form.setCover(value ? 'saving' : undefined);
      setSaving(value);
    };
    setBusy(true);
    const earlier = lastFailure.current;
    const outcome = (await saving) as Outcome<Data>;
    const goOn = () => form.fill(() => onSaved?.(outcome.data as Data)); // what it tidies up isn't typed
    if (isStep && !form.isOpen()) {
      if (isStored(outcome)) form.whenInView(goOn);
      return setBusy(false);
    }
    if (!outcome.ok) {
      // Without a failure of its own, a newer save has replaced it, or another form has sent the same and has the "Retry".
      const isLeftToOthers = !outcome.isStale && lastFailure.current === earlier;
      if (outcome.isSaved || isLeftToOthers) form.keepSaved();
      return setBusy(false);
    }
    if (typeof savedMessage === 'function') savedMessage();
    else if (savedMessage) showSnackbar(savedMessage);
    form.keepSaved();
    if (isStep) form.keepUnfinished();
    form.whenInView(() => {
      if (closes === 'whenSaved') form.close();
      else setBusy(false);
      goOn();
    });
  }

  function fail(failure: WriteFailure, reopen: () => void) {
    if (form.passOn(failure)) return;
    lastFailure.current = failure;
    // A message about an open form would leave with the sheet.
    if (closes === 'byItself') form.whenClosed(() => report(failure, reopen));
    else report(failure, reopen);
  }

  function start(reopen: () => void) {
    lastFailure.current?.close();
    form.setRefusal(keys);
    return withFailureHandler((failure) => fail(failure, reopen), send, { saves: form.saves });
  }

  async function save() {
    if (form.isCovered() || !form.isOpen() || !form.passesChecks()) return;
    const reopen = form.rememberScreen(keys);
    form.reportSent();
    const saving = awaitOutcome(start(reopen));
    if (isStep) form.keepUnfinished();
    if (closes === 'atOnce') form.close();
    await saving;
  }
  useEffect(() => {
    saveAgain.current = save;
    form.onFailedBefore((failure) => {
      reopenTaken.current ??= form.rememberScreen(keys);
      fail(failure, reopenTaken.current);
    });
  });

  return { save, isSaving };
}
