/*
 * Follows the host's layers for one screen, so that a reader can ask whether it is covered and be
 * told when it is uncovered again.
 */
import { useLayoutEffect, useState } from 'react';
import type { Visibility } from '@/store/kit/hooks';
import { createEmitter } from '@/utils/observable';
import type { Host } from './createHost';
import { coveredScreens, topOf } from './layers';
import type { ScreenInstance } from './screenInstance';

/** Whether that screen is visible. Its `useStore` hooks pause while it isn't. */
export function useVisibility(host: Host, screen: ScreenInstance): Visibility {
  // Created in a state initialiser, so that later renders hand out the same object.
  const [{ visibility, update }] = useState(() => createVisibility(host, screen));
  useLayoutEffect(() => host.watch(update), [host, update]);
  return visibility;
}

function createVisibility(host: Host, screen: ScreenInstance) {
  const reappearances = createEmitter();
  let isHidden = false;
  const update = () => {
    const wasHidden = isHidden;
    isHidden = coveredScreens(host.get().layers).includes(screen);
    if (wasHidden && !isHidden) reappearances.emit();
  };
  const visibility: Visibility = {
    isHidden: () => isHidden,
    onVisible: reappearances.subscribe,
    // Asks the host afresh instead of using the flag, and counts an open overlay as well as the
    // top screen.
    isInView: () => topOf(host.get().layers) === screen || host.get().overlays.includes(screen),
  };
  return { visibility, update };
}
