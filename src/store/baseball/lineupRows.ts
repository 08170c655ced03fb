// One team's lineup in a baseball or softball game: its batting order, field positions and bench. Each function returns
// the changed list.
import type { BaseballLineup } from '@/api/records';
import { t } from '@/i18n/t';
import { DESIGNATED_HITTER, PITCHER } from '@/sports/baseball';
import { shortId } from '@/utils/ids';

export interface LineupRow extends BaseballLineup {
  /** Says whom the row is about: a member, or else a guest or placeholder, who only has the id of the saved entry. */
  key: string;
  /** Fields but doesn't bat: with a designated hitter, the pitcher or softball's flex player. */
  isFP: boolean;
}
export interface LineupRules {
  /** In softball: DP/FLEX. */
  useDH: boolean;
  isSoftball: boolean;
}
/** A member or an opponent's member. */
interface Player {
  id: number;
  name: string;
  profileImage: string;
  number: string;
}
export interface NameAndNumber {
  name: string;
  number: string;
}

const MAX_ORDER = 100;

const keyOf = ({ id, playerId }: Pick<BaseballLineup, 'id' | 'playerId'>) => {
  if (playerId) return `player${playerId}`;
  return id ? `entry${id}` : shortId();
};
export const toLineupRow = (entry: BaseballLineup): LineupRow => ({
  ...entry,
  key: keyOf(entry),
  isFP: !entry.battingOrder && entry.position > 0,
});
/** Of a whole lineup. Who fields without batting stands first there, even before having a position. */
export function toLineupRows(entries: readonly BaseballLineup[]) {
  const rows = entries.map(toLineupRow);
  const hasBatters = rows.some(({ battingOrder }) => battingOrder > 0);
  return rows.map((row, i) => (i || row.battingOrder || !hasBatters ? row : { ...row, isFP: true }));
}

const newRow = ({ id, name, profileImage, number }: Player, battingOrder = 0, isFP = false): LineupRow => ({
  id: 0,
  playerId: id,
  playerName: name,
  playerProfileImage: profileImage,
  number,
  battingOrder,
  position: 0,
  key: keyOf({ id: 0, playerId: id }),
  isFP,
});

/** Bats or fields. The others are on the bench. */
export const isInLineup = ({ battingOrder, position, isFP }: LineupRow) => battingOrder > 0 || position > 0 || isFP;

/** First the `fielder` for whom another player bats, then the batters, then the bench, with those who field from there. */
function inBattingOrder(rows: readonly LineupRow[], fielder?: LineupRow) {
  const isInOrder = (row: LineupRow) => row.battingOrder > 0 || row === fielder;
  const order = rows.filter(isInOrder).sort((a, b) => a.battingOrder - b.battingOrder);
  return [...order, ...rows.filter((row) => !isInOrder(row))];
}

/** The first free place in the batting order; null if there is none. With a designated hitter, the first pick gets 0. */
export function nextBattingOrder(taken: readonly (number | null | undefined)[], withPitcher: boolean): number | null {
  for (let order = 1; order <= MAX_ORDER; order++)
    if (!taken.includes(order)) return withPitcher && !taken.includes(0) ? 0 : order;
  return null;
}

/**
 * In baseball, the player who doesn't bat is the pitcher. In softball, or if everybody bats, the pitcher may bat. Others who
 * field without batting came from the bench.
 */
function withPitcher(rows: LineupRow[], { useDH, isSoftball }: LineupRules) {
  const pitcher = useDH && !isSoftball && rows.find(({ isFP }) => isFP);
  if (!pitcher) return rows;
  return rows.map((row) => {
    if (row === pitcher) return { ...row, position: PITCHER };
    return row.position === PITCHER ? { ...row, position: 0 } : row;
  });
}

/**
 * For a game that is played without a designated hitter after all: the player who only fielded bats in that one's place,
 * or last if nobody has it. Returns `rows` itself if everybody bats.
 */
export function withoutDesignatedHitter(rows: LineupRow[]): LineupRow[] {
  const fielder = rows.find(({ isFP }) => isFP);
  if (!fielder) return rows;
  const hitter = rows.find(({ position, battingOrder }) => position === DESIGNATED_HITTER && battingOrder);
  const orders = rows.map((row) => row.battingOrder);
  const battingOrder = hitter?.battingOrder ?? nextBattingOrder(orders, false) ?? 0;
  return inBattingOrder(
    rows.map((row) => {
      if (row === fielder) return { ...row, battingOrder, isFP: false };
      return row === hitter ? { ...row, battingOrder: 0, position: 0 } : row;
    }),
  );
}

/** Adds picked players at the places that the picker gave them. 0: fields but doesn't bat. */
export function addPlayers(
  rows: readonly LineupRow[],
  picks: readonly (Player & { battingOrder: number })[],
  rules: LineupRules,
): LineupRow[] {
  const added = picks.map((pick) => newRow(pick, pick.battingOrder, !pick.battingOrder));
  const all = [...rows, ...added];
  return withPitcher(inBattingOrder(all, rules.useDH ? all.find(({ isFP }) => isFP) : undefined), rules);
}

