/*
 * Keeps the comments on one gift message and lets them be read page by page, written and deleted.
 * The shared comment thread turns the slice and the requests given here into the exported actions.
 * Each request carries the current team's id, and user ids are made numeric before a comment is
 * handed on.
 */
import { CommentDocument, DeleteCommentDocument, MessageCommentsDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, pageParam, toPage } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { WriteThunk } from '../kit/write';
import { type Comment, withNumericUserId } from '../shared/comments';
import { commentReducers, commentThread } from '../shared/commentThread';
import { currentTeamId } from '../shared/paths';

const FIRST_PAGE_SIZE = 3;
const NEXT_PAGE_SIZE = 2;

/** The comments on one gift message, newest first. */
type Comments = CursorList<Comment>;

const comments = slice(
  'giftComments',
  (): Comments => ({ loading: false, loaded: false, data: [], pageInfo: {} }),
  commentReducers<Comment, Comments>(),
);

export { comments as giftCommentsSlice };

const thread = commentThread<Comment, string>(comments, {
  list: (s) => s.giftComments,
  async getPage(s, messageId, after, size) {
    // With 7 comments loaded, a reload asks for 7; with 1 or none it asks for 3. Without the
    // maximum, comments that were already paged in would drop out of the list.
    const sizeOfNewest = Math.max(FIRST_PAGE_SIZE, s.giftComments.data.length); // a reload keeps what is on show
    // An explicit `size` wins. Otherwise a request that continues after a page asks for 2, and one
    // from the start for `sizeOfNewest`.
    const variables = { messageId, page: pageParam(after, size ?? (after ? NEXT_PAGE_SIZE : sizeOfNewest)) };
    return toPage((await request(MessageCommentsDocument, variables, currentTeamId(s))).getComments, withNumericUserId);
  },
  deleteComment: async (s, id) => (await request(DeleteCommentDocument, { id }, currentTeamId(s))).deleteComment,
});

export const fetchGiftComments = thread.fetch;
export const fetchMoreGiftComments = thread.fetchMore;
export const deleteGiftComment = thread.remove;
export const createGiftComment = (messageId: string, content: string): WriteThunk<Comment> =>
  thread.create(messageId, {
    content,
    async send(s) {
      const input = { messageId, userId: String(s.auth.user?.id), userType: 'member', content };
      // `user` is taken out so that the other fields can be copied as they are while its id is
      // converted below.
      const { user, ...comment } = (await request(CommentDocument, { input }, currentTeamId(s))).createComment;
      return { ...comment, user: { ...user, id: Number(user.id), followerId: null } };
    },
  });
