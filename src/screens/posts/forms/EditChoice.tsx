import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { HeldChoice, isChoiceHeld } from './HeldChoice';

/** Renames a stored choice. */
export function EditChoice(props: ScreenProps) {
  const { actions, route } = props;
  const isLoaded = useStore((s) => isChoiceHeld(s, route));
  const { save } = useSave({
    keys: ['choice'],
    send: () => actions.updateChoice(route.postId as number, route.choiceId as number),
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !isLoaded }], onPressAction: save });
  return (
    <HeldChoice {...props}>
      <Form>
        <Section>
          <TextRow model="choice.data.title" placeholder="choice" maxLength={20} />
        </Section>
      </Form>
    </HeldChoice>
  );
}
