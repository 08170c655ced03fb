import { Section } from '@/components/Form';
import { SwitchRow } from '@/components/fields';
import { Attachments } from '@/components/media/attachments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { PostForm } from './PostForm';

export function EditPost({ actions, navigator }: ScreenProps) {
  useTopBar({
    onPressAction: () => {
      actions.updatePost();
      return navigator.dismissModal();
    },
  });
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
