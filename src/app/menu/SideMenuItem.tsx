/*
 * Draws one pressable line of the side menu, used both for the menu's rows and for the teams in
 * the list. From left to right come the icon, the text and then either a badge or a detail, as the
 * badge takes the detail's place.
 */
import { Pressable, Text } from 'react-native';
import { selectedButtonProps } from '@/components/buttons/selectedButtonProps';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

interface SideMenuItemProps {
  text: string;
  icon: IconName;
  size?: number;
  /**
   * Also the key of the translated text that the badge shows.
   */
  badge?: 'new' | 'update';
  /** A short text at the right end, shown if there is no badge. */
  detail?: string;
  /** Marks the current team in the list of teams. */
  selected?: boolean;
  onPress: () => void;
  /**
   * When given, React Native calls it for a held press instead of `onPress`.
   */
  onLongPress?: () => void;
}

/**
 * `press` collects the two handlers, which go to the `Pressable` unchanged.
 */
export function SideMenuItem({ text, icon, size, badge, detail, selected, ...press }: SideMenuItemProps) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Pressable
      {...press}
      accessibilityRole="button"
      {...selectedButtonProps(selected)}
      style={({ pressed }) => [s.row, (selected || pressed) && s.active]}
    >
      <Icon
        name={icon}
        size={size}
        color={selected ? colors.textLink : colors.drawerIcon}
        style={s.icon}
        allowFontScaling={false}
      />
      <Text numberOfLines={2} style={[s.text, selected && { color: colors.textLink }]}>
        {text}
      </Text>
      {badge ? <Text style={[s.badge, badge === 'update' && s.update]}>{t(badge)}</Text> : null}
      {detail && !badge ? <Text style={s.detail}>{detail}</Text> : null}
    </Pressable>
  );
}

/**
 * The icon's column is 24 wide whatever the icon's size, so each text starts at 16 + 24 + 28 = 68.
 * `minWidth: 0` lets a long text shrink and leave room for the badge.
 */
const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 28, minHeight: 48, paddingHorizontal: 16 },
  active: { backgroundColor: colors.drawerActiveCell },
  icon: { width: 24, textAlign: 'center' },
  text: { flex: 1, minWidth: 0, fontSize: 14, fontWeight: '500', color: colors.drawerText },
  badge: {
    overflow: 'hidden',
    borderRadius: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    fontSize: 10,
    fontWeight: '500',
    color: colors.buttonText,
    backgroundColor: colors.mainColor,
  },
  update: { color: '#ffffff', backgroundColor: colors.gameColor },
  detail: { fontSize: 14, color: colors.secondaryText },
}));
