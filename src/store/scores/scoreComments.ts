import {
  CreateScoreCommentDocument,
  DeleteScoreCommentDocument,
  GetScoreCommentsDocument,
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

/** The members' comments on a game's score, newest first. Followers comment on the game's event. */
interface ScoreCommentsState extends CursorList<Comment> {
  eventId: number;
}
const initial = (): ScoreCommentsState => ({ loading: false, loaded: false, eventId: 0, data: [], pageInfo: {} });

const comments = slice('scoreComments', initial, {
  ...cursorReducers<Comment, ScoreCommentsState>(),
  // The thread stays on the screen while a write is under way, and when it fails.
  CREATE: {},
  CREATE_SUCCESS: (s, { data }: { data: Comment }) =>
    set(s, { updatedAt: Date.now(), data: [data, ...s.data.filter((row) => row.id !== data.id)] }),
  CREATE_FAIL: {},
  DELETE: {},
  DELETE_SUCCESS: (s, { data: { id } }: { data: { id: string } }) =>
    set(s, { updatedAt: Date.now(), data: s.data.filter((row) => row.id !== id) }),
  DELETE_FAIL: {},
});

export { comments as scoreCommentsSlice };

const pageOf = async (s: RootState, eventId: number, after?: ScoreCommentsState['pageInfo'], size?: number) => {
  const reply = await request(
    GetScoreCommentsDocument,
    { eventId, pageParam: pageParam(after, size) },
    currentTeamId(s),
  );
  return toPage(reply.getScoreComments, withNumericUserId);
};
export const fetchScoreComments = (eventId: number): Thunk =>
  read(comments, {
    subject: () => eventId,
    begin: 'LOAD',
    with: { of: { eventId } },
    need: currentTeamId,
    send: (s) => pageOf(s, eventId),
  });
export const fetchMoreScoreComments = (eventId: number): Thunk =>
  read(comments, {
    subject: () => eventId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, eventId, s.scoreComments.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

function reloadCounts(actions: Actions, eventId: number) {
  actions.reloadScore(eventId, true);
  actions.fetchScores();
}

const sendComment = async (s: RootState, input: InputComment): Promise<Comment> =>
  withNumericUserId((await request(CreateScoreCommentDocument, { input }, currentTeamId(s))).createScoreComment);

export const createScoreComment = (input: InputComment & { contentId: string }): WriteThunk<Comment> =>
  write(comments, {
    subject: () => Number(input.contentId),
    input: (s) => [input.content, s.comment.data.content],
    failureText: () => t('notSaved.openComment', { content: excerpt(input.content) }),
    begin: 'CREATE',
    need: currentTeamId,
    send: (s) => sendComment(s, input),
    async resend(s) {
      const { rows } = await pageOf(s, Number(input.contentId));
      return findSentComment(s, input.content, rows, s.scoreComments.data) ?? sendComment(s, input);
    },
    clearForm: (actions) => actions.clearComment(),
    then: (_, actions) => reloadCounts(actions, Number(input.contentId)),
  });

const sendDeletion = async (s: RootState, id: string) =>
  (await request(DeleteScoreCommentDocument, { id }, currentTeamId(s))).deleteScoreComment;
export const deleteScoreComment = (eventId: number, id: string): WriteThunk =>
  write(comments, {
    subject: () => eventId,
    input: () => [id],
    failureText: 'notDeleted.openComment',
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => sendDeletion(s, id),
    resend: (s) =>
      ignoreDeletedComment(id, sendDeletion(s, id), () => pageOf(s, eventId, {}, s.scoreComments.data.length + 10)),
    then: (_, actions) => reloadCounts(actions, eventId),
  });
