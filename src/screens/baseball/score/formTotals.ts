import type { Pair } from '@/api/records';
import type { RootState } from '@/store/kit/types';
import { isResultOnly, totalsOf } from './lineScore';

export type OurResult = 'win' | 'loss' | 'draw';

/** The runs in the score form: those of the side that bats first, and of the other. `half`: our team bats first. */
export function formTotals({ scoreForm: { data, original } }: RootState, half: boolean): Pair {
  const innings = data.scores.slice(1);
  const { usRun = 0, opponentRun = 0 } = data;
  const stored: Pair = half ? [usRun, opponentRun] : [opponentRun, usRun];
  return data.scores === original.scores && isResultOnly(innings, stored) ? stored : totalsOf(innings);
}

export const resultOf = (us: number, opponent: number): OurResult =>
  us === opponent ? 'draw' : us > opponent ? 'win' : 'loss';

export function formResult(state: RootState, half: boolean): OurResult {
  const [top, bottom] = formTotals(state, half);
  return half ? resultOf(top, bottom) : resultOf(bottom, top);
}
