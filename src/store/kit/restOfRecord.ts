import { getFileName } from '@/utils/files';
import { isRowKey } from '@/utils/ids';
import { hasFileChanges } from './editRecord';
import { segments } from './forms';
import { changedKeys, fieldsWith, hasKeys, idOf, isRecord, isSameEntry, isSameInput, mergeOwnRows } from './merge';
import type { RootState } from './types';

type Fields = Readonly<Record<string, unknown>>;

/** A slice's form and what it was filled from. A form without that counts as one value. */
function versionsOf(slice: unknown) {
  const { formData, data, formOriginal } = Object(slice);
  const field = formData ? 'formData' : 'data';
  const edited: unknown = formData ?? data;
  return isRecord(formOriginal) && isRecord(edited) ? { field, original: formOriginal, edited } : undefined;
}
const changedFields = (original: Fields, edited: Fields) =>
  Object.keys(edited).filter((field) => !isSameInput(edited[field], original[field]));

type Lists = readonly (readonly unknown[])[];
/** The older list without what was done again to the same row, or entered again in a new one. */
function restOfRows([original = [], edited = []]: Lists, [newOriginal = [], sent = []]: Lists) {
  const replaced = changedKeys(newOriginal, sent);
  const isOwn = (key: unknown) => isRowKey(key) || !replaced.includes(key);
  const own = edited.flatMap((row) => {
    const isAgain = isRowKey(idOf(row)) && sent.some((it) => isSameEntry(it, row));
    return isAgain ? original.filter((it) => idOf(it) === idOf(row)) : [row];
  });
  return mergeOwnRows({ stored: original, original, edited: own }, idOf, isOwn);
}

/** The picked files without those that another of the same name has replaced, such as a logo. */
const restOfFiles = (older: RootState['files'], sent: RootState['files']): RootState['files'] => ({
  ...older,
  data: older.data.filter(
    (file) => file.id || !sent.data.some((it) => !it.id && getFileName(it) === getFileName(file)),
  ),
  deleteFiles: older.deleteFiles.filter((id) => !sent.deleteFiles.includes(id)),
});

/**
 * The `older` input over a stored record, without what its user has changed again in a form that they opened anew and have
 * `sent`. Undefined if nothing is left.
 */
export function restOfRecord(older: RootState, sent: RootState, keys: readonly string[]): RootState | undefined {
  const rest = { ...older, files: restOfFiles(older.files, sent.files) };
  let isLeft = keys.includes('files') && !!hasFileChanges(rest);
  for (const root of new Set(keys.map((key) => segments(key)[0] as keyof RootState))) {
    const [before, now] = [versionsOf(older[root]), versionsOf(sent[root])];
    if (!before || !now) continue;
    const replaced = changedFields(now.original, now.edited).flatMap(fieldsWith);
    const left = { ...before.original };
    for (const field of changedFields(before.original, before.edited)) {
      const lists = [before, now].map(({ original, edited }) => [original[field], edited[field]]);
      if (lists.flat().every(hasKeys)) left[field] = restOfRows(lists[0] as Lists, lists[1] as Lists);
      else if (!replaced.includes(field) && !isSameEntry(before.edited[field], now.edited[field]))
        left[field] = before.edited[field];
    }
    isLeft ||= changedFields(before.original, left).length > 0;
    Object.assign(rest, { [root]: { ...(older[root] as object), [before.field]: left } });
  }
  return isLeft ? rest : undefined;
}
