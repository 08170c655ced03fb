// Computes a game's situation by applying its recorded moves, in order, to the starting line-ups.
import type {
  BaseballBaserunningRecord,
  BaseballBattingRecord,
  BaseballFieldingRecord,
  BaseballPitchingRecord,
} from '../../src/api/records/index.ts';
import type { Row } from '../tables.ts';
import {
  ballCodes,
  baserunningCodes,
  battingCodes,
  battingResults,
  FOUL_FLY_ERROR,
  fieldingCodes,
  foulCodes,
  strikeCodes,
} from './codes.ts';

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
  /** By runner on base: who let them on. */
  debts: Map<number, Debt>;
  /** The batter and result that a runner's later move "on the last play" belongs to. */
  lastAtBat?: { batter: number; result: number };
  /** Runs of each inning: [top, bottom]. */
  innings: [number, number][];
  /** The side that bats in the top half, then the other. */
  sides: [Side, Side];
}
/** The pitcher whose run it is if the runner scores, and whether it will be an earned one. */
interface Debt {
  pitcher: number;
  earned: boolean;
}
/** Adds to a player's stat: count('batting', 12, 'H'). */
type CountStat = (category: 'batting' | 'pitching' | 'fielding', player: number, stat: string, amount?: number) => void;

export interface Game {
  top: LineupEntry[];
  bottom: LineupEntry[];
  tiebreaker?: Row<'tiebreakers'>;
  moves: Move[];
}

export const battingSide = ({ half, sides }: Situation) => sides[half ? 0 : 1];
export const fieldingSide = ({ half, sides }: Situation) => sides[half ? 1 : 0];
export const currentBatter = (side: Side) => side.order[side.batterIndex] ?? { slot: side.batterIndex + 1, player: 0 };
export const totalRuns = ({ innings }: Situation): [number, number] => [
  innings.reduce((sum, [top]) => sum + top, 0),
  innings.reduce((sum, [, bottom]) => sum + bottom, 0),
];

function createSide(entries: LineupEntry[]): Side {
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
function startHalfInning(situation: Situation, tiebreaker: Game['tiebreaker']) {
  situation.out = situation.ball = situation.strike = 0;
  situation.bases = [0, 0, 0, 0];
  situation.debts = new Map();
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
    situation.debts.set(runner, { pitcher: fieldingSide(situation).field[1]!, earned: false });
  });
}
function nextHalfInning(situation: Situation, tiebreaker: Game['tiebreaker']) {
  if (!situation.half) situation.inning++;
  situation.half = !situation.half;
  startHalfInning(situation, tiebreaker);
}

function applyPitches(situation: Situation, pitchings: BaseballPitchingRecord[], count: CountStat) {
  for (const { pitcher, result } of pitchings) {
    const ball = ballCodes.includes(result);
    if (ball) situation.ball++;
    if (strikeCodes.includes(result) || (foulCodes.includes(result) && situation.strike < 2)) situation.strike++;
    count('pitching', pitcher, '#P');
    count('pitching', pitcher, ball ? 'TB' : 'TS');
  }
}

function recordOut(situation: Situation, count: CountStat) {
  situation.out++;
  const { field } = fieldingSide(situation);
  count('pitching', field[1]!, 'outs');
  for (const player of field.slice(1, 10)) count('fielding', player, 'outs');
}

