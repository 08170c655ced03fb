import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Animated, useReducedMotion } from '@/platform/animated';
import { useTheme } from '@/theme/theme';

const angles = { 0: 0, 2: 16, 14: -8, 20: 8, 26: -8, 32: 8, 38: -8, 44: 8, 50: 0, 100: 0 };
const wobble = {
  animationName: Object.fromEntries(
    Object.entries(angles).map(([at, angle]) => [`${at}%`, { transform: [{ rotate: `${angle}deg` }] }]),
  ),
  animationDuration: '1000ms',
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const;

/** Grows from `scale` to full size in the first second, and fades until the end. */
const pulse = (scale: number) =>
  ({
    animationName: {
      '0%': { opacity: 0.4, transform: [{ scale }] },
      '83%': { opacity: 0.15, transform: [{ scale: 1 }] },
      '100%': { opacity: 0.1, transform: [{ scale: 1 }] },
    },
    animationDuration: '1200ms',
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  }) as const;

/**
 * Draws attention to a child 32 points wide: it wobbles in front of two pulsing circles. All stand still if the user wants
 * less motion.
 */
export function CircleRotatedMenu({ children }: { children: ReactNode }) {
  const isStill = useReducedMotion();
  return (
    <View>
      <PulsingCircle size={56} scale={0.8} />
      <PulsingCircle size={40} scale={0.6} />
      <Animated.View style={!isStill && wobble}>{children}</Animated.View>
    </View>
  );
}

function PulsingCircle({ size, scale }: { size: number; scale: number }) {
  const { circleColor } = useTheme();
  const isStill = useReducedMotion();
  const offset = (32 - size) / 2;
  const place = { position: 'absolute', top: offset, left: offset, width: size, height: size, opacity: 0.4 } as const;
  const look = { borderRadius: size / 2, backgroundColor: circleColor };
  return <Animated.View style={[place, look, !isStill && pulse(scale)]} />;
}
