import type { FormFile } from '@/utils/files';
import { isRowKey } from '@/utils/ids';
import { hasFileChanges } from './editRecord';
import { segments, valueAt, withValueAt } from './forms';
import {
  changedKeys,
  combineNotes,
  fieldsWith,
  hasKeys,
  idOf,
  isNotes,
  isRecord,
  isSameEntry,
  isSameInput,
  mergeOwnRows,
  mergeRows,
  mergeValue,
} from './merge';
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

type Fields = Readonly<Record<string, unknown>>;
interface Versions {
  original: Fields;
  edited: Fields;
}

/** A form and what it was filled from. Undefined if its slice doesn't keep that. */
function versionsOf(slice: unknown): (Versions & { field: string }) | undefined {
  const { formData, data, formOriginal: original } = Object(slice);
  const edited: unknown = formData ?? data;
  return isRecord(original) && isRecord(edited)
    ? { field: formData ? 'formData' : 'data', original, edited }
    : undefined;
}
/** The same for one of the other keys, with its value as the only field. */
function versionsAt({ state, unedited, editedKeys }: Input, key: string): Versions {
  const path = segments(key);
  const original = valueAt(state, [path[0]!, 'formOriginal']) ?? valueAt(unedited, path);
  return {
    original: { [key]: original },
    edited: { [key]: editedKeys.includes(key) ? valueAt(state, path) : original },
  };
}
const changedFields = ({ original, edited }: Versions) =>
  Object.keys(edited).filter((field) => !isSameInput(edited[field], original[field]));

/** The newer list with the older one's changes, but for rows that were changed again, or entered again in a new row. */
function combineRows(older: (readonly unknown[])[], newer: (readonly unknown[])[]) {
  const [[original = [], edited = []], [newOriginal = [], sent = []]] = [older, newer];
  const replaced = changedKeys(newOriginal, sent);
  const own = edited.flatMap((row) => {
    const isAgain = isRowKey(idOf(row)) && sent.some((it) => isSameEntry(it, row));
    return isAgain ? original.filter((it) => idOf(it) === idOf(row)) : [row];
  });
  const isOwn = (key: unknown) => isRowKey(key) || !replaced.includes(key);
  return mergeRows({
    stored: sent,
    original,
    edited: mergeOwnRows({ stored: original, original, edited: own }, idOf, isOwn),
  });
}

/** What is left of the older form's changes, as fields of the newer one. */
function fieldsLeft(older: Versions, newer: Versions) {
  const replaced = changedFields(newer).flatMap(fieldsWith);
  const changed = new Set(changedFields(older).flatMap(fieldsWith));
  const left = [...changed]
    .filter((field) => field in older.edited)
    .map((field) => {
      const lists = [older, newer].map(({ original, edited }) => [original[field], edited[field]]);
      const areLists = lists.flat().every((it) => it === undefined || hasKeys(it));
      if (areLists) return [field, combineRows(lists[0] as [], lists[1] as [])] as const;
      const [before, first, last] = [older.original, older.edited, newer.edited].map((it) => it[field]);
      if (replaced.includes(field)) return [field, isNotes(field) ? combineNotes(before, first, last) : last] as const;
      return [field, mergeValue(field, { stored: last, original: before, edited: first })] as const;
    });
  return left.filter(([field, value]) => !isSameEntry(value, newer.edited[field]));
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
  let rest: RootState = { ...older.state, files };
  const inputs = fieldsLeft({ original: {}, edited: older.inputs }, { original: {}, edited: newer.inputs });
  let isLeft = inputs.length > 0 || (keys.includes('files') && !!hasFileChanges(rest));
  for (const key of keys.filter((it) => it !== 'files')) {
    const path = segments(key);
    const [before, now] = [older, newer].map(({ state }) => versionsOf(valueAt(state, path.slice(0, 1))));
    if (before && now) {
      const left = fieldsLeft(before, now);
      isLeft ||= left.length > 0;
      const form = { [now.field]: { ...now.edited, ...Object.fromEntries(left) }, formOriginal: now.edited };
      rest = { ...rest, [path[0]!]: { ...Object(valueAt(rest, path.slice(0, 1))), ...form } };
    } else {
      const [left] = fieldsLeft(versionsAt(older, key), versionsAt(newer, key));
      isLeft ||= !!left;
      const value = valueAt(newer.state, path);
      const original = [path[0]!, 'formOriginal'];
      if (valueAt(rest, original)) rest = withValueAt(rest, original, value) as RootState;
      rest = withValueAt(rest, path, left ? left[1] : value) as RootState;
    }
  }
  return isLeft ? { state: rest, inputs } : undefined;
}
