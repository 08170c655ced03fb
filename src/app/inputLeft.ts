import { segments, valueAt } from '@/store/kit/forms';
import { isSame, isSameEntry } from '@/store/kit/merge';
import type { RootState } from '@/store/kit/types';
import { heldId } from './host/isAbout';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';
import { isBackTo, isSameInput } from './host/trackEdits';

/** Whether `screen` has the same form, over the same stored record. */
function isOverSameRecord({ screens, state }: ClosedForm, { route, form }: ScreenInstance) {
  const [key = ''] = form.keys;
  const id = heldId(state, key);
  const isSameRecord = form.isSingle
    ? state.currentTeam.id === form.unedited?.currentTeam.id
    : !!id && !!form.unedited && id === heldId(form.unedited, key);
  return isSameRecord && isSame(route, screens[0]!.route);
}

/** Whether what was `typed` was there `before`, or is in what was `saved` since: a text may have been only half typed. */
function isKept(typed: unknown, before: unknown, saved: unknown): boolean {
  if (isSameInput(typed, before) || isSameEntry(typed, saved)) return true;
  if (typeof typed === 'string') return !!typed && saved !== before && `${saved}`.startsWith(typed);
  if (typeof typed !== 'object' || !typed) return false;
  // Rows may have been ticked in another order.
  if (Array.isArray(typed) && Array.isArray(saved) && !Object(before).length)
    return typed.every((row) => saved.some((it) => isSameEntry(it, row)));
  const fields = Object.keys({ ...Object(before), ...typed });
  return fields.every((it) => isKept(Object(typed)[it], Object(before)[it], Object(saved)[it]));
}

/**
 * What is left to go on with in a form that has closed, once its user has opened it anew and `saved` that, with these
 * `steps`. Undefined if nothing is left: it was all entered again, or would undo what they have saved.
 */
export function inputLeft(
  form: ClosedForm & { isLeftByUser?: boolean },
  saved: ScreenInstance,
  steps: readonly ScreenInstance[],
): RootState | undefined {
  const { restOf, sent } = saved.form;
  if (form.isLeftByUser && !restOf && isOverSameRecord(form, saved)) return undefined;
  if (!sent) return form.state;
  const state = restOf ? restOf(form.state, sent) : form.state;
  const isSameTeam = state.currentTeam.id === sent.currentTeam.id;

  function isSaved({ route, form: { edit, unedited, keys, inputs, inputEdit, picks } }: ScreenInstance) {
    const again = steps.find((step) => isSameTeam && isSame(step.route, route))?.form;
    const isKeptAt = (path: string[]) => isKept(valueAt(state, path), valueAt(unedited, path), valueAt(sent, path));
    const isEditSaved = (again && keys.map(segments).every(isKeptAt)) || (restOf && isBackTo(unedited, state, keys));
    const areInputsSaved = again && [...inputs].every(([name, it]) => isKept(it, undefined, again.inputs.get(name)));
    return !picks.size && (!edit || isEditSaved) && (!inputEdit || areInputsSaved);
  }
  return form.screens.every(isSaved) ? undefined : state;
}
