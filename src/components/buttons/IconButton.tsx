/*
 * Draws a button that has only an icon, so its spoken name must come from the caller. The
 * pressable is a square that centres the icon and shows by its opacity whether it is pressed or
 * disabled.
 */
import { Pressable } from 'react-native';
import { useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';

interface IconButtonProps {
  icon: IconName;
  /** The accessibility label. */
  name: string;
  size?: number;
  /**
   * Without it, the icon has the theme's secondary text colour.
   */
  color?: string;
  /**
   * Blocks presses and dims the button to 0.38, which takes precedence over the pressed opacity.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** The touch target is at least 44 points, however small the icon. */
export function IconButton({ icon, name, size = 24, color, disabled, onPress }: IconButtonProps) {
  const { secondaryText } = useTheme();
  // An icon of 24 gets a square of 44; one of 60 gets a square of 60.
  const side = Math.max(44, size);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => ({
        width: side,
        height: side,
        alignItems: 'center',
        justifyContent: 'center',
        opacity: disabled ? 0.38 : pressed ? 0.6 : 1,
      })}
    >
      <Icon name={icon} size={size} color={color ?? secondaryText} />
    </Pressable>
  );
}
