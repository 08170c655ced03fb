// Results and periods that another scorer has entered since a form was opened which is about to replace them.
import type { ScorePair, ScoreRecord } from '@/api/records';
import { periodListOf, sportFamily } from '@/sports/families';
import { countWins } from '@/sports/periods';
import { isSame } from '../kit/merge';
import type { RequestContext } from '../kit/requestContext';
import type { RootState } from '../kit/types';
import { withSum } from '../shared/keptRuns';
import { countPoints, isCountedHere } from './countedPoints';
import { isKnownResult } from './knownResults';
import { noteEntry, periodTarget, resultTarget } from './replacedEntries';
import { findReplaced, type ScoreForm } from './scoreForm';
import { countsIn, periodsText, type Result, textOfCounts } from './twoResults';

type Stored = Result & Partial<Pick<ScoreRecord, 'scores' | 'boxScores' | 'scoreViews' | 'latter'>>;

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

/** Whether somebody has typed this result: its innings or sets make another one. */
export const isTypedResult = (s: RootState, stored: Stored) =>
  !isSame(countsIn(stored), countsIn(resultOf(s, stored[periodListOf(s.currentTeam)] ?? [], stored.latter) ?? {}));

/**
 * A score form's innings or sets are about to replace the `stored` result, which may have been typed. Returns whether the
 * form's user has typed or seen it after saving the form, so that it is only an older save that is sent again.
 */
export function noteTypedResult(context: RequestContext, s: RootState, stored: Stored, own: Result) {
  const { opened } = s.scoreForm;
  const gameId = opened.gameId!;
  const [now, before] = [countsIn(stored), countsIn(opened)];
  const isSeen = isSame(now, before) || isKnownResult(s, gameId, stored);
  const isNewer = now.some(Boolean) && isTypedResult(s, stored) && !isSeen;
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
