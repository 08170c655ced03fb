import { useEffect, useState } from 'react';
import { scheduleOnRN, useSharedValue, withTiming } from '@/platform/animated';

const DURATION_MS = 200;

/**
 * Drives an enter and exit animation. `progress` animates between 0 and 1, and `isMounted` stays true until the exit
 * has finished.
 */
export function usePresence(isVisible: boolean) {
  const [isMounted, setMounted] = useState(isVisible);
  const progress = useSharedValue(0);
  if (isVisible && !isMounted) setMounted(true);
  useEffect(() => {
    if (!isMounted) return;
    const unmount = () => setMounted(false);
    progress.set(
      withTiming(isVisible ? 1 : 0, { duration: DURATION_MS }, (finished) => {
        'worklet';
        if (finished && !isVisible) scheduleOnRN(unmount);
      }),
    );
  }, [isVisible, isMounted, progress]);
  return { isMounted, progress };
}
