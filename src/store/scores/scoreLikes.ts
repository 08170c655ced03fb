import {
  GetScoreLikesDocument,
  type GetScoreLikesQuery,
  LikeScoreDocument,
  UnlikeScoreDocument,
  type LikeScoreMutationVariables as Variables,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ScoreRecord } from '@/api/records';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { optimisticLike } from '../shared/optimisticLike';
import { currentTeamId } from '../shared/paths';

type Node = GetScoreLikesQuery['getScoreLikes']['edges'][number]['node'];
export type ScoreLike = ReturnType<typeof withNumericUserId<Node>>;

/** Who likes a game's score, and the like that is being sent. */
export interface ScoreLikesState extends CursorList<ScoreLike> {
  eventId: number | '';
  total: number;
  updating: boolean;
  updated: boolean;
}
const initial = (): ScoreLikesState => ({
  loading: false,
  loaded: false,
  eventId: '',
  total: 0,
  data: [],
  pageInfo: {},
  updating: false,
  updated: false,
});

const sending = { updating: true, updated: false, error: undefined };
const sent = { updating: false, updated: true };
const notSent = { updating: false, updated: false };

const scoreLikes = slice('scoreLikes', initial, {
  ...cursorReducers<ScoreLike, ScoreLikesState>(),
  LIKE_SCORE: sending,
  LIKE_SCORE_SUCCESS: sent,
  LIKE_SCORE_FAIL: storeError(notSent),
  UNLIKE_SCORE: sending,
  UNLIKE_SCORE_SUCCESS: sent,
  UNLIKE_SCORE_FAIL: storeError(notSent),
  CLEAR: initial,
});

export { scoreLikes as scoreLikesSlice };
export const clearScoreLikes = () => scoreLikes.CLEAR();

const pageOf = async (s: RootState, eventId: number, after?: ScoreLikesState['pageInfo']) => {
  const variables = { eventId: String(eventId), pageParam: pageParam(after) };
  return toPage((await request(GetScoreLikesDocument, variables, currentTeamId(s))).getScoreLikes, withNumericUserId);
};
export const fetchScoreLikes = (eventId: number): Thunk =>
  read(scoreLikes, {
    subject: () => eventId,
    begin: 'LOAD',
    with: { of: { eventId } },
    need: currentTeamId,
    send: (s) => pageOf(s, eventId),
  });
export const fetchMoreScoreLikes = (eventId: number): Thunk =>
  read(scoreLikes, {
    subject: () => eventId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, eventId, s.scoreLikes.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

type Liked = Pick<ScoreRecord, 'gameId' | 'likesCount'>;

/** `likesCount` is as it was shown. */
const toggle = ({ gameId, likesCount }: Liked, liked: boolean) =>
  optimisticLike({
    record: `events/${gameId}/score`,
    liked,
    likesCount,
    show(count, isLiked, actions) {
      actions.changeScoreLikeState(count, isLiked, gameId);
      actions.changeScoresLikeState(gameId, count, isLiked);
      actions.changeTournamentScoresLikeState(gameId, count, isLiked);
    },
    send: (options) =>
      write(scoreLikes, {
        ...options,
        failureText: 'notSaved.scoreLike',
        begin: liked ? 'LIKE_SCORE' : 'UNLIKE_SCORE',
        need: currentTeamId,
        async send(s) {
          const document = liked ? LikeScoreDocument : UnlikeScoreDocument;
          await request<unknown, Variables>(document, { eventID: String(gameId) }, currentTeamId(s));
          return undefined;
        },
      }),
  });
export const likeScore = (score: Liked) => toggle(score, true);
export const unlikeScore = (score: Liked) => toggle(score, false);
