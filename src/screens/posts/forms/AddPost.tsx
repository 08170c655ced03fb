import { Section } from '@/components/Form';
import { Attachments } from '@/components/media/attachments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { POST_FORM_KEYS, PostForm } from './PostForm';

export function AddPost({ actions }: ScreenProps) {
  const { save } = useSave({ keys: POST_FORM_KEYS, send: actions.createPost, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <Section>
        <Attachments />
      </Section>
    </PostForm>
  );
}
