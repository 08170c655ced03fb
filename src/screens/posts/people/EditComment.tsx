/*
 * Edits a comment of a post or an event in the store's `comment` record. `fill` copies it there
 * from the list already loaded, the field changes it, and saving calls the update action that
 * belongs to the parent.
 */
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { ScreenProps } from '@/navigation/screen';
import { useOnClosed } from '@/navigation/useOnClosed';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';

interface Params {
  parent: 'post' | 'event';
  parentId: number;
  commentId: number;
}

/** Edits a comment of the list beneath. */
export function EditComment({ actions, getState, route }: ScreenProps<Params>) {
  const { parent, parentId, commentId } = route;
  useRecordForm('comment', commentId, {
    fill() {
      // `parent` chooses the list: `postComments` or `eventComments`.
      const { data } = getState()[`${parent}Comments`];
      const stored = data.find(({ id }) => id === commentId);
      // A comment that's no longer in the list leaves the record as it is.
      if (stored) actions.selectComment(stored);
    },
    load: () => {}, // only its author can have changed it
  });
  const send = () => (parent === 'post' ? actions.updatePostComment : actions.updateEventComment)(parentId, commentId);
  const { save } = useSave({ keys: ['comment'], send, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  // The `comment` record is shared, so it's emptied on closing to keep this text out of its next
  // use.
  useOnClosed(actions.clearComment);
  return (
    <Form>
      <Section>
        <TextRow tall model="comment.data.content" placeholder="content" />
      </Section>
    </Form>
  );
}
