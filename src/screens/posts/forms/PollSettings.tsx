/*
 * Edits a poll's options directly in the post's form state. The closing time has no flag of its
 * own: `pollEndsAt` is null when there's no end, and both the switch and the date row follow from
 * it.
 */
import dayjs from 'dayjs';
import { useState } from 'react';
import { SwitchRow } from '@/components/fields';
import { SwitchField } from '@/components/fields/SwitchRow';
import { Section } from '@/components/layout/Form';
import { DateRow } from '@/screens/shared/dates/DateRow';
import { useField, useStore } from '@/store/kit/hooks';
import { toLocalISOString } from '@/utils/dates';

/** A poll's settings: multiple votes, closing time, and whether members can add choices. */
export function PollSettings() {
  const [end, setEnd] = useField<string | null>('post.formData.pollEndsAt');
  // Remembers the end that was switched off, so switching it on again brings it back instead of
  // the default.
  const [lastEnd, setLastEnd] = useState<string>();
  const isNew = useStore(({ post }) => !post.formData.id);
  const toggleEnd = (hasEnd: boolean) => {
    if (end) setLastEnd(end);
    // At 14:25 a new poll gets 15:00, and a stored one 15:25 with its seconds dropped.
    const inOneHour = dayjs()
      .add(1, 'hour')
      .startOf(isNew ? 'hour' : 'minute');
    setEnd(hasEnd ? (lastEnd ?? toLocalISOString(inOneHour)) : null);
  };
  return (
    <Section>
      <SwitchRow model="post.formData.multipleChoice" label="multipleChoice" />
      <SwitchField label="pollEndsAtEnable" value={!!end} onChange={toggleEnd} />
      {end && <DateRow time model="post.formData.pollEndsAt" label="pollEndsAt" />}
      <SwitchRow model="post.formData.choiceAddable" label="choiceAddable" />
    </Section>
  );
}
