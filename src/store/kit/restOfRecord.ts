import { type FormFile, getFileName, teamPictureOf } from '@/utils/files';
import { hasFileChanges, withoutSentFiles } from './editRecord';
import { segments, valueAt, withValueAt } from './forms';
import {
  changedKeys,
  hasKeys,
  idOf,
  isRecord,
  isSame,
  isSameEntry,
  isSameInput,
  mergeRows,
  withoutDoubt,
} from './merge';
import { firstOf, isNotes, withoutRepeatedLines } from './notes';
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
  /** A file that was picked is still on its way. */
  awaitsFile?: boolean;
}

interface Versions {
  /** What the form was filled from. */
  original: Fields;
  edited: Fields;
}

/** The form that the slice of this key holds. Undefined if that has no `formOriginal`. */
function formOf(state: RootState, key: string): (Versions & { path: [string, string] }) | undefined {
  const [root] = segments(key) as [string];
  const { formData, formOriginal, data } = Object(valueAt(state, [root]));
  if (!formOriginal) return undefined;
  const toFields = (value: unknown): Fields => (isRecord(value) ? value : { rows: value });
  const [original, typed] = [withoutDoubt(toFields(formOriginal)), toFields(formData ?? data)];
  const edited = Object.entries(typed).map(([field, value]) => {
    const isEmptied = isSameInput(value, original[field]); // a field that was never filled
    return [field, isEmptied ? original[field] : value];
  });
  return { path: [root, formData ? 'formData' : 'data'], original, edited: Object.fromEntries(edited) };
}

/**
 * The older list's own changes over what the newer one began with. For ticks and picks without a `formOriginal`: once saved,
 * their form begins with what is stored, so what was sent counts as neither.
 */
function restOfRows(older: readonly Rows[], newer: readonly Rows[]) {
  const [[before = [], typed = []], [original = [], sent = []]] = [older, newer];
  const again = changedKeys(original, sent);
  const own = (rows: readonly unknown[]) => rows.filter((row) => !again.includes(idOf(row)));
  return mergeRows({ stored: original, original: own(before), edited: own(typed) });
}
type Rows = readonly unknown[] | undefined;
const areRows = (values: readonly unknown[]): values is readonly Rows[] =>
  values.some(hasKeys) && values.every((it) => it === undefined || hasKeys(it));

/** What the older form has in this field, without the rows and new lines that the newer one has too. */
function withoutRepeated(field: string, { original, edited }: Versions, newer: Versions) {
  const [before, typed] = [original[field], edited[field]];
  const [loaded, now] = [newer.original[field], newer.edited[field]];
  if (isNotes(field))
    return withoutRepeatedLines({ original: before, edited: typed }, { original: loaded, edited: now });
  if (!hasKeys(typed) || !hasKeys(now)) return typed;
  const find = (rows: unknown, row: unknown) => (hasKeys(rows) ? rows.filter((it) => idOf(it) === idOf(row)) : []);
  return typed.flatMap((row) => {
    const isAdded = !find(before, row).length;
    const isRepeated = now.some((it) => isSameEntry(it, row)) || (isAdded && find(now, row).length);
    return isRepeated ? find(before, row) : [row];
  });
}

/** The newer form with the older one's changes, but for what was changed again. Undefined if there are no others. */
function combineForms(older: Versions, newer: Versions): Fields | undefined {
  const fields = Object.keys({ ...older.edited, ...newer.edited });
  const typed = Object.fromEntries(fields.map((it) => [it, withoutRepeated(it, older, newer)]));
  const stored = Object.fromEntries(
    fields.map((it) => [it, typeof newer.edited[it] === 'string' ? firstOf(newer.original[it]) : newer.original[it]]),
  );
  const followed = mergeForm(fields, { stored, original: older.original, edited: typed });
  const combined = mergeForm(fields, { stored: followed, original: newer.original, edited: newer.edited });
  return fields.every((it) => isSameEntry(combined[it], newer.edited[it])) ? undefined : combined;
}

/** Whether a picked file takes the place of one that was picked before. Of what is attached there can be several. */
function isReplacedBy(keys: readonly string[], file: FormFile, newer: FormFile) {
  if (file.id || newer.id) return false;
  if (keys.some((key) => ['event', 'post', 'matchOffer'].includes(key))) return isSameEntry(file, newer);
  return !keys.includes('team') || teamPictureOf(file) === teamPictureOf(newer);
}

function restOfFiles(keys: readonly string[], older: RootState['files'], { state: { files: sent }, unedited }: Input) {
  const left = older.data.filter((file) => !sent.data.some((it) => isReplacedBy(keys, file, it)));
  // What was stored without a reply may have been taken out since.
  const isNewer = ({ id }: FormFile) => id !== undefined && !older.data.some((file) => file.id === id);
  const takenOut = unedited?.files.data.filter((it) => isNewer(it) && sent.deleteFiles.includes(it.id!)) ?? [];
  return {
    ...older,
    data: withoutSentFiles(left, takenOut.map(getFileName)),
    deleteFiles: older.deleteFiles.filter((id) => !sent.deleteFiles.includes(id)),
  };
}

const restOfInputs = (older: Fields, newer: Fields) =>
  Object.entries(older).flatMap(([name, value]) => {
    const again = newer[name];
    if (!areRows([value, again])) return again === undefined ? [[name, value] as const] : [];
    const rows = restOfRows([[], value as Rows], [[], again as Rows]);
    return rows.length ? [[name, rows] as const] : [];
  });

/** For a key whose slice has no `formOriginal`. */
function restOfValue(key: string, older: Input, newer: Input) {
  const path = segments(key);
  const versionsOf = ({ unedited, state }: Input) => [valueAt(unedited, path), valueAt(state, path)] as const;
  const [[before, typed], [original, sent]] = [versionsOf(older), versionsOf(newer)];
  const isAgain = newer.editedKeys.includes(key);
  if (!older.editedKeys.includes(key)) return { value: sent, isLeft: false };
  if (!areRows([before, typed]) || !areRows([original, sent]))
    return { value: isAgain ? sent : typed, isLeft: !isAgain };
  const value = restOfRows([before, typed] as Rows[], [original, isAgain ? sent : original] as Rows[]);
  return { value, isLeft: !isSame(value, original) };
}

/**
 * The `older` input over a stored record with what its user has sent since from a form that they have opened anew: what
 * they have changed there is as they sent it, and no longer counts as typed. Undefined if nothing else is left. Without
 * `isLeft`, that is only a file on its way.
 */
export function restOfRecord(keys: readonly string[], older: Input, newer: Input) {
  let state: RootState = { ...older.state, files: restOfFiles(keys, older.state.files, newer) };
  const put = (path: readonly string[], value: unknown) => {
    state = withValueAt(state, path, value) as RootState;
  };
  const inputs = restOfInputs(older.inputs, newer.inputs);
  let isLeft = inputs.length > 0 || (keys.includes('files') && !!hasFileChanges(state));
  for (const key of keys.filter((it) => it !== 'files')) {
    const [before, now] = [older, newer].map((it) => formOf(it.state, key));
    if (before && now) {
      const combined = combineForms(before, now);
      const sent = valueAt(newer.state, now.path);
      isLeft ||= !!combined;
      put([now.path[0], 'formOriginal'], sent);
      put(now.path, combined && Array.isArray(sent) ? combined.rows : (combined ?? sent));
    } else {
      const rest = restOfValue(key, older, newer);
      isLeft ||= rest.isLeft;
      put(segments(key), rest.value);
    }
  }
  return isLeft || older.awaitsFile ? { state, inputs, isLeft } : undefined;
}
