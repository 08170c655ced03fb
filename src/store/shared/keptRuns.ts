// When another team is saved as batting first, the server drops the game's runs. The score's editors keep them: the save
// puts them back. If it is cut off, the next attempt does so, with the `keptRuns` of its form.
import { multipart } from '@/api/multipart';
import type { ScorePair, ScoreRecord } from '@/api/records';
import { get, put } from '@/api/rest';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath } from './paths';

const totals = ['us', 'opponent', 'usRun', 'opponentRun'] as const;
/** What a score or its form says about the runs. The form of a result has no `scores`. */
export type Runs = Partial<Pick<ScoreRecord, 'latter' | 'scores' | (typeof totals)[number]>>;
/** `areDropped`: an attempt has found them gone. */
export type KeptRuns = Runs & { areDropped?: true };

const hasTotals = (runs: Runs) => totals.some((total) => Number(runs[total]));
/** Those of a game without runs count too. A result that was entered without innings has one, or some that were added. */
const hasInnings = (runs: Runs) => {
  const innings = runs.scores?.slice(1) ?? [];
  return innings.some((inning) => inning.some(Boolean)) || (innings.length > 1 && !hasTotals(runs));
};
export const hasRuns = (runs: Runs) => hasTotals(runs) || hasInnings(runs);
/** Another team has been saved as batting first since they were read. */
const wereDropped = (stored: Runs, kept: KeptRuns) => kept.areDropped || stored.latter === !kept.latter;

/** The stored score, with these runs if the server has dropped them since. */
export function withKeptRuns<Score extends Runs>(stored: Score, kept: KeptRuns | undefined): Score {
  if (!kept || hasRuns(stored) || !wereDropped(stored, kept)) return stored;
  const fields = 'scores' in stored && hasInnings(kept) ? (['scores'] as const) : totals;
  const known = fields.filter((field) => field in kept && field in stored);
  return { ...stored, ...Object.fromEntries(known.map((field) => [field, kept[field]])) };
}

const readScore = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<ScoreRecord>(get(eventPath(s, '/score?without_create_new=true', gameId)));

/** Without innings, the result's form may have stored its totals since they were dropped. */
const lacksRuns = (stored: Runs, kept: Runs, form: Runs) =>
  !hasRuns(stored) ||
  (!form.scores &&
    hasInnings(kept) &&
    !hasInnings(stored) &&
    (['usRun', 'opponentRun'] as const).every((total) => Number(form[total]) === stored[total]));

/** Reads the runs that are about to be dropped. If an earlier attempt has done that, those that it has `kept` count. */
export async function readRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs, kept: KeptRuns) {
  const stored: KeptRuns = await readScore(s, readReply, gameId);
  const areDropped = lacksRuns(stored, kept, form) && wereDropped(stored, kept);
  return areDropped ? { ...kept, areDropped } : stored;
}

/** Saves them again, unless another scorer has entered some meanwhile. */
export async function restoreRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs, kept: Runs) {
  const stored = await readScore(s, readReply, gameId);
  if (!stored.id || !lacksRuns(stored, kept, form)) return;
  const { usRun, opponentRun } = hasTotals(stored) ? stored : kept;
  if (hasInnings(kept)) {
    // A result is to stay, so each team's innings go to the other half.
    const isTurned = !form.scores && stored.latter !== kept.latter;
    const innings = isTurned ? kept.scores?.map(([top, bottom]): ScorePair => [bottom, top]) : kept.scores;
    const [top, bottom] = stored.latter ? [opponentRun, usRun] : [usRun, opponentRun];
    const isDone = ([total]: ScorePair[]) => !!form.scores || (total?.[0] === top && total?.[1] === bottom);
    if (isDone(await readReply.last<ScorePair[]>(put(eventPath(s, '/boxScores', gameId), innings), isDone))) return;
  }
  const body = multipart({ id: stored.id, usRun, opponentRun });
  await readReply.last<ScoreRecord>(put(eventPath(s, `/scores/${stored.id}`, gameId), body));
}
