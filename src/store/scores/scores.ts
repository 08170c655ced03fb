import type { ScoreListItem, SeasonScoreGroup } from '@/api/records';
import { type Failed, type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import {
  firstPage,
  type LikeChange,
  PAGE_SIZE,
  type ScorePageReply,
  type ScorePages,
  scorePagePath,
  withGameFields,
  withLikeChange,
  withPage,
} from './scorePages';

export type PagedSeason = SeasonScoreGroup & ScorePages;

/** The current team's scores, by season. */
interface ScoresState extends ReloadState<PagedSeason[]> {
  /** The introduction to keeping a score is open. */
  aboutScoreModal: boolean;
}
const initial = (): ScoresState => ({ loaded: false, refreshing: false, data: [], aboutScoreModal: false });

type ReactionCounts = Pick<ScoreListItem, 'gameId' | 'commentsCount' | 'openCommentsCount' | 'likesCount'>;
interface OfSeason {
  seasonId: number;
}
const updateSeason = (s: ScoresState, { seasonId }: OfSeason, update: (season: PagedSeason) => PagedSeason) =>
  set(s, { data: s.data.map((season) => (season.seasonId === seasonId ? update(season) : season)) });

const reducers = reloadReducers<ScoresState>();
const scores = slice(
  'scores',
  initial,
  {
    ...reducers,
    LOAD_SUCCESS: (s, { data }: { data: SeasonScoreGroup[] | null }) =>
      reducers.LOAD_SUCCESS(s, { data: (data ?? []).map((season) => ({ ...season, ...firstPage(season.scores) })) }),
    LOAD_MORE: (s, a: OfSeason) => updateSeason(s, a, (season) => ({ ...season, moreError: undefined })),
    LOAD_MORE_SUCCESS: (s, a: OfSeason & ScorePageReply) => updateSeason(s, a, (season) => withPage(season, a)),
    LOAD_MORE_FAIL: (s, a: OfSeason & Failed) => updateSeason(s, a, (season) => ({ ...season, moreError: a.error })),
    SET_ABOUT_SCORE_MODAL: (s, { visible }: { visible: boolean }) => set(s, { aboutScoreModal: visible }),
    SET_EMPTY_DATA: cancelsRequests(() => set(initial(), { loaded: true })),
    CHANGE_SCORES_LIKE_STATE: (s, a: LikeChange) => set(s, { data: s.data.map((season) => withLikeChange(season, a)) }),
    CHANGE_REACTION_COUNT_STATE: (s, { data }: { data: ReactionCounts }) => {
      const { gameId, commentsCount, openCommentsCount, likesCount } = data;
      const counts = { commentsCount, openCommentsCount, likesCount };
      return set(s, { data: s.data.map((season) => withGameFields(season, gameId, () => counts)) });
    },
    CLEAR: initial,
  },
  {
    CHANGE_SCORES_LIKE_STATE: 'kolvne/scores/CHANGE_SCORES_LIKE_STATE',
    CHANGE_REACTION_COUNT_STATE: 'kolvne/scores/CHANGE_REACTION_COUNT_STATE',
  },
);

export { scores as scoresSlice };
export const clearScores = () => scores.CLEAR();
export const setEmptyScoresData = () => scores.SET_EMPTY_DATA();
export const setAboutScoreModalVisible = (visible: boolean) => scores.SET_ABOUT_SCORE_MODAL({ visible });
export const changeScoresLikeState = (gameId: number, count: number, liked: boolean) =>
  scores.CHANGE_SCORES_LIKE_STATE({ data: { gameId, liked, count } });
export const changeReactionCountState = (data: ReactionCounts) => scores.CHANGE_REACTION_COUNT_STATE({ data });

export const fetchScores = (): Thunk => read(scores, { begin: 'LOAD', ...teamRequest('scores') });
export const refreshScores = (): Thunk => read(scores, { ...refreshActions, ...teamRequest('scores') });
export const fetchMoreScores =
  (seasonId: number): Thunk =>
  async (dispatch, getState) => {
    const { data, loading, refreshing } = getState().scores;
    const season = data.find((it) => it.seasonId === seasonId);
    if (!season?.hasNextPage || loading || refreshing) return;
    const offset = season.offset + PAGE_SIZE;
    await dispatch(
      read(scores, {
        begin: 'LOAD_MORE',
        with: { seasonId, offset },
        follows: 'LOAD_SUCCESS',
        ...teamRequest(scorePagePath(seasonId, 0, offset)),
      }),
    );
  };
