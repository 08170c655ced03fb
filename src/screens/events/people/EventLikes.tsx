import { List } from '@/components/lists/List';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { ReactionListRow } from '@/screens/shared/comments/ReactionListRow';
import { useStore } from '@/store/kit/hooks';

/** Who likes an event. */
export function EventLikes({ actions, getState, navigator, route }: ScreenProps<{ eventId: number }>) {
  const likes = useStore((s) => s.eventLikes);
  const { eventId } = route;
  const load = () => actions.fetchEventLikes(eventId);
  const isOwn = useOwnRecord('eventLikes', eventId, { load });
  const context = { actions, getState, navigator };
  return (
    <List
      of={isOwn ? likes : { loading: true }}
      rows={likes.data}
      row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...context} />}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={load}
      onEnd={() => likes.pageInfo.hasNextPage && actions.fetchMoreEventLikes(eventId)}
    />
  );
}
