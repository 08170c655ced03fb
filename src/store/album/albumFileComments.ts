/*
 * Loads, creates and deletes the comments of one album file at a time. `commentThread` supplies
 * the thunks, and this code gives it the list in the state and the GraphQL requests. A created or
 * deleted comment also changes counts kept outside this slice, in the open file and in the album
 * lists, so both writes pass a callback that adjusts them.
 */
import {
  CreateFileCommentDocument,
  DeleteFileCommentDocument,
  FetchFileCommentsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, pageParam, toPage } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { WriteThunk } from '../kit/write';
import { type Comment, commentInput, withNumericUserId } from '../shared/comments';
import { commentReducers, commentThread } from '../shared/commentThread';
import { currentTeamId } from '../shared/paths';
import { albumNamespaces } from './namespaces';

/** The comments of an album file, newest first. `error` is about loading; the kit reports failed writes. */
interface AlbumFileCommentsState extends CursorList<Comment> {
  /**
   * Kept apart from `data.length`, since `data` may hold only the pages loaded so far.
   */
  total: number;
}
const initial = (): AlbumFileCommentsState => ({ loading: false, loaded: false, total: 0, data: [], pageInfo: {} });

const comments = slice('albumFileComments', initial, {
  ...commentReducers<Comment, AlbumFileCommentsState>(),
  CLEAR: initial,
});

export { comments as albumFileCommentsSlice };
export const clearAlbumFileComments = () => comments.CLEAR();

const thread = commentThread<Comment, string>(comments, {
  list: (s) => s.albumFileComments,
  async getPage(s, fileId, after, size) {
    const variables = { fileId, pageParam: pageParam(after, size) };
    const reply = await request(FetchFileCommentsDocument, variables, currentTeamId(s));
    // Comments from a page and a newly created one both go through `withNumericUserId`, so the
    // list holds a single shape.
    return toPage(reply.getFileComments, withNumericUserId);
  },
  deleteComment: async (s, id) =>
    (await request(DeleteFileCommentDocument, { id }, currentTeamId(s))).deleteFileComment,
});

export const fetchFileComments = thread.fetch;
export const fetchMoreFileComments = thread.fetchMore;
export const createFileComment = (fileId: string, content: string): WriteThunk<Comment> =>
  thread.create(fileId, {
    content,
    async send(s) {
      const variables = { input: commentInput(s, fileId, content, fileId) };
      return withNumericUserId(
        (await request(CreateFileCommentDocument, variables, currentTeamId(s))).createFileComment,
      );
    },
    // The same file can be in several album lists, each with its own copy of the count. All
    // namespaces are told, or some lists would show the old number.
    onSent(actions) {
      actions.onCreatedComment(fileId);
      for (const namespace of albumNamespaces) actions.onCreatedCommentForAlbumFiles(fileId, namespace);
    },
  });
export const deleteFileComment = (fileId: string, id: string) =>
  thread.remove(fileId, id, (actions) => {
    // The mirror of `onSent` above: a place that is told of new comments must be told of deleted
    // ones too, or its count drifts.
    actions.onDeletedComment(fileId);
    for (const namespace of albumNamespaces) actions.onDeletedCommentForAlbumFiles(fileId, namespace);
  });
