/*
 * Draws a pressable icon with a one-line label in the secondary text colour. The visible text is
 * the plain label, while screen readers get the name that `useNameOnCard` makes from it.
 */
import { Pressable, Text } from 'react-native';
import { styles, useTheme } from '@/theme/theme';
import { useNameOnCard } from '../cards/cardTitle';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';

/** An icon and a label in a card's action row, such as "Comment" or "Share". */
export function CardActionButton({
  icon,
  text,
  onPress,
}: {
  icon: IconName;
  text: DisplayText;
  /**
   * The result is ignored, so an async handler fits too. The press event isn't passed on, so a
   * handler with optional parameters doesn't receive it by mistake.
   */
  onPress: () => unknown;
}) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  // A hook, so it has to run on each render, before the JSX. It takes the resolved string, not the
  // `DisplayText`.
  const name = useNameOnCard(resolveText(text));
  return (
    <Pressable
      accessibilityRole="button"
      aria-label={name}
      style={({ pressed }) => [s.button, pressed && s.pressed]}
      onPress={() => onPress()}
    >
      <Icon name={icon} color={secondaryText} />
      <Text numberOfLines={1} style={s.text}>
        {resolveText(text)}
      </Text>
    </Pressable>
  );
}

/**
 * Both the button and its text may shrink, so a long label is cut off in a narrow row instead of
 * pushing its neighbours out.
 */
const useStyles = styles((colors) => ({
  button: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingRight: 16 },
  text: { flexShrink: 1, fontSize: 14, color: colors.secondaryText },
  pressed: { opacity: 0.6 },
}));
