// The situation of a game: its line-ups, then every move up to the head of the record, one after the other.
import type {
  BaseballBaserunningRecord,
  BaseballBattingRecord,
  BaseballFieldingRecord,
  BaseballPitchingRecord,
} from '../../src/api/records/index.ts';
import type { Row } from '../tables.ts';
import { balls, battings, FOUL_FLY_ERROR, fielding, fouls, running, strikes } from './codes.ts';

export type Entry = Row<'baseballLineups'>;
export type Move = Row<'baseballMoves'>;
export interface Play {
  battings: BaseballBattingRecord[];
  pitchings: BaseballPitchingRecord[];
  fieldings: BaseballFieldingRecord[];
  baserunnings: BaseballBaserunningRecord[];
}

/** Players are ids of line-up entries; 0 is nobody. */
interface Side {
  /** Who bats in each slot, and whose turn it is. */
  order: { slot: number; player: number }[];
  turn: number;
  /** By position; the place 0 is not used. */
  field: number[];
  gone: Set<number>;
}
export interface Situation {
  inning: number;
  /** True in the top half. */
  half: boolean;
  out: number;
  ball: number;
  strike: number;
  /** By base; the place 0 is not used. */
  bases: [number, number, number, number];
  /** Runs of each inning: [top, bottom]. */
  innings: [number, number][];
  /** The side that bats in the top half, then the other. */
  sides: [Side, Side];
}
/** Adds to a figure of a player: counts('batting', 12, 'H'). */
export type Count = (list: 'batting' | 'pitching' | 'fielding', player: number, figure: string, by?: number) => void;

export interface Game {
  top: Entry[];
  bottom: Entry[];
  tiebreaker?: Row<'tiebreakers'>;
  moves: Move[];
}

export const batting = ({ half, sides }: Situation) => sides[half ? 0 : 1];
export const fieldingSide = ({ half, sides }: Situation) => sides[half ? 1 : 0];
export const batterOf = (side: Side) => side.order[side.turn] ?? { slot: side.turn + 1, player: 0 };
export const runs = ({ innings }: Situation): [number, number] => [
  innings.reduce((sum, [top]) => sum + top, 0),
  innings.reduce((sum, [, bottom]) => sum + bottom, 0),
];

function sideOf(entries: Entry[]): Side {
  const order = entries
    .filter(({ battingOrder }) => battingOrder)
    .sort((a, b) => a.battingOrder - b.battingOrder)
    .map(({ id, battingOrder }) => ({ slot: battingOrder, player: id }));
  const field = Array.from({ length: 11 }, (_, at) => (at && entries.find(({ position }) => position === at)?.id) || 0);
  // Without a line-up nine nameless batters take turns.
  const nobody = Array.from({ length: 9 }, (_, i) => ({ slot: i + 1, player: 0 }));
  return { order: order.length ? order : nobody, turn: 0, field, gone: new Set() };
}

/** A half begins: from some inning on with runners, outs or a count. */
function begin(s: Situation, tiebreaker: Game['tiebreaker']) {
  s.out = s.ball = s.strike = 0;
  s.bases = [0, 0, 0, 0];
  if (!tiebreaker?.inning || s.inning < tiebreaker.inning) return;
  const side = batting(s);
  const first = s.half ? tiebreaker.battingOrderTop : tiebreaker.battingOrderBottom;
  const turn = side.order.findIndex(({ slot }) => slot === first);
  if (s.inning === tiebreaker.inning && turn >= 0) side.turn = turn;
  const { firstBase, secondBase, thirdBase, out, ball, strike } = tiebreaker;
  Object.assign(s, { out, ball, strike });
  // The runners are the last batters, the latest on the lowest base.
  let back = 0;
  [firstBase, secondBase, thirdBase].forEach((taken, i) => {
    if (taken) s.bases[i + 1] = side.order.at((side.turn - ++back) % side.order.length)?.player ?? 0;
  });
}
function nextHalf(s: Situation, tiebreaker: Game['tiebreaker']) {
  if (!s.half) s.inning++;
  s.half = !s.half;
  begin(s, tiebreaker);
}

