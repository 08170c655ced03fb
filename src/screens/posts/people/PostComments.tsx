import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { Comments } from '@/screens/shared/comments/Comments';

export function PostComments(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const isOwn = useOwnRecord('postComments', postId, { load: () => actions.fetchPostComments(postId) });
  return isOwn ? <Comments of="post" id={postId} {...props} /> : <LoadingSpinner />;
}
