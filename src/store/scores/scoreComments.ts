/*
 * Pages, adds and deletes the comments on a game's score over GraphQL. `commentThread` supplies
 * the thunks around the slice, and the callbacks given to it send the requests with the current
 * team's id. Read and created comments both pass through `withNumericUserId`, so they enter the
 * list in the same form.
 */
import {
  CreateScoreCommentDocument,
  DeleteScoreCommentDocument,
  GetScoreCommentsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, pageParam, toPage } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { WriteThunk } from '../kit/write';
import { type Comment, commentInput, withNumericUserId } from '../shared/comments';
import { commentReducers, commentThread } from '../shared/commentThread';
import { currentTeamId } from '../shared/paths';

type Comments = CursorList<Comment>;

/** The members' comments on a game's score, newest first. Followers comment on the game's event. */
const comments = slice(
  'scoreComments',
  (): Comments => ({ loading: false, loaded: false, data: [], pageInfo: {} }),
  commentReducers<Comment, Comments>(),
);

export { comments as scoreCommentsSlice };

const thread = commentThread<Comment, number>(comments, {
  list: (s) => s.scoreComments,
  async getPage(s, eventId, after, size) {
    // The thread goes by the event's id, here and when a comment is created; the score's own id
    // isn't used.
    const variables = { eventId, pageParam: pageParam(after, size) };
    return toPage(
      (await request(GetScoreCommentsDocument, variables, currentTeamId(s))).getScoreComments,
      withNumericUserId,
    );
  },
  // The comment's id is enough here, without the event's.
  deleteComment: async (s, id) =>
    (await request(DeleteScoreCommentDocument, { id }, currentTeamId(s))).deleteScoreComment,
});

export const fetchScoreComments = thread.fetch;
export const fetchMoreScoreComments = thread.fetchMore;
export const deleteScoreComment = thread.remove;
export const createScoreComment = (eventId: number, content: string): WriteThunk<Comment> =>
  thread.create(eventId, {
    content,
    // The input is built from the state that `send` receives, not when the thunk is made.
    async send(s) {
      const variables = { input: commentInput(s, eventId, content) };
      return withNumericUserId(
        (await request(CreateScoreCommentDocument, variables, currentTeamId(s))).createScoreComment,
      );
    },
  });
