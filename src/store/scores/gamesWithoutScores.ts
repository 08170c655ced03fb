import type { GamesWithoutScoresGroup } from '@/api/records';
import type { ReloadState } from '../kit/loads';
import { slice } from '../kit/slice';

interface GamesWithoutScores extends ReloadState<GamesWithoutScoresGroup[]> {
  limit: number;
  offset: number;
}
export const gamesWithoutScoresSlice = slice(
  'gamesWithoutScores',
  (): GamesWithoutScores => ({ loaded: false, refreshing: false, data: [], limit: 10, offset: 0 }),
  {},
);
