// Turns what the scorer taps into the records of a play. The server works out the situation after it.
import type {
  BaseballBaserunningRecord,
  BaseballPitchingRecord,
  BaseballPlayEntry,
  BaseballSituation,
} from '@/api/records';
import { BALL_TYPE, PITCHING_RESULT } from './codes';
import {
  createErrorFieldings,
  createFieldings,
  createFieldingsAfterFly,
  createFieldingsAfterHit,
  createFieldingsAfterOutAtFirst,
  createFieldingsOfOuts,
  type Fielding,
} from './fieldings';
import {
  type BallTypeName,
  type BaseballBaserunningReason,
  type BaseballPlayCode,
  certainRunning,
  countedPitches,
  droppedThirdStrikes,
  type FieldedPlay,
  finishedPlays,
  getFieldedPlay,
  runnerReasons,
} from './playRules';
import {
  answerMove,
  createMoves,
  hasAdvancedRunner,
  isOpen,
  isOut,
  openMoves,
  type RunnerAnswer,
  type RunnerMove,
  type RunnerOperation,
  toBaserunnings,
  toNextAnimation,
  toOperationMoves,
} from './runners';
import { withPitches } from './situation';

/** A point of the field, as fractions of its width. */
export interface FieldPoint {
  x: number;
  y: number;
}
interface Batting {
  batter: number;
  result: number;
  /** 0 for none. */
  ballType?: number;
  position?: number;
  /** Where a home run left the field: "7", "78", "8", "89" or "9". */
  location?: string;
}

/** What the recorder shows over the field. 'runners' is the animation of a play. */
export type RecorderLayer = 'fielding' | 'homeRun' | 'runners' | 'runnerOptions' | null;

/** The play that is being entered. */
export interface PlayEntry {
  play: BaseballPlayCode | BaseballBaserunningReason | '';
  ballType: BallTypeName | '';
  drop3rdStrikeType: 'swinging' | 'looking' | '';
  /** The at-bat's pitches that the server hasn't got yet. They stay if the play isn't finished or can't be sent. */
  pitchings: BaseballPitchingRecord[];
  /** Those that were taken back, in that order. A new pitch drops them. */
  undonePitchings: BaseballPitchingRecord[];
  /** The pitch of this play. */
  lastPitch?: BaseballPitchingRecord;
  battings: Batting[];
  fieldings: Fielding[];
  baserunnings: BaseballBaserunningRecord[];
  /** The fielders' positions in the order in which they had the ball. */
  fieldingList: number[];
  errorFielder: number | null;
  hitBallPosition: FieldPoint | null;
  baserunningsOperation: RunnerOperation | null;
  baserunningsAnime: RunnerMove[];
  /** The moves about which the scorer is asked. */
  baserunningsOption: RunnerMove[];
  /** Everything is known, so that the play can be sent. */
  played: boolean;
  /** What is shown once the play is sent, or at once if it isn't finished. */
  nextLayer: RecorderLayer;
}

const emptyPlay = {
  play: '',
  lastPitch: undefined,
  battings: [],
  fieldings: [],
  baserunnings: [],
  fieldingList: [],
  errorFielder: null,
  hitBallPosition: null,
  baserunningsOperation: null,
  baserunningsAnime: [],
  baserunningsOption: [],
  played: false,
  nextLayer: null,
} satisfies Partial<PlayEntry>;
export const initialEntry = (): PlayEntry => ({
  ...emptyPlay,
  ballType: '',
  drop3rdStrikeType: '',
  pitchings: [],
  undonePitchings: [],
});

/** Takes the play back. The pitches before it stay. */
export const withoutPlay = <E extends PlayEntry>(entry: E): E => ({ ...entry, ...emptyPlay });

const has = <T extends object>(table: T, key: string): key is Extract<keyof T, string> => Object.hasOwn(table, key);

function toBallType({ ballType }: PlayEntry, isPopUp?: boolean) {
  if (ballType === 'bunt') return isPopUp ? BALL_TYPE.buntPopFly : BALL_TYPE.buntGrounder;
  return ballType ? BALL_TYPE[ballType] : 0;
}

function finishPlay(
  entry: PlayEntry,
  next: BaseballSituation,
  name: keyof typeof finishedPlays,
  lastPitch?: BaseballPitchingRecord,
): PlayEntry {
  const { batting, running, isRunningRecorded } = { batting: undefined, ...finishedPlays[name] };
  const moves = createMoves(next, running);
  return {
    ...entry,
    lastPitch,
    battings: batting === undefined ? [] : [{ batter: next.batter.id, result: batting }],
    baserunnings: isRunningRecorded ? toBaserunnings(moves, name === 'batterOutOther') : [],
    baserunningsAnime: moves,
    played: true,
    nextLayer: 'runners',
  };
}

