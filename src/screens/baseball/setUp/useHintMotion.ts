import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, Platform } from 'react-native';

const ROUNDS = 5;

/** The vertical offset of the arrows at free positions. They bob a few times and then rest, to save the battery. */
export function useHintMotion(): Animated.Value {
  const [offset] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const moveTo = (toValue: number, delay = 0) =>
      Animated.timing(offset, { toValue, delay, duration: 150, useNativeDriver: Platform.OS !== 'web' });
    const motion = Animated.loop(Animated.sequence([moveTo(-4), moveTo(0, 1000)]), { iterations: ROUNDS });
    let isOpen = true;
    void AccessibilityInfo.isReduceMotionEnabled().then((isReduced) => isOpen && !isReduced && motion.start());
    return () => {
      isOpen = false;
      motion.stop();
    };
  }, [offset]);
  return offset;
}
