import dayjs from 'dayjs';
import { Spinner } from '@/components/Spinner';
import { TabPages } from '@/components/TabPages';
import { t } from '@/i18n/t';
import { Respondents } from '@/screens/kit/Respondents';
import { loadRespondents } from '@/screens/kit/roads/openEvent';
import type { ScreenProps } from '@/screens/kit/screen';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import { useRemindButton } from '@/screens/kit/useRemindButton';
import type { RootState } from '@/store/kit/types';

const NO_REPLY = 2;

/** Who comes to the event `route.eventId`, who doesn't, and who hasn't answered and can be reminded. */
export function AttendanceStatus(props: ScreenProps<{ eventId: number }>) {
  const { actions, getState, navigator, route } = props;
  const { eventId } = route;
  useOwnRecord('event', eventId, { load: () => actions.fetchEvent(eventId) });
  const isOwn = useOwnRecord('attendees', eventId, { load: () => loadRespondents(actions, eventId) });
  useRemindButton(props, 'nonrespondents', mayRemind, () => actions.remindNonrespondents(eventId));
  if (!isOwn) return <Spinner />;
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

/** The "No Reply" tab, which is also a screen of its own. */
export const Nonrespondents = (walker: Pick<ScreenProps, 'actions' | 'getState' | 'navigator'>) => (
  <Respondents hasAd of={(s) => s.nonrespondents} onRefresh={walker.actions.refreshNonrespondents} {...walker} />
);

const mayRemind = ({ event }: RootState) => event.showingRemind && event.loaded && !dayjs().isAfter(event.data.endsAt);
