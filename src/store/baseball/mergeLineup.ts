import { DESIGNATED_HITTER, PITCHER } from '@/sports/baseball';
import { isUndone } from '../kit/changes';
import { isSame, mergeOrder, mergeRows } from '../kit/merge';
import { isInLineup, isPlaceholder, type LineupRow, nextBattingOrder } from './lineupRows';

export interface LineupVersions {
  /** What the server has now. */
  stored: LineupRow[];
  /** What the user began with. */
  original: LineupRow[];
  edited: LineupRow[];
  /** Nobody else has changed what is `stored`. */
  isStoredOwn?: boolean;
}

const keyOf = ({ key }: LineupRow) => key;
const findSame = (rows: readonly LineupRow[], { key }: LineupRow) => rows.find((row) => row.key === key);

/** Changes of different players all stay. Returns `stored` or `edited` itself if the other has no changes. */
export function mergeLineup(versions: LineupVersions): LineupRow[] {
  const { stored, original, edited } = versions;
  if (isSame(edited, original)) return stored;
  if (isSame(stored, original)) return edited;
  const recognised = recogniseGuests(versions);
  if (isEnteredTwice(versions)) return withOthersOnBench(recognised);
  return withPositions(mergeBatters(mergePlayers(recognised), recognised), recognised);
}

/** Whether somebody else has saved a lineup while the user was entering one from nothing. */
export const isEnteredTwice = ({ stored, original, edited }: LineupVersions) =>
  stored.some(isInLineup) && !original.some(isInLineup) && edited.some(isInLineup);

/**
 * The saved lineup stays, as plays may have been recorded by it. Its players without a position get the user's if that is
 * free, and whoever is only in the user's is on the bench.
 */
function withOthersOnBench({ stored, original, edited }: LineupVersions) {
  const others = edited.filter((row) => !findSame(stored, row) && !isPlaceholder(row));
  return withPositions([...stored, ...others.map(toBench)], { stored: edited, original, edited: stored });
}
const toBench = (row: LineupRow) => ({ ...row, battingOrder: 0, position: 0, isFP: false });

/**
 * New guests have no id yet. The server has them all the same if a reply was lost, or if somebody else has added the same
 * ones. Others have got a new id if somebody's older copy has given them back their old name. A second guest of the same name
 * was saved with a space after it.
 */
