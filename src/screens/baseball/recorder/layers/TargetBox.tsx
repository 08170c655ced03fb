/*
 * Draws one dotted box with its label, and a coloured fill whose opacity is the highlight. Its
 * centre and size come from the same function and constants that findDropTarget uses, so what is
 * seen is also the area that accepts a drop.
 */
import { Animated, StyleSheet, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import type { FieldLayout } from '../field/fieldLayout';
import { type DropTarget, TARGET_HEIGHT, TARGET_WIDTH, targetPoint } from './dropTargets';

/**
 * The highlight can be a plain number or an interpolation, which is why the fill is an animated
 * view.
 */
interface TargetBoxProps extends DropTarget {
  layout: FieldLayout;
  /** From 0 to 1, where 1 is a runner over it. */
  highlight: number | Animated.AnimatedInterpolation<number>;
}

/** Where a runner can be dropped: "Safe" above a base, "Out" below it. */
export function TargetBox({ layout, base, safe, highlight }: TargetBoxProps) {
  const { x, y } = targetPoint(layout, { base, safe });
  return (
    <View style={[s.target, { left: x - TARGET_WIDTH / 2, top: y - TARGET_HEIGHT / 2 }]}>
      <Animated.View style={[s.fill, safe ? s.safe : s.out, { opacity: highlight }]} />
      <Text allowFontScaling={false} numberOfLines={1} adjustsFontSizeToFit style={s.text}>
        {t(safe ? 'safe' : 'out')}
      </Text>
    </View>
  );
}

/**
 * The fill lies inside the 2 wide border, so its radius of 4 follows the inner edge of the outer
 * 6.
 */
const s = StyleSheet.create({
  target: {
    position: 'absolute',
    width: TARGET_WIDTH,
    height: TARGET_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderStyle: 'dotted',
    borderRadius: 6,
    borderColor: 'rgba(255, 255, 255, 0.6)',
  },
  fill: { ...StyleSheet.absoluteFill, borderRadius: 4 },
  safe: { backgroundColor: 'rgba(0, 168, 73, 0.85)' },
  out: { backgroundColor: 'rgba(213, 0, 0, 0.85)' },
  text: { fontSize: 20, fontWeight: '700', color: 'rgba(255, 255, 255, 0.85)' },
});
