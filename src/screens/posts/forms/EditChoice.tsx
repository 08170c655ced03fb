import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { HeldChoice, isChoiceHeld } from './HeldChoice';

/** Renames a stored choice. */
export function EditChoice(props: ScreenProps<{ postId: number; choiceId: number }>) {
  const { actions, route } = props;
  const isLoaded = useStore((s) => isChoiceHeld(s, route.choiceId));
  const { save } = useSave({
    keys: ['choice'],
    send: () => actions.updateChoice(route.postId, route.choiceId),
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !isLoaded }], onPressAction: save });
  return (
    <HeldChoice actions={actions} postId={route.postId} choiceId={route.choiceId}>
      <Form>
        <Section>
          <TextRow model="choice.data.title" placeholder="choice" maxLength={20} />
        </Section>
      </Form>
    </HeldChoice>
  );
}
