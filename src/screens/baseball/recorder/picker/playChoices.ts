// What the scorer can choose after a pitch, page by page, with the rules for when each choice is offered.
import type { BaseballSituation } from '@/api/records';
import { locale, type TextKey } from '@/i18n/t';
import type { BallTypeName, BaseballPlayCode } from '@/store/baseball/recorder/playRules';
import { countRunners } from '@/store/baseball/recorder/situation';

/** What the choices depend on. */
export interface PickerSituation {
  /**
   * Strikes and outs as they stand before the play: a third strike is possible at `strike === 2`,
   * and two more outs fit while `out < 2`.
   */
  strike: number;
  out: number;
  runners: number;
  isOnFirst: boolean;
  isOnSecond: boolean;
  isOnThird: boolean;
  /**
   * Empty while no ball type is set. The rules made by `is` then match nothing.
   */
  ballType: BallTypeName | '';
}
/**
 * A base counts as taken when its player id isn't 0. The runner count comes from the same
 * situation, so it agrees with the three flags.
 */
export const toPickerSituation = (next: BaseballSituation, ballType: BallTypeName | ''): PickerSituation => ({
  strike: next.strike,
  out: next.out,
  runners: countRunners(next),
  isOnFirst: !!next.firstBase.id,
  isOnSecond: !!next.secondBase.id,
  isOnThird: !!next.thirdBase.id,
  ballType,
});

/**
 * A choice either records `play` or leads on through `opens`, which the type doesn't enforce. One
 * that opens a page needs a `label`, because `labelOf` would otherwise fall back to a play that
 * isn't there.
 */
export interface PlayChoice {
  /** The play to record; or the page that it leads to, or the ball type or kind of third strike that it sets first. */
  play?: BaseballPlayCode;
  opens?: PageName;
  ballType?: BallTypeName;
  thirdStrike?: 'swinging' | 'looking';
  /** One or two letters, as scorers write it. */
  badge?: string;
  /** Default: the text whose key is the play. */
  label?: TextKey;
  /** The batter or a runner is out. */
  isOut?: true;
  /**
   * Without a rule the choice is offered in every situation.
   */
  when?: (s: PickerSituation) => boolean;
}
interface Page {
  title: TextKey;
  /**
   * Sections and choices keep this order on the page. A section whose choices all fail their rules
   * is dropped by `possibleChoices`.
   */
  sections: readonly (readonly PlayChoice[])[];
  /** A foul counts as a pitch, and the next one is chosen on the first page. */
  leavesAfterFoul?: true;
}

const hasRunner = ({ runners }: PickerSituation) => runners > 0;
/**
 * The batter and one runner are enough for two outs, but there must be room for both: with one out
 * the second ends the half inning, with two outs there is no room.
 */
const isDoublePlayPossible = ({ runners, out }: PickerSituation) => runners > 0 && out < 2;
/**
 * Three outs in one play need none before it and, besides the batter, two runners.
 */
const isTriplePlayPossible = ({ runners, out }: PickerSituation) => runners > 1 && out === 0;
/**
 * The cast just satisfies `includes`; an empty ball type is in no list, so the rule fails.
 */
const is =
  (...types: BallTypeName[]) =>
  ({ ballType }: PickerSituation) =>
    types.includes(ballType as BallTypeName);
/**
 * All the rules must hold. `infieldFly`, for example, joins a test of the ball type with one of
 * the bases and outs, so a line drive fails it even with first and second taken.
 */
const both =
  (...rules: ((s: PickerSituation) => boolean)[]) =>
  (s: PickerSituation) =>
    rules.every((rule) => rule(s));

/** Japanese scorers look for the runner's out among the outs. It is recorded as a fielder's choice. */
const runnerOut: PlayChoice = {
  play: 'fieldersChoice',
  label: 'runnerOut',
  badge: 'RO',
  isOut: true,
  // The language is read each time the rule runs, not when the module loads, so the choice follows
  // a change of language.
  when: (s) => hasRunner(s) && locale.language === 'ja',
};
const foulBall: PlayChoice = { play: 'foulBall', badge: 'F' };
const single: PlayChoice = { play: 'single', badge: '1B' };
const double: PlayChoice = { play: 'double', badge: '2B' };
const triple: PlayChoice = { play: 'triple', badge: '3B' };
const insideHomeRun: PlayChoice = { play: 'inTheParkHomeRun', badge: 'HR' };
const fieldersChoice: PlayChoice = { play: 'fieldersChoice', badge: 'FC', when: hasRunner };
/**
 * The batter reaches base on a fielder's choice, so the outs must come from the runners. That is
 * one runner more than an ordinary double or triple play needs: with one runner and no outs
 * `doublePlay` is offered, but `fcDoublePlay` isn't.
 */
