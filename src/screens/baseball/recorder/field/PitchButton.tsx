/*
 * Draws the ball that is pressed to record a pitch, with its label, centred on `pitchButtonPlace`,
 * and passes the press event on to the parent. While `isPulsing` is set and motion isn't reduced,
 * a disc grows and fades behind it. Both are positioned absolutely in the points of `layout`, so
 * the parent has to be the area for which that layout was made.
 */
import { type GestureResponderEvent, Pressable, StyleSheet, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { Animated, useReducedMotion } from '@/platform/animated';
import { Ball } from './Ball';
import { type FieldLayout, pitchButtonPlace, toPoint } from './fieldLayout';

const SIZE = 56;
/**
 * The pulse starts at 0.6 of this, 52.8, a little less than the ball's 56, so it seems to come out
 * from behind the ball.
 */
const PULSE_SIZE = 88;

interface PitchButtonProps {
  layout: FieldLayout;
  isSoftball: boolean;
  /** Draws attention at the start of a game. */
  isPulsing: boolean;
  onPress: (event: GestureResponderEvent) => void;
}

export function PitchButton({ layout, isSoftball, isPulsing, onPress }: PitchButtonProps) {
  // This is the centre, so half of each size is taken off to get the left and top edges.
  const { x, y } = toPoint(layout, pitchButtonPlace);
  const isStill = useReducedMotion();
  return (
    <>
      {isPulsing && !isStill && (
        <Animated.View style={[s.pulse, { left: x - PULSE_SIZE / 2, top: y - PULSE_SIZE / 2 }, pulse]} />
      )}
      <Pressable
        role="button"
        aria-label={t('pitchButtonTitle')}
        hitSlop={8}
        style={({ pressed }) => [s.button, { left: x - SIZE / 2, top: y - SIZE / 2 }, pressed && s.pressed]}
        onPress={onPress}
      >
        <Ball size={SIZE} isSoftball={isSoftball} />
        <View style={s.labelBox}>
          <Text allowFontScaling={false} numberOfLines={1} style={s.label}>
            {t('pitchButtonTitle')}
          </Text>
        </View>
      </Pressable>
    </>
  );
}

/**
 * The disc grows for 67% of 2100 ms, about 1.4 seconds, and then stays invisible for the remaining
 * 0.7, which makes a pause between pulses.
 */
const pulse = {
  animationName: {
    '0%': { opacity: 0.8, transform: [{ scale: 0.6 }] },
    '67%': { opacity: 0, transform: [{ scale: 1 }] },
    '100%': { opacity: 0, transform: [{ scale: 1 }] },
  },
  animationDuration: '2100ms',
  animationIterationCount: 'infinite',
} as const;

const s = StyleSheet.create({
  button: { position: 'absolute', width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  pulse: {
    position: 'absolute',
    width: PULSE_SIZE,
    height: PULSE_SIZE,
    borderRadius: PULSE_SIZE / 2,
    backgroundColor: 'black',
  },
  labelBox: {
    position: 'absolute',
    maxWidth: SIZE + 8,
    paddingHorizontal: 4,
    borderRadius: 3,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: 'rgba(0, 0, 0, 0.87)' },
});
