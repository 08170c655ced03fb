import { List } from '@/components/lists/List';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import { ReactionListRow } from './ReactionListRow';

interface LikesListProps extends ScreenContext {
  of: 'eventLikes' | 'scoreLikes';
  eventId: number;
}

/** Who likes an event, or its score. */
export function LikesList({ of, eventId, ...context }: LikesListProps) {
  const { actions } = context;
  const [fetch, fetchMore] =
    of === 'eventLikes'
      ? [actions.fetchEventLikes, actions.fetchMoreEventLikes]
      : [actions.fetchScoreLikes, actions.fetchMoreScoreLikes];
  const likes = useStore((s) => s[of]);
  const load = () => fetch(eventId);
  const isOwn = useOwnRecord(of, eventId, { load });
  return (
    <List
      of={isOwn ? likes : { loading: true }}
      rows={likes.data}
      row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...context} />}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={load}
      onEnd={() => likes.pageInfo.hasNextPage && fetchMore(eventId)}
    />
  );
}
