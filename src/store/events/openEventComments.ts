/*
 * Loads an event's shared comments page by page, and creates and deletes them through the common
 * comment thread. After a load, the newest comment is checked against the stored read marker,
 * which decides whether `isLatestBatch` is set. Marking the comments as seen, also after the
 * user's own comment, moves the marker and clears the flag.
 */
import {
  CreateOpenEventCommentDocument,
  DeleteOpenEventCommentDocument,
  GetOpenEventCommentsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, pageParam, toPage } from '../kit/cursorList';
import { slice, subjectOf } from '../kit/slice';
import type { WriteThunk } from '../kit/write';
import { type Comment, commentInput, withNumericUserId } from '../shared/comments';
import { commentReducers, commentThread } from '../shared/commentThread';
import { currentTeamId } from '../shared/paths';
import { threadReadMarker } from '../shared/threadReadMarker';

/** The comments that members and followers share on an event, newest first. */
interface OpenEventCommentsState extends CursorList<Comment> {
  /** There are comments that the user hasn't seen. */
  isLatestBatch: boolean;
}
const initial = (): OpenEventCommentsState => ({
  loading: false,
  loaded: false,
  data: [],
  pageInfo: {},
  isLatestBatch: false,
});

const comments = slice(
  'openEventComments',
  initial,
  {
    ...commentReducers<Comment, OpenEventCommentsState>(),
    SHOWN_OPEN_EVENT_COMMENTS: { isLatestBatch: false },
    SHOW_LATEST_BATCH: { isLatestBatch: true },
    HIDE_LATEST_BATCH: { isLatestBatch: false },
  },
  longNames(),
);

export { comments as openEventCommentsSlice };

/** Some action types are longer than usual: "CREATE_OPEN_EVENT_COMMENT_FAIL". */
function longNames() {
  const type = (name: string) => `kolvane/openEventComments/${name}`;
  // Maps the slice's short names to the long types: the row LOAD_MORE also gives
  // LOAD_MORE_SUCCESS, whose type ends in "LOAD_MORE_OPEN_EVENT_COMMENTS_SUCCESS".
  const named = (row: string, name: string) => ({
    [row]: type(name),
    [`${row}_SUCCESS`]: type(`${name}_SUCCESS`),
    [`${row}_FAIL`]: type(`${name}_FAIL`),
  });
  return {
    ...named('LOAD', 'LOAD_OPEN_EVENT_COMMENTS'),
    ...named('LOAD_MORE', 'LOAD_MORE_OPEN_EVENT_COMMENTS'),
    ...named('CREATE', 'CREATE_OPEN_EVENT_COMMENT'),
    ...named('DELETE', 'DELETE_OPEN_EVENT_COMMENT'),
  };
}

const seen = threadReadMarker('openEventCommentsShownAt');
/** Marks the comments as seen. */
export const setShownOpenEventComments = (eventId: number | string) => {
  // The marker is written as soon as this is called, but the flag changes only when the returned
  // action is dispatched.
  seen.markRead(eventId);
  return comments.SHOWN_OPEN_EVENT_COMMENTS();
};

const thread = commentThread<Comment, number>(comments, {
  list: (s) => s.openEventComments,
  async getPage(s, eventId, after, size) {
    const variables = { eventId, pageParam: pageParam(after, size) };
    const reply = await request(GetOpenEventCommentsDocument, variables, currentTeamId(s));
    return toPage(reply.getOpenEventComments, withNumericUserId);
  },
  // The thread gets the mutation's own result, without the reply around it.
  deleteComment: async (s, id) =>
    (await request(DeleteOpenEventCommentDocument, { id }, currentTeamId(s))).deleteOpenEventComment,
  // An empty list leaves `newest` undefined, which `hasUnread` then receives.
  async onLoaded({ rows: [newest] }, _, dispatch, before) {
    const eventId = subjectOf(before.openEventComments)!;
    const isNew = await seen.hasUnread(eventId, newest);
    // The check is asynchronous and another event may be open by now, so the action names the
    // event that it was made for.
    dispatch(comments[isNew ? 'SHOW_LATEST_BATCH' : 'HIDE_LATEST_BATCH']({ forSubject: eventId }));
  },
});

export const fetchOpenEventComments = thread.fetch;
export const fetchMoreOpenEventComments = thread.fetchMore;
export const deleteOpenEventComment = thread.remove;
export const createOpenEventComment = (eventId: number, content: string): WriteThunk<Comment> =>
  thread.create(eventId, {
    content,
    async send(s) {
      const variables = { input: commentInput(s, eventId, content) };
      const reply = await request(CreateOpenEventCommentDocument, variables, currentTeamId(s));
      // Converted like the rows of a page, so that new and loaded comments have the same kind of
      // user id.
      return withNumericUserId(reply.createOpenEventComment);
    },
    onSent(actions) {
      actions.setShownOpenEventComments(eventId); // the user's own comment isn't new to them
    },
  });
