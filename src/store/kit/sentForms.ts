// What forms over stored records have sent, and what they know once a reply to that is missing.
import { change, segments, valueAt, withValueAt } from './forms';
import { fieldsWith, hasKeys, isSame, withRowsInDoubt } from './merge';
import type { RequestContext, WriteIdentity } from './requestContext';
import { type Subject, subjectOf } from './slice';
import type { FormKey, FormPath, RootState, Thunk } from './types';

type Fields = Readonly<Record<string, unknown>>;
export interface SentForm {
  /** The root key of its slice. */
  key: string;
  /** The slice's field that holds it. */
  field: string;
  data: Fields;
  /** What it had been filled from. */
  original: Fields;
  /** What was picked then, if it has files. */
  files: RootState['files']['data'];
}

export function toSentForm(s: RootState, path: FormPath): SentForm {
  const [key, field] = segments(path) as [string, string];
  const { formOriginal = {}, [field]: data } = valueAt(s, [key]) as { formOriginal?: Fields; [field: string]: unknown };
  return { key, field, data: data as Fields, original: formOriginal, files: s.files.data };
}

/** The newest save under way of the form under `key` about this record. A "Retry" makes none newer. */
export function findLastSave({ getState, pendingWrites }: RequestContext, key: string, id: Subject | undefined) {
  const { currentTeam } = getState();
  const isAbout = ({ form, teamId, input: [subject] }: WriteIdentity) => {
    if (!form || form.key !== key || (teamId && teamId !== currentTeam.id)) return false;
    return id ? id === (subject ?? form.data.id) : !subject; // the profile and a team's settings are opened without an id
  };
  return [...pendingWrites.keys()]
    .filter(isAbout)
    .sort((a, b) => a.order - b.order)
    .at(-1);
}
/** What it has sent. */
export const findSentForm = (...args: Parameters<typeof findLastSave>) => findLastSave(...args)?.form;

/** What such a save has changed of the slice's form. What is loaded meanwhile is older, and leaves that alone. */
export function fieldsBeingSaved(context: RequestContext, key: string | undefined) {
  const slice = valueAt(context.getState(), [key ?? '']) as Record<string, { id?: unknown } | undefined>;
  const form = key ? findSentForm(context, key, subjectOf(slice)) : undefined;
  if (!form || slice[form.field]?.id !== form.data.id) return undefined;
  const isSent = (name: string) => !isSame(form.data[name], form.original[name]);
  const names = Object.keys(form.data).filter((it) => fieldsWith(it).some(isSent));
  return [form.field, 'formOriginal'].flatMap((field) => names.map((name) => [field, name] as const));
}

/**
 * Notes in the form under `key` how a save of it has ended: in the store, and wherever else the form is held, as beneath a
 * link's page. Another form over the same record may be held there too, so a note that can't tell them apart names the `save`.
 */
export const noteInForm =
  <K extends FormKey>(key: K, note: (form: RootState[K]) => RootState[K], save?: WriteIdentity): Thunk<void> =>
  (dispatch, getState, _actions, { formNotes, mayNoteIn }) => {
    formNotes.emit(key, (state) => withValueAt(state, [key], note(state[key])) as RootState, save);
    if (!save || mayNoteIn(key, save)) dispatch({ ...change(key, note(getState()[key])), isOfRequest: true });
  };

/** Unlike any value, also one that was taken out. */
export const UNKNOWN: readonly never[] = [];
/**
 * What a form began with, once the server may have stored what was `sent` of it. A field that was changed is then unknown,
 * and counts as edited whatever the user makes of it. A text becomes a list of all that it may be: see `mergeValue`. In a
 * list of rows, only those that were added or taken out are unknown.
 */
export const withDoubt = (original: Fields, sent: Fields): Fields =>
  Object.fromEntries(
    Object.entries(original).map(([field, before]) => {
      const after = sent[field];
      if (isSame(before, after)) return [field, before];
      if (typeof after === 'string') return [field, [before, after].flat()];
      if (hasKeys(before) && hasKeys(after)) return [field, withRowsInDoubt(before, after)];
      return [field, hasKeys(before) ? before : hasKeys(after) ? undefined : UNKNOWN];
    }),
  );

/** The slice's fields for another form over the same record. Lists are saved row by row, so it only sends what changes since. */
export function asSent({ field, data, original }: SentForm) {
  const lists = Object.entries(data).filter(([, value]) => hasKeys(value));
  return { [field]: { ...data }, formOriginal: { ...withDoubt(original, data), ...Object.fromEntries(lists) } };
}
/** Puts into a form that has just been filled what another one over this record has sent, while that is on its way. */
export const fillInSent =
  (key: string, id: Subject | undefined): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const sent = findSentForm(context, key, id);
    for (const [field, value] of Object.entries(sent ? asSent(sent) : {}))
      dispatch({ ...change(`${key}.${field}` as FormPath, value), isOfRequest: true });
  };
