import { ActivityIndicator, Pressable, Text, useWindowDimensions, View } from 'react-native';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';
import { balanced } from '../text/balanced';
import { type DisplayText, resolveText } from '../text/displayText';

interface ButtonProps {
  text: DisplayText;
  /** Filled; outlined in the brand colour; outlined in the text colour; text only. */
  type?: 'primary' | 'secondary' | 'normal' | 'flat';
  /** A second line below the text. */
  description?: DisplayText;
  icon?: IconName;
  /** A large rectangular button, for a choice with a description. */
  isCard?: boolean;
  /** For a row with other things: only as wide as its text. */
  isSmall?: boolean;
  /** Shares the width of its row with the buttons beside it. */
  fills?: boolean;
  danger?: boolean;
  disabled?: boolean;
  /** Shows a spinner and ignores presses. */
  busy?: boolean;
  onPress: () => void;
}

export function Button({ text, type = 'primary', description, icon, isCard, isSmall, danger, ...state }: ButtonProps) {
  const s = useStyles();
  const colors = useTheme();
  const width = useButtonWidth(isCard ? 300 : undefined);
  const { fills, disabled, busy, onPress } = state;
  const color = disabled
    ? colors.secondaryText // it may say how things stand, so it stays readable
    : danger
      ? colors.errorText
      : {
          primary: colors.buttonText,
          secondary: colors.mainText,
          normal: colors.primaryText,
          flat: colors.primaryText,
        }[type];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={busy ? resolveText(text) : undefined}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      hitSlop={4}
      style={({ pressed }) => [
        s.button,
        width,
        s[type],
        isCard && s.card,
        isSmall && s.small,
        fills && s.fills,
        danger && type !== 'flat' && s.danger,
        pressed && s.pressed,
        disabled && type !== 'flat' && (type === 'primary' && !danger ? s.disabledFill : s.disabledOutline),
      ]}
    >
      {busy ? (
        <ActivityIndicator color={color} />
      ) : (
        <View style={s.line}>
          {icon && <Icon name={icon} color={color} />}
          <Text
            {...balanced}
            maxFontSizeMultiplier={fills ? maxTextScale.fixed : isSmall ? maxTextScale.column : undefined} // half a dialog's width has room for "キャンセル"
            style={[s.text, type === 'flat' && s.flatText, isSmall && s.smallText, { color }]}
          >
            {resolveText(text)}
          </Text>
        </View>
      )}
      {description && <Text style={[s.description, { color }]}>{resolveText(description)}</Text>}
    </Pressable>
  );
}

/** With larger text a button is wider, as far as the screen allows. */
export function useButtonWidth(width = 280) {
  const window = useWindowDimensions();
  return { width: Math.max(width, Math.min(width * window.fontScale, window.width - 2 * layoutMetrics.marginSizeL)) };
}

const useStyles = styles((colors) => ({
  button: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    minHeight: 40,
    borderRadius: 20,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: 'transparent',
    outlineOffset: 2,
  },
  primary: { backgroundColor: colors.mainColor },
  secondary: { borderColor: colors.mainColor },
  normal: { borderColor: colors.primaryText },
  flat: { width: 'auto', minWidth: 64, minHeight: 36, marginVertical: 8 },
  danger: { backgroundColor: 'transparent', borderColor: colors.errorText },
  card: {
    minHeight: 90,
    borderRadius: 4,
    paddingHorizontal: 8,
    paddingVertical: 16,
    marginBottom: 16,
  },
  small: { width: 'auto', minHeight: 36, paddingHorizontal: 12 },
  fills: { flex: 1, width: 'auto', alignSelf: 'stretch', paddingHorizontal: 8 },
  pressed: { opacity: 0.6 },
  disabledFill: { backgroundColor: colors.selectedRow },
  disabledOutline: { borderColor: colors.divider },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center' },
  smallText: { fontSize: 14, lineHeight: 20 },
  flatText: { fontSize: 15, fontWeight: '400' },
  description: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
}));
