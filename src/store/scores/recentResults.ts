// What the home feed shows of games: the one that ended last, and the result that was saved last.
import {
  GetRecentCreatedFinalScoreDocument,
  type GetRecentCreatedFinalScoreQuery,
  GetRecentGamesDocument,
  type GetRecentGamesQuery,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { UPDATE_RECORD, type UpdateRecordAction } from '../kit/rootActions';
import { withFields } from '../kit/rows';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { resultIn } from './scorePages';

/** What is on show stays there if it can't be loaded again. */
const refresh = { ...refreshActions, fail: 'REFRESH_FAIL' } as const;
/**
 * The flags both slices start with. Each slice adds its own empty `data`, a list or an object, so
 * that readers never meet null there.
 */
const idle = { loading: false, loaded: false, refreshing: false };

export type RecentEndGame = NonNullable<GetRecentGamesQuery['getRecentEndGames']>[number];
type RecentEndGames = ReloadState<RecentEndGame[]>;
const recentEndGames = slice(
  'recentEndGames',
  (): RecentEndGames => ({ ...idle, data: [] }),
  reloadReducers<RecentEndGames>(),
);

export { recentEndGames as recentEndGamesSlice };

/**
 * Shared by the first load and the refresh, so that both ask for the same thing and differ only in
 * the actions they dispatch.
 */
const lastGameRequest = {
  need: currentTeamId,
  // The limit of 1 asks for a single game, yet `data` stays a list. A null reply becomes an empty
  // one.
  send: async (s: RootState) =>
    (await request(GetRecentGamesDocument, { limit: 1 }, currentTeamId(s))).getRecentEndGames ?? [],
};
export const fetchRecentEndGames = (): Thunk => read(recentEndGames, { begin: 'LOAD', ...lastGameRequest });
export const refreshRecentEndGames = (): Thunk => read(recentEndGames, { ...refresh, ...lastGameRequest });

/** Empty while the team has no saved final score. */
export type RecentCreatedFinalScore = Partial<
  NonNullable<GetRecentCreatedFinalScoreQuery['getRecentCreatedFinalScore']>
>;
type LastFinalScore = ReloadState<RecentCreatedFinalScore>;
const recentCreatedFinalScore = slice(
  'recentCreatedFinalScore',
  (): LastFinalScore => ({ ...idle, data: {} }),
  {
    ...reloadReducers<LastFinalScore>(),
    // Carries a changed score record into the result on show without another request.
    UPDATE_RECORD(s, { keys, id, record }: UpdateRecordAction) {
      const { id: scoreId, finalScore } = s.data;
      // `id` is compared with the score's id, not the game's: with score 7 on show, an update of
      // score 8 leaves the state as it is. So does any update while `data` is still `{}`, or one
      // without a record.
      if (!keys.includes('score') || !record || !finalScore || id !== scoreId) return s;
      const news = withFields(finalScore, resultIn(record));
      // If `withFields` hands back the same object, the old state is kept. Otherwise only
      // `finalScore` is replaced, and the other fields of `data` stay.
      return news === finalScore ? s : set(s, { data: { ...s.data, finalScore: news } });
    },
  },
  { UPDATE_RECORD },
);

export { recentCreatedFinalScore as recentCreatedFinalScoreSlice };

const lastFinalScoreRequest = {
  need: currentTeamId,
  // A null reply becomes `{}`, because `UPDATE_RECORD` destructures `data` and would throw on
  // null.
  send: async (s: RootState) =>
    (await request(GetRecentCreatedFinalScoreDocument, {}, currentTeamId(s))).getRecentCreatedFinalScore ?? {},
};
export const fetchRecentCreatedFinalScore = (): Thunk =>
  read(recentCreatedFinalScore, { begin: 'LOAD', ...lastFinalScoreRequest });
export const refreshRecentCreatedFinalScore = (): Thunk =>
  read(recentCreatedFinalScore, { ...refresh, ...lastFinalScoreRequest });
