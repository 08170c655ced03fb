import type { BaseballLastPlay, BaseballSituation, ScorePair } from '@/api/records';
import { withResult } from '../shared/keptRuns';
import type { LoadedScore } from './scoreSlice';

/** A recorded play, undo or redo. */
export interface RecordedPlay {
  /** The last play before it. */
  before: BaseballLastPlay;
  next: BaseballSituation;
}

const allRuns = ({ totalRunsUs, totalRunsOpponent }: BaseballSituation) => totalRunsUs + totalRunsOpponent;

/** With the runs that the recorder shows after a play. Those of a corrected scoreboard stay until it has loaded again. */
export function withRecordedRuns(data: LoadedScore, { before, next }: RecordedPlay): LoadedScore {
  const innings = before.current.id ? data.scores : []; // the first play replaces what was typed
  const shownRuns = innings.slice(1).reduce((sum, [top, bottom]) => sum + (top ?? 0) + (bottom ?? 0), 0);
  if (shownRuns > Math.max(allRuns(before.next), allRuns(next))) return data;
  const added = allRuns(next) - allRuns(before.next);
  const { inning, half } = added > 0 ? before.next : next; // the play may have ended the half inning
  const runs = added > 0 ? before.next.runs + added : next.runs;
  const count = Math.min(before.next.inning, next.inning) + 1; // an inning that has only begun would look like the last
  const scores = Array.from({ length: Math.max(innings.length, count) }, (_, i): ScorePair => {
    const [top, bottom] = innings[i] ?? [0, 0];
    if (i !== inning) return [top, bottom];
    return half ? [runs, bottom] : [top, runs];
  });
  const result = withResult({}, { usRun: next.totalRunsUs, opponentRun: next.totalRunsOpponent });
  return { ...data, ...result, scores, new: false };
}
