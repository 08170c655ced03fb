import { Comments } from '@/screens/kit/comments/Comments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useOwnPost } from '../useOwnPost';

export function PostComments(props: ScreenProps) {
  useOwnPost(props, () => props.actions.fetchPostComments());
  return <Comments of="post" {...props} />;
}
