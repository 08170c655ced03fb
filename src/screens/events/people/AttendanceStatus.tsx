/*
 * Shows the replies to one event in three tabs and offers a reminder on the last. The event and
 * its respondents are loaded for the id in the route, and a spinner stands in until the lists
 * belong to that event. Changing tabs sets a flag in the store, which `mayRemind` reads to decide
 * about the button.
 */
import { useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { loadRespondents } from '@/navigation/openers/openEvent';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { RespondentList } from '@/screens/shared/respondents/RespondentList';
import { useRemindButton } from '@/screens/shared/respondents/useRemindButton';
import type { RootState } from '@/store/kit/types';
import { isEventOver } from '@/utils/eventDates';

/**
 * Position of the "noreply" page in `pages` below, counted from 0; it has to change if the pages
 * are reordered.
 */
const NO_REPLY = 2;

/** Who comes to the event `route.eventId`, who doesn't, and who hasn't answered and can be reminded. */
export function AttendanceStatus(props: ScreenProps<{ eventId: number }>) {
  const { actions, getState, navigator, route } = props;
  const { eventId } = route;
  const [tab, setTab] = useState(() => getState().event.pressedStatus); // it stays while a link's event is in the slice
  useOwnRecord('event', eventId, { load: () => actions.fetchEvent(eventId) });
  // The slices are shared by events, so without this check the names of another event could be
  // shown here.
  const isOwn = useOwnRecord('attendees', eventId, { load: () => loadRespondents(actions, eventId) });
  useRemindButton(props, 'nonrespondents', mayRemind, (onSent) => actions.remindNonrespondents(eventId, onSent));
  if (!isOwn) return <LoadingSpinner />;
  const context = { actions, getState, navigator };
  return (
    <TabPages
      first={tab}
      onShow={(index) => {
        setTab(index);
        if (index === NO_REPLY) actions.showRemind();
        else actions.hideRemind();
      }}
      pages={[
        {
          title: t('going'),
          content: <RespondentList hasAd of={(s) => s.attendees} onRefresh={actions.refreshAttendees} {...context} />,
        },
        {
          title: t('notgoing'),
          content: <RespondentList hasAd of={(s) => s.absentees} onRefresh={actions.refreshAbsentees} {...context} />,
        },
        { title: t('noreply'), content: <Nonrespondents {...context} /> },
      ]}
    />
  );
}

/** The "No Reply" tab, which is also a screen of its own. */
export const Nonrespondents = (context: Pick<ScreenProps, 'actions' | 'getState' | 'navigator'>) => (
  <RespondentList hasAd of={(s) => s.nonrespondents} onRefresh={context.actions.refreshNonrespondents} {...context} />
);

/**
 * `loaded` is tested before the event's data is used, so the dates are not read from an event that
 * hasn't arrived.
 */
const mayRemind = ({ event }: RootState) => event.showingRemind && event.loaded && !isEventOver(event.data);
