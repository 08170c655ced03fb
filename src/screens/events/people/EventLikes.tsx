import { List } from '@/components/List';
import { ReactionListRow } from '@/screens/kit/ReactionListRow';
import type { ScreenProps } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';

/** Who likes an event. */
export function EventLikes({ actions, getState, navigator, route }: ScreenProps) {
  const likes = useStore((s) => s.eventLikes);
  const eventId = Number(route.eventId);
  const walker = { actions, getState, navigator };
  return (
    <List
      of={likes}
      rows={likes.data}
      row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...walker} />}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={() => actions.fetchEventLikes(eventId)}
      onEnd={() => likes.pageInfo.hasNextPage && actions.fetchMoreEventLikes(eventId)}
    />
  );
}
