// When another team is saved as batting first, the server drops the game's runs. The score's editors keep them: the save
// puts them back. If it is cut off, the next attempt does so, with the `keptRuns` of its form, unless the game has runs
// again. Another scorer's 0–0 looks like dropped runs, so the message of the failed save names what "Retry" saves.
import { multipart } from '@/api/multipart';
import type { ScorePair, ScoreRecord } from '@/api/records';
import { put } from '@/api/rest';
import { isSame } from '../kit/merge';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath, getStoredScore } from './paths';

const totals = ['us', 'opponent', 'usRun', 'opponentRun'] as const;
/** What a score or its form says about the runs. The form of a result has no `scores`. */
export type Runs = Partial<Pick<ScoreRecord, 'id' | 'latter' | 'scores' | (typeof totals)[number]>>;

const hasTotals = (runs: Runs) => totals.some((total) => Number(runs[total]));
/** Those of a game without runs count too. A result that was entered without innings has one, or some that were added. */
const hasInnings = (runs: Runs) => {
  const innings = runs.scores?.slice(1) ?? [];
  return innings.some((inning) => inning.some(Boolean)) || (innings.length > 1 && !hasTotals(runs));
};
export const hasRuns = (runs: Runs) => hasTotals(runs) || hasInnings(runs);

/** The stored score, with these runs if it has none. */
export function withKeptRuns<Score extends Runs>(stored: Score, kept: Runs | undefined): Score {
  if (!kept || hasRuns(stored)) return stored;
  const fields = 'scores' in stored && hasInnings(kept) ? (['scores'] as const) : totals;
  const known = fields.filter((field) => field in kept && field in stored);
  return { ...stored, ...Object.fromEntries(known.map((field) => [field, kept[field]])) };
}

const readScore = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<ScoreRecord>(getStoredScore(s, gameId));

export const withHalvesSwapped = (innings: readonly ScorePair[]) =>
  innings.map(([top, bottom]): ScorePair => [bottom, top]);

/** The kept innings as they are to be stored. If a result is to stay, each team's innings go to the other half. */
const toInnings = ({ scores = [], latter }: Runs, stored: Runs, form: Runs) =>
  form.scores || stored.latter === latter ? scores : withHalvesSwapped(scores);

const hasResultOf = (stored: Runs, { usRun, opponentRun }: Runs) =>
  stored.usRun === Number(usRun) && stored.opponentRun === Number(opponentRun);

/** The result that counts unless another was entered. */
function sumOf({ scores = [], latter }: Runs): Runs {
  const [top, bottom] = [0, 1].map((half) => scores.slice(1).reduce((sum, inning) => sum + (inning[half] ?? 0), 0));
  return latter ? { usRun: bottom, opponentRun: top } : { usRun: top, opponentRun: bottom };
}

/** A save that was cut off may have stored the result without its innings, or the innings alone. */
function lacksRuns(stored: Runs, kept: Runs, form: Runs) {
  if (!hasRuns(stored)) return true;
  if (form.scores || !hasInnings(kept)) return false;
  if (!hasInnings(stored)) return hasResultOf(stored, form);
  const hasKeptInnings = isSame(stored.scores?.slice(1), toInnings(kept, stored, form).slice(1));
  return hasKeptInnings && hasResultOf(stored, sumOf(stored)) && !hasResultOf(stored, kept);
}

/** Reads the runs that are about to be dropped. If they are gone, those that an earlier attempt has `kept` count. */
export async function readRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs, kept?: Runs) {
  const stored = await readScore(s, readReply, gameId);
  return kept && lacksRuns(stored, kept, form) ? kept : stored;
}

/** Saves them again, unless another scorer has entered some meanwhile. */
export async function restoreRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs, kept: Runs) {
  const stored = await readScore(s, readReply, gameId);
  if (!stored.id || !lacksRuns(stored, kept, form)) return;
  const result = hasTotals(stored) && !hasInnings(stored) ? stored : kept;
  if (hasInnings(kept)) {
    const isAll = !!form.scores || hasResultOf(sumOf(kept), result);
    const sent = put(eventPath(s, '/boxScores', gameId), toInnings(kept, stored, form));
    await readReply.last<ScorePair[]>(sent, () => isAll);
    if (isAll) return;
  }
  const body = multipart({ id: stored.id, usRun: result.usRun, opponentRun: result.opponentRun });
  await readReply.last<ScoreRecord>(put(eventPath(s, `/scores/${stored.id}`, gameId), body));
}
