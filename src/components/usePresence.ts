import { useEffect, useState } from 'react';
import { scheduleOnRN, useSharedValue, withTiming } from '@/platform/animated';

const DURATION = 200;

/**
 * For what comes and goes by a flag: `there` stays true until it has faded out, `shown` runs from 0 to 1 while it comes
 * and back while it goes.
 */
export function usePresence(isWanted: boolean) {
  const [there, setThere] = useState(isWanted);
  const shown = useSharedValue(0);
  if (isWanted && !there) setThere(true);
  useEffect(() => {
    if (!there) return;
    const leave = () => setThere(false);
    shown.set(
      withTiming(isWanted ? 1 : 0, { duration: DURATION }, (finished) => {
        'worklet';
        if (finished && !isWanted) scheduleOnRN(leave);
      }),
    );
  }, [isWanted, there, shown]);
  return { there, shown };
}
