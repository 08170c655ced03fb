import type { ScoreRecord, SeasonScoreGroup } from '@/api/records';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

export interface ScoresState extends ReloadState<SeasonScoreGroup[]> {
  aboutScoreModal: boolean;
  completeModalVisible?: boolean;
}
const initialScores = (): ScoresState => ({ loaded: false, refreshing: false, data: [], aboutScoreModal: false });
const scores = slice('scores', initialScores, {
  ...reloadReducers<ScoresState>(),
  SET_EMPTY_DATA: () => set(initialScores(), { loaded: true }),
  PATCH: (s, { gameId, fields }: { gameId: number; fields: object }) =>
    set(s, {
      data: s.data.map((group) => ({
        ...group,
        scores: group.scores.map((row) => (row.gameId === gameId ? { ...row, ...fields } : row)),
      })),
    }),
  CLEAR: initialScores,
});

export { scores as scoresSlice };
export const clearScores = () => scores.CLEAR();
export const setEmptyScoresData = () => scores.SET_EMPTY_DATA();
export const fetchScores = (): Thunk => read(scores, { begin: 'LOAD', ...teamRequest('scores') });
export const refreshScores = (): Thunk => read(scores, { ...refreshActions, ...teamRequest('scores') });

export const changeScoresLikeState = (gameId: number, count: number, liked: boolean) =>
  scores.PATCH({ gameId, fields: { likesCount: count, liked } });
export const changeReactionCountState = ({
  gameId,
  liked,
  likesCount,
  commentsCount,
  openCommentsCount,
}: ScoreRecord) => scores.PATCH({ gameId, fields: { liked, likesCount, commentsCount, openCommentsCount } });
