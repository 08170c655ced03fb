import type { PostRecord } from '@/api/records';
import { subjectOf } from '@/store/kit/slice';
import type { ScreenContext } from '../screen';

/** Opens a post's page, which first shows the copy that a list has. */
export function openPost({ actions, navigator }: ScreenContext, post: PostRecord) {
  actions.selectPost(post);
  actions.clearChoice();
  return navigator.push('post', { postId: post.id });
}

/** Puts a list's post into the post slice, unless it is there already. */
export function selectPostIfNeeded({ actions, getState }: ScreenContext, post: PostRecord) {
  if (subjectOf(getState().post) !== post.id) actions.selectPost(post);
}
