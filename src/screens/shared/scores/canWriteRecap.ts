import type { ScoreRecord } from '@/api/records';

/** A recap is saved with the score's totals, which would make the result of a game without a score 0–0. */
export const canWriteRecap = (score: Pick<ScoreRecord, 'new' | 'us' | 'opponent'>) =>
  !score.new || !!score.us || !!score.opponent;
