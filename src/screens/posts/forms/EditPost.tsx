/*
 * Edits a stored post's title, content and attachments: `useStoredPost` fills the form, and the
 * top bar's action saves it.
 */
import type { ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { AttachmentsAndNotice, PostForm } from './PostForm';
import { useStoredPost } from './useStoredPost';

export function EditPost(props: ScreenProps<{ postId: number }>) {
  const { save } = useStoredPost(props);
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <AttachmentsAndNotice isStored />
    </PostForm>
  );
}
