import { t } from '@/i18n/t';
import {
  type CursorActions,
  type CursorList,
  cursorActionCreators,
  cursorReducers,
  type Page,
  type PageInfo,
  type SliceOf,
} from '../kit/cursorList';
import type { ReadReply } from '../kit/request';
import type { Subject } from '../kit/slice';
import { isSameText } from '../kit/storedValues';
import type { Actions, Dispatch, RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { createRecord, sendEveryText } from '../kit/writeRecipes';
import { type Comment, findSentComment, ignoreDeletedComment } from './comments';
import { excerpt } from './failureTexts';
import { currentTeamId } from './paths';

/** A slice of the newest comments on one record. The thread stays on the screen while a write is under way or fails. */
export const commentReducers = <Row extends { id: unknown }, S extends CursorList<Row>>() => ({
  ...cursorReducers<Row, S>(),
  CREATE: (s: S) => s,
  CREATE_SUCCESS: (s: S, { data }: { data: Row }) =>
    withComments(s, [data, ...s.data.filter((row) => row.id !== data.id)]),
  CREATE_FAIL: (s: S) => s,
  DELETE: (s: S) => s,
  DELETE_SUCCESS: (s: S, { data: { id } }: { data: { id: string } }) =>
    withComments(
      s,
      s.data.filter((row) => row.id !== id),
    ),
  DELETE_FAIL: (s: S) => s,
});
const withComments = <S extends CursorList<unknown>>(s: S, data: S['data']): S => ({
  ...s,
  updatedAt: Date.now(),
  total: s.total === undefined ? undefined : s.total + data.length - s.data.length,
  data,
});

type CommentRow = Pick<Comment, 'id' | 'content' | 'createdAt' | 'userType'> & { user: { id: number } };

/** The actions that reads and writes of a thread dispatch. */
interface ThreadActions<Row> extends CursorActions<Row> {
  CREATE: unknown;
  CREATE_SUCCESS: { data: Row };
  CREATE_FAIL: unknown;
  DELETE: unknown;
  DELETE_SUCCESS: { data: { id: string } };
  DELETE_FAIL: unknown;
}

interface ThreadRequests<Row, Id> {
  list: (s: RootState) => CursorList<Row>;
  /** Requests the comments after the given page, or the newest. */
  getPage: (s: RootState, id: Id, after?: PageInfo, size?: number) => Promise<Page<Row>>;
  deleteComment: (s: RootState, commentId: string) => Promise<{ id: string }>;
  /** Runs after the newest comments were loaded. */
  onLoaded?: (page: Page<Row>, actions: Actions, dispatch: Dispatch, before: RootState) => unknown;
}

interface NewComment<Row> {
  content: string;
  send: (s: RootState, readReply: ReadReply) => Promise<Row>;
  /** Runs once the server has the comment, also after a retry. */
  onSent?: (actions: Actions) => void;
}

const PAGE_SIZE = 10;
/** Where a comment is looked for whose reply was lost. Many newer ones may have come until its retry. */
const LOOK_UP_SIZE = 100;

/** The requests of a slice with `commentReducers`. `id` names the record that the comments are about. */
export const commentThread = <Row extends CommentRow, Id extends Subject>(
  slice: SliceOf<ThreadActions<Row>>,
  { list, getPage, deleteComment, onLoaded }: ThreadRequests<Row, Id>,
) => {
  const { fetch, fetchMore } = cursorActionCreators<Row, [id: Id]>(
    slice,
    list,
    (s, after, id) => getPage(s, id, after),
    onLoaded,
  );
  return {
    getPage,
    fetch,
    fetchMore,

    create:
      (id: Id, { content, send, onSent }: NewComment<Row>): WriteThunk<Row> =>
      (dispatch, _, actions) => {
        actions.change('comment.data.content', content);
        return dispatch(
          write(slice, {
            subject: () => id,
            input: (s) => [s.comment.data.content],
            ...sendEveryText(`thread/${id}`),
            failureText: () => t('notSaved.openComment', { content: excerpt(content) }),
            changes: 'comment',
            begin: 'CREATE',
            need: currentTeamId,
            ...createRecord({
              form: 'comment.data',
              async find(sent, readReply, info) {
                const { rows } = await readReply(getPage(sent, id, undefined, LOOK_UP_SIZE));
                return findSentComment(sent, rows, list, info);
              },
              send,
              // The server can't change these.
              async update(s, stored, readReply) {
                if (isSameText(stored.content, content)) return stored; // only the reply was lost
                await readReply(deleteComment(s, `${stored.id}`));
                return send(s, readReply);
              },
            }),
            then: (_, actions) => onSent?.(actions),
          }),
        );
      },

    remove: (id: Id, commentId: string, onDeleted?: (actions: Actions) => void): WriteThunk =>
      write(slice, {
        subject: () => id,
        input: () => [commentId],
        failureText: 'notDeleted.openComment',
        changes: 'comment',
        begin: 'DELETE',
        deletes: true,
        need: currentTeamId,
        send: (s) =>
          ignoreDeletedComment(commentId, deleteComment(s, commentId), () =>
            getPage(s, id, undefined, list(s).data.length + PAGE_SIZE),
          ),
        then: (_, actions) => onDeleted?.(actions),
      }),
  };
};
