/*
 * Loads who likes a game's score, and likes or unlikes it for the current team. Both taps go
 * through one function that gives `optimisticToggle` two halves: `show` puts a state and a count
 * into the store's copies of the score, and `send` writes the change through the likes slice with
 * the GraphQL mutation that fits.
 */
import {
  GetScoreLikesDocument,
  LikeScoreDocument,
  UnlikeScoreDocument,
  type LikeScoreMutationVariables as Variables,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ScoreRecord } from '@/api/records';
import { write } from '../kit/write';
import { likesList } from '../shared/likesList';
import { optimisticToggle } from '../shared/optimisticToggle';
import { currentTeamId } from '../shared/paths';
import { scoreRecord } from '../shared/recordNames';

const { likes, fetch, fetchMore } = likesList(
  'scoreLikes',
  async (...args) => (await request(GetScoreLikesDocument, ...args)).getScoreLikes,
);

export { fetch as fetchScoreLikes, fetchMore as fetchMoreScoreLikes, likes as scoreLikesSlice };
export const clearScoreLikes = () => likes.CLEAR();

type Liked = Pick<ScoreRecord, 'gameId' | 'likesCount'>;

/** `likesCount` as it was shown before the tap. */
const toggle = ({ gameId, likesCount }: Liked, liked: boolean) =>
  optimisticToggle({
    name: `${scoreRecord(gameId)}/like`,
    of: 'score',
    isOn: liked,
    count: likesCount,
    // The same game can stand in the single score, a season's list and a tournament's list, so all
    // three change together. Mind the first call's order: `count` and `gameId` are both numbers,
    // so swapping them would still compile.
    show: (isLiked, count) => (_dispatch, _getState, actions) => {
      actions.changeScoreLikeState(count, isLiked, gameId);
      actions.changeScoresLikeState(gameId, count, isLiked);
      actions.changeTournamentScoresLikeState(gameId, count, isLiked);
    },
    send: (options) =>
      write(likes, {
        ...options,
        failureText: 'notSaved.scoreLike',
        begin: 'LIKE',
        need: currentTeamId,
        async send(s) {
          const document = liked ? LikeScoreDocument : UnlikeScoreDocument;
          // Both mutations know the score by its game's id, sent as a string.
          await request<unknown, Variables>(document, { eventID: String(gameId) }, currentTeamId(s));
        },
      }),
  });
export const likeScore = (score: Liked) => toggle(score, true);
export const unlikeScore = (score: Liked) => toggle(score, false);
