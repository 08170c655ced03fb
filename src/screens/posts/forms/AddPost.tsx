import { Section } from '@/components/Form';
import { Attachments } from '@/components/media/attachments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { PostForm } from './PostForm';

export function AddPost({ actions, navigator }: ScreenProps) {
  useTopBar({
    onPressAction: () => {
      actions.createPost();
      return navigator.dismissModal();
    },
  });
  return (
    <PostForm>
      <Section>
        <Attachments />
      </Section>
    </PostForm>
  );
}
