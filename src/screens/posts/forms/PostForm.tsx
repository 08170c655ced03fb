import type { ReactNode } from 'react';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { Attachments } from '@/components/media/Attachments';
import { useStore } from '@/store/kit/hooks';

/** The store keys that a new post is sent from. */
export const POST_FORM_KEYS = ['post', 'files', 'schedule'] as const;

/** The title and content fields that every kind of post begins with. */
export const PostForm = ({ children }: { children: ReactNode }) => (
  <Form>
    <Section>
      <TextRow model="post.formData.title" placeholder="title" />
      <TextRow tall model="post.formData.content" placeholder="content" />
    </Section>
    {children}
  </Form>
);

/** The last fields of posts and polls. Members can be told of a change to a stored one. */
export function AttachmentsAndNotice({ isStored }: { isStored?: boolean }) {
  const files = useStore(({ post }) => post.formOriginal?.files);
  return (
    <>
      <Section>
        <Attachments stored={files} />
      </Section>
      {isStored && (
        <Section>
          <SwitchRow model="post.notifyTeam" label="notifyTeam" />
        </Section>
      )}
    </>
  );
}
