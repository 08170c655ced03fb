import dayjs from 'dayjs';
import { confirm, snackbar } from '@/components/ask';
import { messageOf } from '@/components/ErrorView';
import { TabPages } from '@/components/TabPages';
import { t } from '@/i18n/t';
import { Respondents } from '@/screens/kit/Respondents';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { useOwnEvent } from '../useOwnEvent';

const NO_REPLY = 2;

/** Who comes to the event on show, who doesn't and who has still to say so. These can be reminded. */
export function AttendanceStatus(props: ScreenProps) {
  const { actions, getState, navigator } = props;
  const isReminding = useStore(canRemind);
  useOwnEvent(props);
  useTopBar({
    right: isReminding ? [{ text: 'remindNavButton' }] : [],
    onPressAction: () => confirm(t('remindersConfirmation'), remind),
  });

  async function remind() {
    await actions.remindNonrespondents();
    const { nonrespondents } = getState();
    if (nonrespondents.message) snackbar(messageOf(nonrespondents));
    actions.omit('nonrespondents', 'message');
  }

  const walker = { actions, getState, navigator };
  return (
    <TabPages
      first={getState().event.pressedStatus}
      onShow={(tab) => (tab === NO_REPLY ? actions.showRemind() : actions.hideRemind())}
      pages={[
        {
          title: t('going'),
          content: <Respondents hasAd of={(s) => s.attendees} onRefresh={actions.refreshAttendees} {...walker} />,
        },
        {
          title: t('notgoing'),
          content: <Respondents hasAd of={(s) => s.absentees} onRefresh={actions.refreshAbsentees} {...walker} />,
        },
        { title: t('noreply'), content: <Nonrespondents {...walker} /> },
      ]}
    />
  );
}

/** The last page alone. */
export const Nonrespondents = (walker: Pick<ScreenProps, 'actions' | 'getState' | 'navigator'>) => (
  <Respondents hasAd of={(s) => s.nonrespondents} onRefresh={walker.actions.refreshNonrespondents} {...walker} />
);

const canRemind = ({ event, nonrespondents }: RootState) =>
  event.showingRemind &&
  event.loaded &&
  nonrespondents.loaded &&
  Object.keys(nonrespondents.data).length > 0 &&
  !dayjs().isAfter(event.data.endsAt);
