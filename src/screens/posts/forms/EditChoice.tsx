/*
 * Edits the title of one stored choice in the store's `choice` slice.
 */
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useStoredChoice } from './useStoredChoice';

/** Renames a stored choice. */
export function EditChoice(props: ScreenProps<{ postId: number; choiceId: number }>) {
  const { actions, route } = props;
  // Just the two ids are passed, so the new title has to reach the request through the store,
  // where the text field writes it.
  const { save } = useStoredChoice(props, () => actions.updateChoice(route.postId, route.choiceId));
  useTopBar({ onPressAction: save });
  return (
    <Form>
      <Section>
        <TextRow model="choice.data.title" placeholder="choice" maxLength={20} />
      </Section>
    </Form>
  );
}
