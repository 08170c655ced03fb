import type { ScreenProps } from '@/navigation/screen';
import { useNewForm } from '@/navigation/useNewForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyPostForm } from './emptyPostForm';
import { AttachmentsAndNotice, POST_FORM_KEYS, PostForm } from './PostForm';

export function AddPost({ actions }: ScreenProps) {
  useNewForm(() => emptyPostForm(actions));
  const { save } = useSave({ keys: POST_FORM_KEYS, send: actions.createPost, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <AttachmentsAndNotice />
    </PostForm>
  );
}
