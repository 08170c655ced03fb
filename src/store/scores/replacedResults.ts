// Results and periods that another scorer has entered since a form was opened which is about to replace them.
import { multipart } from '@/api/multipart';
import type { FootballGoal, ScorePair, ScoreRecord } from '@/api/records';
import { put } from '@/api/rest';
import { periodListOf, sportFamily } from '@/sports/families';
import { countWins } from '@/sports/periods';
import { isSame } from '../kit/merge';
import type { RequestContext } from '../kit/requestContext';
import type { RootState } from '../kit/types';
import { withSum } from '../shared/keptRuns';
import { eventPath } from '../shared/paths';
import { countPoints, isCountedHere } from './countedPoints';
import { isKnownResult } from './knownResults';
import { noteEntry, periodTarget, resultTarget } from './replacedEntries';
import { findReplaced, type ScoreForm } from './scoreForm';
import { countsIn, periodsText, type Result, textOfCounts } from './twoResults';

type Stored = Result & Partial<Pick<ScoreRecord, 'scores' | 'boxScores' | 'scoreViews' | 'latter' | 'goals'>>;

interface Results {
  stored: Result;
  own: Result;
  /** Default: `own`. It may have been joined with the stored one. */
  sent?: Result;
  isOthers: boolean;
}
export const noteResult = (context: RequestContext, target: string, { stored, own, sent = own, isOthers }: Results) =>
  noteEntry(context, target, {
    stored: countsIn(stored),
    others: isOthers ? countsIn(stored) : undefined,
    own: countsIn(own),
    sent: countsIn(sent),
    countsIn,
    textOf: textOfCounts,
  });

/** The result that these innings or sets make. In other sports, periods don't replace one that was typed. */
export function resultOf(s: RootState, periods: readonly ScorePair[], latter?: boolean): Result | undefined {
  const { hasInnings, name } = sportFamily(s.currentTeam);
  if (hasInnings) return withSum({ latter, scores: [...periods] });
  const [us, opponent] = countWins(periods.slice(1)) as [number, number];
  return name === 'net' ? { us, opponent } : undefined;
}

/** The result that the goals of a football game make. */
function countGoals(goals: readonly FootballGoal[]): Result {
  const ours = goals.filter(({ opponentId, ownGoal }) => opponentId.Valid === ownGoal);
  return { us: ours.length, opponent: goals.length - ours.length };
}

/** Whether somebody has typed this result: its innings, sets or goals make another one. */
export function isTypedResult(s: RootState, stored: Stored) {
  const { goals, latter } = stored;
  const counted = goals ? countGoals(goals) : resultOf(s, stored[periodListOf(s.currentTeam)] ?? [], latter);
  return !isSame(countsIn(stored).slice(0, 2), countsIn(counted ?? {}));
}

/**
 * Whether somebody has typed the `stored` result after the user has saved something else from this state, for which the
 * game was `opened`. Only a result that they had not seen by then can be newer.
 */
export function isNewerResult(s: RootState, gameId: number, stored: Stored, opened: Result = {}) {
  const now = countsIn(stored);
  const isSeen = isSame(now, countsIn(opened)) || isKnownResult(s, gameId, stored);
  return now.some(Boolean) && isTypedResult(s, stored) && !isSeen;
}

/** Stores a result that was typed once more, after the server has replaced it. */
export function putResultBack(s: RootState, { id, gameId, ...record }: Omit<ScoreRecord, 'stats'>) {
  const [ours, theirs] = sportFamily(s.currentTeam).totals;
  return put(eventPath(s, `/scores/${id}`, gameId), multipart({ id, [ours]: record[ours], [theirs]: record[theirs] }));
}

/**
 * A score form's innings or sets are about to replace the `stored` result, which may have been typed. Returns whether the
 * form's user has typed or seen it after saving the form, so that it is only an older save that is sent again.
 */
export function noteTypedResult(context: RequestContext, s: RootState, stored: Stored, own: Result) {
  const { opened } = s.scoreForm;
  const gameId = opened.gameId!;
  const isNewer = isNewerResult(s, gameId, stored, opened);
  noteResult(context, resultTarget(gameId), { stored, own, isOthers: isNewer });
  return isNewer && isKnownResult(context.getState(), gameId, stored);
}

const toCounts = (pair: ScorePair = [0, 0]) => pair.map(Number);

/**
 * The score form's periods are about to replace those that are stored. `others` gets the ones that another scorer has entered:
 * what is found later may be joined with what was sent.
 */
export function notePeriods(
  context: RequestContext,
  s: RootState,
  stored: Stored,
  { own, form = s.scoreForm, others = [] }: { own: readonly ScorePair[]; form?: ScoreForm; others?: ScorePair[] },
) {
  const list = periodListOf(s.currentTeam);
  const [before, now] = [form.original[list], stored[list] ?? []];
  const known = { opened: form.opened, sent: [...(form.sentPeriods ?? []), before] };
  for (const it of findReplaced(form, now))
    if (!isCountedHere(context, stored, it, known)) others[it.period] ??= it.pair!;
  for (let period = 1; period < Math.max(before.length, now.length, own.length); period++) {
    const counted = countPoints(stored, period);
    noteEntry(context, periodTarget(form.data.gameId!, period), {
      stored: toCounts(now[period]),
      others: others[period] && toCounts(others[period]),
      own: toCounts(own[period]),
      sent: toCounts(own[period]).map((points, side) => Math.max(points, counted[side]!)), // the server keeps the larger
      countsIn: (record) => (!record.latter === !stored.latter ? toCounts(record[list]?.[period]) : []),
      textOf: ([us = 0, opponent = 0]) => periodsText(s, [{ period, pair: [us, opponent] }]),
      isConfirmed: isSame(others[period], form.confirmed?.[period]),
    });
  }
}
