/*
 * Draws a translated label that can be pressed, in one of three looks. The look is chosen by name:
 * `type` picks one style for the box and, with "Text" added, one for the label. Nothing is kept
 * between renders, so whether it is disabled is up to the caller.
 */
import { Pressable, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface ButtonProps {
  text: TextKey;
  type?: 'primary' | 'secondary' | 'flat';
  danger?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

export function Button({ text, type = 'primary', danger, disabled, onPress }: ButtonProps) {
  const s = useStyles();
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      hitSlop={4}
      style={({ pressed }) => [s.button, s[type], (disabled || pressed) && s.faint]}
    >
      <Text style={[s.text, s[`${type}Text`], danger && s.danger]}>{t(text)}</Text>
    </Pressable>
  );
}

/**
 * A new `type` needs two entries here, as `flat` has `flat` and `flatText`. In the label's style
 * list `danger` comes last, so its colour wins over that of the type.
 */
const useStyles = styles((colors) => ({
  button: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 40,
    borderRadius: 20,
    paddingHorizontal: 16,
    marginVertical: 8,
  },
  primary: { width: 280, backgroundColor: colors.mainColor },
  secondary: { width: 280, borderWidth: 1, borderColor: colors.mainColor },
  flat: { minWidth: 64 },
  faint: { opacity: 0.38 },
  text: { fontSize: 16, fontWeight: '700', textAlign: 'center' },
  primaryText: { color: colors.buttonText },
  secondaryText: { color: colors.mainColor },
  flatText: { fontSize: 15, fontWeight: '400', color: colors.primaryText },
  danger: { color: colors.errorText },
}));