const multipleFieldersChoices: readonly PlayChoice[] = [
  { play: 'fcDoublePlay', badge: 'FC', when: ({ runners, out }) => runners > 1 && out < 2 },
  { play: 'fcTriplePlay', badge: 'FC', when: ({ runners, out }) => runners === 3 && out === 0 },
];
const error: PlayChoice = { play: 'error', badge: 'E' };
const interference: PlayChoice = { play: 'batInterference', badge: 'B', isOut: true };
/**
 * Shared by the two pages of batter's outs, so that both apply the same limits.
 */
const multipleOuts: readonly PlayChoice[] = [
  { play: 'doublePlay', badge: 'DP', isOut: true, when: isDoublePlayPossible },
  { play: 'triplePlay', badge: 'TP', isOut: true, when: isTriplePlayPossible },
];

/**
 * Returns a new object each time, so `groundBall` can spread it and add its own rule without
 * touching the other pages. The parameter exists because a bunt leads to a different page of outs.
 */
const batterOut = (opens: PageName): PlayChoice => ({ opens, label: 'batterOut', badge: 'BO', isOut: true });
/**
 * Fly balls, line drives and pop flies differ here in their title alone. They all lead to the same
 * `batterOut` page, which tells them apart by the ball type set on the page before. `errorSac`
 * follows the same limit as `sacFly`: a runner on third and fewer than two outs.
 */
const fly = (title: TextKey): Page => ({
  title,
  leavesAfterFoul: true,
  sections: [
    [batterOut('batterOut'), runnerOut],
    [
      single,
      double,
      triple,
      { play: 'homeRun', badge: 'HR' },
      insideHomeRun,
      fieldersChoice,
      ...multipleFieldersChoices,
      error,
      { play: 'errorSac', badge: 'E', when: ({ isOnThird, out }) => isOnThird && out < 2 },
      foulBall,
      { play: 'foulBallError', badge: 'F' },
      interference,
    ],
  ],
});
/**
 * Both kinds of third strike offer the same plays; the kind itself is set on the page before,
 * through `thirdStrike`. The outs of another runner need first base taken. Since `pitch` lets a
 * taken first base through to here just with two outs, they appear only then.
 */
const caughtThirdStrikeMissed = (title: TextKey): Page => ({
  title,
  sections: [
    [
      { play: 'd3sSafeOnFirstWp', label: 'safeOnFirstWp' },
      { play: 'd3sSafeOnFirstPb', label: 'safeOnFirstPb' },
      { play: 'd3sBatterOutAtFirstWp', label: 'batterOutAtFirstWp', isOut: true },
      { play: 'd3sBatterOutAtFirstPb', label: 'batterOutAtFirstPb', isOut: true },
      { play: 'd3sOtherRunnerOutWp', label: 'otherRunnerOutWp', isOut: true, when: ({ isOnFirst }) => isOnFirst },
      { play: 'd3sOtherRunnerOutPb', label: 'otherRunnerOutPb', isOut: true, when: ({ isOnFirst }) => isOnFirst },
    ],
  ],
});

/**
 * `pages` is a `Record` over these names, so a name added here without a page fails to compile.
 */
export type PageName =
  | 'pitch'
  | 'ballInPlay'
  | 'groundBall'
  | 'flyBall'
  | 'lineDrive'
  | 'popFly'
  | 'bunt'
  | 'batterOut'
  | 'buntBatterOut'
  | 'sacBuntSafe'
  | 'drop3rdStrike'
  | 'swinging'
  | 'looking';

/**
 * The way starts at `pitch` and follows `opens` until a choice has a `play`. A ball in play first
 * sets its type, because `batterOut` filters by it. On a grounder with a runner on first and one
 * out, `batterOut` takes the place of `outAt1st` and opens a page with `outAt1st` and
 * `doublePlay`. With the bases empty that page would hold `outAt1st` alone, so it is offered
 * directly.
 */
