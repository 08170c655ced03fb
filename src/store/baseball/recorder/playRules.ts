// What each choice in the play picker means for the count, the batter, the runners and the fielders.
import { BATTING_RESULT as B, PITCHING_RESULT as P, BASERUNNING_RESULT as R } from './codes';
import type { FieldingKind } from './fieldings';

export type BallTypeName = 'groundBall' | 'flyBall' | 'lineDrive' | 'popFly' | 'bunt';

/** How batter and runners move, before the scorer is asked about anybody. */
export interface Running {
  /** The bases that everybody moves; beyond third is home. */
  advance: number;
  /** Only who is forced by the batter or by another runner moves. */
  onlyForced?: true;
  /** Only the runner on third moves. */
  onlyFromThird?: true;
  batter: 'safe' | 'out' | 'notRunning';
  /** Where the batter is out, if not after `advance` bases. */
  batterTo?: 0 | 1;
  /** A code of BASERUNNING_RESULT. */
  result: number;
}
const atPlate = R.eventsMadeByTheBatterAtThePlate;
const toFirst: Running = { advance: 1, onlyForced: true, batter: 'safe', result: atPlate };
const batterOut: Running = { advance: 0, batter: 'out', result: atPlate };
const everybodySafe = (advance: number, result: number = atPlate): Running => ({ advance, batter: 'safe', result });

/** How everybody moves after the batting results that leave nothing to ask or to choose. */
export const certainRunning: Partial<Record<number, Running>> = {
  [B.walk]: toFirst,
  [B.intentionalWalk]: toFirst,
  [B.hitByPitch]: toFirst,
  [B.catcherInterference]: toFirst,
  [B.homeRun]: everybodySafe(4),
};

/** Pitches that change the count. `ends`: what the fourth ball or third strike is, in `finishedPlays`. */
export const countedPitches = {
  ball: { pitch: P.ball, ends: 'walk' },
  intentionalBall: { pitch: P.intentionalBall, ends: 'intentionalWalk' },
  calledStrike: { pitch: P.calledStrike, ends: 'strikeOut' },
  swingMiss: { pitch: P.swingingStrike, ends: 'strikeOut' },
  foulBall: { pitch: P.foul, ends: undefined },
  foulBunt: { pitch: P.foulBunt, ends: 'strikeOut' },
} as const;

interface FinishedPlay {
  pitch?: number;
  /** Missing if the batter stays at bat. */
  batting?: number;
  running: Running;
  /** False: the runners' moves are shown, but not recorded. */
  isRunningRecorded: boolean;
}
/** Plays that need no fielders and no question. */
export const finishedPlays = {
  walk: { batting: B.walk, running: toFirst, isRunningRecorded: true },
  strikeOut: { batting: B.strikeOut, running: batterOut, isRunningRecorded: false },
  foulTipOut: { pitch: P.foulTip, batting: B.strikeOut, running: batterOut, isRunningRecorded: false },
  hitByPitch: { pitch: P.hitBatter, batting: B.hitByPitch, running: toFirst, isRunningRecorded: true },
  intentionalWalk: { batting: B.intentionalWalk, running: toFirst, isRunningRecorded: true },
  cInterference: {
    pitch: P.ballPutIntoPlayByBatter,
    batting: B.catcherInterference,
    running: toFirst,
    isRunningRecorded: true,
  },
  balk: { running: { advance: 1, batter: 'notRunning', result: R.balk }, isRunningRecorded: true },
  batterOutOther: {
    batting: B.others,
    running: { advance: 0, batter: 'out', result: R.others },
    isRunningRecorded: true,
  },
} satisfies Record<string, FinishedPlay>;

export interface FieldedPlay {
  /** What the scorer enters on the field. Missing on a dropped third strike that only the runners play on. */
  mode?: 'fielders' | 'hit' | 'error' | 'foulError' | 'homeRun';
  batting: number;
  /** Missing if nobody runs. */
  running?: Running;
  /**
   * Which runners the scorer is asked about: those who run home; also those who run to a base; or all of them, with
   * "Back" always among the answers for home. Missing if the moves are shown, but not recorded.
   */
  asks?: 'nobody' | 'home' | 'bases' | 'all';
  /** With exactly so many runners nobody is asked: these are out. */
  settled?: { runners: number; out: 'everybody' | 'runners' };
  /** The batter's own move is recorded too. */
  isBatterRecorded?: true;
  fieldings?: FieldingKind;
  /** The fielders' records name the batter as the one who is out. */
  isBatterPutOut?: true;
  isForceOut?: true;
  /** What the answers about the runners make of the fielders' records. */
  fieldingsByOuts?: 'outAtFirst' | 'outs' | 'outsAndError' | 'afterHit' | 'afterFly';
  /** A bunt is a pop fly rather than a grounder. */
  isPopUp?: true;
  /** The batting result if no runner advanced, or somebody was put out: it was no sacrifice. */
  battingUnlessSacrifice?: number;
  /** The batting result if the runner on third goes back. */
  battingIfBack?: number;
}

