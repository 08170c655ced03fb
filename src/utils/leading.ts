import { appConstants } from '@/config/appConstants';

/**
 * Runs the first call of a burst. A call that comes within the double tap's time after another is dropped: it gives
 * what the last run gave, and the time starts anew.
 */
export function leading<Args extends unknown[], R>(run: (...args: Args) => R): (...args: Args) => R {
  let last = Number.NEGATIVE_INFINITY;
  let result: R;
  return (...args) => {
    const now = performance.now();
    const isFirst = now - last >= appConstants.DOUBLE_TAP_DELAY;
    last = now;
    if (isFirst) result = run(...args);
    return result;
  };
}
