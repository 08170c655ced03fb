import { snackbar } from '@/components/ask';
import { Section } from '@/components/Form';
import { SwitchRow } from '@/components/fields';
import { Attachments } from '@/components/media/attachments';
import { ActionRow } from '@/components/Row';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { addDates } from '../addDates';
import { writtenChoices } from './AddPoll';
import { NewChoices } from './NewChoices';
import { PollRules } from './PollRules';
import { PostForm } from './PostForm';
import { StoredChoice } from './StoredChoice';

/** Changes a poll. What happens to the choices that it has already is sent at once, further ones with the rest. */
export function EditPoll(props: ScreenProps) {
  const { actions, getState, navigator } = props;
  const isText = useStore(({ post }) => post.choiceType === 'text');
  const choices = useStore(({ post }) => post.data.choices);
  useTopBar({
    onPressAction: () => {
      const stored = choices.filter(({ title }) => !isText || title.String !== '').length;
      if (stored + writtenChoices(getState()) < 2) return snackbar('atLeastTwochoices');
      actions.updatePost();
      return navigator.dismissModal();
    },
  });
  return (
    <PostForm>
      <Section>
        {choices.map((choice) => (
          <StoredChoice key={choice.id.Int64} choice={choice} {...props} />
        ))}
        {isText ? (
          <NewChoices placeholder={() => 'addChoice'} onFull={actions.addEditChoice} />
        ) : (
          <ActionRow icon="add-circle-outline" label="addChoice" onPress={() => addDates(props)} />
        )}
      </Section>
      <PollRules />
      <Section>
        <Attachments />
      </Section>
      <Section>
        <SwitchRow model="post.notifyTeam" label="notifyTeam" />
      </Section>
    </PostForm>
  );
}
