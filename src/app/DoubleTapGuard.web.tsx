import { type ReactNode, useEffect } from 'react';
import { appConstants } from '@/config/appConstants';
import { useHost } from './host/HostContext';
import { topOf } from './host/layers';

/** How far apart the two land at most. A mouse hardly moves, and elsewhere, quick clicks count. */
const distanceOf = (event: MouseEvent) => ((event as PointerEvent).pointerType === 'touch' ? 20 : 5);

/** The second click of a double click isn't for the screen that the first has opened or come back to. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  const host = useHost();
  useEffect(() => {
    let last: { event: MouseEvent; screen: unknown } | undefined;
    function onClick(event: MouseEvent) {
      const isByKey = !event.detail;
      if (isByKey) return;
      const screen = topOf(host.get().layers);
      const isSecond =
        last &&
        event.timeStamp - last.event.timeStamp < appConstants.DOUBLE_TAP_DELAY &&
        Math.hypot(event.pageX - last.event.pageX, event.pageY - last.event.pageY) <= distanceOf(event);
      const isStray = isSecond && last?.screen !== screen;
      last = { event, screen: isStray ? last?.screen : screen };
      if (!isStray) return;
      event.preventDefault();
      event.stopPropagation();
    }
    window.addEventListener('click', onClick, true);
    return () => window.removeEventListener('click', onClick, true);
  }, [host]);
  return children;
}
