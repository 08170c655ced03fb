// Recognises the play that two scorers have entered, or one scorer twice. Only the server gives plays their ids.

import type { BaseballLastPlay, BaseballPlay, BaseballPlayEntry, BaseballSituation } from '@/api/records';
import { isSame } from '../kit/merge';
import type { UnsentPlay } from './baseballPlaysState';
import { BATTING_RESULT } from './recorder/codes';
import { certainRunning } from './recorder/playRules';
import { getRunner, withPitches } from './recorder/situation';

/** What identifies a play. */
export type ComparedPlay = Pick<BaseballPlay, 'battings' | 'baserunnings' | 'endHalfInning'>;

/** Runners whose moves follow from the batter's result tell nothing more. They may have stolen a base before. */
export const toComparedPlay = ({ body, path }: Omit<UnsentPlay, 'before'>): ComparedPlay => ({
  battings: body.battings ?? [],
  baserunnings: certainRunning[body.battings?.[0]?.result ?? 0] ? [] : (body.baserunnings ?? []),
  endHalfInning: path !== 'plays',
});

/** After a foul error the at-bat goes on. */
const describeBatter = (batter: number, isFoul = false) => `${batter} ${isFoul ? 'fouls' : 'bats'}`;
const describeRunner = (runner: number, base: number) => (base ? `${runner} on ${base}` : describeBatter(runner));
/** The batter, and the runners who move, where they were before the play. */
const describeStart = ({ battings: [batting], baserunnings }: ComparedPlay) => [
  ...(batting ? [describeBatter(batting.batter, batting.result === BATTING_RESULT.errorOnFoulFlyBall)] : []),
  ...baserunnings.map(({ runner, origin }) => describeRunner(runner, origin)),
];

/** The same batter is up in both, or the same runner leaves the same base. */
function haveCommonStart(a: ComparedPlay, b: ComparedPlay) {
  const start = describeStart(b);
  return describeStart(a).some((it) => start.includes(it));
}
/**
 * Both end the same at-bat, or move the same runner between pitches. Only one of them can be true, whereas a runner can steal
 * a base and then be moved by the batter. Two ends of a half inning never count as the same: the next one may have been ended
 * too.
 */
export const isSameMoment = (a: ComparedPlay, b: ComparedPlay) =>
  !a.battings.length === !b.battings.length && haveCommonStart(a, b);

/** Whether the batter is up, and the runners are on the bases, from which the play starts. */
function canStartFrom(play: ComparedPlay, next: BaseballSituation) {
  const possible = [
    describeBatter(next.batter.id),
    describeBatter(next.batter.id, true),
    ...[1, 2, 3].map((base) => describeRunner(getRunner(next, base).id, base)),
  ];
  return describeStart(play).every((it) => possible.includes(it));
}

/** Whether somebody entered it who hadn't seen the play before it, after which the game stood at `next`. */
export const isOutdatedPlay = (play: ComparedPlay, previous: ComparedPlay, next: BaseballSituation) =>
  haveCommonStart(play, previous) && !canStartFrom(play, next);

/**
 * Whether a play that was entered `before` the `later` ones can be saved after them, as after a substitution or another
 * runner's steal.
 */
export function canFollow(
  play: ComparedPlay,
  later: ComparedPlay[],
  before: BaseballSituation,
  next: BaseballSituation,
) {
  if (before.inning !== next.inning || before.half !== next.half) return false;
  if (play.endHalfInning) return !later.some(({ battings }) => battings.length);
  return canStartFrom(play, next) && !later.some((other) => isSameMoment(other, play));
}
/** The pitches that were counted from `before` on, without those that the server has got with another play since. */
export function findUnsentPitches(
  { pitchings = [], battings }: Partial<BaseballPlayEntry>,
  before: BaseballSituation,
  next: BaseballSituation,
) {
  const isOnePitcher = pitchings.every(({ pitcher }) => pitcher === next.pitcher.id);
  if (isOnePitcher) return pitchings.slice(next.pitchCount - before.pitchCount);
  // A substitution takes the pitches along, but never the one that ends the at-bat.
  const most = pitchings.length - (battings?.length ? 1 : 0);
  const isSent = ({ ball, strike }: BaseballSituation) => ball === next.ball && strike === next.strike;
  let sent = most;
  while (sent >= 0 && !isSent(withPitches(before, pitchings.slice(0, sent)))) sent--;
  return pitchings.slice(sent < 0 ? most : sent); // the server's count stands if others were sent
}

/** The batter's result is the same, and so is what became of the runners of `entered`. */
const hasSameOutcome = (stored: ComparedPlay, entered: ComparedPlay) =>
  stored.battings[0]?.result === entered.battings[0]?.result &&
  entered.baserunnings.every((move) =>
    stored.baserunnings.some(
      ({ runner, origin, destination, safe }) =>
        runner === move.runner && origin === move.origin && destination === move.destination && safe === move.safe,
    ),
  );

/** None if `before` was undone. */
export function getLater(plays: BaseballPlay[], { current }: BaseballLastPlay) {
  const index = plays.findIndex(({ id }) => id === current.id);
  return index < 0 && current.id ? [] : plays.slice(index + 1);
}
export function hasPlay(plays: BaseballPlay[], entered: ComparedPlay) {
  const same = plays.find((play) => isSameMoment(play, entered));
  return !!same && hasSameOutcome(same, entered);
}
function includesPlay(later: BaseballPlay[], unsent: UnsentPlay) {
  const entered = toComparedPlay(unsent);
  return entered.endHalfInning ? later.some(({ endHalfInning }) => endHalfInning) : hasPlay(later, entered);
}
/** Whether the game's plays have one that was sent without a reply. */
export const hasArrived = (plays: BaseballPlay[], unsent: UnsentPlay) =>
  includesPlay(getLater(plays, unsent.before), unsent);
/** Whether it is the last of them. Substitutions may have followed. */
export function isLastPlay(plays: BaseballPlay[], unsent: UnsentPlay) {
  const later = getLater(plays, unsent.before).filter(({ substitutions }) => !substitutions);
  return includesPlay(later.slice(-1), unsent);
}
export const withEarlier = (unsent?: UnsentPlay) => (unsent ? [...(unsent.earlier ?? []), unsent] : []);
/** Whether failed plays that were undone or corrected since are among them. */
export const hasCancelled = (later: BaseballPlay[], cancelled: UnsentPlay[] = []) =>
  cancelled.some((it) => includesPlay(later, it));

/** Pitches before a steal come with the next play too. */
const describeEntry = ({ path, body }: UnsentPlay) => [path, body.battings?.length ? body : { ...body, pitchings: [] }];
/** The failed plays that `sent` takes the place of. */
export const findReplacedPlays = (failed: UnsentPlay[], sent?: UnsentPlay) =>
  failed.filter((it) => !withEarlier(sent).some((own) => isSame(describeEntry(own), describeEntry(it))));
