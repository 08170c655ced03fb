/*
 * Fills a CardHeader with a post's author, age and menu, for cards as well as the full page. The
 * menu entries are built from the post and the current context on each render, and deletion is
 * left to the caller's handler.
 */
import { Text } from 'react-native';
import type { PostRecord } from '@/api/records';
import { CardHeader } from '@/components/cards/CardHeader';
import { avatarURL } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { isPdf } from '@/components/media/DocumentList';
import { openMember } from '@/navigation/openers/openMember';
import type { ScreenContext } from '@/navigation/screen';
import { styles, useTheme } from '@/theme/theme';
import { fromNow } from '@/utils/dates';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { postMenuItems } from './postActions';

interface PostHeaderProps extends ScreenContext {
  post: PostRecord;
  /**
   * A card marks PDF attachments with an icon and leaves presses on the header without a handler
   * here; on the page the header opens the author's profile instead.
   */
  isCard: boolean;
  onDelete: () => unknown;
}

/** A post's author, time and menu. */
export function PostHeader({ post, isCard, onDelete, ...context }: PostHeaderProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  // PostView renders this header only if userId.Valid holds, so the id can be used below without
  // another check.
  const { userId, userName, userProfileImage, createdAt, files } = post;
  // The age changes while the post stays the same, so it is computed in a callback that can be run
  // again.
  const time = useTimeDependent(() => fromNow(createdAt));
  return (
    <CardHeader
      name={userName.String}
      picture={avatarURL(userProfileImage)}
      accessory={isCard && files.some(isPdf) && <Icon name="attach-file" color={hintText} />}
      menu={postMenuItems(context, post, onDelete)}
      onPress={isCard ? undefined : () => openMember(context, { userId: userId.Int64 })}
    >
      <Text style={s.time}>{time}</Text>
    </CardHeader>
  );
}

const useStyles = styles((colors) => ({
  time: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
