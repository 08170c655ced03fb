import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { Comments } from '@/screens/shared/comments/Comments';
import { useCommentDraft } from '@/screens/shared/comments/useCommentDraft';

export function PostComments(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const isOwn = useOwnRecord('postComments', postId, { load: () => actions.fetchPostComments(postId) });
  const draft = useCommentDraft('post', postId);
  return isOwn ? <Comments of="post" id={postId} draft={draft} {...props} /> : <LoadingSpinner />;
}
