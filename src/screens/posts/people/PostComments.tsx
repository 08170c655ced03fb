import { Comments } from '@/screens/kit/comments/Comments';
import type { ScreenProps } from '@/screens/kit/screen';

export const PostComments = (props: ScreenProps) => <Comments of="post" {...props} />;
