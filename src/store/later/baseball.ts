/*
 * Sets up the navigation state of two baseball routes, each starting at index 0 of a one-name list
 * and without reducers of its own.
 */
import { slice } from '../kit/slice';

export const baseballRouteSlice = slice(
  'baseballRoute',
  () => ({ index: 0, names: ['baseballPlayByPlayScore'], statusBarHidden: false, fullScreen: false }),
  {},
);
export const baseballSelectPlayRouteSlice = slice(
  'baseballSelectPlayRoute',
  () => ({ index: 0, names: ['baseballSelectPlay'] }),
  {},
);
