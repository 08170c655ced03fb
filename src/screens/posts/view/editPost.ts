/*
 * Selects the post with selectPostIfNeeded, then shows an editor chosen by postType, with polls
 * split by isVoteOnDates. A type other than 'post' or 'poll' falls through to the attendance
 * editor.
 */
import type { PostRecord } from '@/api/records';
import { selectPostIfNeeded } from '@/navigation/openers/openPost';
import type { ScreenContext } from '@/navigation/screen';
import { isVoteOnDates } from '@/screens/shared/posts/postKinds';

/** Opens the editor for the post's kind. */
export function editPost(context: ScreenContext, post: PostRecord) {
  const { navigator } = context;
  const params = { postId: post.id };
  selectPostIfNeeded(context, post);
  if (post.postType === 'post') return navigator.showModal('editPost', params);
  if (post.postType === 'poll') return navigator.showModal(isVoteOnDates(post) ? 'editSchedule' : 'editPoll', params);
  return navigator.showModal('editAttendance', params);
}
