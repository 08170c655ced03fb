// Puts what a user has changed onto what is stored by now.
import { isRowKey } from '@/utils/ids';
import { isNotes, mergeNotes } from './notes';
import { pairUp } from './pairUp';

export const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d/;
export const isTime = (value: unknown): value is string => typeof value === 'string' && TIME.test(value);

/** The server may write the same time in another zone than the form does. */
export const isSame = (a: unknown, b: unknown): boolean =>
  a === b || (isTime(a) && isTime(b) ? Date.parse(a) === Date.parse(b) : JSON.stringify(a) === JSON.stringify(b));

/**
 * An emptied field counts like one that was never filled, a typed number like the loaded one, and an inning or set that was
 * only added like none. A 0 that was typed in place of a default isn't the same: 0–0 is a result.
 */
export const isSameInput = (a: unknown, b: unknown) => a === b || inputText(a) === inputText(b);
/** The same for a field of a stored record: its 0 is no default. */
export const isSameAsStored = (a: unknown, b: unknown) => isSameInput(a === 0 ? '0' : a, b === 0 ? '0' : b);
const isNilNil = (row: unknown) => Array.isArray(row) && row.every((points) => points === 0);
const inputText = (value: unknown) =>
  JSON.stringify(value, (_, it) => {
    if (Array.isArray(it)) return it.slice(0, it.findLastIndex((row) => !isNilNil(row)) + 1);
    if (typeof it === 'number' && it) return String(it);
    return it === '' || it === null ? undefined : it;
  });

/**
 * Whether the user has entered the same, perhaps in another form. Then its rows have other keys, and a file that was
 * picked again is another copy.
 */
export const isSameEntry = (a: unknown, b: unknown) => a === b || entryText(a) === entryText(b);
const entryText = (value: unknown) =>
  JSON.stringify(value, (field, it) => (field === 'uri' || isRowKey(it) ? undefined : it));

type KeyOf<Row> = (row: Row) => unknown;
/** Rows are told apart by the first of these that they have, and new ones by their row key. Texts and numbers are their own. */
const ROW_FIELDS = ['id', 'playerId', 'interval'];
export const idOf = (row: unknown) => {
  if (!isRecord(row)) return row;
  if (isInDoubt(row)) return row.id;
  const id = row[ROW_FIELDS.find((it) => it in row) ?? ''];
  // The server may write the fields of a nullable id in another order than the app.
  return Object.values(row).find(isRowKey) ?? JSON.stringify(isRecord(id) ? id.Int64 : id);
};

