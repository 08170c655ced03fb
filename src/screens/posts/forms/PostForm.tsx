import type { ReactNode } from 'react';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { Attachments } from '@/components/media/Attachments';
import { useStore } from '@/store/kit/hooks';

/** The store keys that a post is sent from. Every kind owns them all, since any events in the store are sent along. */
export const POST_FORM_KEYS = ['post', 'files', 'postEvents', 'schedule'] as const;

/** The title and content fields that every kind of post begins with. */
export function PostForm({ children }: { children: ReactNode }) {
  const isBusy = useStore(({ post }) => post.loading);
  return (
    <Form busy={isBusy}>
      <Section>
        <TextRow model="post.formData.title" placeholder="title" />
        <TextRow tall model="post.formData.content" placeholder="content" />
      </Section>
      {children}
    </Form>
  );
}

/** The last fields of posts and polls. Members can be told of a change to a stored one. */
export const AttachmentsAndNotice = ({ isStored }: { isStored?: boolean }) => (
  <>
    <Section>
      <Attachments />
    </Section>
    {isStored && (
      <Section>
        <SwitchRow model="post.notifyTeam" label="notifyTeam" />
      </Section>
    )}
  </>
);
