/*
 * Builds the icon and text once and puts them into a plain box or, with an `onPress`, into a
 * button of the same look.
 */
import { Pressable, Text, View } from 'react-native';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';

interface StatusChipProps {
  /**
   * An empty text is left out by a ternary, because `&&` would hand the bare string to a View, and
   * React Native wants strings inside Text.
   */
  text?: string;
  icon?: IconName;
  /** Of the chip. */
  color?: string;
  /** Of what stands on it. */
  ink?: string;
  onPress?: () => void;
}

/** A short word on a state or kind, as a small rounded field. */
export function StatusChip({ text, icon, color, ink, onPress }: StatusChipProps) {
  const s = useStyles();
  // The icon takes its colour as a prop and doesn't inherit the text style, so it needs this
  // default where `ink` is missing.
  const { primaryText } = useTheme();
  const look = [s.chip, { backgroundColor: color }];
  const content = (
    <>
      {icon && <Icon name={icon} size={16} color={ink ?? primaryText} />}
      {text ? (
        <Text numberOfLines={1} style={[s.text, ink ? { color: ink } : undefined]}>
          {text}
        </Text>
      ) : null}
    </>
  );
  // The slop of 10 on each side makes a chip 24 high touchable over 44.
  if (!onPress) return <View style={look}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" hitSlop={10} onPress={onPress} style={look}>
      {content}
    </Pressable>
  );
}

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
  text: { flexShrink: 1, fontSize: 12, color: colors.primaryText },
}));
