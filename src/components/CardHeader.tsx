/*
 * Lays out the head of a card as one line: the avatar with the name and the line below it, then
 * the mark, then the menu. The first part can be a button of its own, while mark and menu stay
 * outside it and keep their own taps. All content comes from the caller, and no state is held
 * here.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { Avatar } from './Avatar';
import { MoreMenu } from './menus/MoreMenu';
import type { MenuItem } from './menus/menu';

interface CardHeaderProps {
  name: string;
  picture?: string;
  /** Below the name: when, and for whom. */
  children: ReactNode;
  /** Beside the menu. */
  mark?: ReactNode;
  menu?: readonly MenuItem[];
  /** Leads to who it was. */
  onPress?: () => unknown;
}

/** Who made what a card shows, and what can be done about it. */
export function CardHeader({ name, picture, children, mark, menu, onPress }: CardHeaderProps) {
  const s = useStyles();
  // Built once and put into either wrapper below, so both look alike. Only with `onPress` does it
  // become a button.
  const maker = (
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
        <Pressable role="button" style={s.maker} onPress={onPress}>
          {maker}
        </Pressable>
      ) : (
        <View style={s.maker}>{maker}</View>
      )}
      {mark}
      <MoreMenu items={menu} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  header: { flexDirection: 'row', alignItems: 'center', paddingTop: 12, paddingLeft: 16, paddingRight: 4 },
  maker: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1 },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
