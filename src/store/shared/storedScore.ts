import { errors, getErrorMessage, isGone } from '@/api/errors';
import type { ScoreRecord } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath, getStoredScore } from './paths';

export const scoreDeleted = () => errors(404, t('label.scoreDeleted'));
const gameDeleted = () => errors(404, t('label.gameDeleted'));
export const isScoreDeleted = (error: unknown) => getErrorMessage(error) === scoreDeleted().message;
export const isGameDeleted = (error: unknown) => getErrorMessage(error) === gameDeleted().message;

/**
 * The game's score as the server has it. With the `id` of the score that was on show, this rejects if the server no longer
 * has it.
 */
export async function readStoredScore(s: RootState, readReply: ReadReply, gameId: number, id?: number) {
  const stored = await readReply<ScoreRecord>(getStoredScore(s, gameId)).catch((error) => {
    throw isGone(error) ? gameDeleted() : error;
  });
  if (id && stored.id !== id) throw scoreDeleted();
  return stored;
}

/** The same for a page that may show the score. Rejects if it was deleted, unless somebody has begun a new one since. */
export async function reloadStoredScore(s: RootState, readReply: ReadReply, gameId: number) {
  const stored = await readStoredScore(s, readReply, gameId);
  const shown = s.score.data;
  if (shown?.gameId === gameId && shown.id && !stored.id) throw scoreDeleted();
  return stored;
}

/** The stored score for a write, which only creates the score of a game that had none on show. */
export const readOrCreateScore = (s: RootState, readReply: ReadReply, gameId: number, id?: number) =>
  id ? readStoredScore(s, readReply, gameId, id) : readReply<ScoreRecord>(get(eventPath(s, '/score', gameId)));
