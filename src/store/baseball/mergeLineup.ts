import { isSame, mergeRows, swappedKeys } from '../kit/merge';
import { isUndone } from '../kit/sendMerged';
import { inBattingOrder, isInLineup, isPlaceholder, type LineupRow, nextBattingOrder } from './lineupRows';

export interface LineupVersions {
  /** What the server has now. */
  stored: LineupRow[];
  /** What the user began with. */
  original: LineupRow[];
  edited: LineupRow[];
}

const keyOf = ({ key }: LineupRow) => key;
const findSame = (rows: readonly LineupRow[], { key }: LineupRow) => rows.find((row) => row.key === key);

/** Changes of different players all stay. Returns `stored` or `edited` itself if the other has no changes. */
export function mergeLineup(versions: LineupVersions): LineupRow[] {
  const { stored, original, edited } = versions;
  if (isSame(edited, original)) return stored;
  if (isSame(stored, original)) return edited;
  if (isEnteredTwice(versions)) return withOthersOnBench(recogniseGuests(versions));
  const recognised = withSubstitutes(recogniseGuests(versions));
  const rows = mergeRows(recognised, keyOf);
  const placed = withOwnOrders(withOwnPositions(rows, recognised), recognised);
  const fielders = findFielders(recognised);
  return inBattingOrder(
    placed,
    placed.find(({ isFP, key }) => isFP && fielders.includes(key)),
  );
}

/** Whether somebody else has saved a lineup while the user was entering one from nothing. */
export const isEnteredTwice = ({ stored, original, edited }: LineupVersions) =>
  stored.some(isInLineup) && !original.some(isInLineup) && edited.some(isInLineup);

/**
 * The saved lineup stays, as plays may have been recorded by it. Its players without a position get the user's if that is
 * free, and whoever is only in the user's is on the bench.
 */
function withOthersOnBench({ stored, edited }: LineupVersions) {
  const others = edited.filter((row) => !findSame(stored, row) && !isPlaceholder(row));
  const placed = stored.map((row) => {
    const position = findSame(edited, row)?.position;
    const isFree = isInLineup(row) && !row.position && !stored.some((it) => it.position === position);
    return position && isFree ? { ...row, position } : row;
  });
  return [...placed, ...others.map(toBench)];
}
const toBench = (row: LineupRow) => ({ ...row, battingOrder: 0, position: 0, isFP: false });

/** For whom another player bats, by each user. Who fields without batting further down came from the bench. */
const findFielders = ({ stored, edited }: LineupVersions) =>
  [stored, edited].flatMap(([first]) => (first?.isFP ? [first.key] : []));

/**
 * New guests have no id yet. The server has them all the same if a reply was lost, or if somebody else has added the same
 * ones. A second guest of the same name was saved with a space after it.
 */
function recogniseGuests({ stored, original, edited }: LineupVersions): LineupVersions {
  const known = [...original, ...edited];
  const added = new Set(stored.filter((row) => !row.playerId && !findSame(known, row)));
  const entries = new Map(stored.map((row) => [row.key, row]));
  for (const { id, playerId, playerName, number, key } of known) {
    if (id || playerId || entries.has(key)) continue;
    const isEntry = (row: LineupRow) => row.playerName.trim() === playerName.trim() && row.number === number;
    const entry = [...added].find(isEntry);
    if (!entry) continue;
    added.delete(entry);
    entries.set(key, entry);
  }
  const recognise = (row: LineupRow) => {
    const { id, key } = entries.get(row.key) ?? row;
    return { ...row, id, key };
  };
  return { stored, original: original.map(recognise), edited: edited.map(recognise) };
}

/**
 * Whom somebody else has taken out of the batting order stays out, unless the user has added them again. Whoever bats
 * instead goes where the user has moved them: moving one player also gives those in between another place. If the user has
 * replaced the same player, the other substitute is on the bench.
 */
function withSubstitutes({ stored, original, edited: rows }: LineupVersions): LineupVersions {
  const findBatters = (all: LineupRow[]) => all.filter(({ battingOrder }) => battingOrder);
  const findSwaps = (all: LineupRow[]) => swappedKeys(findBatters(original), findBatters(all), keyOf);
  const replaced = findSwaps(rows).map(([left]) => left);
  const isLeft = (row: LineupRow) => !findSame(rows, row) && !findSame(stored, row)?.battingOrder;
  const edited = [...rows, ...original.filter((row) => replaced.includes(row.key) && isLeft(row)).map(toBench)];
  // Who is new in the form, or was added there again, has no id yet.
  const kept = original.filter((row) => row.id && findSame(edited, row)?.id === row.id);
  const swaps = findSwaps(stored).filter(
    ([left, added]) => kept.some(({ key }) => key === left) && !findBatters(edited).some(({ key }) => key === added),
  );
  const partners = new Map(swaps.flatMap(([left, added]) => [[left, added] as const, [added, left] as const]));
  const swap = (all: LineupRow[]) =>
    all
      .map((row) => {
        const partner = [...all, ...stored].find(({ key }) => key === partners.get(row.key));
        const { battingOrder, position, isFP } = row;
        return partner ? { ...partner, battingOrder, position, isFP } : row;
      })
      .filter((row) => findSame(stored, row) || !findSame(kept, row));
  return { stored, original: swap(original), edited: swap(edited) };
}

