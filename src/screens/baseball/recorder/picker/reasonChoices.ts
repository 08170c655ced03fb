// Why a runner moved, or was out, between pitches: which reasons fit the move and the play before it.
import type { BaseballLastPlay } from '@/api/records';
import {
  BASERUNNING_RESULT as BASERUNNING,
  BATTING_RESULT as BATTING,
  FIELDING_RESULT as FIELDING,
} from '@/store/baseball/recorder/codes';
import type { BaseballBaserunningReason } from '@/store/baseball/recorder/playRules';
import type { RunnerOperation } from '@/store/baseball/recorder/runners';
import { countRunners } from '@/store/baseball/recorder/situation';

/**
 * The move and the last play, reduced to plain facts so that the reason tables below need no
 * result codes. Exactly one of `isForward`, `isBack` and `isStay` is true, since all three compare
 * the same two bases.
 */
interface MoveFacts {
  origin: number;
  isForward: boolean;
  isBack: boolean;
  /** Stays on the base. */
  isStay: boolean;
  isToHome: boolean;
  hasRunners: boolean;
  /** One or two outs. */
  isOutBefore: boolean;
  /** The last play, by what the batter did. */
  wasGrounder: boolean;
  wasHit: boolean;
  wasFly: boolean;
  wasSacrificeFly: boolean;
  wasInPlay: boolean;
  wasFreePass: boolean;
  wasError: boolean;
  wasWildPitch: boolean;
  /**
   * Failed attempts count too: a runner caught tagging up or out on appeal sets this as well.
   */
  wasTagUp: boolean;
  wasPickoff: boolean;
  /** A pitch has got away since, or on the ball four itself. */
  canGetAway: boolean;
}

const { flyOut, flyOutFoul, flyBallDoublePlay, groundOut, groundBallDoublePlay, single, double, triple } = BATTING;
const { others, error, catcherInterference, homeRun, hitByPitch, strikeOut, walk, intentionalWalk } = BATTING;
/**
 * A ball in play is found by exclusion: a valid batting code above 0 that isn't listed here counts
 * as one. A new code for a play without a ball in play has to be added, or it would bring up the
 * reasons for throws.
 */
const notInPlay = [others, error, catcherInterference, homeRun, hitByPitch, strikeOut, walk, intentionalWalk] as const;

/**
 * `current` tells what happened in the last play, `next` the outs and bases after it. Whether the
 * runner is safe isn't read here: that picks the table in `possibleReasons`.
 */
export function getMoveFacts(
  { current, next }: BaseballLastPlay,
  { origin, destination }: RunnerOperation,
  hasPitches: boolean,
): MoveFacts {
  // The number of an invalid field must not pass for a code. The -1 put in its place also fails
  // the `batting > 0` test below.
  const codeOf = ({ Valid, Int64 }: { Valid: boolean; Int64: number }) => (Valid ? Int64 : -1);
  const batting = codeOf(current.battingResult);
  const running = codeOf(current.baserunningResult);
  const isBatting = (...codes: number[]) => codes.includes(batting);
  const isRunning = (...codes: number[]) => codes.includes(running);
  // Home comes in as destination 0. Read as 4 it lies beyond third, so a move from 3 to 0 is
  // forward; left at 0 it would look like a move back.
  const target = destination || 4;
  return {
    origin,
    isForward: target > origin,
    isBack: target < origin,
    isStay: target === origin,
    isToHome: target === 4,
    hasRunners: countRunners(next) > 0,
    isOutBefore: next.out === 1 || next.out === 2,
    wasGrounder: isBatting(groundOut, groundBallDoublePlay),
    wasHit: isBatting(single, double, triple),
    wasFly: isBatting(flyOut, flyOutFoul, flyBallDoublePlay),
    wasSacrificeFly: isBatting(BATTING.sacrificeFly),
    wasInPlay: batting > 0 && !isBatting(...notInPlay),
    wasFreePass: isBatting(hitByPitch, walk, intentionalWalk),
    wasError: isBatting(error) || codeOf(current.fieldingResult) === FIELDING.error,
    wasWildPitch: isRunning(BASERUNNING.wildPitch, BASERUNNING.passedBall),
    wasTagUp: isRunning(BASERUNNING.taggedUp, BASERUNNING.caughtTaggingUp, BASERUNNING.outOnAppeal),
    wasPickoff: isRunning(
      BASERUNNING.pickedOffOfBase,
      BASERUNNING.pickedOffOfBaseWithTheRunnerChargedWithACaughtStealing,
    ),
    canGetAway: hasPitches || isBatting(walk, intentionalWalk),
  };
}

