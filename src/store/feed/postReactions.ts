import type { PostReaction } from '@/api/records';
import { type Reloads, reload, reloadCalls, reloads } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofPost } from '../shared/subjects';

/** The members who like the open post. */
export type PostReactionsState = Reloads<PostReaction[]>;
const initial = (): PostReactionsState => ({ loaded: false, refreshing: false, data: [] });

export const postReactionsSlice = slice('postReactions', initial, {
  ...reloads<PostReactionsState>(),
  CLEAR: initial,
});
export const {
  fetch: fetchPostReactions,
  fetchIfNeeded: fetchPostReactionsIfNeeded,
  clear: clearPostReactions,
} = reloadCalls(
  postReactionsSlice,
  (s) => s.postReactions,
  (id) => ofPost('/reactions', id),
);
export const refreshPostReactions = (postId: number): Thunk =>
  read(postReactionsSlice, { ...reload, ...ofPost('/reactions', postId) });