function recogniseGuests(versions: LineupVersions): LineupVersions {
  const { stored, original, edited } = versions;
  const known = [...original, ...edited];
  const added = new Set(stored.filter((row) => !row.playerId && !findSame(known, row)));
  const entries = new Map(stored.map((row) => [row.key, row]));
  // Who was removed comes last: if the user has entered them again, the stored one is the new one.
  const kept = original.filter((row) => findSame(edited, row));
  for (const { playerId, playerName, number, key } of [...kept, ...edited, ...original]) {
    if (playerId || entries.has(key)) continue;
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
  const [before, after] = [original.map(recognise), edited.map(recognise)];
  // Whom the user has only put on the bench, and who is stored by now, keeps the place that they have got since.
  const benched = after.filter((row) => !isInLineup(row) && !findSame(before, row) && findSame(stored, row));
  return { ...versions, original: [...before, ...benched], edited: after };
}

/** Whom somebody else has removed stays out, unless the user has added them again: then they have no id yet. */
function mergePlayers({ stored, original, edited }: LineupVersions) {
  const isLeft = (row: LineupRow) => findSame(stored, row) || findSame(original, row)?.id !== row.id;
  return mergeRows({ stored, original, edited: edited.filter(isLeft) }, keyOf);
}

type Batters = readonly (LineupRow | undefined)[];
const includes = (batters: Batters, row: LineupRow) => batters.some((it) => it?.key === row.key);
/** By their places. At place 0 is who fields while another player bats. */
const findBatters = (rows: LineupRow[], count: number): Batters =>
  Array.from({ length: count }, (_, place) =>
    rows.find(({ battingOrder, isFP }, i) => (place ? battingOrder === place : isFP && !i)),
  );

/** Who fields while another player bats: the user's choice if they have changed it, otherwise the stored one. */
function findFielder(rows: LineupRow[], { stored, original, edited }: LineupVersions) {
  const [now, before, after] = [stored, original, edited].map((it) => findBatters(it, 1)[0]);
  const [first, second] = after?.key === before?.key ? [now, after] : [after, now];
  return [first, second].find((row) => row && findSame(rows, row));
}
/** The same order with this fielder. Whoever fielded before bats in their place. */
const withFielder = (batters: Batters, fielder?: LineupRow) =>
  batters.map((row, place) => {
    if (!place) return fielder;
    return row && row.key === fielder?.key ? batters[0] : row;
  });

/**
 * Puts the merged `rows` in their batting order. Whoever comes in takes the place of the one who leaves, wherever others have
 * moved it. If both users have replaced the same player, the user's substitute bats. If both have added one, the user's gets
 * the next free place, because recorded plays go by the saved order.
 */
function mergeBatters(rows: LineupRow[], versions: LineupVersions) {
  const { stored, original, edited, isStoredOwn } = versions;
  const count = 1 + Math.max(...[...stored, ...original, ...edited].map(({ battingOrder }) => battingOrder));
  const fielder = findFielder(rows, versions);
  const battersOf = (it: LineupRow[]) => withFielder(findBatters(it, count), fielder);
  const [now, before, after] = [battersOf(stored), battersOf(original), battersOf(edited)];
  /** A place is known by who had it first. */
  const places = before.map((row, place) => row?.key ?? place);
  const toPlaces = (batters: Batters) => {
    const left = places.filter((place) => !batters.some((row) => row?.key === place));
    return batters.map((row) => (row && includes(before, row) ? row.key : left.shift()!));
  };
  const order = { stored: toPlaces(now), original: places, edited: toPlaces(after) };

  const merged = mergeOrder(order, isStoredOwn).map((place) => {
    const [saved, first] = [now[order.stored.indexOf(place)], before[places.indexOf(place)]];
    const own = after[order.edited.indexOf(place)];
    const substitute = saved && saved.key !== first?.key && !includes(after, saved) ? saved : undefined;
    const isReplaced = own && (own.key !== first?.key || own.id !== first.id);
    return isReplaced && (first || !substitute) ? own : (substitute ?? (saved && own));
  });
  for (const row of after) {
    if (!row || includes([...before, ...merged], row)) continue;
    const taken = merged.map((it, place) => it && place);
    merged[nextBattingOrder(taken, false) ?? count] = row;
  }

  const toMerged = (row: LineupRow) => findSame(rows, row) ?? toBench(row);
  const batters = merged.flatMap((row, battingOrder) =>
    row ? [{ ...toMerged(row), battingOrder, isFP: !battingOrder }] : [],
  );
  const others = rows.filter((row) => !includes(batters, row));
  const placed = [...findBatters(stored, count), ...findBatters(edited, count)];
  return [...batters, ...others.map((row) => (includes(placed, row) ? toBench(row) : row))];
}

const POSITIONS = [1, 2, 3, 4, 5, 6, 7, 8, 9, DESIGNATED_HITTER];
/** Two if somebody came in during the game, as the lineup says where everybody started. */
const holdersOf = (position: number, rows: LineupRow[]) => rows.filter((row) => row.position === position).map(keyOf);

/** Gives out the positions: first as the user has changed them, then as they are stored. */
function withPositions(rows: LineupRow[], { stored, original, edited }: LineupVersions) {
  const players = rows.filter(isInLineup).map(keyOf);
  const given = new Map<string, number>();
  const give = (position: number, keys: string[]) => {
    for (const key of keys) if (players.includes(key) && !given.has(key)) given.set(key, position);
  };
  const findLeft = () => POSITIONS.filter((position) => ![...given.values()].includes(position));
  const isChanged = (position: number) => !isSame(holdersOf(position, edited), holdersOf(position, original));

  // With a designated hitter, the pitcher is whoever doesn't bat.
  const [fielder, ...fielders] = [rows, stored, edited].map((it) => findBatters(it, 1)[0]);
  if (fielder && fielders.every((it) => it?.position === PITCHER)) give(PITCHER, [fielder.key]);
  for (const position of findLeft().filter(isChanged)) give(position, holdersOf(position, edited));
  // Whom the user has only taken off the field doesn't get the stored one back.
  for (const position of POSITIONS) if (!holdersOf(position, edited).length) give(0, holdersOf(position, original));
  for (const position of findLeft()) give(position, holdersOf(position, stored));

  // What both had filled, with players who are out now or have got another, goes to those who would lose theirs.
  const left = findLeft().filter((position) => [stored, edited].every((it) => holdersOf(position, it).length));
  const hadOne = (key: string) => [...stored, ...edited].some((row) => row.key === key && row.position);
  const positionOf = (key: string) => given.get(key) || (players.includes(key) && hadOne(key) && left.shift()) || 0;
  return rows.map((row) => ({ ...row, position: positionOf(row.key) }));
}

const fields = ['playerName', 'number', 'battingOrder', 'position'] as const;
/** Whether they have the same players at the same places. */
export const isSameLineup = (a: LineupRow[], b: LineupRow[]) => isSame(a.map(toValues), b.map(toValues));
const toValues = (row: LineupRow) => [row.playerId, ...fields.map((field) => `${row[field]}`.trim())];
/** Whether everybody in the lineup of `rows` is still at their place, perhaps by another name. */
export const keepsPlaces = (stored: LineupRow[], rows: LineupRow[]) =>
  rows.filter(isInLineup).every((row) =>
    stored.some((it) => {
      const isSamePlace = it.battingOrder === row.battingOrder && it.position === row.position;
      return isSamePlace && (it.key === row.key || isSameLineup([it], [row]));
    }),
  );
/**
 * What people change one by one. A place in the order goes by the player before, since one move changes many numbers. Guests
 * go by their name, as one who is entered again has another id.
 */
export function partsOfLineup(rows: LineupRow[]) {
  const nameOf = (row?: LineupRow) => row && (row.playerId || `${row.playerName} ${row.number}`);
  return Object.fromEntries([
    ...POSITIONS.map((position) => [position, rows.filter((row) => row.position === position).map(nameOf)]),
    ...rows.flatMap((row, i) => {
      const { playerName, number } = row;
      const parts = { playerName, number, order: isInLineup(row) && `after ${nameOf(rows[i - 1])}` };
      return Object.entries(parts).map(([field, value]) => [`${nameOf(row)}/${field}`, value]);
    }),
  ]);
}

/**
 * Somebody has changed a lineup from `before` to `after`, and somebody else has undone that, as theirs was sent later, but had
 * been read before. Returns what they would have stored if they had read it in time, or `now` itself if nothing was undone.
 */
export function putLineupBack(now: LineupRow[], before: LineupRow[], after: LineupRow[]): LineupRow[] {
  if (!isUndone(partsOfLineup(before), partsOfLineup(after), partsOfLineup(now))) return now;
  // A guest whom they have brought back, or given back the old name, has a new id.
  const recognise = (rows: LineupRow[], known: LineupRow[]) =>
    rows.map((row) => {
      const isSameGuest = (it: LineupRow) =>
        !it.playerId && !row.playerId && it.playerName === row.playerName && it.number === row.number;
      const same = findSame(known, row) ?? known.find((it) => isSameGuest(it) && !findSame(rows, it));
      return same ? { ...row, id: same.id, key: same.key } : row;
    });
  const ours = recognise(after, before);
  const theirs = recognise(now, [...before, ...ours]);
  const isNew = isEnteredTwice({ stored: theirs, original: before, edited: ours }); // then the stored one stays
  const [first, last] = isNew ? [theirs, ours] : [ours, theirs];
  const merged = mergeLineup({ stored: first, original: before, edited: last }).map((row) => {
    const { id, key } = now[theirs.findIndex((it) => it.key === row.key)] ?? row;
    return { ...row, id, key };
  });
  return isSameLineup(merged, now) ? now : merged;
}
