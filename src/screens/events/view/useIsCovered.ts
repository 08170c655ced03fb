import { type ComponentRef, type RefObject, useState } from 'react';
import type { View } from 'react-native';
import { type Frame, measureTarget } from '@/screens/shared/guides/coachMarkTarget';

/** Whether the floating button for photos and videos lies over a view. Call `check` whenever either may have moved. */
export function useIsCovered(
  view: RefObject<ComponentRef<typeof View> | null>,
  tolerance = 6, // round buttons have room at their corners
) {
  const [isCovered, setCovered] = useState(false);
  const check = () => {
    if (!view.current) return setCovered(false);
    view.current.measureInWindow(async (x, y, width, height) => {
      const above = await measureTarget('addMediaButton');
      setCovered(!!above && overlap({ x, y, width, height }, above, tolerance));
    });
  };
  return { isCovered, check };
}

const overlap = (a: Frame, b: Frame, tolerance: number) =>
  a.x + tolerance < b.x + b.width &&
  b.x + tolerance < a.x + a.width &&
  a.y + tolerance < b.y + b.height &&
  b.y + tolerance < a.y + a.height;
