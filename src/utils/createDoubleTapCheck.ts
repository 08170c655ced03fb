import type { GestureResponderEvent } from 'react-native';
import { appConstants } from '@/config/appConstants';

/** How far apart the two taps of a double tap land. */
const DISTANCE = 10;

/**
 * Returns a function that tells whether a tap is the second one of a double tap: on the same target, or where another
 * target has come up since. Quick taps on different keys all count. A busy app handles taps late, so their own times are
 * compared. `leads`: the target records nothing, so that only the fastest taps are in doubt.
 */
export function createDoubleTapCheck() {
  let last = { target: '', time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
  return (
    target: string,
    { timeStamp: time, nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent,
    leads = false,
  ) => {
    const delay = appConstants.DOUBLE_TAP_DELAY / (leads ? 3 : 1);
    const isSamePlace = Math.hypot(x - last.x, y - last.y) <= DISTANCE;
    const isSecond = time - last.time < delay && (target === last.target || isSamePlace);
    if (!isSecond) last = { target, time, x, y };
    return isSecond;
  };
}
