import type { ScoreListItem, SeasonScoreGroup, TournamentRecord } from '@/api/records';
import type { ReloadState } from '../kit/loads';
import { slice } from '../kit/slice';

interface TournamentScores extends ReloadState<SeasonScoreGroup[]> {
  limit: number;
  offset: number;
  scores: ScoreListItem[];
  selectedTournament?: TournamentRecord;
  selectedSeasonId?: number;
}
export const tournamentScoresSlice = slice(
  'tournamentScores',
  (): TournamentScores => ({ loaded: false, refreshing: false, limit: 10, offset: 0, scores: [], data: [] }),
  {
    CHANGE_LIKE_STATE: (s, { gameId, count, liked }: { gameId: number; count: number; liked: boolean }) => ({
      ...s,
      scores: s.scores.map((row) => (row.gameId === gameId ? { ...row, liked, likesCount: count } : row)),
    }),
  },
);

export const changeTournamentScoresLikeState = (gameId: number, count: number, liked: boolean) =>
  tournamentScoresSlice.CHANGE_LIKE_STATE({ gameId, count, liked });
