import dayjs from 'dayjs';
import { TabPages } from '@/components/TabPages';
import { t } from '@/i18n/t';
import { Respondents } from '@/screens/kit/Respondents';
import type { ScreenProps } from '@/screens/kit/screen';
import { useRemindButton } from '@/screens/kit/useRemindButton';
import type { RootState } from '@/store/kit/types';
import { useOwnEvent } from '../useOwnEvent';

const NO_REPLY = 2;

/** Who comes to the event on show, who doesn't and who has still to say so. These can be reminded. */
export function AttendanceStatus(props: ScreenProps) {
  const { actions, getState, navigator } = props;
  useOwnEvent(props);
  useRemindButton(props, 'nonrespondents', mayRemind, actions.remindNonrespondents);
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

const mayRemind = ({ event }: RootState) => event.showingRemind && event.loaded && !dayjs().isAfter(event.data.endsAt);
