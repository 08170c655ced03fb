import {
  CreateFileCommentDocument,
  DeleteFileCommentDocument,
  FetchFileCommentsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { type Comment, findSentComment, ignoreDeletedComment, withNumericUserId } from '../shared/comments';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId } from '../shared/paths';
import { albumNamespaces } from './namespaces';

/** The comments of an album file, newest first. `error` is about loading; the kit reports failed writes. */
interface AlbumFileCommentsState extends CursorList<Comment> {
  total: number;
  updating: boolean;
}
const initial = (): AlbumFileCommentsState => ({
  loading: false,
  loaded: false,
  updating: false,
  total: 0,
  data: [],
  pageInfo: {},
});

const withRows = (s: AlbumFileCommentsState, data: Comment[]) =>
  set(s, { updating: false, updatedAt: Date.now(), total: s.total + data.length - s.data.length, data });

const comments = slice('albumFileComments', initial, {
  ...cursorReducers<Comment, AlbumFileCommentsState>(),
  CREATE: { updating: true },
  CREATE_SUCCESS: (s, { data }: { data: Comment }) => withRows(s, [data, ...s.data.filter(({ id }) => id !== data.id)]),
  CREATE_FAIL: { updating: false },
  DELETE: { updating: true },
  DELETE_SUCCESS: (s, { data }: { data: { id: string } }) =>
    withRows(
      s,
      s.data.filter(({ id }) => id !== data.id),
    ),
  DELETE_FAIL: { updating: false },
  CLEAR: initial,
});

export { comments as albumFileCommentsSlice };
export const clearAlbumFileComments = () => comments.CLEAR();

async function fetchPage(s: RootState, fileId: string, after?: AlbumFileCommentsState['pageInfo'], size?: number) {
  const variables = { fileId, pageParam: pageParam(after, size) };
  const reply = await request(FetchFileCommentsDocument, variables, currentTeamId(s));
  return toPage(reply.getFileComments, withNumericUserId);
}
export const fetchFileComments = (fileId: string): Thunk =>
  read(comments, { subject: () => fileId, begin: 'LOAD', need: currentTeamId, send: (s) => fetchPage(s, fileId) });
export const fetchMoreFileComments = (fileId: string): Thunk =>
  read(comments, {
    subject: () => fileId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => fetchPage(s, fileId, s.albumFileComments.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

async function sendComment(s: RootState, fileId: string, content: string): Promise<Comment> {
  const input = { messageId: fileId, contentId: fileId, userId: `${s.auth.user?.id}`, userType: 'member', content };
  return withNumericUserId((await request(CreateFileCommentDocument, { input }, currentTeamId(s))).createFileComment);
}

/** `onSent` also runs after a retry. */
export const createFileComment = (fileId: string, content: string, onSent?: () => void): WriteThunk<Comment> =>
  write(comments, {
    subject: () => fileId,
    input: () => [content],
    failureText: () => t('notSaved.openComment', { content: excerpt(content) }),
    begin: 'CREATE',
    need: currentTeamId,
    send: (s) => sendComment(s, fileId, content),
    async resend(s) {
      const { rows } = await fetchPage(s, fileId);
      return findSentComment(s, content, rows, s.albumFileComments.data) ?? sendComment(s, fileId, content);
    },
    then(_, actions) {
      actions.onCreatedComment(fileId);
      for (const namespace of albumNamespaces) actions.onCreatedCommentForAlbumFiles(fileId, namespace);
      onSent?.();
    },
  });

const sendDeletion = async (s: RootState, id: string) =>
  (await request(DeleteFileCommentDocument, { id }, currentTeamId(s))).deleteFileComment;
export const deleteFileComment = (fileId: string, id: string): WriteThunk =>
  write(comments, {
    subject: () => fileId,
    input: () => [id],
    failureText: 'notDeleted.openComment',
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => sendDeletion(s, id),
    resend: (s) =>
      ignoreDeletedComment(id, sendDeletion(s, id), () =>
        fetchPage(s, fileId, {}, s.albumFileComments.data.length + 10),
      ),
    then(_, actions) {
      actions.onDeletedComment(fileId);
      for (const namespace of albumNamespaces) actions.onDeletedCommentForAlbumFiles(fileId, namespace);
    },
  });
