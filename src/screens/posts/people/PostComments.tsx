import { Spinner } from '@/components/Spinner';
import { Comments } from '@/screens/kit/comments/Comments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';

export function PostComments(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const isOwn = useOwnRecord('postComments', postId, { load: () => actions.fetchPostComments(postId) });
  return isOwn ? <Comments of="post" id={postId} {...props} /> : <Spinner />;
}
