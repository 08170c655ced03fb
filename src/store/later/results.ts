/*
 * Reads the most recent match against an opponent and holds the initial state of the full score
 * list and the win-loss summary. Two fetches fill the same slice, one starting from an opponent's
 * id and the other from a game's id, so they share its flags and each replaces the other's result.
 * Both turn a missing match into undefined. The list and the summary have no-op fetches.
 */
import {
  GetOpponentMatchScoresDocument,
  type GetOpponentMatchScoresQuery,
  type GetOpponentMatchSummaryQuery,
  GetOpponentRecentMatchScoreByGameIdDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type LoadState, loadReducers, type RefreshState } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { noopActionCreator } from './noopActionCreator';

const idle = { loading: false, loaded: false, refreshing: false, refreshed: false };

// Results of earlier games against an opponent.

export type OpponentMatchScore = GetOpponentMatchScoresQuery['getOpponentMatchScores']['edges'][number]['node'];

/**
 * `data` is undefined both before a load and when there is no earlier match; `loaded` tells the
 * two apart.
 */
type LastMatch = LoadState<OpponentMatchScore | undefined>;
const recentMatch = slice(
  'opponentRecentMatchScore',
  (): LastMatch => ({ loading: false, loaded: false, data: undefined }),
  loadReducers<LastMatch>(),
);

export { recentMatch as opponentRecentMatchScoreSlice };
export const fetchOpponentRecentMatchScore = (opponentId: number): Thunk =>
  read(recentMatch, {
    begin: 'LOAD',
    need: currentTeamId,
    send: async (s) => {
      // One score is enough, so the page size is 1. There is no cursor to start from, and `before:
      // true` sets the paging direction, opposite to that of the team's match offers.
      const variables = { opponentId, pageParam: { cursor: null, before: true, size: 1 } };
      const { getOpponentMatchScores } = await request(GetOpponentMatchScoresDocument, variables, currentTeamId(s));
      // Without an earlier match `edges` is empty, so `edges[0]` is undefined and `?.` passes that
      // on as a normal result instead of throwing.
      return getOpponentMatchScores.edges[0]?.node;
    },
  });
export const fetchOpponentRecentMatchScoreByGameId = (gameId: number): Thunk =>
  read(recentMatch, {
    begin: 'LOAD',
    need: currentTeamId,
    send: async (s) => {
      const reply = await request(GetOpponentRecentMatchScoreByGameIdDocument, { gameId }, currentTeamId(s));
      // The reply may hold null, which the state's type doesn't allow. `??` turns it into
      // undefined, so both fetches report a missing match in the same way.
      return reply.getOpponentRecentMatchScoreByGameID ?? undefined;
    },
  });

/**
 * Every field has a value, so `hasNextPage` reads as false before the first page arrives and there
 * is no need to check for undefined.
 */
const emptyPageInfo = { endCursor: '', startCursor: '', hasNextPage: false, hasPreviousPage: false };
export const opponentMatchScoresSlice = slice(
  'opponentMatchScores',
  (): RefreshState<OpponentMatchScore[]> & { pageInfo: typeof emptyPageInfo } => ({
    ...idle,
    data: [],
    pageInfo: emptyPageInfo,
  }),
  {},
);
export const fetchOpponentMatchScores = noopActionCreator<[opponentId: number]>();

/**
 * Leaving out `__typename` lets the initial summary be written as plain totals.
 */
type Summary = Omit<GetOpponentMatchSummaryQuery['getOpponentMatchSummary'], '__typename'>;
/**
 * The totals start at zero, so a screen can show them before a load; only `loaded` tells these
 * zeros from a real record without games.
 */
export const opponentMatchSummarySlice = slice(
  'opponentMatchSummary',
  (): RefreshState<Summary> => ({
    ...idle,
    data: { opponentId: 0, totalDraws: 0, totalGames: 0, totalLosses: 0, totalWins: 0 },
  }),
  {},
);
export const fetchOpponentMatchSummary = noopActionCreator<[opponentId: number]>();
