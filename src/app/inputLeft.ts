import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import { isRecord, isSame, isSameEntry } from '@/store/kit/merge';
import type { RootState } from '@/store/kit/types';
import { heldId } from './host/isAbout';
import type { ClosedForm } from './host/reopenForm';
import type { ScreenInstance } from './host/screenInstance';
import { isSameInput } from './host/trackEdits';

type ScreenForm = ScreenInstance['form'];
type Parts = Readonly<Record<string, unknown>>;

/** Whether the form edits what the server has already, and not a new record. */
const isOverStored = ({ isSingle, keys, unedited }: ScreenForm, key = keys[0]) =>
  isSingle || !!(unedited && key && heldId(unedited, key));

/** The route doesn't say on which day or in which period a new record has begun, or as a copy of which. */
const haveBegunAlike = (a: ScreenForm, b: ScreenForm) =>
  a.keys.every((key) => {
    const path = [segments(key)[0]!, 'formData'];
    return isOverStored(a, key) || !b.unedited || isSameEntry(valueAt(a.unedited, path), valueAt(b.unedited, path));
  });

/** Where the store holds what can be changed in a form: each field of its record, or of its slice if it has none. */
function fieldsOf({ keys }: ScreenForm, state: RootState): string[][] {
  const within = (path: string[]) => {
    const value = valueAt(state, path);
    return isRecord(value) ? Object.keys(value).map((field) => [...path, field]) : [path];
  };
  return keys.map(segments).flatMap((path) => {
    const slice = Object(valueAt(state, path));
    if ('formData' in slice) return within([...path, 'formData']);
    return 'formOriginal' in slice ? within([...path, 'data']) : within(path).flatMap(within);
  });
}

/** What a field held before the user changed it. A form over a stored record may have been filled anew since. */
function firstValue(path: string[], state: RootState, unedited: RootState | undefined) {
  const original = valueAt(state, [path[0]!, 'formOriginal']);
  return isRecord(original) ? original[path.at(-1)!] : valueAt(unedited, path);
}

/** Rows go by their ids, since they may have been ticked in another order. */
const partsOf = (value: unknown): Parts =>
  Array.isArray(value) && value.every((row) => row?.id > 0)
    ? Object.fromEntries(value.map((row) => [row.id, row]))
    : Object(value);

/** Whether nothing was `typed` over what was there `before`, or the same was `saved` since. */
function isKept(typed: unknown, before: unknown, saved: unknown): boolean {
  if (isSameInput(typed, before) || isSameEntry(typed, saved)) return true;
  if (typeof typed === 'string') return ['', `${saved}`.trim()].includes(typed.trim());
  if (typeof typed !== 'object' || !typed) return false;
  const [now, first, last] = [typed, before, saved].map(partsOf) as [Parts, Parts, Parts];
  return Object.keys({ ...first, ...now }).every((part) => isKept(now[part], first[part], last[part]));
}

/**
 * What is left to go on with in a form that has closed, once its user has opened it anew and `saved` that, with these
 * `steps`. Undefined if it was all entered again. If they had closed it themselves, they have also replaced what they
 * have changed since.
 */
export function inputLeft(
  closed: ClosedForm & { isLeftByUser?: boolean },
  saved: ScreenInstance,
  steps: readonly ScreenInstance[],
): RootState | undefined {
  const { restOf, sent } = saved.form;
  if (!sent) return closed.state;
  const isSameTeam = closed.state.currentTeam.id === sent.currentTeam.id;
  let state = restOf ? restOf(closed.state, sent) : closed.state;
  let isLeft = false;
  for (const { route, form } of closed.screens) {
    const isSameForm = (step: ScreenInstance) => isSame(step.route, route) && haveBegunAlike(form, step.form);
    const again = isSameTeam ? steps.find(isSameForm)?.form : undefined;
    const isReplaced = closed.isLeftByUser && !restOf && again && isOverStored(again);
    for (const path of form.edit ? fieldsOf(form, state) : []) {
      const first = firstValue(path, state, form.unedited);
      const newer = again && valueAt(sent, path);
      if (isKept(valueAt(state, path), first, newer)) continue;
      if (isReplaced && !isSameInput(newer, firstValue(path, sent, again.unedited)))
        state = withValueAt(state, path, first) as RootState;
      else isLeft = true;
    }
    const areInputsKept = [...form.inputs].every(([name, value]) => isKept(value, undefined, again?.inputs.get(name)));
    isLeft ||= form.picks.size > 0 || !areInputsKept;
  }
  return isLeft ? state : undefined;
}
