import type { PostReaction } from '@/api/records';
import { type Reloads, reloadCalls, reloads } from '../kit/loads';
import { slice } from '../kit/slice';
import { ofPost } from '../shared/subjects';

/** Who likes the post on show. */
export type PostReactionsState = Reloads<PostReaction[]>;
const initial = (): PostReactionsState => ({ loaded: false, refreshing: false, data: [] });

export const postReactionsSlice = slice('postReactions', initial, {
  ...reloads<PostReactionsState>(),
  CLEAR: initial,
});
export const {
  fetch: fetchPostReactions,
  fetchIfNeeded: fetchPostReactionsIfNeeded,
  refresh: refreshPostReactions,
  clear: clearPostReactions,
} = reloadCalls(
  postReactionsSlice,
  (s) => s.postReactions,
  (id) => ofPost('/reactions', id),
);
