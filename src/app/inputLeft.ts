import { segments, valueAt } from '@/store/kit/forms';
import { isSame, isSameEntry, isSameInput } from '@/store/kit/merge';
import type { Fields } from '@/store/kit/recordForm';
import { restOfRecord } from '@/store/kit/restOfRecord';
import type { RootState } from '@/store/kit/types';
import { heldId } from './host/isAbout';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';
import { isBackTo } from './host/trackEdits';

type ScreenForm = ScreenInstance['form'];

/** Whether `newer` has the same form over the same stored record, or another that compares its fields with that. */
function isOverSameRecord({ keys, screens, state }: ClosedForm, { route, form }: ScreenInstance) {
  const [key = ''] = form.keys;
  const isSameForm = screens.some((it) => isSame(route, it.route));
  if (form.isSingle) return isSameForm && state.currentTeam.id === form.unedited?.currentTeam.id;
  const id = heldId(state, key);
  const [root] = segments(key);
  if (!keys.some((it) => segments(it)[0] === root)) return false; // what was left over this record's form, or beneath
  const hasOriginal = !!valueAt(state, [root!, 'formOriginal']);
  return !!id && !!form.unedited && id === heldId(form.unedited, key) && (isSameForm || hasOriginal);
}

/** Rows go by their ids, since they may have been ticked in another order. */
const fieldsOf = (value: unknown): Fields =>
  Array.isArray(value) && value.every((row) => row?.id > 0)
    ? Object.fromEntries(value.map((row) => [row.id, row]))
    : Object(value);

/** Whether nothing was `typed` over what was there `before`, or the same was `saved` since. */
function isKept(typed: unknown, before: unknown, saved: unknown): boolean {
  if (isSameInput(typed, before) || isSameEntry(typed, saved)) return true;
  if (typeof typed === 'string') return ['', `${saved}`.trim()].includes(typed.trim());
  if (typeof typed !== 'object' || !typed) return false;
  const [now, first, last] = [typed, before, saved].map(fieldsOf) as [Fields, Fields, Fields];
  return Object.keys({ ...first, ...now }).every((field) => isKept(now[field], first[field], last[field]));
}

/** The route doesn't say on which day or in which period a new record has begun, or as a copy of which. */
const haveBegunAlike = (a: ScreenForm, b: ScreenForm) =>
  a.keys.every((key) => {
    const path = [segments(key)[0]!, 'formData'];
    return !b.unedited || isSameEntry(valueAt(a.unedited, path), valueAt(b.unedited, path));
  });

const uneditedOf = (screens: readonly ScreenInstance[]) => screens.find(({ form }) => form.unedited)?.form.unedited;

const inputOf = (state: RootState, screens: readonly ScreenInstance[], { form }: ScreenInstance) => ({
  state,
  unedited: uneditedOf(screens),
  editedKeys: screens.flatMap(({ form }) => [...form.editedKeys]),
  inputs: Object.fromEntries(form.inputs),
  awaitsFile: screens.some(({ form }) => form.picks.size),
});

/** What is left of a form over a stored record, also in the `inputs` of its screen. */
function restOverSameRecord({ keys, state, screens }: ClosedForm, newer: ScreenInstance, sent: RootState) {
  const older = screens.find(({ route }) => isSame(route, newer.route)) ?? screens[0]!;
  const rest = restOfRecord(keys, inputOf(state, screens, older), inputOf(sent, [newer], newer));
  const { inputs } = older.form;
  inputs.clear();
  for (const [name, value] of rest?.inputs ?? []) inputs.set(name, value);
  for (const { form } of screens) {
    form.unedited = newer.form.unedited; // it has gone on from there
    if (!rest?.isLeft) form.edit = form.inputEdit = undefined;
  }
  return rest?.state;
}

/**
 * What is left to go on with in a form that has closed, once its user has opened it anew and saves that `newer` one, with
 * these `steps`. Undefined if nothing is left: it was all entered again, or would undo what they have `sent`.
 */
export function inputLeft(
  form: ClosedForm,
  newer: ScreenInstance,
  steps: readonly ScreenInstance[],
  sent: RootState,
): RootState | undefined {
  const { restOf, turnToOther } = newer.form;
  if (!restOf && isOverSameRecord(form, newer)) return restOverSameRecord(form, newer, sent);
  const state = restOf ? restOf(form.state, sent, uneditedOf(form.screens), uneditedOf(steps)) : form.state;
  const isSameTeam = state.currentTeam.id === sent.currentTeam.id;

  const { screens } = form;
  const isAllSaved = (state: RootState) =>
    screens.every(({ route, form }) => {
      const { edit, unedited, keys, inputs, inputEdit, picks, leftPicker } = form;
      const isSameForm = (step: ScreenInstance) => isSame(step.route, route) && haveBegunAlike(form, step.form);
      const again = isSameTeam ? steps.find(isSameForm)?.form : undefined;
      const isKeptAt = (path: string[]) => isKept(valueAt(state, path), valueAt(unedited, path), valueAt(sent, path));
      const isKeyKept = (key: string) => isBackTo(unedited, state, [key]) || isKeptAt(segments(key));
      const isEditSaved = restOf ? isBackTo(uneditedOf(screens), state, keys) : again && keys.every(isKeyKept);
      const areInputsSaved = again && [...inputs].every(([name, it]) => isKept(it, undefined, again.inputs.get(name)));
      const areTicksSaved = !leftPicker?.form.inputEdit || !!again;
      return !picks.size && areTicksSaved && (!edit || isEditSaved) && (!inputEdit || areInputsSaved);
    });
  if (isAllSaved(state)) return undefined;
  const unedited = uneditedOf(form.screens);
  if (!turnToOther || !unedited) return state;
  // Each tab, with the other one empty.
  const tabs = [turnToOther(state, unedited), turnToOther(turnToOther(state, state), unedited)];
  const left = tabs.filter((tab) => !isAllSaved(tab));
  return left.length > 1 ? state : left[0];
}