/** Stands in an `original` list for a row that was added or taken out by a save without a reply. */
interface RowInDoubt {
  id: unknown;
  /** The row as it was before that save, if it was there. */
  inDoubt: readonly unknown[];
}
const isInDoubt = (row: unknown): row is RowInDoubt => isRecord(row) && 'inDoubt' in row;
/** What a list began with, once the server may have stored what was `sent`. Rows that this adds or lacks count as edited. */
export const withRowsInDoubt = (original: readonly unknown[], sent: readonly unknown[]) => {
  const [before, after] = [original.map(idOf), sent.map(idOf)];
  return combineOrder(before, after).map((id) => {
    const row = original[before.indexOf(id)];
    return isInDoubt(row) || (before.includes(id) && after.includes(id))
      ? row
      : { id, inDoubt: original.filter((it) => idOf(it) === id) };
  });
};
/** What a form began with, with its lists as they were before such saves. */
export const withoutDoubt = (original: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(
    Object.entries(original).map(([field, value]) => [
      field,
      hasKeys(value) ? value.flatMap((row) => (isInDoubt(row) ? row.inDoubt : [row])) : value,
    ]),
  );

interface Versions<Value> {
  /** What the server has now. */
  stored: Value;
  /** What the user began with. */
  original: Value;
  edited: Value;
}

/** Fields of any record that only make sense together, such as a start and its end: who changes one changes all. */
const TOGETHER = [
  ['startsAt', 'endsAt', 'eventStartsAt', 'eventEndsAt', 'allDay', 'date'],
  ['address', 'city', 'placeId', 'timeZone', 'latitude', 'longitude'],
  ['opponentId', 'opponentName'],
  ['minutes', 'seconds'],
  ['startsAtMinutes', 'startsAtSeconds'],
  ['endsAtMinutes', 'endsAtSeconds'],
  ['pointX', 'pointY'],
  ['targetX', 'targetY'],
];
export const fieldsWith = (field: string) => TOGETHER.find((fields) => fields.includes(field)) ?? [field];

/** The fields that the user has changed, over what is stored. */
export function mergeFields<Row>(stored: Row, original: Row | undefined, edited: Row): Row {
  if (!isRecord(stored) || !isRecord(original) || !isRecord(edited)) return edited;
  const changes = Object.keys(edited).flatMap((field) => {
    const versions = { stored: stored[field], original: original[field], edited: edited[field] };
    return isSame(versions.edited, versions.original) ? [] : [[field, mergeValue(field, versions)]];
  });
  return { ...stored, ...Object.fromEntries(changes) };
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
    if (isInDoubt(originalRow)) return [storedRow ?? editedRow];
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

/** Pairs of a row that the user has taken out and the one that they have added instead. */
export function swappedKeys<Row>(original: readonly Row[], edited: readonly Row[], keyOf: KeyOf<Row>) {
  const [before, after] = [original.map(keyOf), edited.map(keyOf)];
  const removed = before.filter((key) => !after.includes(key));
  const added = after.filter((key) => !before.includes(key));
  return added.slice(0, removed.length).map((key, i) => [removed[i], key] as const);
}

/**
 * Merges a list row by row, but for the changes that are no longer the write's own: a later one has replaced them. Of its own
 * rows, an earlier write may have stored some that the user hasn't changed in this form. They end as they are in it.
 */
export function mergeOwnRows<Row>(
  { stored, original, edited }: Versions<readonly Row[]>,
  keyOf: KeyOf<Row>,
  isOwn: (key: unknown) => boolean,
): Row[] {
  const changed = changedKeys(original, edited, keyOf);
  const after = edited.map(keyOf);
  const versions = {
    stored: stored.filter((row) => after.includes(keyOf(row)) || !isOwn(keyOf(row))),
    original: original.filter((row) => changed.includes(keyOf(row)) === isOwn(keyOf(row))),
    edited: edited.filter((row) => isOwn(keyOf(row)) || !changed.includes(keyOf(row))),
  };
  return mergeRows(versions, keyOf);
}

export const hasKeys = (value: unknown): value is readonly unknown[] =>
  Array.isArray(value) &&
  value.every((row) => row !== null && (!isRecord(row) || ROW_FIELDS.some((it) => it in row)) && !Array.isArray(row));

const swapNext = <Key>(order: readonly Key[], place: number) =>
  order.toSpliced(place, 2, ...order.slice(place, place + 2).reverse());

/**
 * Merges the order of the same keys: whom the user has moved gets the place that the user gave them, and the others follow
 * each other as they are stored. If the user has only swapped two neighbours, they are swapped where they stand together now.
 * `isStoredOwn`: the user has also stored what has changed meanwhile.
 */
export function mergeOrder<Key>({ stored, original, edited }: Versions<readonly Key[]>, isStoredOwn = false): Key[] {
  const first = original.findIndex((key, place) => key !== edited[place]);
  if (isSame(swapNext(original, first), edited)) {
    const [one, other] = original.slice(first) as [Key, Key];
    const place = stored.indexOf(one);
    if (place >= 0 && stored[place + 1] === other) return swapNext(stored, place);
    if (place > 0 && stored[place - 1] === other) return [...stored]; // an earlier attempt or somebody else has done it
  }

  const distance = (key: Key, order: readonly Key[]) => Math.abs(stored.indexOf(key) - order.indexOf(key));
  // If two neighbours have changed places, either may have been moved. It counts as the one whom nobody else has moved (by one
  // place is by another's move), or else who is stored further from there.
  const isOthers = (key: Key) => !isStoredOwn && distance(key, original) > 1;
  const weigh = (key: Key) => 1e6 + (isOthers(key) ? 1e3 : 0) - distance(key, edited);
  const kept = pairUp(original, edited, (a, b) => (a === b ? weigh(a) : 0)).flatMap(([a, b]) => (a === b ? [a] : []));
  const order = stored.filter((key) => kept.includes(key));
  edited.forEach((key, place) => {
    if (!kept.includes(key)) order.splice(place, 0, key);
  });
  return order;
}

/**
 * Merges a form's `field`. Notes are merged line by line, and lists row by row; one whose rows have no ids counts as one
 * value. The `original` of a text may be a list: what the user began with, and what was sent without a reply. One of these
 * is what others have gone on from. Without `isOwn`, all rows that were changed are.
 */
export function mergeValue(
  field: string,
  { stored, original, edited }: Versions<unknown>,
  isOwn?: (key: unknown) => boolean,
): unknown {
  if (isNotes(field) && typeof edited === 'string') return mergeNotes({ stored, original, edited });
  if (!(hasKeys(stored) && hasKeys(original) && hasKeys(edited))) return edited;
  const versions = { stored, original, edited };
  return isOwn ? mergeOwnRows(versions, idOf, isOwn) : mergeRows(versions);
}
