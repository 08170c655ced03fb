import { List } from '@/components/lists/List';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { ReactionListRow } from '@/screens/shared/comments/ReactionListRow';
import { useStore } from '@/store/kit/hooks';

/** Who likes a game's score. */
export function ScoreLikes({ actions, getState, navigator, route }: ScreenProps<{ gameId: number }>) {
  const likes = useStore((s) => s.scoreLikes);
  const { gameId } = route;
  const load = () => actions.fetchScoreLikes(gameId);
  const isOwn = useOwnRecord('scoreLikes', gameId, { load });
  const context = { actions, getState, navigator };
  return (
    <List
      of={isOwn ? likes : { loading: true }}
      rows={likes.data}
      row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...context} />}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={load}
      onEnd={() => likes.pageInfo.hasNextPage && actions.fetchMoreScoreLikes(gameId)}
    />
  );
}
