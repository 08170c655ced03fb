import { Section } from '@/components/Form';
import { DateRow, SwitchRow } from '@/components/fields';
import { useStore } from '@/store/kit/use';

/** How many choices one may vote for, until when, and who adds further ones. */
export function PollRules() {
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
