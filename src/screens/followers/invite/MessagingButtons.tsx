/*
 * Draws two equally wide buttons whose press handlers come from the parent. Both share one layout,
 * in which the verb and the logo swap sides for Japanese and the text shrinks on narrow screens.
 * The LINE button has its own accessibility label, because its visible text is split into two
 * parts.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { locale, t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';

/** The buttons for LINE and Messenger, in those apps' colours. In Japanese the app's name comes before the verb. */
export function MessagingButtons({
  onPressLine,
  onPressMessenger,
}: Record<'onPressLine' | 'onPressMessenger', () => void>) {
  // Up to and including a width of 320, labels are set at 12 and ignore the system's text size;
  // from 321 on they are set at 14 and grow with it up to the fixed limit.
  const isNarrow = useWindowDimensions().width <= 320;
  const label = [s.label, { fontSize: isNarrow ? 12 : 14 }];
  const scaling = { allowFontScaling: !isNarrow, maxFontSizeMultiplier: maxTextScale.fixed };
  // The markup keeps the verb first; row-reverse only changes what is seen.
  const face = [s.face, locale.language === 'ja' && s.logoFirst];
  const button = ({ pressed }: { pressed: boolean }) => [s.button, pressed && s.pressed];
  return (
    <View style={s.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('selectAddingTeamMembersModal.line.title')}
        style={button}
        onPress={onPressLine}
      >
        <View style={[face, s.line]}>
          <Text {...scaling} style={label}>
            {t('inviteBy')}
          </Text>
          <Text {...scaling} style={s.lineLogo}>
            LINE
          </Text>
        </View>
      </Pressable>
      <Pressable accessibilityRole="button" style={button} onPress={onPressMessenger}>
        <LinearGradient
          colors={['#0A7CFF', '#A10EEB', '#FF5297', '#FF6C5C']}
          locations={[0, 0.8, 0.93, 1]}
          start={{ x: 0, y: 1 }}
          end={{ x: 1, y: 0 }}
          style={face}
        >
          <Text {...scaling} style={label}>
            {t('inviteByMessenger')}
          </Text>
          <Icon name="chat-bubble" size={24} color="#ffffff" allowFontScaling={false} />
        </LinearGradient>
      </Pressable>
    </View>
  );
}

/**
 * The pressable's hidden overflow clips the coloured face to the rounded corners. The face grows,
 * so both buttons stay filled when one label wraps and makes the row taller.
 */
const s = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  button: { flex: 1, borderRadius: 8, overflow: 'hidden' },
  pressed: { opacity: 0.6 },
  face: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 50,
    padding: 4,
  },
  logoFirst: { flexDirection: 'row-reverse' },
  line: { backgroundColor: 'rgba(32, 201, 1, 1)' },
  label: { flexShrink: 1, fontWeight: '700', color: '#ffffff' },
  lineLogo: { fontSize: 18, fontWeight: '900', color: '#ffffff' },
});
