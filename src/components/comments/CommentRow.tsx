/*
 * Lays out one comment as a row: avatar, author line, text and time in a pressable block, with a
 * menu beside it. The row keeps no state of its own; what it shows comes from its props, and taps
 * go back through `onPressAuthor` and the menu items. The author's name also reaches the menu
 * through `CardTitleContext`.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { CardTitleContext } from '../cards/cardTitle';
import { Avatar } from '../icons/Avatar';
import type { IconName } from '../icons/Icon';
import { MoreMenu } from '../menus/MoreMenu';
import type { MenuItem } from '../menus/menu';
import { LinkedText } from '../text/LinkedText';

interface CommentRowProps {
  author: string;
  /** Shown behind the author's name, such as a team member's own name behind the team's. */
  detail?: string;
  picture?: string;
  /** A badge icon on the avatar. */
  mark?: IconName;
  /** Replaces `picture` and `mark`. */
  avatar?: ReactNode;
  text: string;
  /**
   * A function rather than a finished string, because `useTimeDependent` takes it and supplies the
   * text to show.
   */
  time: () => string;
  menu?: readonly MenuItem[];
  /**
   * Runs on a tap on the name or elsewhere in the block. Without it the name loses its button
   * role.
   */
  onPressAuthor?: () => void;
}

/**
 * `useTimeDependent` is a hook called inside the returned JSX, so an early return or a condition
 * around it would break the order of hooks.
 */
export function CommentRow(props: CommentRowProps) {
  const { author, detail, picture, mark, avatar, text, time, menu, onPressAuthor } = props;
  const s = useStyles();
  return (
    <View style={s.row}>
      {/* Only the name is a button for screen readers, because the text may contain links. */}
      <Pressable accessible={false} tabIndex={-1} style={s.block} onPress={onPressAuthor}>
        {avatar ?? <Avatar picture={picture} mark={mark} />}
        <View style={s.texts}>
          <View style={s.names}>
            <Text
              role={onPressAuthor && 'button'}
              numberOfLines={detail ? 1 : undefined}
              style={[s.author, !!detail && s.half]}
              onPress={onPressAuthor}
            >
              {author}
            </Text>
            {detail ? <Text numberOfLines={1} style={[s.detail, s.half]}>{`・${detail}`}</Text> : null}
          </View>
          <LinkedText style={s.text}>{text}</LinkedText>
          <Text style={s.time}>{useTimeDependent(time)}</Text>
        </View>
      </Pressable>
      <CardTitleContext value={author}>
        <MoreMenu items={menu} />
      </CardTitleContext>
    </View>
  );
}

const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    paddingLeft: 16,
    paddingRight: 4,
    backgroundColor: colors.content,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  block: { flex: 1, flexDirection: 'row', alignItems: 'flex-start', gap: 16, paddingVertical: 12 },
  texts: { flex: 1, gap: 2 },
  names: { flexDirection: 'row', alignItems: 'center' },
  half: { flexShrink: 1, maxWidth: '50%' },
  author: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  detail: { fontSize: 14, lineHeight: 22, color: colors.hintText },
  text: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  time: { fontSize: 12, lineHeight: 17, color: colors.hintText },
}));
