/*
 * Keeps the current team's scores as a list of seasons, each carrying its own rows, paging
 * position and error of a further page. The thunks hand their requests to `read` together with the
 * slice, whose reducers then change one season by its `seasonId` or go through the whole list. A
 * further page depends on the `offset` and `hasNextPage` that the pages before it have left in the
 * season. Loading the list again also asks for the further pages, so that a season doesn't shrink
 * back to its first one.
 */
import type { SeasonScoreGroup } from '@/api/records';
import { get } from '@/api/rest';
import { type Failed, type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { UPDATE_RECORD, type UpdateRecordAction } from '../kit/rootActions';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';
import {
  firstPages,
  type LikeChange,
  loadedPagesPath,
  PAGE_SIZE,
  type ScorePageReply,
  type ScorePages,
  scorePagePath,
  sendNextPage,
  withLikeChange,
  withNewerScore,
  withPage,
} from './scorePages';

export type PagedSeason = SeasonScoreGroup & ScorePages;

/** The current team's scores, by season. */
interface ScoresState extends ReloadState<PagedSeason[]> {
  /** The introduction to keeping a score is open. */
  aboutScoreModal: boolean;
}
const initial = (): ScoresState => ({ loaded: false, refreshing: false, data: [], aboutScoreModal: false });

interface OfSeason {
  seasonId: number;
}
function updateSeasons(s: ScoresState, update: (season: PagedSeason) => PagedSeason) {
  const data = s.data.map(update);
  // `map` makes a new array even if nothing has changed, so the seasons are compared by identity
  // and the old state is kept if all are the same. An update must therefore return the very object
  // it got when it changes nothing. An empty list also keeps the old state.
  return data.every((season, i) => season === s.data[i]) ? s : set(s, { data });
}
/**
 * A `seasonId` that isn't in the list changes nothing, so a page that arrives for a season that is
 * gone is dropped.
 */
const updateSeason = (s: ScoresState, { seasonId }: OfSeason, update: (season: PagedSeason) => PagedSeason) =>
  updateSeasons(s, (season) => (season.seasonId === seasonId ? update(season) : season));

const reducers = reloadReducers<ScoresState>();
const scores = slice(
  'scores',
  initial,
  {
    ...reducers,
    // A reply of null becomes an empty list. The paging fields are spread last, so they win over
    // fields of the same name in the group.
    LOAD_SUCCESS: (s, { data }: { data: SeasonScoreGroup[] | null }) =>
      reducers.LOAD_SUCCESS(s, { data: (data ?? []).map((season) => ({ ...season, ...firstPages(season.scores) })) }),
    LOAD_MORE: (s, a: OfSeason) => updateSeason(s, a, (season) => ({ ...season, moreError: undefined })),
    LOAD_MORE_SUCCESS: (s, a: OfSeason & ScorePageReply) => updateSeason(s, a, (season) => withPage(season, a)),
    // The rows and `offset` stay as they were, so the next attempt asks for the same page again.
    LOAD_MORE_FAIL: (s, a: OfSeason & Failed) => updateSeason(s, a, (season) => ({ ...season, moreError: a.error })),
    SET_ABOUT_SCORE_MODAL: (s, { visible }: { visible: boolean }) => set(s, { aboutScoreModal: visible }),
    SET_EMPTY_DATA: cancelsRequests(() => set(initial(), { loaded: true })),
    // A like names only its game, not a season, so every season is passed through.
    CHANGE_SCORES_LIKE_STATE: (s, a: LikeChange) => updateSeasons(s, (season) => withLikeChange(season, a)),
    UPDATE_RECORD: (s, a: UpdateRecordAction) => updateSeasons(s, (season) => withNewerScore(season, a)),
    CLEAR: initial,
  },
  { CHANGE_SCORES_LIKE_STATE: 'kolvne/scores/CHANGE_SCORES_LIKE_STATE', UPDATE_RECORD },
);

export { scores as scoresSlice };
export const clearScores = () => scores.CLEAR();
/**
 * Starts from the initial state, so this also closes the introduction.
 */
export const setEmptyScoresData = () => scores.SET_EMPTY_DATA();
export const setAboutScoreModalVisible = (visible: boolean) => scores.SET_ABOUT_SCORE_MODAL({ visible });
export const changeScoresLikeState = (gameId: number, count: number, liked: boolean) =>
  scores.CHANGE_SCORES_LIKE_STATE({ data: { gameId, liked, count } });

/** The first page of each season. To load the list again, also the further pages that it has. */
const seasonsRequest = {
  ...teamRequest('scores'),
  async sendAgain(s: RootState, readReply: ReadReply) {
    const groups = (await readReply<SeasonScoreGroup[] | null>(get(teamPath(s, 'scores')))) ?? [];
    // A season at offset 0 has only its first page, which the reply above already contains.
    const longSeasons = s.scores.data.filter(({ offset }) => offset > 0);
    // The seasons are requested side by side. If one request fails, the whole reload fails, and no
    // list with some seasons cut short is returned.
    const pages = await Promise.all(
      longSeasons.map(async (season) => {
        const path = loadedPagesPath(season.seasonId, 0, season);
        return (await readReply<SeasonScoreGroup[] | null>(get(teamPath(s, path))))?.[0]?.scores;
      }),
    );
    // `Promise.all` keeps the order of its input, so `pages[i]` belongs to `longSeasons[i]`.
    const rowsOf = new Map(longSeasons.map(({ seasonId }, i) => [seasonId, pages[i]]));
    // The new reply decides which seasons there are, so one that it lacks drops out even if its
    // pages were just loaded. A season without longer rows keeps its first page, but an empty
    // array counts as rows.
    return groups.map((group) => ({ ...group, scores: rowsOf.get(group.seasonId) ?? group.scores }));
  },
};
export const fetchScores = (): Thunk => read(scores, { begin: 'LOAD', ...seasonsRequest });
export const refreshScores = (): Thunk =>
  read(scores, { ...refreshActions, ...seasonsRequest, send: seasonsRequest.sendAgain });
export const fetchMoreScores =
  (seasonId: number): Thunk =>
  async (dispatch, getState) => {
    const season = getState().scores.data.find((it) => it.seasonId === seasonId);
    if (!season?.hasNextPage) return;
    // `offset` is where the last loaded page starts, so the next one starts `PAGE_SIZE` further
    // on. It goes along with `seasonId`, by which the reducers find the season.
    const offset = season.offset + PAGE_SIZE;
    await dispatch(
      read(scores, {
        begin: 'LOAD_MORE',
        with: { seasonId, offset },
        need: currentTeamId,
        send: sendNextPage(season.scores, offset, (...range) => scorePagePath(seasonId, 0, ...range)),
      }),
    );
  };
