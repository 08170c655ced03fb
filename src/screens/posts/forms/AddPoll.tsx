import { showSnackbar } from '@/components/feedback/snackbar';
import { Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { hasEnded } from '../choices';
import { emptyPostForm } from './emptyPostForm';
import { NewChoices } from './NewChoices';
import { PollSettings } from './PollSettings';
import { AttachmentsAndNotice, POST_FORM_KEYS, PostForm } from './PostForm';

/** The form of a new poll. For a schedule vote the dates were picked on the previous screen. */
export function AddPoll({ actions, getState, navigator }: ScreenProps) {
  const isText = useStore(({ post }) => post.choiceType === 'text');
  // For a schedule vote this is the modal's second screen, and the whole modal has to close.
  const { save } = useSave({ keys: POST_FORM_KEYS, send: actions.createPost, closes: 'never' });
  useTopBar({
    onPressAction: () => {
      if (isText && writtenChoices(getState()) < 2) return showSnackbar('atLeastTwochoices');
      if (hasEnded(getState().post.formData)) return showSnackbar('pollEndHasPassed'); // nobody could vote
      void save();
      return navigator.dismissModal();
    },
  });
  return (
    <PostForm>
      <Section>
        {isText ? (
          <NewChoices placeholder={(i) => ({ text: `${t('choice')} ${i + 1}` })} onFull={actions.addChoice} />
        ) : (
          <Days />
        )}
      </Section>
      <PollSettings />
      <AttachmentsAndNotice />
    </PostForm>
  );
}
AddPoll.prepare = ({ actions, route }: ScreenProps) => route.name === 'addPoll' && emptyPostForm(actions, 'text');

export const writtenChoices = ({ post }: RootState) =>
  post.formData.choices.filter(({ title }) => title.String.trim()).length;

/** The dates picked on the previous screen. */
function Days() {
  const dates = useStore(({ schedule }) => schedule.dates);
  return dates.map(({ date, dateFormat, startsAtFormat, endsAtFormat }, index) => (
    <ValueRow
      // biome-ignore lint/suspicious/noArrayIndexKey: a day can occur twice
      key={`${date} ${index}`}
      label={{ text: dateFormat }}
      value={startsAtFormat || endsAtFormat ? `${startsAtFormat} - ${endsAtFormat}` : ''}
    />
  ));
}