const groundOut: FieldedPlay = {
  mode: 'fielders',
  batting: B.groundOut,
  running: { advance: 1, onlyForced: true, batter: 'out', batterTo: 1, result: atPlate },
  asks: 'home',
  fieldings: 'outPlay',
  isBatterPutOut: true,
  isForceOut: true,
  fieldingsByOuts: 'outAtFirst',
};
const caught = (batting: number): FieldedPlay => ({
  mode: 'fielders',
  batting,
  running: batterOut,
  fieldings: 'flyOut',
  isBatterPutOut: true,
  isPopUp: true,
});
const hit = (batting: number, bases: number): FieldedPlay => ({
  mode: 'hit',
  batting,
  running: everybodySafe(bases),
  asks: 'home',
  fieldingsByOuts: 'afterHit',
});
const homeRun = { batting: B.homeRun, running: everybodySafe(4), asks: 'nobody' } as const;
const safeOnError: FieldedPlay = {
  mode: 'error',
  batting: B.error,
  running: everybodySafe(1),
  asks: 'home',
  isBatterRecorded: true,
  fieldings: 'error',
  fieldingsByOuts: 'outsAndError',
};
const foulError: FieldedPlay = { mode: 'foulError', batting: B.errorOnFoulFlyBall, fieldings: 'error' };
const fieldersChoice: FieldedPlay = {
  mode: 'fielders',
  batting: B.fieldersChoice,
  running: everybodySafe(1),
  asks: 'all',
  fieldingsByOuts: 'outs',
};
const multipleOuts = (runners: number, batting: number, advance: number, fieldings: FieldingKind): FieldedPlay => ({
  mode: 'fielders',
  batting,
  running: { advance, batter: 'out', result: atPlate },
  asks: 'all',
  settled: { runners, out: 'everybody' },
  fieldings,
});

/** The catcher didn't hold the third strike, so the batter ran. */
const droppedThirdStrike = (result: number) =>
  ({
    safeOnFirst: {
      batting: B.strikeOut,
      running: everybodySafe(1, result),
      asks: 'home',
      isBatterRecorded: true,
      fieldingsByOuts: 'outs',
    },
    batterOutAtFirst: {
      mode: 'fielders',
      batting: B.strikeOut,
      running: { advance: 0, batter: 'out', batterTo: 1, result },
      asks: 'nobody',
      isBatterRecorded: true,
      fieldings: 'outPlay',
      isBatterPutOut: true,
      isForceOut: true,
    },
    otherRunnerOut: {
      mode: 'fielders',
      batting: B.strikeOut,
      running: everybodySafe(1, result),
      asks: 'bases',
      settled: { runners: 1, out: 'runners' },
      isBatterRecorded: true,
      fieldingsByOuts: 'outs',
    },
  }) as const satisfies Record<string, FieldedPlay>;
const onWildPitch = droppedThirdStrike(R.droppedThirdStrikeWildPitch);
const onPassedBall = droppedThirdStrike(R.droppedThirdStrikePassedBall);

/** Plays on a third strike: it is their pitch, and they have no batted ball. */
export const droppedThirdStrikes = {
  d3sSafeOnFirstWp: onWildPitch.safeOnFirst,
  d3sSafeOnFirstPb: onPassedBall.safeOnFirst,
  d3sBatterOutAtFirstWp: onWildPitch.batterOutAtFirst,
  d3sBatterOutAtFirstPb: onPassedBall.batterOutAtFirst,
  d3sOtherRunnerOutWp: onWildPitch.otherRunnerOut,
  d3sOtherRunnerOutPb: onPassedBall.otherRunnerOut,
} satisfies Record<string, FieldedPlay>;

const multipleOutsByBall = (
  runners: number,
  [ground, fly, line]: readonly [number, number, number],
  grounder: FieldingKind,
  flyBall: FieldingKind,
): Record<BallTypeName, FieldedPlay> => ({
  groundBall: multipleOuts(runners, ground, 1, grounder),
  bunt: multipleOuts(runners, ground, 0, grounder),
  flyBall: multipleOuts(runners, fly, 0, flyBall),
  popFly: multipleOuts(runners, fly, 0, flyBall),
  lineDrive: multipleOuts(runners, line, 0, flyBall),
});

