/*
 * Keeps the latest match score against one opponent, fetched by one of two GraphQL queries: by the
 * opponent's id or by a game's id. Both thunks load into the same slice, so its state belongs to
 * whichever was asked last. Both need a current team, whose id goes with the request.
 */
import { GetOpponentMatchScoresDocument, GetOpponentRecentMatchScoreByGameIdDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { pageParam } from '../kit/cursorList';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import type { OpponentMatchScore } from './opponentMatchScores';

/** The latest result against an opponent, if there is one. */
type LastMatch = LoadState<OpponentMatchScore | undefined>;
const initial = (): LastMatch => ({ loading: false, loaded: false, data: undefined });

const recentMatch = slice('opponentRecentMatchScore', initial, loadReducers<LastMatch>());

export { recentMatch as opponentRecentMatchScoreSlice };
export const fetchOpponentRecentMatchScore = (opponentId: number): Thunk =>
  read(recentMatch, {
    // The prefix keeps this apart from the game ids that the other thunk uses as its subject:
    // opponent 7 is 'opponent/7', game 7 is 7.
    subject: () => `opponent/${opponentId}`,
    begin: 'LOAD',
    need: currentTeamId,
    send: async (s) => {
      const variables = { opponentId, pageParam: pageParam({}, 1) };
      const { getOpponentMatchScores } = await request(GetOpponentMatchScoresDocument, variables, currentTeamId(s));
      // Without any match there is no first edge, and the result is undefined.
      return getOpponentMatchScores.edges[0]?.node;
    },
  });
/** For a game's page. Loaded again, it follows if the game gets another opponent. */
export const fetchOpponentRecentMatchScoreByGameId = (gameId: number): Thunk =>
  read(recentMatch, {
    subject: () => gameId,
    begin: 'LOAD',
    need: currentTeamId,
    send: async (s) => {
      const reply = await request(GetOpponentRecentMatchScoreByGameIdDocument, { gameId }, currentTeamId(s));
      // Null becomes undefined, so that both thunks store the same value for "no match".
      return reply.getOpponentRecentMatchScoreByGameID ?? undefined;
    },
  });
