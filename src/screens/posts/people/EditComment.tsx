import { useEffect } from 'react';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';

interface Params {
  parent: 'post' | 'event';
  parentId: number;
  commentId: number;
}

/** Edits a comment that the opener has selected. */
export function EditComment({ actions, route }: ScreenProps<Params>) {
  const isBusy = useStore(({ comment }) => comment.loading);
  const { parent, parentId, commentId } = route;
  const send = () => (parent === 'post' ? actions.updatePostComment : actions.updateEventComment)(parentId, commentId);
  const { save } = useSave({ keys: ['comment'], send, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  // The lists would show the text in their input.
  useEffect(() => () => void actions.clearComment(), [actions]);
  return (
    <Form busy={isBusy}>
      <Section>
        <TextRow tall model="comment.data.content" placeholder="content" />
      </Section>
    </Form>
  );
}
