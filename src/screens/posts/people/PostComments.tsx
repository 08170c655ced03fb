/*
 * Shows the comment thread of one post together with the draft of a new comment, and a spinner
 * until the thread is this post's. The draft hook runs ahead of that choice, because hooks must
 * run in the same order on each render.
 */
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenProps } from '@/navigation/screen';
import { useLoadedRecord, useOwnRecord } from '@/navigation/useOwnRecord';
import { Comments } from '@/screens/shared/comments/Comments';
import { useCommentDraft } from '@/screens/shared/comments/useCommentDraft';

export function PostComments(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const loadPost = () => actions.fetchPost(postId);
  useOwnRecord('post', postId, { load: loadPost, refresh: loadPost }); // its card counts what is read here
  const isOwn = useLoadedRecord('postComments', postId, () => actions.fetchPostComments(postId));
  const draft = useCommentDraft('post', postId);
  return isOwn ? <Comments of="post" id={postId} draft={draft} {...props} /> : <LoadingSpinner />;
}
