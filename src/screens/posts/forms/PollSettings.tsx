import { DateRow, SwitchRow } from '@/components/fields';
import { Section } from '@/components/layout/Form';
import { useStore } from '@/store/kit/hooks';

/** A poll's settings: multiple votes, closing time, and whether members can add choices. */
export function PollSettings() {
  const hasEnd = useStore(({ post }) => post.pollEndsAtEnable);
  return (
    <Section>
      <SwitchRow model="post.formData.multipleChoice" label="multipleChoice" />
      <SwitchRow model="post.pollEndsAtEnable" label="pollEndsAtEnable" />
      {hasEnd && <DateRow time model="post.formData.pollEndsAt" label="pollEndsAt" />}
      <SwitchRow model="post.formData.choiceAddable" label="choiceAddable" />
    </Section>
  );
}
