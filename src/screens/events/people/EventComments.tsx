import { TabPages } from '@/components/TabPages';
import { t } from '@/i18n/t';
import { Comments } from '@/screens/kit/comments/Comments';
import type { ScreenProps } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { useOwnEvent } from '../useOwnEvent';

/** What members say to each other about the event on show, and what followers see and write too. */
export function EventComments(props: ScreenProps) {
  const { actions, getState, navigator } = props;
  const hasNews = useStore((s) => [s.eventComments.isLatestBatch, s.openEventComments.isLatestBatch]);
  const look = (tab: number) => {
    const { id } = getState().event.data;
    if (tab === 0) actions.setShownEventComments(id);
    else actions.setShownOpenEventComments(id);
  };
  useOwnEvent(props, (id) => {
    actions.fetchEventComments();
    actions.fetchOpenEventComments(id);
  });
  return (
    <TabPages
      onShow={look}
      pages={[
        { title: t('members'), isNew: hasNews[0], content: <Comments of="event" {...props} /> },
        {
          title: t('membersAndFollowers'),
          isNew: hasNews[1],
          content: (
            <Comments
              of="eventFollowers"
              onChangePrivacy={() => navigator.showBottomModal('EditEventPublishStatusModal')}
              {...props}
            />
          ),
        },
      ]}
    />
  );
}
