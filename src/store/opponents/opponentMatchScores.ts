/*
 * Keeps the results against one opponent as a list that is loaded page by page with a cursor.
 * Fetching, loading more and refreshing all go through `getPage`, so their rows have the same
 * shape. The slice holds a single list, and the opponent's id is passed with each call instead of
 * being stored in it.
 */
import { GetOpponentMatchScoresDocument, type GetOpponentMatchScoresQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import {
  type CursorList,
  cursorActionCreators,
  cursorReducers,
  type PageInfo,
  type PageReply,
  pageParam,
  toPage,
} from '../kit/cursorList';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';

export type OpponentMatchScore = GetOpponentMatchScoresQuery['getOpponentMatchScores']['edges'][number]['node'];
/** `id` is the game's. */
type OpponentMatchRow = OpponentMatchScore & { id: number };

/** The results against one opponent. */
interface OpponentMatchScoresState extends CursorList<OpponentMatchRow> {
  /**
   * Separate from `loading`, so a refresh can be told from a first load.
   */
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
  // A refresh ends in this reducer too, as `refreshOpponentMatchScores` names it in `ok`. Without
  // the override `refreshing` would stay true after a success.
  LOAD_SUCCESS: (s, page: PageReply<OpponentMatchRow>) => set(reducers.LOAD_SUCCESS(s, page), { refreshing: false }),
  REFRESH: { refreshing: true, error: undefined },
  REFRESH_FAIL: storeError({ loaded: false, refreshing: false }),
});

export { matchScores as opponentMatchScoresSlice };

async function getPage(s: RootState, after: PageInfo | undefined, opponentId: number) {
  const variables = { opponentId, pageParam: pageParam(after) };
  const reply = await request(GetOpponentMatchScoresDocument, variables, currentTeamId(s));
  // The node has no `id` of its own type here, so the game's id is copied to the field that the
  // list's rows need.
  return toPage(reply.getOpponentMatchScores, (node) => ({ ...node, id: node.gameId }));
}

export const { fetch: fetchOpponentMatchScores, fetchMore: fetchMoreOpponentMatchScores } = cursorActionCreators(
  matchScores,
  (s) => s.opponentMatchScores,
  getPage,
);
export const refreshOpponentMatchScores = (opponentId: number, size?: number): Thunk =>
  read(matchScores, {
    subject: () => opponentId,
    begin: 'REFRESH',
    ok: 'LOAD_SUCCESS',
    need: currentTeamId,
    // Asks for at least `size` rows from the start, so that a refresh need not shrink a longer
    // list to one page.
    send: (s) => getPage(s, { atLeast: size }, opponentId),
    // A repeated request goes by the rows in the store at that moment: with 40 rows it asks for at
    // least 40, whatever `size` was.
    sendAgain: (s) => getPage(s, { atLeast: s.opponentMatchScores.data.length }, opponentId),
  });