interface RunnerAdvance {
  runner: number;
  origin: number;
  /** 4 is home, 0 an out. */
  to: number;
  result: number;
}
function getRunnerAdvances(
  play: Play,
  situation: Situation,
  batter: number | undefined,
  result: number,
): RunnerAdvance[] {
  const recorded = play.baserunnings.map(({ runner, origin, destination, safe, result: reason }) => ({
    runner,
    origin,
    to: safe ? destination || 4 : 0,
    result: reason,
  }));
  if (batter === undefined || recorded.some(({ origin }) => origin === 0)) return recorded;
  const reached = battingResults[result]?.base ?? 0;
  const forced: RunnerAdvance[] = [];
  // Adds the advances that a home run or a walk forces, if they weren't recorded.
  for (let base = 3; base >= 1; base--) {
    const runner = situation.bases[base as 1 | 2 | 3];
    const isForced =
      reached === 4 ||
      (reached === 1 && situation.bases.slice(1, base).every(Boolean) && battingResults[result]?.notAtBat);
    if (runner && isForced && !recorded.some(({ origin }) => origin === base))
      forced.push({ runner, origin: base, to: reached === 4 ? 4 : base + 1, result: 0 });
  }
  return [...recorded, ...forced, { runner: batter, origin: 0, to: reached, result: 0 }];
}

/** Sent without pitches, such a move continues the play before it. */
export const isFollowUp = ({ pitchings, baserunnings: [move] }: Play) =>
  !pitchings.length && move?.result === baserunningCodes.onLastPlay;
const continuesAtBat = (play: Play) =>
  isFollowUp(play) || (!play.pitchings.length && play.baserunnings[0]?.result === baserunningCodes.taggedUp);

function applyPlay(situation: Situation, play: Play, count: CountStat) {
  const pitcher = fieldingSide(situation).field[1]!;
  const catcher = fieldingSide(situation).field[2]!;
  applyPitches(situation, play.pitchings, count);
  const [batting] = play.battings;
  const plateAppearance = batting && batting.result !== FOUL_FLY_ERROR ? batting : undefined;
  if (batting && !plateAppearance && situation.strike < 2) situation.strike++;
  const result = plateAppearance?.result;
  const outcome = battingResults[result ?? 0]!;
  const advances = getRunnerAdvances(play, situation, plateAppearance?.batter, result ?? 0);
  const hasScoringPosition = !!(situation.bases[2] || situation.bases[3]);
  const onBase = situation.bases.filter(Boolean).length;

  const outs = advances.filter(({ to }) => !to);
  const { debts } = situation;
  if (plateAppearance) {
    // Who reaches base because another runner was put out, takes that runner's place.
    const replaced = result === battingCodes.fieldersChoice ? debts.get(outs[0]?.runner ?? 0) : undefined;
    debts.set(plateAppearance.batter, replaced ?? { pitcher, earned: result !== battingCodes.error });
  }
  for (const { origin } of advances) if (origin) situation.bases[origin as 1 | 2 | 3] = 0; // first, so that no arriving runner is erased
  let runsScored = 0;
  for (const { runner, to, result: reason } of advances) {
    if (to === 4) {
      runsScored++;
      const debt = debts.get(runner) ?? { pitcher, earned: true };
      count('batting', runner, 'R');
      count('pitching', debt.pitcher, 'R');
      const isEarned = debt.earned && result !== battingCodes.error && reason !== baserunningCodes.passedBall;
      if (isEarned) count('pitching', debt.pitcher, 'ER');
    } else if (to) situation.bases[to as 1 | 2 | 3] = runner;
    else recordOut(situation, count);
    countBaserunning(count, { runner, to, result: reason, pitcher, catcher });
  }
  countPitcherMistakes(count, advances, { pitcher, catcher });
  if (situation.out >= 3)
    count('pitching', pitcher, 'LOB', Math.max(0, onBase + (plateAppearance ? 1 : 0) - outs.length - runsScored));
  const inning = situation.innings[situation.inning - 1] ?? [0, 0];
  inning[situation.half ? 0 : 1] += runsScored;
  situation.innings[situation.inning - 1] = inning;

  const atBat = plateAppearance ?? (continuesAtBat(play) ? situation.lastAtBat : undefined);
  if (atBat && !battingResults[atBat.result]?.noRbi) count('batting', atBat.batter, 'RBI', runsScored);
  if (!isFollowUp(play)) situation.lastAtBat = plateAppearance;

  if (plateAppearance) {
    const { batter } = plateAppearance;
    count('batting', batter, 'PA');
    count('pitching', pitcher, 'BF');
    for (const stat of outcome.stats ?? []) {
      count('batting', batter, stat);
      const pitchingStat = { SO: 'K', SAC: 'SH' }[stat] ?? stat;
      if (['H', 'HR', 'BB', 'HBP', 'K', 'SF', 'SH', 'CI'].includes(pitchingStat))
        count('pitching', pitcher, pitchingStat);
    }
    if (!outcome.notAtBat) {
      count('batting', batter, 'AB');
      count('pitching', pitcher, 'AB');
      if (hasScoringPosition) count('batting', batter, 'AB/RISP');
      if (hasScoringPosition && outcome.stats?.includes('H')) count('batting', batter, 'H/RISP');
    }
    if (!outcome.base) count('batting', batter, 'LOB', Math.max(0, onBase - runsScored));
    const side = battingSide(situation);
    side.batterIndex = (side.batterIndex + 1) % side.order.length;
    situation.ball = situation.strike = 0;
    countCatcher(count, catcher, plateAppearance.result, advances);
  }
  countFielding(count, play.fieldings);
}

