import {
  CreateOpenEventCommentDocument,
  DeleteOpenEventCommentDocument,
  GetOpenEventCommentsDocument,
  type InputComment,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { type Comment, findSentComment, ignoreDeletedComment, withNumericUserId } from '../shared/comments';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId } from '../shared/paths';
import { reloadEvents } from '../shared/reloadEvents';
import { threadReadMarker } from '../shared/threadReadMarker';

/** The comments that members and followers share on an event, newest first. */
interface OpenEventCommentsState extends CursorList<Comment> {
  eventId: number;
  /** There are comments that the user hasn't seen. */
  isLatestBatch: boolean;
}
const initial = (): OpenEventCommentsState => ({
  loading: false,
  loaded: false,
  eventId: 0,
  data: [],
  pageInfo: {},
  isLatestBatch: false,
});

const comments = slice(
  'openEventComments',
  initial,
  {
    ...cursorReducers<Comment, OpenEventCommentsState>(),
    // The thread stays on the screen while a write is under way, and when it fails.
    CREATE: {},
    CREATE_SUCCESS: (s, { data }: { data: Comment }) =>
      set(s, { updatedAt: Date.now(), data: [data, ...s.data.filter((row) => row.id !== data.id)] }),
    CREATE_FAIL: {},
    DELETE: {},
    DELETE_SUCCESS: (s, { data: { id } }: { data: { id: string } }) =>
      set(s, { updatedAt: Date.now(), data: s.data.filter((row) => row.id !== id) }),
    DELETE_FAIL: {},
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
  seen.markRead(eventId);
  return comments.SHOWN_OPEN_EVENT_COMMENTS();
};

const pageOf = async (s: RootState, eventId: number, after?: OpenEventCommentsState['pageInfo'], size?: number) => {
  const reply = await request(
    GetOpenEventCommentsDocument,
    { eventId, pageParam: pageParam(after, size) },
    currentTeamId(s),
  );
  return toPage(reply.getOpenEventComments, withNumericUserId);
};
export const fetchOpenEventComments = (eventId: number): Thunk =>
  read(comments, {
    subject: () => eventId,
    begin: 'LOAD',
    with: { of: { eventId } },
    need: currentTeamId,
    send: (s) => pageOf(s, eventId),
    then: async ({ rows: [newest] }, _, dispatch) => {
      const isNew = await seen.hasUnread(eventId, newest);
      dispatch(comments[isNew ? 'SHOW_LATEST_BATCH' : 'HIDE_LATEST_BATCH']({ forSubject: eventId }));
    },
  });
export const fetchMoreOpenEventComments = (eventId: number): Thunk =>
  read(comments, {
    subject: () => eventId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, eventId, s.openEventComments.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

/** Reloads what shows comment counts, without creating a score for a game that has none. */
function reloadCounts(actions: Actions, eventId: number) {
  reloadEvents(actions);
  actions.reloadScore(eventId, true);
  actions.fetchScores();
}

const sendComment = async (s: RootState, input: InputComment): Promise<Comment> =>
  withNumericUserId(
    (await request(CreateOpenEventCommentDocument, { input }, currentTeamId(s))).createOpenEventComment,
  );

export const createOpenEventComment = (input: InputComment & { contentId: string }): WriteThunk<Comment> =>
  write(comments, {
    subject: () => Number(input.contentId),
    input: (s) => [input.content, s.comment.data.content],
    failureText: () => t('notSaved.openComment', { content: excerpt(input.content) }),
    begin: 'CREATE',
    need: currentTeamId,
    send: (s) => sendComment(s, input),
    async resend(s) {
      const { rows } = await pageOf(s, Number(input.contentId));
      return findSentComment(s, input.content, rows, s.openEventComments.data) ?? sendComment(s, input);
    },
    clearForm: (actions) => actions.clearComment(),
    then: (_, actions) => {
      reloadCounts(actions, Number(input.contentId));
      actions.setShownOpenEventComments(input.contentId); // the user's own comment isn't new to them
    },
  });

const sendDeletion = async (s: RootState, id: string) =>
  (await request(DeleteOpenEventCommentDocument, { id }, currentTeamId(s))).deleteOpenEventComment;
export const deleteOpenEventComment = (id: string): WriteThunk =>
  write(comments, {
    input: () => [id],
    failureText: 'notDeleted.openComment',
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => sendDeletion(s, id),
    resend: (s) =>
      ignoreDeletedComment(id, sendDeletion(s, id), () =>
        pageOf(s, s.openEventComments.eventId, {}, s.openEventComments.data.length + 10),
      ),
    then: (_, actions, __, s) => reloadCounts(actions, s.openEventComments.eventId),
  });