interface ReasonChoice {
  reason: BaseballBaserunningReason;
  badge: string;
  when?: (m: MoveFacts) => boolean;
}

/**
 * Several reasons can fit one move, and they keep this order. A forward move always allows SB, a
 * move back DA and a stay AP, so the list is never empty. After an error, SE and DE take the place
 * of FE.
 */
const safe: readonly ReasonChoice[] = [
  { reason: 'stoleBase', badge: 'SB', when: (m) => m.isForward },
  { reason: 'defensiveIndifference', badge: 'DI', when: (m) => m.isForward && !m.isToHome },
  {
    reason: 'onLastPlay',
    badge: 'LP',
    // The limit on first base applies to grounders and hits alone. After a ground out, a move from
    // second to third passes and one from first to second doesn't; after a wild pitch, a tag-up or
    // a pickoff the origin doesn't matter.
    when: (m) =>
      m.isForward && ((m.origin !== 1 && (m.wasGrounder || m.wasHit)) || m.wasWildPitch || m.wasTagUp || m.wasPickoff),
  },
  { reason: 'taggedUp', badge: 'TP', when: (m) => m.isForward && (m.wasFly || m.wasSacrificeFly) },
  { reason: 'onThrow', badge: 'T', when: (m) => m.isForward && (m.wasInPlay || m.wasTagUp) },
  { reason: 'throwingError', badge: 'TE', when: (m) => m.isForward && (m.wasInPlay || m.wasFreePass) },
  { reason: 'passedBall', badge: 'PB', when: (m) => m.isForward && m.canGetAway },
  { reason: 'wildPitch', badge: 'WP', when: (m) => m.isForward && m.canGetAway },
  { reason: 'fieldingError', badge: 'FE', when: (m) => m.isForward && !m.wasError },
  { reason: 'onSameError', badge: 'SE', when: (m) => m.isForward && m.wasError },
  { reason: 'onDifferentError', badge: 'DE', when: (m) => m.isForward && m.wasError },
  {
    reason: 'fieldersChoice',
    badge: 'FC',
    // Not going back includes staying, so a runner who holds second after a grounder gets this
    // next to AP.
    when: (m) => !m.isBack && m.hasRunners && m.origin > 1 && m.wasGrounder,
  },
  { reason: 'didntAdvance', badge: 'DA', when: (m) => m.isBack },
  { reason: 'attemptedPickoff', badge: 'AP', when: (m) => m.isStay },
];

/**
 * The last three have no rule and are offered for every out. For a runner out on his base after a
 * fly, one out in the inning gives DT, PO and DO; with no outs or three, just PO is left of these.
 */
const out: readonly ReasonChoice[] = [
  { reason: 'caughtStealing', badge: 'CS', when: (m) => m.isForward },
  { reason: 'caughtTaggingUp', badge: 'CT', when: (m) => m.isForward && m.wasFly && m.isOutBefore },
  { reason: 'didntTagUp', badge: 'DT', when: (m) => m.isStay && (m.wasFly || m.wasTagUp) && m.isOutBefore },
  { reason: 'pickedOff', badge: 'PO', when: (m) => m.isStay },
  { reason: 'doubledOff', badge: 'DO', when: (m) => m.isStay && (m.wasFly || m.wasTagUp) && m.isOutBefore },
  { reason: 'outOnLastPlay', badge: 'LP', when: (m) => !m.wasFly && !m.wasFreePass },
  { reason: 'offensiveInterference', badge: 'OI' },
  { reason: 'outOnAppeal', badge: 'A' },
  { reason: 'others', badge: 'O' },
];

export const possibleReasons = (isSafe: boolean, facts: MoveFacts) =>
  (isSafe ? safe : out).filter(({ when }) => !when || when(facts));
