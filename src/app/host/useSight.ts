import { useLayoutEffect, useState } from 'react';
import type { Sight } from '@/store/kit/use';
import type { Host } from './createHost';
import { covered } from './layers';
import type { Opened } from './open';

/** Whether that screen is visible. Its `useStore` hooks pause while it isn't. */
export function useSight(host: Host, screen: Opened): Sight {
  const [{ sight, update }] = useState(() => createSight(host, screen));
  useLayoutEffect(() => host.watch(update), [host, update]);
  return sight;
}

function createSight(host: Host, screen: Opened) {
  const waiting = new Set<() => void>();
  let isHidden = false;
  const update = () => {
    const wasHidden = isHidden;
    isHidden = covered(host.get().layers).includes(screen);
    if (wasHidden && !isHidden) for (const draw of waiting) draw();
  };
  const sight: Sight = {
    isHidden: () => isHidden,
    onSeen(draw) {
      waiting.add(draw);
      return () => void waiting.delete(draw);
    },
  };
  return { sight, update };
}