function pitch(s: Situation, pitchings: BaseballPitchingRecord[], count: Count) {
  for (const { pitcher, result } of pitchings) {
    const ball = balls.includes(result);
    if (ball) s.ball++;
    if (strikes.includes(result) || (fouls.includes(result) && s.strike < 2)) s.strike++;
    count('pitching', pitcher, '#P');
    count('pitching', pitcher, ball ? 'TB' : 'TS');
  }
}

function out(s: Situation, count: Count) {
  s.out++;
  const { field } = fieldingSide(s);
  count('pitching', field[1]!, 'outs');
  for (const player of field.slice(1, 10)) count('fielding', player, 'outs');
}

interface Step {
  runner: number;
  origin: number;
  /** 4 is home, 0 an out. */
  to: number;
  result: number;
}
function stepsOf(play: Play, s: Situation, batter: number | undefined, result: number): Step[] {
  const told = play.baserunnings.map(({ runner, origin, destination, safe, result: why }) => ({
    runner,
    origin,
    to: safe ? destination || 4 : 0,
    result: why,
  }));
  if (batter === undefined || told.some(({ origin }) => origin === 0)) return told;
  const reached = battings[result]?.base ?? 0;
  const forced: Step[] = [];
  // Nobody told of the runners that a home run or a full base moves.
  for (let base = 3; base >= 1; base--) {
    const runner = s.bases[base as 1 | 2 | 3];
    const pushed = reached === 4 || (reached === 1 && s.bases.slice(1, base).every(Boolean) && battings[result]?.free);
    if (runner && pushed && !told.some(({ origin }) => origin === base))
      forced.push({ runner, origin: base, to: reached === 4 ? 4 : base + 1, result: 0 });
  }
  return [...told, ...forced, { runner: batter, origin: 0, to: reached, result: 0 }];
}

function apply(s: Situation, play: Play, count: Count) {
  const pitcher = fieldingSide(s).field[1]!;
  const catcher = fieldingSide(s).field[2]!;
  pitch(s, play.pitchings, count);
  const [bat] = play.battings;
  const done = bat && bat.result !== FOUL_FLY_ERROR ? bat : undefined;
  const meaning = battings[done?.result ?? 0]!;
  const steps = stepsOf(play, s, done?.batter, done?.result ?? 0);
  const scoring = !!(s.bases[2] || s.bases[3]);
  const onBase = s.bases.filter(Boolean).length;

  for (const { origin } of steps) if (origin) s.bases[origin as 1 | 2 | 3] = 0; // all leave before any arrives
  let home = 0;
  for (const { runner, to, result } of steps) {
    if (to === 4) {
      home++;
      count('batting', runner, 'R');
      count('pitching', pitcher, 'R');
      const earned = done?.result !== 16 && result !== running.passedBall;
      if (earned) count('pitching', pitcher, 'ER');
    } else if (to) s.bases[to as 1 | 2 | 3] = runner;
    else out(s, count);
    countRunning(count, { runner, to, result, pitcher, catcher });
  }
  const inning = s.innings[s.inning - 1] ?? [0, 0];
  inning[s.half ? 0 : 1] += home;
  s.innings[s.inning - 1] = inning;

  if (done) {
    const { batter } = done;
    count('batting', batter, 'PA');
    count('pitching', pitcher, 'BF');
    for (const figure of meaning.counts ?? []) {
      count('batting', batter, figure);
      const theirs = { SO: 'K', SAC: 'SH' }[figure] ?? figure;
      if (['H', 'HR', 'BB', 'HBP', 'K', 'SF', 'SH', 'CI'].includes(theirs)) count('pitching', pitcher, theirs);
    }
    if (!meaning.free) {
      count('batting', batter, 'AB');
      count('pitching', pitcher, 'AB');
      if (scoring) count('batting', batter, 'AB/RISP');
      if (scoring && meaning.counts?.includes('H')) count('batting', batter, 'H/RISP');
    }
    if (!meaning.gift) count('batting', batter, 'RBI', home);
    if (!meaning.base) count('batting', batter, 'LOB', Math.max(0, onBase - home));
    const side = batting(s);
    side.turn = (side.turn + 1) % side.order.length;
    s.ball = s.strike = 0;
  }
  for (const { fielder, result, doublePlay, triplePlay } of play.fieldings) {
    const figure = { [fielding.putout]: 'PO', [fielding.assist]: 'A', [fielding.error]: 'E' }[result];
    if (figure) count('fielding', fielder, figure);
    count('fielding', fielder, 'TC');
    if (doublePlay) count('fielding', fielder, 'DP');
    if (triplePlay) count('fielding', fielder, 'TP');
  }
}

