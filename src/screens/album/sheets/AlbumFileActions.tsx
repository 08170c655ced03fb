/*
 * Lays out a set of icon buttons that wrap onto further rows. The caller decides which buttons
 * there are and what they do; the only decision made here is their width, which follows the window
 * and the user's font size.
 */
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

/**
 * The label is also the React key of its button, so two actions in one list must not share it.
 */
export interface FileAction {
  label: TextKey;
  icon: IconName;
  onPress: () => unknown;
}

/** The round buttons at the top of a file's action sheet: in one row, or in two where their words need the width. */
export function AlbumFileActions({ items }: { items: readonly FileAction[] }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const { width, fontScale } = useWindowDimensions();
  // At font scale 1 a window of 390 gets fifths, so five buttons fit in one row; one of 320 gets
  // thirds, which makes two rows. At scale 1.5 the limit rises to 540, and 390 gets thirds too.
  const buttonWidth = width < 360 * fontScale ? '33.3%' : '20%';
  // The handler is called without the press event, so an action can't take that for an argument of
  // its own.
  return (
    <View style={s.row}>
      {items.map(({ label, icon, onPress }) => (
        <Pressable
          key={label}
          role="button"
          style={({ pressed }) => [s.button, { width: buttonWidth }, pressed && s.pressed]}
          onPress={() => onPress()}
        >
          <View style={s.circle}>
            <Icon name={icon} color={secondaryText} />
          </View>
          <Text style={s.label}>{t(label)}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12, paddingHorizontal: 8, paddingBottom: 12 },
  button: { alignItems: 'center', gap: 6, paddingHorizontal: 2 },
  pressed: { opacity: 0.6 },
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background,
  },
  label: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.primaryText },
}));
