import type { PostRecord } from '@/api/records';
import type { ScreenContext } from '../screen';

/** Opens a post's page with the record that a list shows; `index` is its place there. */
export function openPost({ actions, navigator }: ScreenContext, post: PostRecord, index?: number) {
  actions.selectPost(post, index);
  actions.clearPostEvents();
  actions.fetchPostEvents(post.id);
  actions.clearChoice();
  return navigator.push('post', { postId: post.id });
}

/** Puts a list's post into the post slice, unless it is there already. */
export function selectPostIfNeeded({ actions, getState }: ScreenContext, post: PostRecord) {
  const { loaded, data } = getState().post;
  if (!loaded || data !== post) actions.selectPost(post);
}
