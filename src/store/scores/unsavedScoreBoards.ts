import { slice } from '../kit/slice';
import type { GameMvpState } from './gameMvp';
import type { ScoreForm } from './scoreForm';

/**
 * By their games' ids, what was left unsaved on the scoreboards of new games. The keys `scoreForm` and `gameMvp` hold the
 * forms of one game at a time.
 */
type UnsavedScoreBoards = Record<number, { scoreForm?: ScoreForm; gameMvp?: GameMvpState } | undefined>;

export const unsavedScoreBoardsSlice = slice('unsavedScoreBoards', (): UnsavedScoreBoards => ({}), {});
