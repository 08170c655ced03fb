/*
 * Connects the form of a plain post to `createPost`: the top bar's action runs `save`, which is
 * set to close the form at once instead of waiting for the reply.
 */
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyPostForm } from './emptyPostForm';
import { AttachmentsAndNotice, POST_FORM_KEYS, PostForm } from './PostForm';

export function AddPost({ actions }: ScreenProps) {
  const { save } = useSave({ keys: POST_FORM_KEYS, send: actions.createPost, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <AttachmentsAndNotice />
    </PostForm>
  );
}
AddPost.prepare = ({ actions }: ScreenProps) => emptyPostForm(actions);
