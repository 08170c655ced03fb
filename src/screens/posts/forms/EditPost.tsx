import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { AttachmentsAndNotice, POST_FORM_KEYS, PostForm } from './PostForm';

export function EditPost({ actions, route }: ScreenProps<{ postId: number }>) {
  const { postId } = route;
  const { save } = useSave({ keys: POST_FORM_KEYS, send: () => actions.updatePost(postId), closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <AttachmentsAndNotice isStored />
    </PostForm>
  );
}
