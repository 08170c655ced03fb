import type { Pair } from '@/api/records';
import type { RootState } from '@/store/kit/types';
import { isResultOnly, totalsOf } from './lineScore';

export type OurResult = 'win' | 'loss' | 'draw';

/** The runs in the score form: those of the side that bats first, and of the other. */
export function formTotals({ scoreForm: { data, original } }: RootState, batsFirst: boolean): Pair {
  const innings = data.scores.slice(1);
  const { usRun = 0, opponentRun = 0 } = data;
  const stored: Pair = batsFirst ? [usRun, opponentRun] : [opponentRun, usRun];
  return data.scores === original.scores && isResultOnly(innings, stored) ? stored : totalsOf(innings);
}

export function formResult(state: RootState, batsFirst: boolean): OurResult {
  const [top, bottom] = formTotals(state, batsFirst);
  if (top === bottom) return 'draw';
  return top > bottom === batsFirst ? 'win' : 'loss';
}
