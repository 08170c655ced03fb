import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { editPrivacy } from '@/navigation/openers/editEvent';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { Comments } from '@/screens/shared/comments/Comments';
import { only, useStore } from '@/store/kit/hooks';

/** The comments on the event `route.eventId`: a tab for members only, and one shared with followers. */
export function EventComments(props: ScreenProps<{ eventId: number }>) {
  const { actions, getState, route } = props;
  const { eventId } = route;
  const hasUnread = useStore((s) => [s.eventComments.isLatestBatch, s.openEventComments.isLatestBatch]);
  const markAsSeen = (tab: number) =>
    tab === 0 ? actions.setShownEventComments(eventId) : actions.setShownOpenEventComments(eventId);
  const loadEvent = () => actions.fetchEvent(eventId);
  const isOwn = [
    useOwnRecord('event', eventId, { load: loadEvent }),
    useOwnRecord('eventComments', eventId, { load: () => actions.fetchEventComments(eventId) }),
    useOwnRecord('openEventComments', eventId, { load: () => actions.fetchOpenEventComments(eventId) }),
  ].every(Boolean);
  const { loaded, error } = useStore(({ event }) => only(event, 'loaded', 'error'));
  if (isOwn && !loaded && error) return <ErrorView error={error} buttonText="retry" handleOnPress={loadEvent} />;
  if (!isOwn || !loaded) return <LoadingSpinner />;
  return (
    <TabPages
      onShow={markAsSeen}
      pages={[
        { title: t('members'), isNew: hasUnread[0], content: <Comments of="event" id={eventId} {...props} /> },
        {
          title: t('membersAndFollowers'),
          isNew: hasUnread[1],
          content: (
            <Comments
              of="eventFollowers"
              id={eventId}
              onChangePrivacy={() => editPrivacy(props, getState().event.data)}
              {...props}
            />
          ),
        },
      ]}
    />
  );
}
