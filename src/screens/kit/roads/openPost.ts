import type { PostRecord } from '@/api/records';
import type { Walker } from '../screen';

/** Opens a post's page with the record that a list shows; `index` is its place there. */
export function openPost({ actions, navigator }: Walker, post: PostRecord, index?: number) {
  actions.selectPost(post, index);
  actions.clearPostEvents();
  actions.fetchPostEvents();
  actions.clearChoice();
  return navigator.push('post', { postId: post.id });
}

/** Makes a post the one on show: what loads without an id is about that one. On its own page it is so already. */
export function showPost({ actions, getState }: Walker, post: PostRecord) {
  const { loaded, data } = getState().post;
  if (!loaded || data !== post) actions.selectPost(post);
}
