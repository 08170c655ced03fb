/*
 * Ties one screen's visibility to the host: each change that the host reports recomputes whether
 * the layers cover the screen, and listeners run only on the step from hidden to shown.
 */
import { useLayoutEffect, useState } from 'react';
import type { Sight } from '@/store/kit/use';
import { createEmitter } from '@/utils/observable';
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
  const reappearances = createEmitter();
  let isHidden = false;
  const update = () => {
    // Read before the next line overwrites it, since a return is told from staying visible by
    // comparing the two.
    const wasHidden = isHidden;
    isHidden = covered(host.get().layers).includes(screen);
    if (wasHidden && !isHidden) reappearances.emit();
  };
  const sight: Sight = {
    isHidden: () => isHidden,
    onSeen: reappearances.subscribe,
  };
  return { sight, update };
}