export const pages: Record<PageName, Page> = {
  pitch: {
    title: 'baseballSelectPlay',
    sections: [
      [
        { play: 'ball', badge: 'B' },
        { play: 'calledStrike', badge: 'S' },
        { play: 'swingMiss', badge: 'K' },
        {
          opens: 'drop3rdStrike',
          label: 'drop3rdStrike',
          badge: 'D3',
          // On a third strike that isn't caught, the batter may run if first base is empty or
          // there are two outs. With first taken, one out hides the choice and two outs bring it
          // back.
          when: ({ strike, isOnFirst, out }) => strike === 2 && (!isOnFirst || out === 2),
        },
        foulBall,
        { play: 'foulTipOut', badge: 'FT', isOut: true, when: ({ strike }) => strike === 2 },
      ],
      [{ opens: 'ballInPlay', label: 'ballInPlay', badge: 'B' }],
      [
        { play: 'hitByPitch', badge: 'P' },
        { play: 'intentionalBall', badge: 'IB' },
        { play: 'intentionalWalk', badge: 'IW' },
        { play: 'cInterference', badge: 'C' },
        { play: 'balk', badge: 'BK', when: hasRunner },
        { play: 'batterOutOther', badge: 'O', isOut: true },
      ],
    ],
  },
  ballInPlay: {
    title: 'baseballSelectBallType',
    sections: [
      [
        { opens: 'groundBall', ballType: 'groundBall', label: 'baseballGroundBall', badge: 'G' },
        { opens: 'flyBall', ballType: 'flyBall', label: 'flyBall', badge: 'F' },
        { opens: 'lineDrive', ballType: 'lineDrive', label: 'lineDrive', badge: 'L' },
        { opens: 'bunt', ballType: 'bunt', label: 'bunt', badge: 'B' },
        { opens: 'popFly', ballType: 'popFly', label: 'popFly', badge: 'PF' },
      ],
    ],
  },
  groundBall: {
    title: 'baseballGroundBall',
    leavesAfterFoul: true,
    sections: [
      [
        { play: 'outAt1st', badge: 'O', isOut: true, when: (s) => !isDoublePlayPossible(s) },
        { ...batterOut('batterOut'), when: isDoublePlayPossible },
        runnerOut,
      ],
      [
        single,
        double,
        triple,
        fieldersChoice,
        ...multipleFieldersChoices,
        error,
        foulBall,
        insideHomeRun,
        interference,
      ],
    ],
  },
  flyBall: fly('flyBall'),
  lineDrive: fly('lineDrive'),
  popFly: fly('popFly'),
  bunt: {
    title: 'bunt',
    sections: [
      [batterOut('buntBatterOut'), runnerOut],
      [
        { opens: 'sacBuntSafe', label: 'sacBuntSafe', when: isDoublePlayPossible },
        foulBall,
        single,
        fieldersChoice,
        error,
        interference,
        double,
        triple,
        { play: 'popFoulError', badge: 'E', when: ({ strike }) => strike < 2 },
        ...multipleFieldersChoices,
        insideHomeRun,
      ],
    ],
  },
  batterOut: {
    title: 'batterOut',
    sections: [
      [
        { play: 'outAt1st', badge: 'GO', isOut: true, when: is('groundBall') },
        { play: 'flyOut', badge: 'FO', isOut: true, when: is('flyBall') },
        { play: 'lineOut', badge: 'LO', isOut: true, when: is('lineDrive') },
        { play: 'popOut', badge: 'PO', isOut: true, when: is('popFly') },
        {
          play: 'infieldFly',
          badge: 'IF',
          isOut: true,
          when: both(is('flyBall', 'popFly'), (s) => s.isOnFirst && s.isOnSecond && s.out < 2),
        },
        {
          play: 'sacFly',
          badge: 'SF',
          isOut: true,
          when: both(is('flyBall', 'lineDrive', 'popFly'), (s) => s.isOnThird && s.out < 2),
        },
        { play: 'flyOutFoul', badge: 'FO', isOut: true, when: is('flyBall') },
        { play: 'lineOutFoul', badge: 'LO', isOut: true, when: is('lineDrive') },
        { play: 'popOutFoul', badge: 'PO', isOut: true, when: is('popFly') },
        ...multipleOuts,
      ],
    ],
  },
  buntBatterOut: {
    title: 'batterOut',
    sections: [
      [
        { play: 'outAt1stNoSac', badge: 'GO', isOut: true },
        { play: 'sacBunt', badge: 'SB', isOut: true, when: isDoublePlayPossible },
        { ...foulBall, isOut: true, when: ({ strike }) => strike === 2 },
        { play: 'popOut', badge: 'PO', isOut: true },
        ...multipleOuts,
      ],
    ],
  },
  sacBuntSafe: {
    title: 'sacBuntSafe',
    sections: [
      [
        { play: 'sacBuntSafeOnError', label: 'safeOnError', badge: 'E' },
        { play: 'sacBuntSafeOnFc', label: 'safeOnFc', badge: 'FC' },
      ],
    ],
  },
  drop3rdStrike: {
    title: 'drop3rdStrike',
    sections: [
      [
        { opens: 'swinging', thirdStrike: 'swinging', label: 'swinging', badge: 'K' },
        { opens: 'looking', thirdStrike: 'looking', label: 'looking', badge: 'L' },
      ],
    ],
  },
  swinging: caughtThirdStrikeMissed('swinging'),
  looking: caughtThirdStrikeMissed('looking'),
};

/**
 * The cast holds as long as each play without a label is also the key of a text. The compiler
 * doesn't check this.
 */
export const labelOf = ({ label, play }: PlayChoice) => label ?? (play as TextKey);

/** The page's sections with the choices that are possible now. */
export const possibleChoices = (page: PageName, situation: PickerSituation) =>
  pages[page].sections
    .map((section) => section.filter(({ when }) => !when || when(situation)))
    .filter((section) => section.length);
