import { getErrorMessage } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { Host } from './host/createHost';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';

/**
 * For `screen`, on which a form has been opened again that was closed while it was being saved: it shows what was sent. If
 * that save has failed, this returns true, and the screen goes on with it; else it waits, until `onEnded` runs.
 */
export function goOnFromSave(
  { forms, store }: Host,
  { keys, state, screens }: ClosedForm,
  screen: ScreenInstance,
  onEnded: () => unknown,
) {
  const { cover, form, refusals } = screens[0]!;
  const { failure } = form;
  forms.restore(keys, state);
  if (!failure) {
    screen.cover.set('saving');
    const stop = cover.subscribe(() => {
      stop();
      onEnded();
    });
    return false;
  }
  Object.assign(screen.form, { edit: store.getState(), unedited: form.unedited });
  for (const key of form.editedKeys) screen.form.editedKeys.add(key);
  screen.refusals.set(refusals.get());
  form.reopenedAs = screen;
  for (const run of form.onReopened) run();
  failure.close();
  const hide = showSnackbar(failure.text, { detail: getErrorMessage(failure.error) });
  screen.form.hideLastFailure = hide;
  screen.form.onClosed.push(hide);
  return true;
}
