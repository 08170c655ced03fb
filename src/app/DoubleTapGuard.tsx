import { type ReactNode, useEffect } from 'react';
import { AreTapsHeldContext, useHeldTaps } from '@/components/layout/lateContent';
import { useHost } from './host/HostContext';
import { topOf } from './host/layers';

/**
 * The second tap of a double tap isn't for the screen that the first has opened or come back to. So what scrolls there ignores all
 * taps for a moment: nobody can have aimed at it yet.
 */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  const host = useHost();
  const { isHeld, holdTaps } = useHeldTaps();
  useEffect(
    () => host.watch((before, after) => topOf(before.layers) !== topOf(after.layers) && holdTaps()),
    [host, holdTaps],
  );
  return <AreTapsHeldContext value={isHeld}>{children}</AreTapsHeldContext>;
}
