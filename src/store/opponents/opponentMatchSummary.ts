/*
 * Loads the totals of wins, draws and losses against one opponent for the current team. A first
 * load and a refresh send the same request and differ only in the actions they dispatch, so the
 * page can show them differently.
 */
import { GetOpponentMatchSummaryDocument, type GetOpponentMatchSummaryQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';

export type OpponentMatchSummaryRecord = Omit<GetOpponentMatchSummaryQuery['getOpponentMatchSummary'], '__typename'>;

/** The wins, draws and losses against one opponent. */
type State = ReloadState<OpponentMatchSummaryRecord>;
/**
 * The zeros are placeholders. Only `loaded` tells them from the totals of an opponent without
 * games.
 */
const initial = (): State => ({
  loading: false,
  loaded: false,
  refreshing: false,
  data: { opponentId: 0, totalDraws: 0, totalGames: 0, totalLosses: 0, totalWins: 0 },
});
const summary = slice('opponentMatchSummary', initial, reloadReducers<State>());

export { summary as opponentMatchSummarySlice };

/**
 * What both thunks share. `subject` names the opponent, since the slice has room for the summary
 * of just one.
 */
const summaryRequest = (opponentId: number) => ({
  subject: () => opponentId,
  need: currentTeamId,
  send: async (s: RootState) =>
    (await request(GetOpponentMatchSummaryDocument, { opponentId }, currentTeamId(s))).getOpponentMatchSummary,
});
export const fetchOpponentMatchSummary = (opponentId: number): Thunk =>
  read(summary, { begin: 'LOAD', ...summaryRequest(opponentId) });
export const refreshOpponentMatchSummary = (opponentId: number): Thunk =>
  read(summary, { ...refreshActions, ...summaryRequest(opponentId) });
