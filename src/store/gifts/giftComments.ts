import { CommentDocument, DeleteCommentDocument, MessageCommentsDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { ifSubject } from '../kit/ifSubject';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { type Comment, findSentComment, ignoreDeletedComment, withNumericUserId } from '../shared/comments';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId } from '../shared/paths';

const FIRST_PAGE_SIZE = 3;
const NEXT_PAGE_SIZE = 2;

/** The comments on one gift message, newest first. */
interface GiftCommentsState extends CursorList<Comment> {
  creating: boolean;
}
const initial = (): GiftCommentsState => ({ loading: false, loaded: false, creating: false, data: [], pageInfo: {} });

const comments = slice('giftComments', initial, {
  ...cursorReducers<Comment, GiftCommentsState>(),
  CREATE: { creating: true },
  CREATE_SUCCESS: (s, { data }: { data: Comment }) =>
    set(s, { creating: false, data: [data, ...s.data.filter(({ id }) => id !== data.id)] }),
  CREATE_FAIL: { creating: false },
  DELETE: {},
  DELETE_SUCCESS: (s, { data }: { data: { id: string } }) =>
    set(s, { data: s.data.filter(({ id }) => id !== data.id) }),
  DELETE_FAIL: {},
});

export { comments as giftCommentsSlice };

async function pageOf(s: RootState, messageId: string, size: number, after?: GiftCommentsState['pageInfo']) {
  const reply = await request(MessageCommentsDocument, { messageId, page: pageParam(after, size) }, currentTeamId(s));
  return toPage(reply.getComments, withNumericUserId);
}

/** Loads the newest comments: at least as many as are loaded already. */
export const fetchGiftComments = (messageId: string): Thunk =>
  read(comments, {
    subject: () => messageId,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => pageOf(s, messageId, Math.max(FIRST_PAGE_SIZE, s.giftComments.data.length)),
  });

export const fetchMoreGiftComments = (messageId: string): Thunk =>
  read(comments, {
    subject: () => messageId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, messageId, NEXT_PAGE_SIZE, s.giftComments.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

function reloadCounts(messageId: string, actions: Actions, dispatch: Dispatch) {
  void actions.refreshGiftMessages();
  dispatch(ifSubject('giftMessage', messageId, () => actions.fetchGiftMessage(messageId)));
}

/** `onSent` runs once the server has the comment, also after a retry. */
export function createGiftComment(messageId: string, content: string, onSent: () => void): WriteThunk<Comment> {
  async function send(s: RootState): Promise<Comment> {
    const input = { messageId, userId: String(s.auth.user?.id), userType: 'member', content };
    const { user, ...comment } = (await request(CommentDocument, { input }, currentTeamId(s))).createComment;
    return { ...comment, user: { ...user, id: Number(user.id), followerId: null } };
  }
  return write(comments, {
    subject: () => messageId,
    input: () => [content],
    failureText: () => t('notSaved.openComment', { content: excerpt(content) }),
    begin: 'CREATE',
    need: currentTeamId,
    send,
    async resend(s) {
      const { rows } = await pageOf(s, messageId, FIRST_PAGE_SIZE);
      return findSentComment(s, content, rows, s.giftComments.data) ?? send(s);
    },
    then(_, actions, dispatch) {
      onSent();
      dispatch(ifSubject('giftComments', messageId, () => actions.fetchGiftComments(messageId)));
      reloadCounts(messageId, actions, dispatch);
    },
  });
}

export function deleteGiftComment(messageId: string, id: string): WriteThunk {
  const send = async (s: RootState) => (await request(DeleteCommentDocument, { id }, currentTeamId(s))).deleteComment;
  return write(comments, {
    subject: () => messageId,
    input: () => [id],
    failureText: 'notDeleted.openComment',
    begin: 'DELETE',
    need: currentTeamId,
    send,
    resend: (s) =>
      ignoreDeletedComment(id, send(s), () => pageOf(s, messageId, s.giftComments.data.length + FIRST_PAGE_SIZE)),
    then: (_, actions, dispatch) => reloadCounts(messageId, actions, dispatch),
  });
}
