import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { HeldChoice, isChoiceHeld } from './HeldChoice';

/** Changes the words of one choice, at once for all who vote. */
export function EditChoice(props: ScreenProps) {
  const { actions, navigator } = props;
  const isHeld = useStore(isChoiceHeld);
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !isHeld }],
    onPressAction: () => {
      actions.updateChoice();
      return navigator.dismissModal();
    },
  });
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