/** What the app sends no fielding record for: the putout of a strikeout, and the catcher's interference. */
function countCatcher(count: CountStat, catcher: number, result: number, advances: RunnerAdvance[]) {
  const hasRun = advances.some(({ origin, result: reason }) => !origin && reason);
  const stats = {
    [battingCodes.strikeOut]: hasRun ? [] : ['PO', 'TC'],
    [battingCodes.catcherInterference]: ['E', 'TC', 'CI'],
  };
  for (const stat of stats[result] ?? []) count('fielding', catcher, stat);
}

function countFielding(count: CountStat, fieldings: BaseballFieldingRecord[]) {
  for (const { fielder, result } of fieldings) {
    const stat = { [fieldingCodes.putout]: 'PO', [fieldingCodes.assist]: 'A', [fieldingCodes.error]: 'E' }[result];
    if (stat) count('fielding', fielder, stat);
    count('fielding', fielder, 'TC');
  }
  // Once a fielder, also for the one in the middle, who has a putout and an assist.
  for (const fielder of new Set(fieldings.map((record) => record.fielder))) {
    const own = fieldings.filter((record) => record.fielder === fielder);
    if (own.some(({ doublePlay }) => doublePlay)) count('fielding', fielder, 'DP');
    if (own.some(({ triplePlay }) => triplePlay)) count('fielding', fielder, 'TP');
  }
}

/** Once a play, however many runners move. None if somebody is out on it. */
function countPitcherMistakes(
  count: CountStat,
  advances: RunnerAdvance[],
  { pitcher, catcher }: { pitcher: number; catcher: number },
) {
  if (advances.some(({ to }) => !to)) return;
  const has = (...codes: number[]) => advances.some(({ result }) => codes.includes(result));
  const { balk, wildPitch, droppedThirdWildPitch, passedBall, droppedThirdPassedBall } = baserunningCodes;
  if (has(balk)) count('pitching', pitcher, 'BK');
  if (has(wildPitch, droppedThirdWildPitch)) count('pitching', pitcher, 'WP');
  if (has(passedBall, droppedThirdPassedBall)) count('fielding', catcher, 'PB');
}

function countBaserunning(
  count: CountStat,
  advance: { runner: number; to: number; result: number; pitcher: number; catcher: number },
) {
  const { runner, to, result, pitcher, catcher } = advance;
  const stolen = result === baserunningCodes.stolenBase;
  const caught = result === baserunningCodes.caughtStealing && !to;
  for (const [stat, happened] of [
    ['SB', stolen],
    ['CS', caught],
    ['PIK', result === baserunningCodes.pickedOff],
  ] as const) {
    if (!happened) continue;
    count('batting', runner, stat);
    count('pitching', pitcher, stat);
    count('fielding', catcher, stat);
  }
  if (stolen || caught) count('fielding', catcher, 'SBATT');
}

