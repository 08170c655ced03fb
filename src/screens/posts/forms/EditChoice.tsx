import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { isChoiceLoaded, LoadedChoice } from './LoadedChoice';

/** Renames a stored choice. */
export function EditChoice(props: ScreenProps<{ postId: number; choiceId: number }>) {
  const { actions, route } = props;
  const isLoaded = useStore((s) => isChoiceLoaded(s, route.choiceId));
  const { save } = useSave({
    keys: ['choice'],
    send: () => actions.updateChoice(route.postId, route.choiceId),
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !isLoaded }], onPressAction: save });
  return (
    <LoadedChoice actions={actions} postId={route.postId} choiceId={route.choiceId}>
      <Form>
        <Section>
          <TextRow model="choice.data.title" placeholder="choice" maxLength={20} />
        </Section>
      </Form>
    </LoadedChoice>
  );
}
