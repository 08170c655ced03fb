/*
 * Edits a stored poll: its existing choices, its new choices, its settings and its attachments on
 * one form. Stored choices come from `post.data`, new ones from the form state, and the top bar's
 * action counts both before it calls `save`. Text polls get inputs for new choices here, while the
 * other route opens a modal to add dates.
 */
import { showSnackbar } from '@/components/feedback/snackbar';
import { Section } from '@/components/layout/Form';
import { ActionRow } from '@/components/rows/Row';
import type { ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { writtenChoices } from './AddPoll';
import { NewChoices } from './NewChoices';
import { PollSettings } from './PollSettings';
import { AttachmentsAndNotice, PostForm } from './PostForm';
import { StoredChoice } from './StoredChoice';
import { useStoredPost } from './useStoredPost';

/** Edits a poll. Changes to stored choices are sent at once; new text choices are sent with SAVE. */
export function EditPoll(props: ScreenProps<{ postId: number }>) {
  const { actions, getState, navigator, route } = props;
  const { postId } = route;
  const choices = useStore(({ post }) => post.data.choices);
  const isText = route.name === 'editPoll'; // all choices may be deleted here, to add others
  const { save } = useStoredPost(props);
  useTopBar({
    onPressAction: () => {
      // A stored text choice with an empty title isn't counted, but a dated one is, as it's shown
      // by its date. With one stored title, one written choice makes 2 and saves; with none
      // written the sum is 1 and the snackbar shows instead.
      const stored = choices.filter(({ title }) => !isText || title.String !== '').length;
      if (stored + writtenChoices(getState()) < 2) return showSnackbar('atLeastTwochoices');
      return save();
    },
  });
  const addDates = () => navigator.showModal('selectScheduleToAdd', { postId });
  return (
    <PostForm>
      <Section>
        {choices.map((choice) => (
          <StoredChoice key={choice.id.Int64} postId={postId} choice={choice} {...props} />
        ))}
        {isText ? (
          <NewChoices placeholder={() => 'addChoice'} onFull={actions.addEditChoice} />
        ) : (
          <ActionRow icon="add-circle-outline" label="addChoice" onPress={addDates} />
        )}
      </Section>
      <PollSettings />
      <AttachmentsAndNotice isStored />
    </PostForm>
  );
}
