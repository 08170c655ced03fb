// When another team is saved as batting first, the server drops the game's runs. The score's editors keep them: the save
// puts them back, and if it is cut off, its form still has them as `keptRuns`.
import { multipart } from '@/api/multipart';
import type { ScorePair, ScoreRecord } from '@/api/records';
import { get, put } from '@/api/rest';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath } from './paths';

const totals = ['us', 'opponent', 'usRun', 'opponentRun'] as const;
/** What a score or its form says about the runs. The form of a result has no `scores`. */
export type Runs = Partial<Pick<ScoreRecord, 'latter' | 'scores' | (typeof totals)[number]>>;

const hasRunsByInning = ({ scores = [] }: Runs) => scores.slice(1).some((inning) => inning.some(Boolean));
const hasRuns = (runs: Runs) => totals.some((total) => runs[total]) || hasRunsByInning(runs);

/** The stored score, with these runs if the server has dropped them since. */
export function withKeptRuns<Score extends Runs>(stored: Score, runs: Runs | undefined): Score {
  if (!runs || stored.latter !== !runs.latter || hasRuns(stored)) return stored;
  const kept = hasRunsByInning(runs) ? (['scores'] as const) : totals.filter((total) => total in runs);
  return { ...stored, ...Object.fromEntries(kept.map((field) => [field, runs[field]])) };
}

const readScore = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<ScoreRecord>(get(eventPath(s, '/score?without_create_new=true', gameId)));

/** Reads the runs, if any, that are about to be dropped. If an earlier attempt has done that, those of the form count. */
export async function readRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs) {
  const runs: Runs = withKeptRuns(await readScore(s, readReply, gameId), form);
  if (!hasRuns(runs)) return undefined;
  if (form.scores) return runs;
  // The result is to stay, so each team's innings go to the other half.
  return { ...runs, scores: runs.scores?.map(([top, bottom]): ScorePair => [bottom, top]) };
}

/** Saves them again, unless another scorer has entered some meanwhile. */
export async function restoreRuns(s: RootState, readReply: ReadReply, gameId: number, runs: Runs) {
  const stored = await readScore(s, readReply, gameId);
  if (!stored.id || hasRuns(stored)) return;
  const { scores, usRun, opponentRun } = runs;
  await readReply.last<ScorePair[] | ScoreRecord>(
    hasRunsByInning(runs)
      ? put(eventPath(s, '/boxScores', gameId), scores)
      : put(eventPath(s, `/scores/${stored.id}`, gameId), multipart({ id: stored.id, usRun, opponentRun })),
  );
}
