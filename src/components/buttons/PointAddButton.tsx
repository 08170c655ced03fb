import { Pressable, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { useSharedStyles } from '@/theme/shared';
import { type DisplayText, resolveText } from '../text/displayText';

interface PointAddButtonProps {
  text: TextKey;
  /** For screen readers: the heading beside it, unless the text says what is added. */
  of?: DisplayText;
  onPress: () => void;
}

/** The small add button beside a heading. */
export function PointAddButton({ text, of, onPress }: PointAddButtonProps) {
  const s = useSharedStyles();
  return (
    <Pressable
      accessibilityRole="button"
      aria-label={of && `${t(text)}: ${resolveText(of)}`}
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => [s.smallGreenBtn, pressed && { opacity: 0.6 }]}
    >
      <Text numberOfLines={1} maxFontSizeMultiplier={maxTextScale.line} style={s.smallGreenBtnTxt}>
        {t(text)}
      </Text>
    </Pressable>
  );
}