/** If somebody else has given the same position to another player, the one whom the user has put there keeps it. */
function withOwnPositions(rows: LineupRow[], { original, edited }: LineupVersions) {
  const given = edited.filter((row) => row.position && row.position !== findSame(original, row)?.position);
  return rows.map((row) => {
    const isTaken = given.some(({ key, position }) => key !== row.key && position === row.position);
    return isTaken && findSame(edited, row)?.position !== row.position ? { ...row, position: 0 } : row;
  });
}

const FIELDS_ONLY = 0;

/**
 * Two may have got the same place in the batting order. A new player leaves it to a saved one, because recorded plays go by
 * the saved order. Otherwise the one whom the user has put there keeps it. The other gets the next free place.
 */
function withOwnOrders(rows: LineupRow[], versions: LineupVersions) {
  const { stored, edited } = versions;
  const fielders = findFielders(versions);
  const placeOf = (row?: LineupRow) =>
    row?.isFP && fielders.includes(row.key) ? FIELDS_ONLY : row?.battingOrder || undefined;
  const rank = (row: LineupRow) => {
    if (!findSame(stored, row)) return 2;
    return placeOf(findSame(edited, row)) === placeOf(row) ? 0 : 1;
  };
  const places = new Map<string, number>();
  for (const row of [...rows].sort((a, b) => rank(a) - rank(b))) {
    const place = placeOf(row);
    if (place === undefined) continue;
    const taken = [...places.values()];
    const free = () => nextBattingOrder([...taken, ...rows.map(placeOf)], false) ?? FIELDS_ONLY;
    places.set(row.key, taken.includes(place) ? free() : place);
  }
  return rows.map((row) => {
    const battingOrder = places.get(row.key);
    return battingOrder === undefined ? row : { ...row, battingOrder, isFP: battingOrder === FIELDS_ONLY };
  });
}

export interface LineupSave {
  /** The lineup as it was before the save. */
  before: LineupRow[];
  /** As it was after it. */
  saved: LineupRow[];
}
const fields = ['playerName', 'number', 'battingOrder', 'position'] as const;
/** Whether they have the same players at the same places. */
export const isSameLineup = (a: LineupRow[], b: LineupRow[]) => isSame(a.map(toValues), b.map(toValues));
const toValues = (row: LineupRow) => [row.playerId, ...fields.map((field) => `${row[field]}`.trim())];
/** What people change one by one. */
const partsOf = (rows: LineupRow[]) =>
  Object.fromEntries(rows.flatMap((row) => fields.map((field) => [`${row.key}/${field}`, row[field]])));

/**
 * For two who save at the same moment. Whoever had read the lineup before this save, and sent theirs after it, has undone
 * it. Returns what they would have stored if they had read it in time, or `stored` itself if nothing was undone.
 */
export function mergeUndone({ before, saved }: LineupSave, stored: LineupRow[]): LineupRow[] {
  // A guest whom they have brought back, or given back the old name, has a new id.
  const recognise = (rows: LineupRow[]) =>
    rows.map((row) => {
      const isSameGuest = (it: LineupRow) =>
        !it.playerId && !row.playerId && it.playerName === row.playerName && it.number === row.number;
      const known = findSame(before, row) ?? before.find((it) => isSameGuest(it) && !findSame(rows, it));
      return known ? { ...row, id: known.id, key: known.key } : row;
    });
  const [ours, theirs] = [recognise(saved), recognise(stored)];
  if (isSame(theirs, before)) return stored; // taken back on purpose: a save without changes isn't sent
  if (!isUndone(partsOf(before), partsOf(ours), partsOf(theirs))) return stored;
  const isNew = isEnteredTwice({ stored: theirs, original: before, edited: ours }); // then the stored one stays
  const [first, last] = isNew ? [theirs, ours] : [ours, theirs];
  const merged = mergeLineup({ stored: first, original: before, edited: last });
  return isSame(merged, theirs) ? stored : merged;
}
