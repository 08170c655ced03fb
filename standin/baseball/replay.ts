// Computes a game's situation by applying its recorded moves, in order, to the starting line-ups.
import type { BaseballPitchingRecord } from '../../src/api/records/index.ts';
import {
  ballCodes,
  baserunningCodes,
  battingCodes,
  battingResults,
  FOUL_FLY_ERROR,
  foulCodes,
  HIT_BATTER,
  strikeCodes,
} from './codes.ts';
import {
  type CountStat,
  countBaserunning,
  countCatcher,
  countFielding,
  countPitcherMistakes,
  type RunnerAdvance,
} from './countStats.ts';
import {
  battingSide,
  copySituation,
  createSide,
  currentBatter,
  fieldingSide,
  fillVacantPositions,
  type Game,
  type Move,
  nextHalfInning,
  type Play,
  type Situation,
  startHalfInning,
} from './situation.ts';

export function applyPitches(situation: Situation, pitchings: BaseballPitchingRecord[], count: CountStat = () => {}) {
  for (const { pitcher, result } of pitchings) {
    const ball = ballCodes.includes(result);
    if (ball) situation.ball++;
    if (strikeCodes.includes(result) || (foulCodes.includes(result) && situation.strike < 2)) situation.strike++;
    count('pitching', pitcher, '#P');
    count('pitching', pitcher, ball || result === HIT_BATTER ? 'TB' : 'TS');
  }
}

/** A tiebreaker's runners are charged to the pitcher of the half's first pitch, who may have come in for it. */
function chargeTiebreakerRunners(situation: Situation) {
  for (const charge of situation.charges.values()) charge.pitcher ||= fieldingSide(situation).field[1]!;
}

function recordOut(situation: Situation, count: CountStat) {
  situation.out++;
  const { field } = fieldingSide(situation);
  count('pitching', field[1]!, 'outs');
  for (const player of field.slice(1, 10)) count('fielding', player, 'outs');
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
  chargeTiebreakerRunners(situation);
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
  const { charges } = situation;
  if (plateAppearance) {
    // Who reaches base because another runner was put out, takes that runner's place.
    const replaced = result === battingCodes.fieldersChoice ? charges.get(outs[0]?.runner ?? 0) : undefined;
    charges.set(plateAppearance.batter, replaced ?? { pitcher, earned: result !== battingCodes.error });
  }
  for (const { origin } of advances) if (origin) situation.bases[origin as 1 | 2 | 3] = 0; // first, so that no arriving runner is erased
  let runsScored = 0;
  for (const { runner, to, result: reason } of advances) {
    if (to === 4) {
      runsScored++;
      const charge = charges.get(runner) ?? { pitcher, earned: true };
      count('batting', runner, 'R');
      count('pitching', charge.pitcher, 'R');
      const isEarned = charge.earned && result !== battingCodes.error && reason !== baserunningCodes.passedBall;
      if (isEarned) count('pitching', charge.pitcher, 'ER');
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
    const turn =
      currentBatter(side).player === batter
        ? side.batterIndex
        : side.order.findIndex(({ player }) => player === batter);
    // Latecomers are in today's order from the first turn on, so who comes next depends on who has batted.
    side.batterIndex = (turn + 1) % side.order.length;
    situation.ball = situation.strike = 0;
    countCatcher(count, catcher, plateAppearance.result, advances);
  }
  countFielding(count, play.fieldings);
}

/**
 * Pinch hitters and runners (types 1 and 2) take only the batting slot, other substitutes also the fielding position.
 * Type 5 swaps positions.
 */
function applySubstitution(situation: Situation, { substitution }: Move, top: Game['top'], count: CountStat) {
  if (!substitution) return;
  const { substitutionType: type = 4, out: outgoing = 0, in: incoming = 0, position = 0 } = substitution;
  if (substitution.pitchings?.length) chargeTiebreakerRunners(situation);
  applyPitches(situation, substitution.pitchings ?? [], count);
  const isTop = top.some(({ id }) => id === (outgoing || incoming));
  const { order, field, substitutedOut } = situation.sides[isTop ? 0 : 1];
  const oldPosition = outgoing ? field.indexOf(outgoing) : -1;
  if (type === 5) {
    if (oldPosition > 0) field[oldPosition] = incoming;
    field[position] = outgoing || incoming;
    return;
  }
  const battingSlot = order.find(({ player }) => player === outgoing);
  if (battingSlot) battingSlot.player = incoming;
  if (type <= 2 && oldPosition > 0) field[oldPosition] = 0;
  if (type > 2) field[oldPosition > 0 ? oldPosition : position] = incoming;
  const base = situation.bases.indexOf(outgoing);
  const charge = situation.charges.get(outgoing);
  if (base > 0) situation.bases[base as 1 | 2 | 3] = incoming;
  if (base > 0 && charge) situation.charges.set(incoming, charge);
  substitutedOut.add(outgoing);
}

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
    charges: new Map(),
    innings: [],
    sides: [createSide(top), createSide(bottom)],
  };
  startHalfInning(situation, tiebreaker);
  onSituation?.(situation);
  for (const move of moves) {
    const before = onMove && copySituation(situation);
    if (move.play) applyPlay(situation, move.play, count);
    else if (move.substitution) applySubstitution(situation, move, top, count);
    if (!move.play) situation.lastAtBat = undefined;
    if (move.endHalfInning || situation.out >= 3) nextHalfInning(situation, tiebreaker);
    fillVacantPositions(situation.sides[0], top);
    fillVacantPositions(situation.sides[1], bottom);
    onSituation?.(situation);
    if (before) onMove?.(move, situation, before);
  }
  return situation;
}
