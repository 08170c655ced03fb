// A form over a stored record is opened again while the save of the one that was closed is on its way, or after it has failed.
import type { Host } from './host/createHost';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';

/** Covers `screen`, with what was sent beneath, and resolves when these `saves` have ended. */
export async function awaitSaves(
  { forms }: Host,
  { keys, state }: ClosedForm,
  screen: ScreenInstance,
  saves: readonly Promise<unknown>[],
) {
  forms.restore(keys, state);
  screen.cover.set('saving');
  await Promise.all(saves);
  await new Promise((done) => setTimeout(done)); // by then, a failure is reported
}

/** `screen` takes the place of the closed form, whose save has failed. */
export function replaceForm({ forms, store }: Host, { keys, state, screens }: ClosedForm, screen: ScreenInstance) {
  forms.restore(keys, state);
  const { form } = screens.at(-1)!;
  Object.assign(screen.form, { edit: store.getState(), unedited: form.unedited, hasGoneOn: true });
  for (const key of form.editedKeys) screen.form.editedKeys.add(key);
  const failure = form.failure?.again();
  form.reopenedAs = screen;
  for (const run of form.onReopened) run();
  if (failure) queueMicrotask(() => screen.form.takeFailure?.(failure)); // the form is still being drawn
}