/**
 * Pinch hitters and runners (types 1 and 2) take only the batting slot, other substitutes also the fielding position.
 * Type 5 swaps positions.
 */
function applySubstitution(situation: Situation, { substitution }: Move, count: CountStat) {
  if (!substitution) return;
  const { substitutionType: type = 4, out: outgoing = 0, in: incoming = 0, position = 0 } = substitution;
  applyPitches(situation, substitution.pitchings ?? [], count);
  const side = situation.sides.find(
    ({ order, field }) => order.some(({ player }) => player === outgoing) || field.includes(outgoing),
  );
  const { order, field, substitutedOut } = side ?? battingSide(situation);
  const oldPosition = outgoing ? field.indexOf(outgoing) : -1;
  if (type === 5) {
    if (oldPosition > 0) field[oldPosition] = incoming;
    field[position] = outgoing || incoming;
    return;
  }
  const battingSlot = order.find(({ player }) => player === outgoing);
  if (battingSlot) battingSlot.player = incoming;
  if (oldPosition > 0) field[oldPosition] = type <= 2 ? 0 : incoming;
  if (type > 2 && position) field[position] = incoming;
  const base = situation.bases.indexOf(outgoing);
  const debt = situation.debts.get(outgoing);
  if (base > 0) situation.bases[base as 1 | 2 | 3] = incoming;
  if (base > 0 && debt) situation.debts.set(incoming, debt);
  substitutedOut.add(outgoing);
}

/** A player who isn't in the field and wasn't substituted out takes their line-up position once it is vacant. */
function fillVacantPositions(side: Side, entries: LineupEntry[]) {
  for (const { id, position } of entries)
    if (position && !side.field[position] && !side.substitutedOut.has(id) && !side.field.includes(id))
      side.field[position] = id;
}

/** Copied by hand: a season has thousands of moves, and a generic deep copy is ten times slower. */
const copySituation = (situation: Situation): Situation => ({
  ...situation,
  bases: [...situation.bases],
  debts: new Map(situation.debts),
  innings: situation.innings.map(([top, bottom]) => [top, bottom]),
  sides: [copySide(situation.sides[0]), copySide(situation.sides[1])],
});
const copySide = ({ order, field, substitutedOut, batterIndex }: Side): Side => ({
  order: order.map((slot) => ({ ...slot })),
  batterIndex,
  field: [...field],
  substitutedOut: new Set(substitutedOut),
});

/** Only `before` is a copy; the other situations are the live object, which later moves change. */
interface ReplayListeners {
  count?: CountStat;
  /** Costs a copy of the situation per move: prefer `onSituation` where that is enough. */
  onMove?: (move: Move, after: Situation, before: Situation) => void;
  /** Called at the start of the game and after each move. */
  onSituation?: (situation: Situation) => void;
}

export function replay(
  { top, bottom, tiebreaker, moves }: Game,
  { count = () => {}, onMove, onSituation }: ReplayListeners = {},
): Situation {
  const situation: Situation = {
    inning: 1,
    half: true,
    out: 0,
    ball: 0,
    strike: 0,
    bases: [0, 0, 0, 0],
    debts: new Map(),
    innings: [],
    sides: [createSide(top), createSide(bottom)],
  };
  startHalfInning(situation, tiebreaker);
  onSituation?.(situation);
  for (const move of moves) {
    const before = onMove && copySituation(situation);
    if (move.play) applyPlay(situation, move.play, count);
    else if (move.substitution) applySubstitution(situation, move, count);
    if (!move.play) situation.lastAtBat = undefined;
    if (move.endHalfInning || situation.out >= 3) nextHalfInning(situation, tiebreaker);
    fillVacantPositions(situation.sides[0], top);
    fillVacantPositions(situation.sides[1], bottom);
    onSituation?.(situation);
    if (before) onMove?.(move, situation, before);
  }
  return situation;
}
