import type { BaseballTiebreaker, PositionChange } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';

export const substitutionsSlice = slice(
  'substitutions',
  (): LoadState<(PositionChange & { selected?: boolean })[]> => ({ loaded: false, data: [] }),
  {},
);

interface Tiebreaker extends LoadState<Omit<BaseballTiebreaker, 'id'> & { id?: number }> {
  creating?: boolean;
  created?: boolean;
}
export const baseballTiebreakerSlice = slice(
  'baseballTiebreaker',
  (): Tiebreaker => ({
    loaded: false,
    data: {
      inning: 0,
      out: 0,
      ball: 0,
      strike: 0,
      battingOrderTop: 1,
      battingOrderBottom: 1,
      firstBase: true,
      secondBase: true,
      thirdBase: false,
    },
  }),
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
