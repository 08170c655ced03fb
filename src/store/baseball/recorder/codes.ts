// The codes of a play's records, as the server stores them.

export const BALL_TYPE = {
  groundBall: 1,
  lineDrive: 2,
  popFly: 3,
  flyBall: 4,
  buntGrounder: 5,
  buntPopFly: 6,
} as const;

/**
 * The numbers are stored, so existing ones have to keep their meaning. They don't form groups that
 * a range could test: the hits are 12 to 15 and 20, with errors and the fielder's choice in
 * between. `others` is 0 and thus falsy, so a missing result has to be told from it by comparing
 * with undefined.
 */
export const BATTING_RESULT = {
  others: 0,
  flyOut: 1,
  flyOutFoul: 2,
  groundOut: 3,
  sacrificeFly: 4,
  sacrificeHitBunt: 5,
  groundBallDoublePlay: 6,
  groundBallTriplePlay: 7,
  linedIntoDoublePlay: 8,
  linedIntoTriplePlay: 9,
  flyBallDoublePlay: 10,
  flyBallTriplePlay: 11,
  single: 12,
  double: 13,
  triple: 14,
  groundRuleDouble: 15,
  error: 16,
  catcherInterference: 17,
  fieldersChoice: 18,
  errorOnFoulFlyBall: 19,
  homeRun: 20,
  hitByPitch: 21,
  strikeOut: 22,
  walk: 23,
  intentionalWalk: 24,
  infieldFly: 25,
  batterInterference: 26,
} as const;

/** The recorder sends only these; the server knows more. */
export const PITCHING_RESULT = {
  ball: 1,
  calledStrike: 2,
  foul: 3,
  hitBatter: 4,
  intentionalBall: 5,
  foulBunt: 7,
  swingingStrike: 13,
  foulTip: 14,
  ballPutIntoPlayByBatter: 17,
} as const;

/**
 * A code means something only together with its table: an error is 3 here but 16 in
 * `BATTING_RESULT`, where 3 is a ground out.
 */
export const FIELDING_RESULT = { putout: 1, assist: 2, error: 3 } as const;

/** Why a runner moved or was out. */
export const BASERUNNING_RESULT = {
  others: 0,
  balk: 1,
  caughtStealing: 2,
  defensiveIndifference: 3,
  baseRunnerAdvance: 4,
  passedBall: 5,
  wildPitch: 6,
  pickedOffOfBase: 7,
  pickedOffOfBaseWithTheRunnerChargedWithACaughtStealing: 8,
  stolenBase: 9,
  droppedThirdStrikePassedBall: 10,
  droppedThirdStrikeWildPitch: 11,
  eventsMadeByTheBatterAtThePlate: 12,
  taggedUp: 13,
  caughtTaggingUp: 14,
  outOnAppeal: 15,
  onLastPlay: 16,
  runnerInterference: 17,
} as const;
