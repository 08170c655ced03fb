import { useEffect } from 'react';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';

/** Edits the selected comment `route.commentId` of the post `route.postId` or the event `route.eventId`. */
export function EditComment({ actions, route }: ScreenProps) {
  const isBusy = useStore(({ comment }) => comment.loading);
  const id = route.commentId as number;
  const send = () =>
    route.postId
      ? actions.updatePostComment(route.postId as number, id)
      : actions.updateEventComment(route.eventId as number, id);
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