/** Batted balls, some by the type of the ball. */
const battedBalls = {
  outAt1st: groundOut,
  outAt1stNoSac: groundOut,
  flyOut: caught(B.flyOut),
  lineOut: caught(B.flyOut),
  popOut: caught(B.flyOut),
  flyOutFoul: caught(B.flyOutFoul),
  lineOutFoul: caught(B.flyOutFoul),
  popOutFoul: caught(B.flyOutFoul),
  infieldFly: caught(B.infieldFly),
  sacFly: {
    mode: 'fielders',
    batting: B.sacrificeFly,
    running: { advance: 1, onlyFromThird: true, batter: 'out', batterTo: 0, result: atPlate },
    asks: 'home',
    fieldings: 'flyOut',
    isBatterPutOut: true,
    fieldingsByOuts: 'afterFly',
    battingIfBack: B.flyOut,
  },
  sacBunt: {
    mode: 'fielders',
    batting: B.sacrificeHitBunt,
    running: { advance: 1, batter: 'out', result: atPlate },
    asks: 'home',
    fieldings: 'outPlay',
    isBatterPutOut: true,
    isForceOut: true,
    fieldingsByOuts: 'outs',
    battingUnlessSacrifice: B.groundOut,
  },
  sacBuntSafeOnFc: {
    mode: 'fielders',
    batting: B.sacrificeHitBunt,
    running: everybodySafe(1),
    asks: 'home',
    isBatterRecorded: true,
    fieldingsByOuts: 'outs',
    battingUnlessSacrifice: B.fieldersChoice,
  },
  sacBuntSafeOnError: { ...safeOnError, batting: B.sacrificeHitBunt, battingUnlessSacrifice: B.error },
  error: safeOnError,
  errorSac: { ...safeOnError, batting: B.sacrificeFly, battingUnlessSacrifice: B.error },
  foulBallError: foulError,
  popFoulError: { ...foulError, isPopUp: true },
  batInterference: {
    mode: 'fielders',
    batting: B.batterInterference,
    running: batterOut,
    fieldings: 'outPlay',
    isBatterPutOut: true,
  },
  single: hit(B.single, 1),
  double: hit(B.double, 2),
  triple: hit(B.triple, 3),
  inTheParkHomeRun: { ...homeRun, mode: 'hit' },
  homeRun: { ...homeRun, mode: 'homeRun' },
  fieldersChoice,
  fcDoublePlay: { ...fieldersChoice, settled: { runners: 2, out: 'runners' } },
  fcTriplePlay: { ...fieldersChoice, asks: 'home', settled: { runners: 3, out: 'runners' } },
  doublePlay: multipleOutsByBall(
    1,
    [B.groundBallDoublePlay, B.flyBallDoublePlay, B.linedIntoDoublePlay],
    'doublePlay',
    'flyDoublePlay',
  ),
  triplePlay: multipleOutsByBall(
    2,
    [B.groundBallTriplePlay, B.flyBallTriplePlay, B.linedIntoTriplePlay],
    'triplePlay',
    'flyTriplePlay',
  ),
} satisfies Record<string, FieldedPlay | Record<BallTypeName, FieldedPlay>>;

export type BaseballPlayCode =
  | Exclude<keyof typeof countedPitches, 'foulBunt'>
  | Exclude<keyof typeof finishedPlays, 'walk' | 'strikeOut'>
  | keyof typeof droppedThirdStrikes
  | keyof typeof battedBalls
  | 'endHalfInning';

/** The rule of a play that needs fielders or answers about runners. */
export function getFieldedPlay(play: string, ballType: BallTypeName | ''): FieldedPlay | undefined {
  const rules: Partial<Record<string, FieldedPlay | Record<BallTypeName, FieldedPlay>>> = {
    ...battedBalls,
    ...droppedThirdStrikes,
  };
  const rule = rules[play];
  return rule && 'groundBall' in rule ? rule[ballType || 'groundBall'] : rule;
}

/**
 * Why a runner moved, or was out, between pitches: the code of the record, and what is entered on the field first. An
 * attempted pickoff records nothing.
 */
export const runnerReasons = {
  stoleBase: { result: R.stolenBase },
  defensiveIndifference: { result: R.defensiveIndifference },
  onLastPlay: { result: R.onLastPlay },
  onThrow: { result: R.onLastPlay },
  onSameError: { result: R.onLastPlay },
  fieldersChoice: { result: R.onLastPlay },
  didntAdvance: { result: R.onLastPlay },
  taggedUp: { result: R.taggedUp },
  passedBall: { result: R.passedBall },
  wildPitch: { result: R.wildPitch },
  others: { result: R.others },
  throwingError: { result: R.others, mode: 'runnerError' },
  fieldingError: { result: R.others, mode: 'runnerError' },
  onDifferentError: { result: R.others, mode: 'runnerError' },
  caughtStealing: { result: R.caughtStealing, mode: 'fielders' },
  caughtTaggingUp: { result: R.caughtTaggingUp, mode: 'fielders' },
  didntTagUp: { result: R.outOnAppeal, mode: 'fielders' },
  pickedOff: { result: R.pickedOffOfBase, mode: 'fielders' },
  doubledOff: { result: R.onLastPlay, mode: 'fielders' },
  outOnLastPlay: { result: R.onLastPlay, mode: 'fielders' },
  offensiveInterference: { result: R.runnerInterference, mode: 'fielders' },
  outOnAppeal: { result: R.outOnAppeal, mode: 'fielders' },
  attemptedPickoff: {},
} as const satisfies Record<string, { result?: number; mode?: 'fielders' | 'runnerError' }>;
export type BaseballBaserunningReason = keyof typeof runnerReasons;
