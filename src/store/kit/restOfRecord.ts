import type { FormFile } from '@/utils/files';
import { hasFileChanges } from './editRecord';
import { segments, valueAt, withValueAt } from './forms';
import { hasKeys, idOf, isNotes, isRecord, isSameEntry, withoutRepeatedLines } from './merge';
import { type Fields, mergeForm } from './recordForm';
import type { RootState } from './types';

/** What was typed and picked in a form. */
interface Input {
  state: RootState;
  /** The store before that. */
  unedited?: RootState;
  /** The store keys and paths under which its user has changed something. */
  editedKeys: readonly string[];
  /** What `useInput` holds. */
  inputs: Fields;
}

interface Versions {
  /** What the form was filled from. */
  original: Fields;
  edited: Fields;
}

/** The form that the slice of this key holds. If that has no `formOriginal`, the key's value counts as the only field. */
function versionsOf({ state, unedited, editedKeys }: Input, key: string): Versions & { path?: string[] } {
  const path = segments(key);
  const [root] = path as [string];
  const { formData, formOriginal, data } = Object(valueAt(state, [root]));
  if (isRecord(formOriginal))
    return { path: [root, formData ? 'formData' : 'data'], original: formOriginal, edited: formData ?? data };
  const original = formOriginal ?? valueAt(unedited, path);
  return {
    original: { [key]: original },
    edited: { [key]: editedKeys.includes(key) ? valueAt(state, path) : original },
  };
}
const inputsOf = ({ inputs }: Input): Versions => ({
  original: Object.fromEntries(Object.entries(inputs).map(([name, it]) => [name, Array.isArray(it) ? [] : undefined])),
  edited: inputs,
});

/** What the older form has in this field, without the rows and new lines that the newer one has too. */
function withoutRepeated(field: string, { original, edited }: Versions, newer: unknown) {
  const [before, typed] = [original[field], edited[field]];
  if (isNotes(field)) return withoutRepeatedLines(before, typed, newer);
  if (!hasKeys(typed) || !hasKeys(newer)) return typed;
  const find = (rows: unknown, row: unknown) => (hasKeys(rows) ? rows.filter((it) => idOf(it) === idOf(row)) : []);
  return typed.flatMap((row) => {
    const isAdded = !find(before, row).length;
    const isRepeated = newer.some((it) => isSameEntry(it, row)) || (isAdded && find(newer, row).length);
    return isRepeated ? find(before, row) : [row];
  });
}

/** The newer form with the older one's changes, but for what was changed again. Undefined if there are no others. */
function combineForms(older: Versions, newer: Versions): Fields | undefined {
  const fields = Object.keys({ ...older.edited, ...newer.edited });
  const typed = Object.fromEntries(fields.map((it) => [it, withoutRepeated(it, older, newer.edited[it])]));
  const followed = mergeForm(fields, { stored: newer.original, original: older.original, edited: typed });
  const combined = mergeForm(fields, { stored: followed, original: newer.original, edited: newer.edited });
  return fields.every((it) => isSameEntry(combined[it], newer.edited[it])) ? undefined : combined;
}

/**
 * Whether a picked file takes the place of one that was picked before. Of what is attached there can be several. A team's
 * pictures say by their names which of them they are.
 */
function isReplacedBy(keys: readonly string[], file: FormFile, newer: FormFile) {
  if (file.id || newer.id) return false;
  if (keys.some((key) => ['event', 'post', 'matchOffer'].includes(key))) return isSameEntry(file, newer);
  const areBoth = (kind: string) => [file, newer].every(({ fileName }) => fileName?.startsWith(kind));
  return !keys.includes('team') || ['logo', 'photo'].some(areBoth);
}

/**
 * The `older` input over a stored record with what its user has sent since from a form that they have opened anew: what
 * they have changed there is as they sent it, and no longer counts as typed. Undefined if nothing else is left.
 */
export function restOfRecord(keys: readonly string[], older: Input, newer: Input) {
  const { files: sent } = newer.state;
  const files = {
    ...older.state.files,
    data: older.state.files.data.filter((file) => !sent.data.some((it) => isReplacedBy(keys, file, it))),
    deleteFiles: older.state.files.deleteFiles.filter((id) => !sent.deleteFiles.includes(id)),
  };
  let state: RootState = { ...older.state, files };
  const put = (path: readonly string[], value: unknown) => {
    state = withValueAt(state, path, value) as RootState;
  };
  const inputs = combineForms(inputsOf(older), inputsOf(newer));
  let isLeft = !!inputs || (keys.includes('files') && !!hasFileChanges(state));
  for (const key of keys.filter((it) => it !== 'files')) {
    const now = versionsOf(newer, key);
    const combined = combineForms(versionsOf(older, key), now);
    isLeft ||= !!combined;
    const path = now.path ?? segments(key);
    const sentValue = valueAt(newer.state, path);
    put(path, (now.path ? combined : combined?.[key]) ?? sentValue);
    const original = [path[0]!, 'formOriginal'];
    if (valueAt(state, original)) put(original, sentValue);
  }
  return isLeft ? { state, inputs } : undefined;
}
