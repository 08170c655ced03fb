import type { PostRecord } from '@/api/records';
import type { Walker } from '../screen';

/** Opens a post's page with the record that a list shows; `index` is its place there. */
export function openPost({ actions, navigator }: Walker, post: PostRecord, index?: number) {
  actions.selectPost(post, index);
  actions.clearPostEvents();
  actions.fetchPostEvents(post.id);
  actions.clearChoice();
  return navigator.push('post', { postId: post.id });
}

/** Puts a list's post into the post slice, unless it is there already. */
export function showPost({ actions, getState }: Walker, post: PostRecord) {
  const { loaded, data } = getState().post;
  if (!loaded || data !== post) actions.selectPost(post);
}
