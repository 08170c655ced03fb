import type { PositionChange } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';

export const substitutionsSlice = slice(
  'substitutions',
  (): LoadState<(PositionChange & { selected?: boolean })[]> => ({ loaded: false, data: [] }),
  {},
);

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