/** Adds a player who is known by name only, at the first free place. */
export function addGuest(rows: readonly LineupRow[], guest: NameAndNumber, rules: LineupRules) {
  const taken = rows.filter(isInLineup).map(({ battingOrder }) => battingOrder);
  const battingOrder = nextBattingOrder(taken, rules.useDH) ?? 0;
  return addPlayers(rows, [{ ...guest, id: 0, profileImage: '', battingOrder }], rules);
}

export const addBench = (rows: readonly LineupRow[], players: readonly Player[]) => [
  ...rows,
  ...players.map((player) => newRow(player)),
];

/** A lineup of players A, B, C… for an opponent whose players aren't known. */
export const createPlaceholders = (useDH: boolean) =>
  [...(useDH ? 'ABCDEFGHIJ' : 'ABCDEFGHI')].map((letter, i): LineupRow => {
    const battingOrder = useDH ? i : i + 1;
    const player = { id: 0, name: t('player') + letter, profileImage: '', number: '' };
    return { ...newRow(player, battingOrder, !battingOrder), position: battingOrder ? 0 : PITCHER };
  });
export const isPlaceholder = ({ playerId, playerName }: LineupRow) =>
  !playerId && createPlaceholders(true).some((it) => it.playerName === playerName);

/**
 * Moves a player within the list. The batting places stay where they are; who moves to the bench leaves the field. A
 * designated hitter who no longer bats changes positions with the player who only fielded.
 */
export function moveRow(rows: readonly LineupRow[], from: number, to: number, rules: LineupRules): LineupRow[] {
  const moved = rows.toSpliced(from, 1).toSpliced(to, 0, rows[from]!);
  const place = rows.findIndex(({ isFP }) => isFP);
  const [fielder, successor] = [rows[place], moved[place]];
  const positionOf = (row: LineupRow) => {
    if (!fielder || successor?.position !== DESIGNATED_HITTER) return row.position;
    if (row === successor) return fielder.position;
    return row === fielder ? DESIGNATED_HITTER : row.position;
  };
  const placed = moved.map((row, i) => {
    const { battingOrder, isFP } = rows[i]!;
    return { ...row, battingOrder, isFP, position: isInLineup(rows[i]!) ? positionOf(row) : 0 };
  });
  return withPitcher(placed, rules);
}

export const renameRow = (rows: readonly LineupRow[], key: string, { name, number }: NameAndNumber) =>
  rows.map((row) => (row.key === key ? { ...row, playerName: name, number } : row));
export const removeRow = (rows: readonly LineupRow[], key: string) => rows.filter((row) => row.key !== key);

/** Gives a player a field position, which whoever held it loses. 0 takes the player off the field. */
export const placeRow = (rows: readonly LineupRow[], key: string, position: number) =>
  rows.map((row) => {
    if (row.key === key) return { ...row, position };
    return position && row.position === position ? { ...row, position: 0 } : row;
  });
/** For a game that has begun: who held the position before keeps it, because the lineup says where everybody started. */
export const givePosition = (rows: readonly LineupRow[], key: string, position: number) =>
  rows.map((row) => (row.key === key ? { ...row, position } : row));
/** Empties the field, except for a pitcher who doesn't bat. */
export const clearPositions = (rows: readonly LineupRow[]) =>
  rows.map((row) => (row.position === PITCHER && !row.battingOrder ? row : { ...row, position: 0 }));

/**
 * For the server, which tells guests and placeholders apart by name and number: whoever shares both with another, or with
 * one of the `saved` who was removed, gets a space after the name.
 */
export function withDistinctNames(rows: readonly LineupRow[], saved: readonly BaseballLineup[]): LineupRow[] {
  const keyOf = ({ playerName, number }: BaseballLineup) => `${playerName}\n${number}`;
  const taken = new Set(saved.filter(({ id }) => !rows.some((row) => row.id === id)).map(keyOf));
  return rows.map((row) => {
    let distinct = row;
    while (!row.playerId && taken.has(keyOf(distinct))) distinct = { ...row, playerName: `${distinct.playerName} ` };
    taken.add(keyOf(distinct));
    return distinct;
  });
}

/** The fielders' positions that nobody holds. */
export const getMissingPositions = (rows: readonly LineupRow[]) =>
  [1, 2, 3, 4, 5, 6, 7, 8, 9].filter((position) => !rows.some((row) => row.position === position));

/** Whether a saved player was removed, or moved in the order or on the field. Recorded plays would no longer be right. */
export const hasChangedSavedEntries = (rows: readonly LineupRow[], saved: readonly LineupRow[]) =>
  saved.some((entry) => {
    const row = rows.find(({ key }) => key === entry.key);
    return row?.battingOrder !== entry.battingOrder || row.position !== entry.position;
  });
