import type { PostRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import { isVoteOnDates } from '@/screens/shared/posts/postKinds';

/** Opens the editor for the post's kind, filled with the post. */
export function editPost({ actions, getState, navigator }: ScreenContext, post: PostRecord) {
  const { data, selectingIndex } = getState().post;
  const extras = { postId: post.id };
  actions.clearFiles();
  actions.clearPostEvents();
  actions.readFiles(post.files);
  // Also if it is open already: this keeps late replies of earlier writes out of the new form.
  actions.selectPost(post, data.id === post.id ? selectingIndex : undefined);
  if (post.postType === 'poll') actions.selectEditPoll(post);
  actions.setPostFormData();
  if (post.postType === 'post') return navigator.showModal('editPost', extras);
  if (post.postType === 'poll') return navigator.showModal(isVoteOnDates(post) ? 'editSchedule' : 'editPoll', extras);
  actions.fetchPostEvents(post.id);
  return navigator.showModal('editAttendance', extras);
}
