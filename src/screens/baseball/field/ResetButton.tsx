/*
 * Draws a half-transparent dark pill at the lower left of its parent, with a label that shrinks to
 * stay on one line.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';

/** In the corner of a `BaseballField`. */
export const ResetButton = ({ onPress }: { onPress: () => void }) => (
  <Pressable role="button" style={({ pressed }) => [s.button, pressed && s.pressed]} onPress={onPress}>
    <Text numberOfLines={1} adjustsFontSizeToFit maxFontSizeMultiplier={maxTextScale.fixed} style={s.text}>
      {t('reset')}
    </Text>
  </Pressable>
);

/**
 * On a field 360 wide, 37% is about 133, so the pill ends at 16 + 133 = 149 at the most, left of
 * the catcher's centre at 180.
 */
const s = StyleSheet.create({
  button: {
    position: 'absolute',
    left: 16,
    bottom: 12,
    minWidth: 80,
    maxWidth: '37%', // wider, it would cover the catcher
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  pressed: { opacity: 0.6 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: 'white' },
});
