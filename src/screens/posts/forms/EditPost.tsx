import { Section } from '@/components/Form';
import { SwitchRow } from '@/components/fields';
import { Attachments } from '@/components/media/attachments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { POST_FORM_KEYS, PostForm } from './PostForm';

export function EditPost({ actions, route }: ScreenProps<{ postId: number }>) {
  const { postId } = route;
  const { save } = useSave({ keys: POST_FORM_KEYS, send: () => actions.updatePost(postId), closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <Section>
        <Attachments />
      </Section>
      <Section>
        <SwitchRow model="post.notifyTeam" label="notifyTeam" />
      </Section>
    </PostForm>
  );
}
