/*
 * Draws a person in a list of likes and opens their profile on a tap. Followers and members share
 * the row but fill its second line differently.
 */
import { ItemRow } from '@/components/rows/ItemRow';
import type { ScreenContext } from '@/navigation/screen';
import type { CommentAuthor } from '@/store/shared/comments';
import { thumbnail } from '@/utils/images';
import { openAuthor } from './commentActions';

interface ReactionListRowProps extends ScreenContext {
  user: CommentAuthor & { number?: string | null; position?: string | null };
  /** 'follower' for a follower; anything else is a member. */
  userType?: string;
}

/** A row in a list of likes. */
export function ReactionListRow({ user, userType, ...context }: ReactionListRowProps) {
  const isFollower = userType === 'follower';
  const { name, userName, avatar, position, number } = user;
  return (
    <ItemRow
      title={name || userName || ''}
      subtitle={(isFollower ? userName && `@${userName}` : position) || undefined}
      detail={!isFollower && number ? `#${number}` : undefined}
      icon="person"
      picture={avatar ? thumbnail(avatar) : undefined}
      mark={isFollower ? 'follower' : undefined}
      onPress={() => openAuthor(context, { user, userType })}
    />
  );
}
