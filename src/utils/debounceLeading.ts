import { appConstants } from '@/config/appConstants';

/**
 * A leading-edge debounce against double taps. A call within `DOUBLE_TAP_DELAY` of the previous one is dropped, returns
 * the last result and restarts the delay.
 */
export function debounceLeading<Args extends unknown[], R>(run: (...args: Args) => R): (...args: Args) => R {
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
