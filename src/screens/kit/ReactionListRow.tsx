/*
 * Shows a person who liked something as a follower or a member, and opens that person when the row
 * is pressed.
 */
import { ItemRow } from '@/components/ItemRow';
import type { CommentAuthor } from '@/store/shared/comments';
import { openAuthor } from './comments/actions';
import type { Walker } from './screen';

interface ReactionListRowProps extends Walker {
  /** A member, unless there is a `followerId`. */
  user: CommentAuthor & { number?: string | null; position?: string | null };
  userType?: string;
}

/** A row in a list of likes. */
export function ReactionListRow({ user, userType, ...walker }: ReactionListRowProps) {
  // Only the exact value 'follower' counts; a missing type gives a member's row.
  const isFollower = userType === 'follower';
  const { name, userName, avatar, position, number } = user;
  return (
    <ItemRow
      title={name || userName || ''}
      subtitle={(isFollower ? userName && `@${userName}` : position) || undefined}
      detail={!isFollower && number ? `#${number}` : undefined}
      icon="person"
      picture={avatar || undefined}
      mark={isFollower ? 'follower' : undefined}
      onPress={() => openAuthor(walker, { user, userType })}
    />
  );
}
