/*
 * Sends, edits and deletes comments on posts and events with one set of methods. `create`,
 * `update` and `remove` take a `Parent`, which supplies the paths and names the list to keep up to
 * date; the exported methods merely fix it. The slice holds a single comment, used for a new text
 * and for an edit alike, so a stored comment must be selected before it can be updated. An edit or
 * deletion that succeeds is passed on to the parent's list.
 */
import type { CommentRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { editRecord } from '../kit/editRecord';
import { dropRecord, updateRecord } from '../kit/rootActions';
import { set, slice, storeError } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord, sendEveryText } from '../kit/writeRecipes';
import { type Comment, findSentComment, mappingComment } from '../shared/comments';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId, eventPath, postPath } from '../shared/paths';

/** The comment that is being sent or edited. */
interface CommentState {
  loading?: boolean;
  /** True when `data` is a stored comment that was selected for editing. */
  loaded: boolean;
  data: Pick<Comment, 'content'> & Partial<Comment>;
  /** What the form of a stored comment was filled from. */
  formOriginal?: Comment;
  /** The input's height, in points. */
  height: number;
  updatedAt?: number;
  error?: unknown;
}
const initial = (): CommentState => ({ loaded: false, data: { content: '' }, height: 0 });

const begun = { loading: true, error: undefined };
const done = (s: CommentState) => set(s, { loading: false, loaded: true, updatedAt: Date.now() });
const failed = { loading: false, loaded: false };

const comment = slice('comment', initial, {
  // Both fields start out equal; typing changes `data` only, so the two together show what was
  // edited.
  SELECT: (s, { data }: { data: Comment }) => set(s, { loaded: true, data, formOriginal: data, error: undefined }),
  CREATE: begun,
  CREATE_SUCCESS: done,
  CREATE_FAIL: storeError(failed),
  UPDATE: begun,
  // The reply is named for its type only: the list gets the stored comment in `update`.
  UPDATE_SUCCESS: (s, _: { data: CommentRecord }) => done(s),
  UPDATE_FAIL: storeError(failed),
  DELETE: begun,
  DELETE_SUCCESS: done,
  DELETE_FAIL: storeError(failed),
  CLEAR: initial,
});

export { comment as commentSlice };
export const selectComment = (data: Comment) => comment.SELECT({ data, subject: data.id });
export const clearComment = () => comment.CLEAR();

/** What differs between the comments of posts and those of events. */
interface Parent {
  /** The slice of its comments. */
  key: 'postComments' | 'eventComments';
  path: (s: RootState, path: string, id: number) => string;
}
const ofPost: Parent = { key: 'postComments', path: postPath };
const ofEvent: Parent = { key: 'eventComments', path: eventPath };

const notSaved = (s: RootState) => t('notSaved.comment', { text: excerpt(s.comment.data.content) });

const create = (parent: Parent, parentId: number): WriteThunk =>
  write(comment, {
    // The parent belongs to the input because ids alone don't tell: post 5 and event 5 may get the
    // same words.
    input: (s) => [parent, parentId, s.comment.data.content],
    ...sendEveryText((s) => parent.path(s, '', parentId)),
    failureText: notSaved,
    changes: 'comment',
    begin: 'CREATE',
    need: currentTeamId,
    ...createRecord({
      form: 'comment.data',
      // Looks for the comment among the newest ones, as an earlier attempt may have stored it
      // although its reply was lost.
      async find(sent, readReply, info) {
        const newest = await readReply<CommentRecord[]>(get(parent.path(sent, '/comments?reverse=true', parentId)));
        // The parent's list goes along since equal texts can be two comments: the text alone
        // doesn't prove that this one was sent.
        return findSentComment(sent, newest.map(mappingComment), (state) => state[parent.key], info);
      },
      send: (s) => post(parent.path(s, '/comments', parentId), { content: s.comment.data.content }),
      // Puts the present text on the comment already stored under `id`, where a POST would make a
      // second one.
      update: (s, { id }) => put(parent.path(s, `/comments/${id}`, parentId), { content: s.comment.data.content }),
    }),
    clearForm: (actions) => actions.clearComment(),
  });

const update = (parent: Parent, parentId: number, id: Comment['id']): WriteThunk<CommentRecord> =>
  write(comment, {
    input: (s) => [s.comment.data],
    failureText: notSaved,
    changes: 'comment',
    begin: 'UPDATE',
    // Rules out that a new text, or another comment's, is stored under this id.
    need: (s) => currentTeamId(s) && s.comment.data.id === id,
    ...editRecord({
      record: (s) => parent.path(s, `/comments/${id}`, parentId),
      form: 'comment.data',
      fields: ['content'],
      async load(s, readReply) {
        const newest = await readReply<CommentRecord[]>(get(parent.path(s, '/comments?reverse=true', parentId)));
        // If the comment isn't in the reply, what the form was filled from counts as stored. The
        // `!` rests on SELECT, which sets `formOriginal` together with the id that `need` checks.
        return newest.find((it) => it.id === id) ?? s.comment.formOriginal!;
      },
      send: (s) => put(parent.path(s, `/comments/${id}`, parentId), s.comment.data),
    }),
    clearForm: (actions) => actions.clearComment(),
    // A form that is opened again is filled from there.
    then: (stored, _actions, dispatch, sent) =>
      dispatch(updateRecord([parent.key], { ...sent.comment.data, ...stored, id })),
  });

function remove(parent: Parent, parentId: number, { id, content }: Comment): WriteThunk {
  // One path serves as the record's key and as the address of the request.
  const path = (s: RootState) => parent.path(s, `/comments/${id}`, parentId);
  return write(comment, {
    failureText: () => t('notDeleted.comment', { text: excerpt(content) }),
    ...deleteRecord('comment', path),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => del(path(s)),
    then: (_, _actions, dispatch) => dispatch(dropRecord([parent.key], id)),
  });
}

export const createPostComment = (postId: number) => create(ofPost, postId);
export const createEventComment = (eventId: number) => create(ofEvent, eventId);
export const updatePostComment = (postId: number, id: Comment['id']) => update(ofPost, postId, id);
export const updateEventComment = (eventId: number, id: Comment['id']) => update(ofEvent, eventId, id);
export const deletePostComment = (postId: number, which: Comment) => remove(ofPost, postId, which);
export const deleteEventComment = (eventId: number, which: Comment) => remove(ofEvent, eventId, which);
