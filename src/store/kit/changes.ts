// Tells whether somebody's change to a record or list is gone again, and makes it once more.
import { fieldsWith, hasKeys, idOf, isRecord, isSame, mergeRows } from './merge';
import { isNotes, mergeNotes } from './notes';

export type Parts = Readonly<Record<string, unknown>>;

/** What people change one by one: each field, each row of a list, and each line of notes. */
export function partsIn(value: object): Parts {
  const fields = Array.isArray(value) ? { rows: value } : value;
  const parts = Object.entries(fields).flatMap(([field, part]) => {
    if (field === 'updatedAt') return []; // each save changes it
    if (isNotes(field) && typeof part === 'string')
      return part.split('\n').map((line) => [`${field}/${line.trim()}`, true] as const);
    if (hasKeys(part)) return part.map((row) => [`${field}/${idOf(row)}`, row] as const);
    return [[field, part] as const];
  });
  return Object.fromEntries(parts);
}

/** Points are typed as text, and the server has 0 where nothing was entered. A part that is missing isn't the same as an empty one. */
const toPlain = (value: unknown) =>
  value === undefined ? undefined : !value || value === '0' ? '' : typeof value === 'number' ? `${value}` : value;
const isEqual = (a: unknown, b: unknown) => isSame(toPlain(a), toPlain(b));

/** Whether a value that was changed is what it was before. A third value is somebody's later change. */
export function isUndone(before: Parts, sent: Parts, now: Parts) {
  return Object.keys({ ...before, ...sent }).some(
    (part) => !isEqual(sent[part], before[part]) && isEqual(now[part], before[part]),
  );
}

/**
 * Whether somebody's older copy has undone the change. Such a copy comes with their own changes. Without any, the change was
 * taken back on purpose, or the server hasn't taken all of it.
 */
export function isOverwritten(before: Parts, sent: Parts, now: Parts) {
  const isOthers = (part: string) => !isEqual(now[part], before[part]) && !isEqual(now[part], sent[part]);
  return isUndone(before, sent, now) && Object.keys({ ...before, ...now }).some(isOthers);
}

/** Makes the change from `before` to `after` again, as far as it is gone. What was changed to something else since stays. */
export function putPartsBack<Value>(now: Value, before: Value, after: Value, field = ''): Value {
  if (isEqual(after, before)) return now;
  if (isEqual(now, before)) return after;
  const versions = { stored: now, original: before, edited: after };
  if (isNotes(field)) return mergeNotes(versions) as Value;
  const all = [now, before, after] as const;
  if (all.every(isRecord)) {
    const [current, old, changed] = all as readonly Parts[] as [Parts, Parts, Parts];
    // Of an event's start and its end, none is changed alone.
    const isReplaced = (field: string) =>
      fieldsWith(field).some((it) => !isEqual(current[it], old[it]) && !isEqual(current[it], changed[it]));
    const fields = Object.keys(changed).map((it) => {
      const isTogether = fieldsWith(it).length > 1;
      return [it, isTogether && isReplaced(it) ? current[it] : putPartsBack(current[it], old[it], changed[it], it)];
    });
    return { ...current, ...Object.fromEntries(fields) } as Value;
  }
  if (!all.every(Array.isArray)) return now;
  const lists = all as readonly (readonly unknown[])[] as [unknown[], unknown[], unknown[]];
  if (lists.every(hasKeys)) return mergeRows({ stored: lists[0], original: lists[1], edited: lists[2] }) as Value;
  const length = Math.max(...lists.map((it) => it.length));
  return Array.from({ length }, (_, i) => putPointsBack(lists.map((it) => it[i]))).filter(Boolean) as Value;
}

/** The same for a period of a board: our points and the opponent's. */
function putPointsBack([now, before, after]: readonly unknown[]) {
  const [current, old, changed] = [now, before, after].map((it) => it as readonly unknown[] | undefined);
  if (!current || !changed) return isEqual(now, before) ? after : now;
  return changed.map((points, side) => (isEqual(current[side], old?.[side] ?? null) ? points : current[side]));
}
