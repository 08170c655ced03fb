import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { useReducedMotion } from '@/platform/animated';

interface CircleChartProps {
  items: readonly { num: number; color: string }[];
  size?: number;
  strokeWidth?: number;
  /** Of the opening animation, in milliseconds. */
  duration?: number;
  /** Rendered in the centre. */
  children?: ReactNode;
}

/** A donut chart that starts at the top and runs clockwise. */
export function CircleChart({ items, size = 120, strokeWidth = 12, duration = 500, children }: CircleChartProps) {
  const progress = useProgress(duration);
  const centre = size / 2;
  const radius = centre - strokeWidth / 2;
  const circumference = 2 * Math.PI * radius;
  return (
    <View style={{ width: size, height: size }}>
      <Svg aria-hidden width={size} height={size} style={{ transform: [{ rotate: '-90deg' }] }}>
        {arcs(items).map(({ share, color }) => (
          <Circle
            key={color}
            cx={centre}
            cy={centre}
            r={radius}
            fill="none"
            stroke={color}
            strokeWidth={strokeWidth}
            strokeLinecap="round"
            strokeDasharray={[circumference * share * progress, circumference]}
          />
        ))}
      </Svg>
      <View style={[StyleSheet.absoluteFill, { alignItems: 'center', justifyContent: 'center' }]}>{children}</View>
    </View>
  );
}

/** Every arc starts at the top and covers the running total. The longest comes first, so the others overlap it. */
export function arcs(items: CircleChartProps['items']) {
  const total = items.reduce((sum, { num }) => sum + num, 0);
  let sum = 0;
  return items
    .map(({ num, color }) => {
      sum += num;
      return { num, color, share: sum / total };
    })
    .filter(({ num }) => num > 0)
    .reverse();
}

/** Animates from 0 to 1 on mount, or is 1 if the user wants no motion. */
function useProgress(duration: number) {
  const [progress, setProgress] = useState(0);
  const isStill = useReducedMotion();
  useEffect(() => {
    if (isStill) return;
    const start = performance.now();
    let frame = requestAnimationFrame(function draw(now) {
      const next = Math.min(1, Math.max(0, (now - start) / duration));
      setProgress(next);
      if (next < 1) frame = requestAnimationFrame(draw);
    });
    return () => cancelAnimationFrame(frame);
  }, [duration, isStill]);
  return isStill ? 1 : progress;
}