function countRunning(
  count: Count,
  step: { runner: number; to: number; result: number; pitcher: number; catcher: number },
) {
  const { runner, to, result, pitcher, catcher } = step;
  const stolen = result === running.stolenBase;
  const caught = result === running.caughtStealing && !to;
  for (const [figure, happened] of [
    ['SB', stolen],
    ['CS', caught],
    ['PIK', result === running.pickedOff],
  ] as const) {
    if (!happened) continue;
    count('batting', runner, figure);
    count('pitching', pitcher, figure);
    count('fielding', catcher, figure);
  }
  if (stolen || caught) count('fielding', catcher, 'SBATT');
  if (result === running.balk) count('pitching', pitcher, 'BK');
  if (result === running.wildPitch || result === running.droppedThirdWildPitch) count('pitching', pitcher, 'WP');
  if (result === running.passedBall || result === running.droppedThirdPassedBall) count('fielding', catcher, 'PB');
}

/** Pinch hitters and runners take the order alone, the others the position too; type 5 swaps positions. */
function substitute(s: Situation, { substitution }: Move, count: Count) {
  if (!substitution) return;
  const { substitutionType: type = 4, out: leaves = 0, in: comes = 0, position = 0 } = substitution;
  pitch(s, substitution.pitchings ?? [], count);
  const side = s.sides.find(
    ({ order, field }) => order.some(({ player }) => player === leaves) || field.includes(leaves),
  );
  const { order, field, gone } = side ?? batting(s);
  const old = leaves ? field.indexOf(leaves) : -1;
  if (type === 5) {
    if (old > 0) field[old] = comes;
    field[position] = leaves || comes;
    return;
  }
  const at = order.find(({ player }) => player === leaves);
  if (at) at.player = comes;
  if (old > 0) field[old] = type <= 2 ? 0 : comes;
  if (type > 2 && position) field[position] = comes;
  const base = s.bases.indexOf(leaves);
  if (base > 0) s.bases[base as 1 | 2 | 3] = comes;
  gone.add(leaves);
}

/** Someone who is in the game and has a place of his own takes it once it is free. */
function fillPlaces(side: Side, entries: Entry[]) {
  for (const { id, position } of entries)
    if (position && !side.field[position] && !side.gone.has(id) && !side.field.includes(id)) side.field[position] = id;
}

/** A season has thousands of moves: the general way to copy takes ten times as long. */
const copyOf = (s: Situation): Situation => ({
  ...s,
  bases: [...s.bases],
  innings: s.innings.map(([top, bottom]) => [top, bottom]),
  sides: [copyOfSide(s.sides[0]), copyOfSide(s.sides[1])],
});
const copyOfSide = ({ order, field, gone, turn }: Side): Side => ({
  order: order.map((one) => ({ ...one })),
  turn,
  field: [...field],
  gone: new Set(gone),
});

/** `after` sees each move with the situation that it left, and the one before it. */
export function replay(
  { top, bottom, tiebreaker, moves }: Game,
  count: Count = () => {},
  after?: (move: Move, now: Situation, before: Situation) => void,
): Situation {
  const s: Situation = {
    inning: 1,
    half: true,
    out: 0,
    ball: 0,
    strike: 0,
    bases: [0, 0, 0, 0],
    innings: [],
    sides: [sideOf(top), sideOf(bottom)],
  };
  begin(s, tiebreaker);
  for (const move of moves) {
    const before = after && copyOf(s);
    if (move.play) apply(s, move.play, count);
    else if (move.substitution) substitute(s, move, count);
    if (move.endHalfInning || s.out >= 3) nextHalf(s, tiebreaker);
    fillPlaces(s.sides[0], top);
    fillPlaces(s.sides[1], bottom);
    if (before) after?.(move, s, before);
  }
  return s;
}
