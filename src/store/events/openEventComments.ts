import {
  CreateOpenEventCommentDocument,
  DeleteOpenEventCommentDocument,
  GetOpenEventCommentsDocument,
  type InputComment,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, cursorRows, page, pageParam } from '../kit/cursorList';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { type Comment, withNumberedUser } from '../shared/comments';
import { reloadEvents } from '../shared/reloadEvents';
import { seenThread } from '../shared/seenThread';
import { team } from '../shared/subjects';

/** What members and followers say about an event, the newest first. */
export interface OpenEventCommentsState extends CursorList<Comment> {
  eventId: number;
  /** Something came since the user last looked. */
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

const begun = { loading: true, error: undefined };
const done = () => ({ loading: false, loaded: true, updatedAt: Date.now() });
const broken = { loading: false, loaded: false };

const comments = slice(
  'openEventComments',
  initial,
  {
    ...cursorRows<Comment, OpenEventCommentsState>(),
    CREATE: begun,
    /** By then the thread of another event may be open. */
    CREATE_SUCCESS: (s, { data }: { data: Comment }) =>
      set(s, { ...done(), data: data.contentId === String(s.eventId) ? [data, ...s.data] : s.data }),
    CREATE_FAIL: storeError(broken),
    DELETE: begun,
    DELETE_SUCCESS: (s, { data: { id } }: { data: { id: string } }) =>
      set(s, { ...done(), data: s.data.filter((row) => row.id !== id) }),
    DELETE_FAIL: storeError(broken),
    SHOWN_OPEN_EVENT_COMMENTS: { isLatestBatch: false },
    SHOW_LATEST_BATCH: { isLatestBatch: true },
    HIDE_LATEST_BATCH: { isLatestBatch: false },
  },
  longNames(),
);

export { comments as openEventCommentsSlice };

/** Some of its actions name their subject: "CREATE_OPEN_EVENT_COMMENT_FAIL". */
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

const seen = seenThread('openEventCommentsShownAt');
/** The user looks at them now. */
export const setShownOpenEventComments = (eventId: number | string) => {
  seen.look(eventId);
  return comments.SHOWN_OPEN_EVENT_COMMENTS();
};

const pageOf = async (s: RootState, eventId: number, after?: OpenEventCommentsState['pageInfo']) => {
  const reply = await request(GetOpenEventCommentsDocument, { eventId, pageParam: pageParam(after) }, team(s));
  return page(reply.getOpenEventComments, withNumberedUser);
};
export const fetchOpenEventComments = (eventId: number): Thunk =>
  read(comments, {
    begin: 'LOAD',
    with: { of: { eventId } },
    need: team,
    send: (s) => pageOf(s, eventId),
    then: async ({ rows: [newest] }, _, dispatch) => {
      const isNew = await seen.hasNews(eventId, newest);
      dispatch(isNew ? comments.SHOW_LATEST_BATCH() : comments.HIDE_LATEST_BATCH());
    },
  });
export const fetchMoreOpenEventComments = (eventId: number): Thunk =>
  read(comments, {
    begin: 'LOAD_MORE',
    need: team,
    send: (s) => pageOf(s, eventId, s.openEventComments.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

/** Whatever counts comments. A game without a score stays without one. */
function reloadCounts(actions: Actions) {
  reloadEvents(actions);
  actions.fetchScore(undefined, undefined, true);
  actions.fetchScores();
}
export const createOpenEventComment = (input: InputComment & { contentId: string }): Thunk =>
  write(comments, {
    begin: 'CREATE',
    need: team,
    send: async (s) =>
      withNumberedUser((await request(CreateOpenEventCommentDocument, { input }, team(s))).createOpenEventComment),
    input: (s) => [s.comment.data],
    clearForm: (actions) => actions.clearComment(),
    then: (_, actions) => {
      reloadCounts(actions);
      actions.setShownOpenEventComments(input.contentId); // the user's own is no news
    },
  });
export const deleteOpenEventComment = (id: string): Thunk =>
  write(comments, {
    begin: 'DELETE',
    need: team,
    send: async (s) => (await request(DeleteOpenEventCommentDocument, { id }, team(s))).deleteOpenEventComment,
    then: (_, actions) => reloadCounts(actions),
  });
