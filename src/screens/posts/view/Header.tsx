/*
 * Fills a CardHeader with a post's author, relative time and menu. The same header serves cards
 * and the full page, and isCard switches the parts that differ.
 */
import { Text } from 'react-native';
import type { PostRecord } from '@/api/records';
import { pictureOf } from '@/components/Avatar';
import { CardHeader } from '@/components/CardHeader';
import { Icon } from '@/components/Icon';
import { isPdf } from '@/components/media/Documents';
import { openMember } from '@/screens/kit/roads/openMember';
import type { Walker } from '@/screens/kit/screen';
import { styles, useTheme } from '@/theme/theme';
import { fromNow } from '@/utils/dates';
import { menuOf } from './actions';

interface HeaderProps extends Walker {
  post: PostRecord;
  /**
   * On a card, a PDF among the files is hinted at by an icon and the header has no press handler
   * of its own. On the page there is no icon, and a press opens the author.
   */
  isCard: boolean;
  /**
   * Handed to menuOf, which runs it only through a confirmation.
   */
  onDelete: () => unknown;
}

/** A post's author, time and menu. */
export function Header({ post, isCard, onDelete, ...walker }: HeaderProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  const { userId, userName, userProfileImage, createdAt, files } = post;
  return (
    <CardHeader
      name={userName.String}
      picture={pictureOf(userProfileImage)}
      accessory={isCard && files.some(isPdf) && <Icon name="attach-file" color={hintText} />}
      menu={menuOf(walker, post, onDelete)}
      onPress={isCard ? undefined : () => openMember(walker, { userId: userId.Int64 })}
    >
      <Text style={s.time}>{fromNow(createdAt)}</Text>
    </CardHeader>
  );
}

const useStyles = styles((colors) => ({
  time: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
