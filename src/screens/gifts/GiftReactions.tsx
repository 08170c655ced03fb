/*
 * Lists who likes the message named by the route's id. The store has a single record for likes,
 * whichever message they belong to, so the rows wait behind a spinner until that record is known
 * to be this message's.
 */
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import type { Screen } from '@/navigation/screen';
import { useLoadedRecord } from '@/navigation/useOwnRecord';
import { ReactionListRow } from '@/screens/shared/comments/ReactionListRow';
import type { GiftMessageLike } from '@/store/gifts/giftMessageLikes';
import { useStore } from '@/store/kit/hooks';

/** The members and followers who like a gift message. */
export const GiftReactions: Screen<{ messageId: string }> = ({ route: { messageId }, ...context }) => {
  const { actions } = context;
  const likes = useStore((s) => s.giftMessageLikes);
  // Serves as the first load and as the refresh. Further pages use another action with the same
  // id, and only while the record says that a next page exists.
  const load = () => actions.fetchLikesByMessageId(messageId);
  const isOwn = useLoadedRecord('giftMessageLikes', messageId, load);
  if (!isOwn) return <LoadingSpinner />;
  // A user name that stands in for the name isn't repeated below it.
  const row = ({ user, userType }: GiftMessageLike) => (
    <ReactionListRow
      user={user.name ? user : { ...user, name: user.userName, userName: null }}
      userType={userType}
      {...context}
    />
  );
  return (
    <List
      of={likes}
      rows={likes.data}
      row={row}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={load}
      onEnd={likes.pageInfo.hasNextPage ? () => actions.fetchMoreMessageLike(messageId) : undefined}
    />
  );
};
