import type { ReactNode } from 'react';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import { useStore } from '@/store/kit/use';

/** What the forms of all kinds of post begin with. */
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
