import { useEffect, useState } from 'react';
import { Animated, Platform } from 'react-native';
import { useReducedMotion } from '@/platform/animated';

const ROUNDS = 5;

/** The vertical offset of the arrows at free positions. They bob a few times and then rest, to save the battery. */
export function useHintMotion(): Animated.Value {
  const [offset] = useState(() => new Animated.Value(0));
  const isStill = useReducedMotion();
  useEffect(() => {
    if (isStill) return;
    const moveTo = (toValue: number, delay = 0) =>
      Animated.timing(offset, { toValue, delay, duration: 150, useNativeDriver: Platform.OS !== 'web' });
    const motion = Animated.loop(Animated.sequence([moveTo(-4), moveTo(0, 1000)]), { iterations: ROUNDS });
    motion.start();
    return () => motion.stop();
  }, [offset, isStill]);
  return offset;
}
