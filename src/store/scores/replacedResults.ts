// Results and periods that another scorer has entered since a form was opened which is about to replace them.
import type { ScorePair, ScoreRecord } from '@/api/records';
import { periodListOf, sportFamily } from '@/sports/families';
import { isSame } from '../kit/merge';
import type { RequestContext } from '../kit/requestContext';
import type { RootState } from '../kit/types';
import { hasRuns, hasSameResult, isSummed, type Runs, withSum } from '../shared/keptRuns';
import { noteEntry, periodTarget, resultTarget } from './replacedEntries';
import { findReplaced, type ScoreForm } from './scoreForm';
import { isCountedHere } from './sentEntries';
import { isKnownResult, periodsText, type Result, resultText } from './twoResults';

interface Results {
  stored: Result;
  own: Result;
  sent?: Result;
  isOthers: boolean;
}
export const noteResult = (context: RequestContext, target: string, { stored, own, sent = own, isOthers }: Results) =>
  noteEntry(context, target, {
    stored: resultText(stored),
    own: resultText(own),
    sent: resultText(sent),
    textIn: resultText,
    isOthers,
  });

/** In baseball, a score form's innings are about to replace the result, which may have been typed. */
export function noteTypedResult(context: RequestContext, s: RootState, stored: Runs, innings: readonly ScorePair[]) {
  if (!sportFamily(s.currentTeam).hasInnings) return;
  const { data, opened } = s.scoreForm;
  const gameId = data.gameId!;
  const isTyped = hasRuns(stored) && !isSummed(stored);
  // Its user may have typed it since.
  const isKnown = hasSameResult(stored, opened) || isKnownResult(context.getState(), gameId, stored);
  const own = withSum({ latter: data.latter, scores: [...innings] });
  noteResult(context, resultTarget(gameId), { stored, own, isOthers: isTyped && !isKnown });
}

/** The score form's periods are about to replace those that are stored. Returns the ones that another scorer has entered. */
export function notePeriods(
  context: RequestContext,
  s: RootState,
  stored: Partial<Pick<ScoreRecord, 'scores' | 'boxScores' | 'scoreViews'>>,
  own: readonly ScorePair[],
  form: ScoreForm = s.scoreForm,
) {
  const list = periodListOf(s.currentTeam);
  const [before, now] = [form.original[list], stored[list] ?? []];
  const sent = [...(form.sentPeriods ?? []), before];
  const others = findReplaced(form, now).filter((it) => !isCountedHere(context, stored, it, sent));
  for (let period = 1; period < Math.max(before.length, now.length, own.length); period++) {
    const textOf = (periods: readonly ScorePair[] = []) => periodsText(s, [{ period, pair: periods[period] }]);
    noteEntry(context, periodTarget(form.data.gameId!, period), {
      stored: textOf(now),
      own: textOf(own),
      textIn: (record) => textOf(record[list]),
      isOthers: others.some((it) => it.period === period),
      isConfirmed: isSame(now[period], before[period]),
    });
  }
  return others;
}
