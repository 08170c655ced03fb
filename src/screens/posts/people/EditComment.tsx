import { useEffect } from 'react';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';

/** Changes one of the user's own comments, which the menu of the list has selected. */
export function EditComment({ actions, getState, navigator }: ScreenProps) {
  const isBusy = useStore(({ comment }) => comment.loading);
  useTopBar({
    onPressAction: () => {
      if ('postId' in getState().comment.data) actions.updatePostComment();
      else actions.updateEventComment();
      return navigator.pop();
    },
  });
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
