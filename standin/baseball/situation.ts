// A baseball game's situation: the score, the count, the runners, and both sides' batters and fielders.
import type {
  BaseballBaserunningRecord,
  BaseballBattingRecord,
  BaseballFieldingRecord,
  BaseballPitchingRecord,
} from '../../src/api/records/index.ts';
import type { Row } from '../tables.ts';

export type LineupEntry = Row<'baseballLineups'>;
export type Move = Row<'baseballMoves'>;
export interface Play {
  battings: BaseballBattingRecord[];
  pitchings: BaseballPitchingRecord[];
  fieldings: BaseballFieldingRecord[];
  baserunnings: BaseballBaserunningRecord[];
}

/** Players are line-up entry ids; 0 means none. */
interface Side {
  /** The batting order; `batterIndex` points to who is up. */
  order: { slot: number; player: number }[];
  batterIndex: number;
  /** Indexed by fielding position (1 is the pitcher); index 0 is unused. */
  field: number[];
  substitutedOut: Set<number>;
}
export interface Situation {
  inning: number;
  /** True in the top half. */
  half: boolean;
  out: number;
  ball: number;
  strike: number;
  /** The runners, indexed by base; index 0 is unused. */
  bases: [number, number, number, number];
  /** By runner on base: the pitcher to whom a run would be charged. */
  charges: Map<number, RunCharge>;
  /** The batter and result that a runner's later move "on the last play" belongs to. */
  lastAtBat?: { batter: number; result: number };
  /** Runs of each inning: [top, bottom]. */
  innings: [number, number][];
  /** The side that bats in the top half, then the other. */
  sides: [Side, Side];
}
/** The pitcher whose run it is if the runner scores (0 until he has thrown), and whether it will be an earned one. */
interface RunCharge {
  pitcher: number;
  earned: boolean;
}
export interface Game {
  top: LineupEntry[];
  bottom: LineupEntry[];
  tiebreaker?: Row<'tiebreakers'>;
  moves: Move[];
}

export const battingSide = ({ half, sides }: Situation) => sides[half ? 0 : 1];
export const fieldingSide = ({ half, sides }: Situation) => sides[half ? 1 : 0];
export const currentBatter = (side: Side) => side.order[side.batterIndex] ?? { slot: side.batterIndex + 1, player: 0 };
/** Where a player bats and fields at the moment; 0 for neither. */
export const getPlace = ({ order, field }: Side, id: number) => ({
  battingOrder: order.find(({ player }) => player === id)?.slot ?? 0,
  position: Math.max(0, field.indexOf(id)),
});
export const totalRuns = ({ innings }: Situation): [number, number] => [
  innings.reduce((sum, [top]) => sum + top, 0),
  innings.reduce((sum, [, bottom]) => sum + bottom, 0),
];

export function createSide(entries: LineupEntry[]): Side {
  const order = entries
    .filter(({ battingOrder }) => battingOrder)
    .sort((a, b) => a.battingOrder - b.battingOrder)
    .map(({ id, battingOrder }) => ({ slot: battingOrder, player: id }));
  const field = Array.from(
    { length: 11 },
    (_, fieldPosition) => (fieldPosition && entries.find(({ position }) => position === fieldPosition)?.id) || 0,
  );
  // Without a line-up, nine anonymous batters take turns.
  const placeholders = Array.from({ length: 9 }, (_, i) => ({ slot: i + 1, player: 0 }));
  return { order: order.length ? order : placeholders, batterIndex: 0, field, substitutedOut: new Set() };
}

/** From the tiebreaker inning on, a half starts with the tiebreaker's runners, outs and count. */
export function startHalfInning(situation: Situation, tiebreaker: Game['tiebreaker']) {
  situation.out = situation.ball = situation.strike = 0;
  situation.bases = [0, 0, 0, 0];
  situation.charges = new Map();
  if (!tiebreaker?.inning || situation.inning < tiebreaker.inning) return;
  const side = battingSide(situation);
  const leadoffSlot = situation.half ? tiebreaker.battingOrderTop : tiebreaker.battingOrderBottom;
  const turn = side.order.findIndex(({ slot }) => slot === leadoffSlot);
  if (situation.inning === tiebreaker.inning && turn >= 0) side.batterIndex = turn;
  const { firstBase, secondBase, thirdBase, out, ball, strike } = tiebreaker;
  Object.assign(situation, { out, ball, strike });
  // The runners are the previous batters, with the most recent on the lowest base.
  let battersBack = 0;
  [firstBase, secondBase, thirdBase].forEach((occupied, i) => {
    if (!occupied) return;
    const runner = side.order.at((side.batterIndex - ++battersBack) % side.order.length)?.player ?? 0;
    situation.bases[i + 1] = runner;
    situation.charges.set(runner, { pitcher: 0, earned: false });
  });
}
export function nextHalfInning(situation: Situation, tiebreaker: Game['tiebreaker']) {
  if (!situation.half) situation.inning++;
  situation.half = !situation.half;
  startHalfInning(situation, tiebreaker);
}

/** A player who isn't in the field and wasn't substituted out takes their line-up position once it is vacant. */
export function fillVacantPositions(side: Side, entries: LineupEntry[]) {
  for (const { id, position } of entries)
    if (position && !side.field[position] && !side.substitutedOut.has(id) && !side.field.includes(id))
      side.field[position] = id;
}

/** Copied by hand: a season has thousands of moves, and a generic deep copy is ten times slower. */
export const copySituation = (situation: Situation): Situation => ({
  ...situation,
  bases: [...situation.bases],
  charges: new Map(situation.charges),
  innings: situation.innings.map(([top, bottom]) => [top, bottom]),
  sides: [copySide(situation.sides[0]), copySide(situation.sides[1])],
});
const copySide = ({ order, field, substitutedOut, batterIndex }: Side): Side => ({
  order: order.map((slot) => ({ ...slot })),
  batterIndex,
  field: [...field],
  substitutedOut: new Set(substitutedOut),
});