/** For a play that follows others than when it was entered. Where nobody has to be asked, its runners start from `next`. */
export function startFrom<Body extends Partial<BaseballPlayEntry>>(next: BaseballSituation, body: Body): Body {
  const running = certainRunning[body.battings?.[0]?.result ?? 0];
  return running ? { ...body, baserunnings: toBaserunnings(createMoves(next, running)) } : body;
}

/** A choice in the play picker. */
export function enterPlay(before: PlayEntry, next: BaseballSituation, play: BaseballPlayCode): PlayEntry {
  const entry = { ...withoutPlay(before), play };
  const toPitch = (result: number) => ({ pitcher: next.pitcher.id, result });

  if (has(countedPitches, play)) {
    const { pitch, ends } = countedPitches[play === 'foulBall' && entry.ballType === 'bunt' ? 'foulBunt' : play];
    const { ball, strike } = withPitches(next, entry.pitchings);
    if (ends && (ends === 'strikeOut' ? strike >= 2 : ball >= 3)) return finishPlay(entry, next, ends, toPitch(pitch));
    return { ...entry, pitchings: [...entry.pitchings, toPitch(pitch)], undonePitchings: [] };
  }
  if (has(finishedPlays, play)) {
    const { pitch } = { pitch: undefined, ...finishedPlays[play] };
    return finishPlay(entry, next, play, pitch && toPitch(pitch));
  }
  if (play === 'endHalfInning') return { ...entry, played: true };

  const rule = getFieldedPlay(play, entry.ballType);
  if (!rule) return before;
  const thirdStrike = entry.drop3rdStrikeType === 'looking' ? 'calledStrike' : 'swingingStrike';
  const result = has(droppedThirdStrikes, play) ? thirdStrike : 'ballPutIntoPlayByBatter';
  const withPitch = { ...entry, lastPitch: toPitch(PITCHING_RESULT[result]) };
  if (!rule.mode) return settlePlay(withPitch, next, rule);
  return { ...withPitch, nextLayer: rule.mode === 'homeRun' ? 'homeRun' : 'fielding' };
}

interface FieldingInput {
  fieldingList: number[];
  errorFielder?: number | null;
  hitBallPosition?: FieldPoint | null;
  location?: string;
}

/** The fielders of the play or of a runner's move, or a home run's direction. */
export function enterFielding(
  before: PlayEntry,
  next: BaseballSituation,
  { fieldingList, errorFielder = null, hitBallPosition = null, location }: FieldingInput,
): PlayEntry {
  const entry = { ...before, fieldingList, errorFielder, hitBallPosition };
  const { play, baserunningsOperation } = entry;
  if (baserunningsOperation && has(runnerReasons, play))
    return settleOperation(entry, next, baserunningsOperation, play);
  const rule = getFieldedPlay(play, entry.ballType);
  return rule ? settlePlay(entry, next, rule, location) : before;
}

function settlePlay(entry: PlayEntry, next: BaseballSituation, rule: FieldedPlay, location?: string): PlayEntry {
  const { fieldingList, play } = entry;
  const isBattedBall = !has(droppedThirdStrikes, play);
  const moves = rule.running ? createMoves(next, rule.running) : [];
  const asked = rule.asks ? openMoves(next, moves, rule) : moves;
  const isSettled = isComplete(next, asked);
  const batting: Batting = {
    batter: next.batter.id,
    result: rule.batting,
    ...(isBattedBall && { ballType: toBallType(entry, rule.isPopUp) }),
    ...(location ? { location } : { position: fieldingList[0] }),
  };
  return {
    ...entry,
    battings: [batting],
    fieldings: rule.fieldings
      ? createOwnFieldings(entry, next, rule)
      : isSettled
        ? addOuts(entry, next, rule, asked)
        : [],
    baserunnings: rule.asks ? toBaserunnings(asked, rule.isBatterRecorded) : [],
    baserunningsAnime: asked,
    baserunningsOption: rule.asks ? asked : [],
    played: isSettled,
    nextLayer: 'runners',
  };
}

/** Nobody is left to ask about, or the side is out. */
const isComplete = ({ out }: BaseballSituation, moves: readonly RunnerMove[]) =>
  !moves.some(isOpen) || out + moves.filter(isOut).length > 2;

