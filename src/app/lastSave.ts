// A form over a stored record is opened again while the save of the one that was closed is on its way, or after it has failed.
import { isGone } from '@/api/errors';
import { isSame } from '@/store/kit/merge';
import type { Host } from './host/createHost';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';

const formOf = ({ screens }: ClosedForm) => screens.at(-1)!.form;

/** The saves of this closed form that are under way. */
export const savesUnderWay = ({ store: { requests } }: Host, closed: ClosedForm) =>
  [...formOf(closed).saves].flatMap((save) => requests.pendingWrites.get(save) ?? []);

/** Whether the same form as on `screen` has closed, and what it has sent isn't stored yet. */
export function isLastOf(host: Host, closed: ClosedForm, { route }: ScreenInstance) {
  const { screens, state } = closed;
  const { failure, hasGoneOn, saves } = formOf(closed);
  const canGoOn = failure ? !isGone(failure.error) : hasGoneOn;
  return (
    isSame(screens.at(-1)!.route, route) &&
    state.currentTeam.id === host.store.getState().currentTeam.id &&
    !screens.slice(0, -1).some(host.forms.editOf) &&
    ![...saves].some(({ draft }) => draft) && // whoever opens the form for a new record again may want to add another one
    (canGoOn || savesUnderWay(host, closed).length > 0)
  );
}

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
export function replaceForm({ forms, store }: Host, closed: ClosedForm, screen: ScreenInstance) {
  forms.restore(closed.keys, closed.state);
  const form = formOf(closed);
  Object.assign(screen.form, { edit: store.getState(), unedited: form.unedited, hasGoneOn: true });
  for (const key of form.editedKeys) screen.form.editedKeys.add(key);
  for (const save of form.saves) screen.form.saves.add(save); // "Retry" may send them again
  const failure = form.failure?.again();
  form.reopenedAs = screen;
  screen.isRestored = true;
  if (failure) queueMicrotask(() => screen.form.takeFailure?.(failure)); // the form is still being drawn
}
