import { ActivityIndicator, Pressable, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';

interface SmallButtonProps {
  text: TextKey;
  /** Whom it is about, for screen readers. */
  about?: string;
  busy?: boolean;
  onPress: () => void;
}

/** The outlined button in a suggestion's row or card. */
export function SmallButton({ text, about, busy, onPress }: SmallButtonProps) {
  const s = useStyles();
  const { mainText } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={about ? `${t(text)}: ${about}` : t(text)}
      aria-busy={busy}
      disabled={busy}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [s.button, pressed && s.pressed]}
    >
      {busy ? (
        <ActivityIndicator color={mainText} />
      ) : (
        <Text maxFontSizeMultiplier={maxTextScale.column} style={s.text}>
          {t(text)}
        </Text>
      )}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  button: {
    width: 120, // a longer text wraps, which leaves a row's room to the name
    minHeight: 28,
    paddingHorizontal: 6,
    paddingVertical: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1,
    borderColor: colors.mainColor,
  },
  pressed: { opacity: 0.6 },
  text: { fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center', color: colors.mainText },
}));
