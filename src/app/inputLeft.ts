import { isSame } from '@/store/kit/merge';
import type { RootState } from '@/store/kit/types';
import { heldId } from './host/isAbout';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';
import { isBackTo } from './host/trackEdits';

/** Whether `screen` has the same form, over the same stored record. */
function isOverSameRecord({ screens, state }: ClosedForm, { route, form }: ScreenInstance) {
  const [key = ''] = form.keys;
  const id = heldId(state, key);
  const isSameRecord = form.isSingle
    ? state.currentTeam.id === form.unedited?.currentTeam.id
    : !!id && !!form.unedited && id === heldId(form.unedited, key);
  return isSameRecord && isSame(route, screens[0]!.route);
}

/**
 * What is left to go on with in a form that has closed, once its user has opened it anew and `saved` that. The older input
 * would undo what they have saved. Undefined if nothing is left.
 */
export function inputLeft(form: ClosedForm, saved: ScreenInstance): RootState | undefined {
  const { restOf, sent } = saved.form;
  if (!restOf || !sent) return isOverSameRecord(form, saved) ? undefined : form.state;
  const state = restOf(form.state, sent);
  const hasInput = ({ form: { edit, unedited, keys, inputEdit, picks } }: ScreenInstance) =>
    !!inputEdit || picks.size > 0 || (!!edit && !isBackTo(unedited, state, keys));
  return form.screens.some(hasInput) ? state : undefined;
}
