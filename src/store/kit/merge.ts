// Puts what a user has changed onto what is stored by now.
import { isRowKey } from '@/utils/ids';

export const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d/;
const isTime = (value: unknown): value is string => typeof value === 'string' && TIME.test(value);

/** The server may write the same time in another zone than the form does. */
export const isSame = (a: unknown, b: unknown): boolean =>
  a === b || (isTime(a) && isTime(b) ? Date.parse(a) === Date.parse(b) : JSON.stringify(a) === JSON.stringify(b));

/**
 * Whether the user has entered the same, perhaps in another form. Then its rows have other keys, and a file that was
 * picked again is another copy.
 */
export const isSameEntry = (a: unknown, b: unknown) => a === b || entryText(a) === entryText(b);
const entryText = (value: unknown) =>
  JSON.stringify(value, (field, it) => (field === 'uri' || isRowKey(it) ? undefined : it));

type KeyOf<Row> = (row: Row) => unknown;
/** Rows are told apart by their id, and new ones by their row key. Texts and numbers are their own. */
const idOf = (row: unknown) => (isRecord(row) ? (Object.values(row).find(isRowKey) ?? JSON.stringify(row.id)) : row);

interface Versions<Value> {
  /** What the server has now. */
  stored: Value;
  /** What the user began with. */
  original: Value;
  edited: Value;
}

function mergeFields<Row>(stored: Row, original: Row | undefined, edited: Row): Row {
  if (!isRecord(stored) || !isRecord(original) || !isRecord(edited)) return edited;
  const changed = Object.entries(edited).filter(([field, value]) => !isSame(value, original[field]));
  return { ...stored, ...Object.fromEntries(changed) };
}

/** The keys of `order`, and each other key behind the one that it follows in `others`. */
function combineOrder(order: readonly unknown[], others: readonly unknown[]) {
  const all = [...order];
  others.forEach((key, i) => {
    if (!all.includes(key)) all.splice(i ? all.indexOf(others[i - 1]) + 1 : 0, 0, key);
  });
  return all;
}

/**
 * Merges a list row by row: those that the user has added, changed or taken out, and for the rest what is stored. The
 * order is the user's if they have changed it. `keyOf` says what or whom a row is about.
 */
export function mergeRows<Row>(versions: Versions<readonly Row[]>, keyOf: KeyOf<Row> = idOf): Row[] {
  const { stored, original, edited } = versions;
  const byKey = (rows: readonly Row[]) => new Map(rows.map((row) => [keyOf(row), row]));
  const [now, before, after] = [byKey(stored), byKey(original), byKey(edited)];
  const keysIn = (rows: Map<unknown, Row>, others: Map<unknown, Row>) =>
    [...rows.keys()].filter((key) => others.has(key));
  const hasNewOrder = !isSame(keysIn(after, before), keysIn(before, after));
  const [first, second] = hasNewOrder ? [after, now] : [now, after];
  return combineOrder([...first.keys()], [...second.keys()]).flatMap((key) => {
    const [storedRow, originalRow, editedRow] = [now.get(key), before.get(key), after.get(key)];
    if (editedRow === undefined) return storedRow === undefined || before.has(key) ? [] : [storedRow];
    if (isSame(editedRow, originalRow)) return storedRow === undefined ? [] : [storedRow];
    return [storedRow === undefined ? editedRow : mergeFields(storedRow, originalRow, editedRow)];
  });
}

/** What or whom the rows are about that the user has added, changed or taken out. */
export function changedKeys<Row>(original: readonly Row[], edited: readonly Row[], keyOf: KeyOf<Row> = idOf) {
  const [before, after] = [original, edited].map((rows) => new Map(rows.map((row) => [keyOf(row), row])));
  return [...new Set([...before!.keys(), ...after!.keys()])].filter(
    (key) => !isSame(before!.get(key), after!.get(key)),
  );
}

export const hasKeys = (value: unknown): value is readonly unknown[] =>
  Array.isArray(value) && value.every((row) => row !== null && (!isRecord(row) || 'id' in row) && !Array.isArray(row));

/** The lines from `start` to `end` that were changed, and what stands there now. */
function changedLines(before: readonly string[], after: readonly string[]) {
  const longest = Math.min(before.length, after.length);
  let start = 0;
  while (start < longest && before[start] === after[start]) start++;
  let rest = 0;
  while (rest < longest - start && before.at(-1 - rest) === after.at(-1 - rest)) rest++;
  return { start, end: before.length - rest, lines: after.slice(start, after.length - rest) };
}

type Change = ReturnType<typeof changedLines>;
/** Whether `change` holds all that `other` has written there, as after an earlier attempt that was stored. */
const includesChange = (change: Change, other: Change) =>
  change.start <= other.start &&
  change.end >= other.end &&
  other.lines.some(Boolean) &&
  other.lines.every((line) => change.lines.includes(line));

/** Two people may add to the same notes: both keep their lines. Where both have changed the same line, the user's counts. */
function mergeText({ stored, original, edited }: Versions<string>): string {
  const [before, now, after] = [original, stored, edited].map((text) => (text ? text.split(/\r?\n/) : [])); // a sent form has \r\n
  const theirs = changedLines(before!, now!);
  const own = changedLines(before!, after!);
  if (includesChange(theirs, own)) return stored;
  const [first, second] = theirs.end <= own.start ? [theirs, own] : [own, theirs];
  if (includesChange(own, theirs) || first.end > second.start) return edited;
  return [
    ...[...before!.slice(0, first.start), ...first.lines],
    ...[...before!.slice(first.end, second.start), ...second.lines, ...before!.slice(second.end)],
  ].join('\n');
}

/** A list whose rows have no ids counts as one value. */
export function mergeValue(versions: Versions<unknown>): unknown {
  const { stored, original, edited } = versions;
  if (typeof stored === 'string' && typeof original === 'string' && typeof edited === 'string') {
    const isNotes = [stored, original, edited].some((text) => text.includes('\n'));
    return isNotes ? mergeText({ stored, original, edited }) : edited;
  }
  return hasKeys(stored) && hasKeys(original) && hasKeys(edited) ? mergeRows({ stored, original, edited }) : edited;
}
