import { Pressable, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { BOLD_WIDTH, textWidth } from '@/utils/text';

/** In the corner of a `BaseballField`. */
export function ResetButton({ onPress }: { onPress: () => void }) {
  const { width, fontScale } = useWindowDimensions();
  // Wider, it would cover the catcher.
  const fitting = (width / 2 - CATCHER - MARGINS) / (BOLD_WIDTH * textWidth(t('reset')));
  const fontSize = Math.min(14 * Math.min(fontScale, maxTextScale.fixed), fitting);
  return (
    <Pressable role="button" style={({ pressed }) => [s.button, pressed && s.pressed]} onPress={onPress}>
      <Text allowFontScaling={false} style={[s.text, { fontSize }]}>
        {t('reset')}
      </Text>
    </Pressable>
  );
}

/** Half the catcher's width, and what is beside the text. */
const [CATCHER, MARGINS] = [34, 48];

const s = StyleSheet.create({
  button: {
    position: 'absolute',
    left: 16,
    bottom: 12,
    minWidth: 80,
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  pressed: { opacity: 0.6 },
  text: { lineHeight: 20, fontWeight: '700', color: 'white' },
});
