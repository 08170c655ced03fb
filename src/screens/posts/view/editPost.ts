import type { PostRecord } from '@/api/records';
import { isVoteOnDates } from '@/screens/kit/postKinds';
import { showPost } from '@/screens/kit/roads/openPost';
import type { Walker } from '@/screens/kit/screen';

/** Opens the form that a post was written with, filled with what it says now. */
export function editPost(walker: Walker, post: PostRecord) {
  const { actions, navigator } = walker;
  actions.clearFiles();
  actions.clearPostEvents();
  actions.readFiles(post.files);
  showPost(walker, post);
  if (post.postType === 'poll') actions.selectEditPoll(post);
  actions.setPostFormData();
  if (post.postType === 'post') return navigator.showModal('editPost');
  if (post.postType === 'poll') return navigator.showModal(isVoteOnDates(post) ? 'editSchedule' : 'editPoll');
  actions.fetchPostEvents();
  return navigator.showModal('editAttendance');
}
