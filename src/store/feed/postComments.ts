/*
 * Keeps the comments of the open post, fetched by its id through the shared reload actions.
 * Replies hold server records, which become rows before the state takes them; clearing returns to
 * the empty, unloaded state.
 */
import type { CommentRecord } from '@/api/records';
import { type ReloadState, reloadActionCreators, reloadReducers } from '../kit/loads';
import { slice } from '../kit/slice';
import { type Comment, mappingComment } from '../shared/comments';
import { postRequest } from '../shared/paths';

/** The open post's comments, newest first. */
type PostCommentsState = ReloadState<Comment[]>;
const initial = (): PostCommentsState => ({ loaded: false, refreshing: false, data: [] });

const reducers = reloadReducers<PostCommentsState>();
const postComments = slice('postComments', initial, {
  ...reducers,
  // Converts first and then calls the reducer that this one replaces, hence the separate
  // `reducers`.
  LOAD_SUCCESS: (s, { data }: { data: CommentRecord[] }) =>
    reducers.LOAD_SUCCESS(s, { data: data.map(mappingComment) }),
  CLEAR: initial,
});

export { postComments as postCommentsSlice };

export const {
  fetch: fetchPostComments,
  fetchIfNeeded: fetchPostCommentsIfNeeded,
  refresh: refreshPostComments,
  clear: clearPostComments,
} = reloadActionCreators(
  postComments,
  (s) => s.postComments,
  (id) => postRequest('/comments?reverse=true', id),
);
