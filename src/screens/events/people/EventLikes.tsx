import { List } from '@/components/List';
import { ReactionListRow } from '@/screens/kit/ReactionListRow';
import type { ScreenProps } from '@/screens/kit/screen';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import { useStore } from '@/store/kit/use';

/** Who likes an event. */
export function EventLikes({ actions, getState, navigator, route }: ScreenProps<{ eventId: number }>) {
  const likes = useStore((s) => s.eventLikes);
  const { eventId } = route;
  const load = () => actions.fetchEventLikes(eventId);
  const isOwn = useOwnRecord('eventLikes', eventId, { load });
  const walker = { actions, getState, navigator };
  return (
    <List
      of={isOwn ? likes : { loading: true }}
      rows={likes.data}
      row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...walker} />}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={load}
      onEnd={() => likes.pageInfo.hasNextPage && actions.fetchMoreEventLikes(eventId)}
    />
  );
}
