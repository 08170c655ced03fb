import { appConstants } from '@/config/appConstants';

/** How far apart the two taps of a double tap land at most. */
const DISTANCE = 20;

let getScreen: () => unknown = () => undefined;
/** Tells which screen is in view. */
export const findScreenBy = (get: typeof getScreen) => {
  getScreen = get;
};

let last = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0, screen: undefined as unknown };

/** Whether a tap is the second one of a double tap, and the first has opened or closed a screen: it was meant for the other one. */
export function isStrayTap(time: number, x: number, y: number): boolean {
  const isSecond = time - last.time < appConstants.DOUBLE_TAP_DELAY && Math.hypot(x - last.x, y - last.y) <= DISTANCE;
  const screen = getScreen();
  const isStray = isSecond && screen !== last.screen;
  last = { time, x, y, screen: isStray ? last.screen : screen };
  return isStray;
}
