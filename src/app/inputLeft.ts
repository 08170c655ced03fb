import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import { isRecord, isSame } from '@/store/kit/merge';
import type { RootState } from '@/store/kit/types';
import { heldId } from './host/isAbout';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';

/** Whether `screen` has the same form, over the same stored record. */
function isOverSameRecord({ screens, state }: ClosedForm, { route, form }: ScreenInstance) {
  const [key = ''] = form.keys;
  const id = heldId(state, key);
  const isSameRecord = form.isSingle
    ? state.currentTeam.id === form.unedited?.currentTeam.id
    : !!id && !!form.unedited && id === heldId(form.unedited, key);
  return isSameRecord && isSame(route, screens[0]!.route);
}

/** The typed values without those that `sent` has too. Undefined if none is left. */
function withoutSent(typed: unknown, sent: unknown): unknown {
  if (!isRecord(typed) || !isRecord(sent)) return sent === undefined ? typed : undefined;
  const left = Object.keys(typed)
    .map((name) => [name, withoutSent(typed[name], sent[name])])
    .filter(([, value]) => value !== undefined);
  return left.length ? Object.fromEntries(left) : undefined;
}

/**
 * What a form still holds that its user has left, once they have opened it anew and `saved` that. The older input would
 * undo what they have saved. Undefined if nothing is left.
 */
export function inputLeft(form: ClosedForm, saved: ScreenInstance): RootState | undefined {
  const { typedAbout, keys, sent } = saved.form;
  if (!typedAbout) return isOverSameRecord(form, saved) ? undefined : form.state;
  if (!form.screens.some((screen) => screen.form.typedAbout === typedAbout)) return form.state;
  const path = segments(keys[0]!);
  const typed = withoutSent(valueAt(form.state, path), valueAt(sent, path));
  return typed ? (withValueAt(form.state, path, typed) as RootState) : undefined;
}
