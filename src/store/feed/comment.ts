import { del, post, put } from '@/api/rest';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import type { Comment } from '../shared/comments';
import { reloadEvents } from '../shared/reloadEvents';
import { eventPath, heldEvent, heldPost, postPath } from '../shared/subjects';

/** The one comment that is being written or changed: every list of comments shows it in its input. */
export interface CommentState {
  loading?: boolean;
  /** `data` is a comment that was chosen to be changed. */
  loaded: boolean;
  data: Pick<Comment, 'content'> & Partial<Comment>;
  /** Of the text in the input, in points. */
  height: number;
  updatedAt?: number;
  error?: unknown;
}
const initial = (): CommentState => ({ loaded: false, data: { content: '' }, height: 0 });

const begun = { loading: true, error: undefined };
const done = (s: CommentState) => set(s, { loading: false, loaded: true, updatedAt: Date.now() });
const broken = { loading: false, loaded: false };

// What was typed stays until the server has it; then `clearComment` empties the input.
const comment = slice('comment', initial, {
  SELECT: (s, { data }: { data: Comment }) => set(s, { loaded: true, data }),
  CREATE: begun,
  CREATE_SUCCESS: done,
  CREATE_FAIL: storeError(broken),
  UPDATE: begun,
  UPDATE_SUCCESS: done,
  UPDATE_FAIL: storeError(broken),
  DELETE: begun,
  DELETE_SUCCESS: done,
  DELETE_FAIL: storeError(broken),
  CLEAR: initial,
});

export { comment as commentSlice };
export const selectComment = (data: Comment) => comment.SELECT({ data });
export const clearComment = () => comment.CLEAR();

/** What people comment on here: where its comments are kept, and what shows them and their number. */
interface Subject {
  need: (s: RootState) => unknown;
  path: (s: RootState, of: string) => string;
  reload: (actions: Actions) => unknown;
  reloadCounts: (actions: Actions) => unknown;
}
const ofPost: Subject = {
  need: heldPost,
  path: postPath,
  reload: (actions) => actions.fetchPostComments(),
  reloadCounts: (actions) => Promise.all([actions.fetchPost(), actions.fetchPosts(true)]),
};
const ofEvent: Subject = {
  need: heldEvent,
  path: eventPath,
  reload: (actions) => actions.fetchEventComments(),
  reloadCounts: reloadEvents,
};

const typed = {
  form: (s: RootState) => s.comment.data,
  clearForm: (actions: Actions) => actions.clearComment(),
};
const create = ({ need, path, reload, reloadCounts }: Subject): Thunk =>
  write(comment, {
    begin: 'CREATE',
    need,
    send: (s) => post(path(s, '/comments'), { content: s.comment.data.content }),
    ...typed,
    then: (_, actions) => Promise.all([reload(actions), reloadCounts(actions)]),
  });
const update = ({ need, path, reload }: Subject): Thunk =>
  write(comment, {
    begin: 'UPDATE',
    need: (s) => need(s) && s.comment.loaded,
    send: (s) => put(path(s, `/comments/${s.comment.data.id}`), s.comment.data),
    ...typed,
    then: (_, actions) => reload(actions),
  });
const remove = ({ need, path, reload, reloadCounts }: Subject, { id }: Comment): Thunk =>
  write(comment, {
    begin: 'DELETE',
    need,
    send: (s) => del(path(s, `/comments/${id}`)),
    ...typed,
    then: (_, actions) => Promise.all([reload(actions), reloadCounts(actions)]),
  });

export const createPostComment = () => create(ofPost);
export const createEventComment = () => create(ofEvent);
export const updatePostComment = () => update(ofPost);
export const updateEventComment = () => update(ofEvent);
export const deletePostComment = (which: Comment) => remove(ofPost, which);
export const deleteEventComment = (which: Comment) => remove(ofEvent, which);