function createOwnFieldings({ fieldingList, errorFielder }: PlayEntry, next: BaseballSituation, rule: FieldedPlay) {
  const { fieldings: kind, isBatterPutOut, isForceOut, mode } = rule;
  if (!kind) return [];
  if (kind === 'error')
    return createErrorFieldings(next, fieldingList, mode === 'foulError' ? (fieldingList[0] ?? null) : errorFielder);
  return createFieldings(kind, next, fieldingList, {
    runner: isBatterPutOut ? next.batter.id : undefined,
    isForced: isForceOut,
  });
}

function addOuts(
  { fieldingList, errorFielder, fieldings }: PlayEntry,
  next: BaseballSituation,
  { fieldingsByOuts }: FieldedPlay,
  moves: readonly RunnerMove[],
): Fielding[] {
  switch (fieldingsByOuts) {
    case 'outAtFirst':
      return createFieldingsAfterOutAtFirst(next, fieldingList, moves, fieldings);
    case 'afterFly':
      return createFieldingsAfterFly(next, fieldingList, moves, fieldings);
    case 'afterHit':
      return createFieldingsAfterHit(next, fieldingList, moves);
    case 'outs':
      return createFieldingsOfOuts(next, fieldingList, moves);
    case 'outsAndError':
      return createFieldingsOfOuts(next, fieldingList, moves, errorFielder);
    default:
      return fieldings;
  }
}

/** The scorer's answer about one runner. */
export function enterRunnerAnswer(
  entry: PlayEntry,
  next: BaseballSituation,
  answer: RunnerAnswer,
  answered: RunnerMove,
): PlayEntry {
  const rule = getFieldedPlay(entry.play, entry.ballType);
  if (!rule) return entry;
  const moves = answerMove(entry.play, entry.baserunningsOption, answered, answer);
  const baserunnings = toBaserunnings(moves, rule.isBatterRecorded);
  const isNoSacrifice = !hasAdvancedRunner(baserunnings) || baserunnings.some(({ safe }) => !safe);
  const result = (answer === 'back' && rule.battingIfBack) || (isNoSacrifice && rule.battingUnlessSacrifice);
  const played = isComplete(next, moves);
  return {
    ...entry,
    battings: result ? entry.battings.map((record) => ({ ...record, result })) : entry.battings,
    fieldings: played ? addOuts(entry, next, rule, moves) : entry.fieldings,
    baserunnings,
    baserunningsOption: moves,
    baserunningsAnime: toNextAnimation(moves, answered, answer),
    played,
    nextLayer: 'runners',
  };
}

/** Why the runner of `baserunningsOperation` moved or was out between pitches. */
export function enterRunnerReason(
  before: PlayEntry,
  next: BaseballSituation,
  reason: BaseballBaserunningReason,
): PlayEntry {
  const { baserunningsOperation } = before;
  const entry = { ...withoutPlay(before), play: reason, baserunningsOperation };
  const rule: { result?: number; mode?: string } = runnerReasons[reason];
  if (!baserunningsOperation || rule.result === undefined) return withoutPlay(before);
  return rule.mode ? { ...entry, nextLayer: 'fielding' } : settleOperation(entry, next, baserunningsOperation, reason);
}

function settleOperation(
  entry: PlayEntry,
  next: BaseballSituation,
  operation: RunnerOperation,
  reason: BaseballBaserunningReason,
): PlayEntry {
  const { result = 0, mode }: { result?: number; mode?: string } = runnerReasons[reason];
  const { runner, ...move } = operation;
  const { fieldingList } = entry;
  return {
    ...entry,
    fieldings:
      mode === 'runnerError'
        ? createErrorFieldings(next, fieldingList, fieldingList[0] ?? null)
        : createFieldings('outPlay', next, fieldingList, { runner: runner.id }),
    baserunnings: [{ runner: runner.id, ...move, result }],
    baserunningsAnime: toOperationMoves(next, operation),
    played: true,
    nextLayer: 'runners',
  };
}

const nullInt = (value = 0) => ({ Int64: Math.max(value, 0), Valid: value > 0 });

/** The play as it is sent, with the pitches of the at-bat. */
export const toPlayBody = (entry: PlayEntry): BaseballPlayEntry => ({
  battings: entry.battings.map(({ ballType, position, location = '', ...record }) => ({
    ...record,
    ballType: nullInt(ballType),
    position: nullInt(position),
    location: { String: location, Valid: !!location },
  })),
  pitchings: entry.lastPitch ? [...entry.pitchings, entry.lastPitch] : entry.pitchings,
  fieldings: entry.fieldings.map(({ position, outRunner, ...record }) => ({
    ...record,
    position: nullInt(position),
    outRunner: nullInt(outRunner),
  })),
  baserunnings: entry.baserunnings,
});
