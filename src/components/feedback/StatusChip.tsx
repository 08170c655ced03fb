/*
 * Shows a short status as a small rounded chip with a text, an icon or both, which can be pressed
 * if it has a handler.
 */
import { Pressable, Text, View } from 'react-native';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';

interface StatusChipProps {
  /**
   * Without a text the chip shrinks to a disc around the icon.
   */
  text?: string;
  icon?: IconName;
  /** The background colour. */
  color?: string;
  textColor?: string;
  onPress?: () => void;
}

export function StatusChip({ text, icon, color, textColor, onPress }: StatusChipProps) {
  const s = useStyles();
  const { primaryText } = useTheme();
  // The disc is 24 wide and at least 24 high, and the radius of 20 is more than half of that, so
  // it comes out round.
  const chipStyle = [s.chip, !text && s.disc, { backgroundColor: color }];
  const content = (
    <>
      {icon && <Icon name={icon} size={16} color={textColor ?? primaryText} />}
      {text ? (
        <Text numberOfLines={1} style={[s.text, textColor ? { color: textColor } : undefined]}>
          {text}
        </Text>
      ) : null}
    </>
  );
  if (!onPress) return <View style={chipStyle}>{content}</View>;
  // The chip is just 24 high; `hitSlop` adds 10 on each side, for a target of 44.
  return (
    <Pressable accessibilityRole="button" hitSlop={10} onPress={onPress} style={chipStyle}>
      {content}
    </Pressable>
  );
}

/**
 * `alignSelf` keeps the chip as wide as its content, and `flexShrink` lets a long text be cut off
 * instead of pushing out the icon.
 */
const useStyles = styles((colors) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    minHeight: 24,
    borderRadius: 20,
    paddingHorizontal: 8,
    backgroundColor: colors.background,
  },
  disc: { width: 24, paddingHorizontal: 0 },
  text: { flexShrink: 1, fontSize: 12, color: colors.primaryText },
}));
