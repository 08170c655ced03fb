/*
 * Lays out one row: picture and name, then the accessory, then the menu. The picture, the name and
 * the children form one block that is a button only when `onPress` is given. The accessory and the
 * menu stay outside that block, so a tap on them isn't a tap on the author.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { Avatar } from '../icons/Avatar';
import { MoreMenu } from '../menus/MoreMenu';
import type { MenuItem } from '../menus/menu';

interface CardHeaderProps {
  name: string;
  picture?: string;
  /** Rendered below the name. */
  children: ReactNode;
  /** Rendered before the menu button. */
  accessory?: ReactNode;
  menu?: readonly MenuItem[];
  /** Called for a tap on the author. */
  onPress?: () => unknown;
}

/** The author and the menu of a post or event card. */
export function CardHeader({ name, picture, children, accessory, menu, onPress }: CardHeaderProps) {
  const s = useStyles();
  // Built once because either wrapper below may hold it. Both wrappers use the same style, so the
  // layout doesn't depend on whether the author can be pressed.
  const author = (
    <>
      <Avatar picture={picture} />
      <View style={s.texts}>
        <Text numberOfLines={2} style={s.name}>
          {name}
        </Text>
        <View style={s.line}>{children}</View>
      </View>
    </>
  );
  return (
    <View style={s.header}>
      {onPress ? (
        <Pressable role="button" style={s.author} onPress={onPress}>
          {author}
        </Pressable>
      ) : (
        <View style={s.author}>{author}</View>
      )}
      {accessory}
      <MoreMenu items={menu} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  header: { flexDirection: 'row', alignItems: 'center', paddingTop: 12, paddingLeft: 16, paddingRight: 4 },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1 },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
