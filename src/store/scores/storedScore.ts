import { errors, getErrorMessage, isGone } from '@/api/errors';
import type { ScoreRecord } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath } from '../shared/paths';

export const scoreDeleted = () => errors(404, t('label.scoreDeleted'));
const gameDeleted = () => errors(404, t('label.gameDeleted'));
export const isScoreDeleted = (error: unknown) => getErrorMessage(error) === scoreDeleted().message;
export const isGameDeleted = (error: unknown) => getErrorMessage(error) === gameDeleted().message;

/**
 * The game's score as the server has it. A plain request for a score creates the one that is missing, which would bring
 * a deleted score back as 0–0. With the `id` of the score that was on show, this rejects if the server no longer has it.
 */
export async function readStoredScore(s: RootState, readReply: ReadReply, gameId: number, id?: number) {
  const reply = get(eventPath(s, '/score?without_create_new=true', gameId));
  const stored = await readReply<ScoreRecord>(reply).catch((error) => {
    throw isGone(error) ? gameDeleted() : error;
  });
  if (id && stored.id !== id) throw scoreDeleted();
  return stored;
}

/** The same for a page that holds a score. Somebody may have deleted it and entered a new one. */
export async function reloadStoredScore(s: RootState, readReply: ReadReply, gameId: number) {
  const stored = await readStoredScore(s, readReply, gameId);
  if (s.score.data?.id && !stored.id) throw scoreDeleted();
  return stored;
}

/** The same for a write, which only creates the score of a game that had none on show. */
export const readOrCreateScore = (s: RootState, readReply: ReadReply, gameId: number, id?: number) =>
  id ? readStoredScore(s, readReply, gameId, id) : readReply<ScoreRecord>(get(eventPath(s, '/score', gameId)));
