/*
 * Keeps the likes of one post for a list of members, read from the post's `/reactions` path.
 * Fetching and clearing come from the shared reload kit, while refreshing is a read of its own on
 * the same slice.
 */
import type { PostReaction } from '@/api/records';
import { type ReloadState, refreshActions, reloadActionCreators, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { postRequest } from '../shared/paths';

/** The members who like the open post. */
type PostReactionsState = ReloadState<PostReaction[]>;
const initial = (): PostReactionsState => ({ loaded: false, refreshing: false, data: [] });

export const postReactionsSlice = slice('postReactions', initial, {
  ...reloadReducers<PostReactionsState>(),
  CLEAR: initial,
});
export const {
  fetch: fetchPostReactions,
  fetchIfNeeded: fetchPostReactionsIfNeeded,
  clear: clearPostReactions,
} = reloadActionCreators(
  postReactionsSlice,
  (s) => s.postReactions,
  (id) => postRequest('/reactions', id),
);
/**
 * Must name the same path as the fetch above, since both fill the same `data`.
 */
export const refreshPostReactions = (postId: number): Thunk =>
  read(postReactionsSlice, { ...refreshActions, ...postRequest('/reactions', postId) });
