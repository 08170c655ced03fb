import { GetOpponentMatchScoresDocument, type GetOpponentMatchScoresQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, cursorReducers, type PageReply, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';

export type OpponentMatchScore = GetOpponentMatchScoresQuery['getOpponentMatchScores']['edges'][number]['node'];
/** `id` is the game's. */
type OpponentMatchRow = OpponentMatchScore & { id: number };

/** The results against one opponent. */
interface OpponentMatchScoresState extends CursorList<OpponentMatchRow> {
  refreshing: boolean;
}
const initial = (): OpponentMatchScoresState => ({
  loading: false,
  loaded: false,
  refreshing: false,
  data: [],
  pageInfo: {},
});

const reducers = cursorReducers<OpponentMatchRow, OpponentMatchScoresState>();
const matchScores = slice('opponentMatchScores', initial, {
  ...reducers,
  LOAD_SUCCESS: (s, page: PageReply<OpponentMatchRow>) => set(reducers.LOAD_SUCCESS(s, page), { refreshing: false }),
  REFRESH: { refreshing: true, error: undefined },
  REFRESH_FAIL: storeError({ loaded: false, refreshing: false }),
});

export { matchScores as opponentMatchScoresSlice };

const pageRequest = (opponentId: number, page: (s: RootState) => ReturnType<typeof pageParam>) => ({
  subject: () => opponentId,
  need: currentTeamId,
  async send(s: RootState) {
    const reply = await request(GetOpponentMatchScoresDocument, { opponentId, pageParam: page(s) }, currentTeamId(s));
    return toPage(reply.getOpponentMatchScores, (node) => ({ ...node, id: node.gameId }));
  },
});

export const fetchOpponentMatchScores = (opponentId: number): Thunk =>
  read(matchScores, { begin: 'LOAD', ...pageRequest(opponentId, () => pageParam()) });
export const refreshOpponentMatchScores = (opponentId: number, size?: number): Thunk =>
  read(matchScores, { begin: 'REFRESH', ok: 'LOAD_SUCCESS', ...pageRequest(opponentId, () => pageParam({}, size)) });
export const fetchMoreOpponentMatchScores = (opponentId: number): Thunk =>
  read(matchScores, {
    when: ({ opponentMatchScores: list }) => list.pageInfo.hasNextPage && !list.loading && !list.refreshing,
    begin: 'LOAD_MORE',
    follows: 'LOAD_SUCCESS',
    ...pageRequest(opponentId, (s) => pageParam(s.opponentMatchScores.pageInfo)),
  });
