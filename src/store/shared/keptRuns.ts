// When another team is saved as batting first, the server drops the game's runs. The score's editors keep them, and the save
// puts them back as if they had never been gone: what another scorer has entered meanwhile counts, and they fill the rest.
// If it is cut off, the next attempt does so, with the `keptRuns` of its form. Another scorer's 0–0 looks like dropped runs,
// so the message of the failed save names what "Retry" saves.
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

/** Returns the runs as a save of who bats first has found them, for what the same form saves after it. */
export type RunsBefore = () => Runs | undefined;

const inningsOf = ({ scores }: Runs) => scores?.slice(1) ?? []; // the first pair is the total
const hasTotals = (runs: Runs) => totals.some((total) => Number(runs[total]));
const hasScoringInnings = (runs: Runs) => inningsOf(runs).some((inning) => inning.some(Boolean));
export const hasRuns = (runs: Runs) => hasTotals(runs) || hasScoringInnings(runs);
/** Those of a game without runs count too. A result that was entered without innings has one, or some that were added. */
const hasInnings = (runs: Runs) => hasScoringInnings(runs) || (inningsOf(runs).length > 1 && !hasTotals(runs));
/** Whether there is anything that the server could drop. */
export const isScored = (runs: Runs) => hasRuns(runs) || hasInnings(runs);

/** The stored score, with these runs if it has none. */
export function withKeptRuns<Score extends Runs>(stored: Score, kept: Runs | undefined): Score {
  if (!kept || hasRuns(stored)) return stored;
  const known = ([...totals, 'scores'] as const).filter((field) => field in kept && field in stored);
  return { ...stored, ...Object.fromEntries(known.map((field) => [field, kept[field]])) };
}

const readScore = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<ScoreRecord>(getStoredScore(s, gameId));

export const withHalvesSwapped = (innings: readonly ScorePair[]) =>
  innings.map(([top, bottom]): ScorePair => [bottom, top]);

export const hasSameResult = (a: Runs, b: Runs) =>
  Number(a.usRun) === Number(b.usRun) && Number(a.opponentRun) === Number(b.opponentRun);

export function withResult(runs: Runs, { usRun, opponentRun }: Runs): Runs {
  const [us, opponent] = [Number(usRun), Number(opponentRun)];
  return { ...runs, us, opponent, usRun: us, opponentRun: opponent };
}
/** With the result that counts unless another was entered. */
export function withSum(runs: Runs): Runs {
  const [top = 0, bottom = 0] = [0, 1].map((half) => inningsOf(runs).reduce((sum, it) => sum + (it[half] ?? 0), 0));
  return withResult(runs, runs.latter ? { usRun: bottom, opponentRun: top } : { usRun: top, opponentRun: bottom });
}
const isSummed = (runs: Runs) => hasInnings(runs) && hasSameResult(runs, withSum(runs));

/** The same with this team batting first. A scoreboard's innings stay in their halves, and a result with its teams. */
function withLatter(runs: Runs, latter: boolean | undefined, form: Runs): Runs {
  if (!runs.latter === !latter) return runs;
  const turned = { ...runs, latter, scores: form.scores ? runs.scores : withHalvesSwapped(runs.scores ?? []) };
  return isSummed(runs) ? withSum(turned) : turned;
}

/** What another scorer has entered since the runs were dropped, over the kept ones. */
function joinRuns(stored: Runs, kept: Runs, form: Runs): Runs {
  const before = withLatter(kept, stored.latter, form);
  const [now = [], then = []] = [stored.scores, before.scores];
  const runsOf = (i: number, half: 0 | 1) => now[i]?.[half] || (then[i]?.[half] ?? 0);
  const length = Math.max(now.length, then.length);
  const scores = Array.from({ length }, (_, i): ScorePair => [runsOf(i, 0), runsOf(i, 1)]);
  if (!hasRuns(stored)) return { ...before, scores }; // innings that were only added replace nothing
  if (before === kept || !hasInnings(before)) return stored; // not dropped, or a result that another one has replaced
  const joined = { ...stored, scores };
  if (!isSummed(stored)) return joined;
  // A save that was cut off may have stored the innings without their result.
  return isSame(inningsOf(joined), inningsOf(before)) ? before : withSum(joined);
}

/** Reads the runs that are about to be dropped. If they are gone, those that an earlier attempt has `kept` count. */
export async function readRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs, kept?: Runs) {
  const stored = await readScore(s, readReply, gameId);
  return kept ? withLatter(joinRuns(stored, kept, form), kept.latter, form) : stored;
}

/** Saves them again. Resolves with the runs that the game has then. */
export async function restoreRuns(s: RootState, readReply: ReadReply, gameId: number, form: Runs, kept: Runs) {
  const stored = await readScore(s, readReply, gameId);
  const runs = joinRuns(stored, kept, form);
  if (!stored.id) return stored;
  const lacksInnings = hasInnings(runs) && !isSame(inningsOf(runs), inningsOf(stored));
  if (lacksInnings)
    await readReply.last<ScorePair[]>(put(eventPath(s, '/boxScores', gameId), runs.scores), () => isSummed(runs));
  if (lacksInnings ? !isSummed(runs) : !hasSameResult(runs, stored)) {
    const body = multipart({ id: stored.id, usRun: runs.usRun, opponentRun: runs.opponentRun });
    await readReply.last<ScoreRecord>(put(eventPath(s, `/scores/${stored.id}`, gameId), body));
  }
  return runs;
}

/** Whether another scorer has entered them: neither those `before` the save nor the form's. */
export const areOthers = (runs: Runs, before: Runs, form: Runs) =>
  !hasSameResult(runs, withLatter(before, runs.latter, form)) &&
  !hasSameResult(runs, form.scores ? withSum({ ...form, latter: runs.latter }) : form);
