import type { Pair } from '@/api/records';
import type { RootState } from '@/store/kit/types';
import { isResultOnly, totalsOf } from './lineScore';

export type OurResult = 'win' | 'loss' | 'draw';

/** The game's result was entered without innings, and no inning has got runs in the form since. */
export function hasResultOnly({ scoreForm: { data, original } }: RootState) {
  const total: Pair = [data.usRun ?? 0, data.opponentRun ?? 0];
  return [data, original].every(({ scores }) => isResultOnly(scores.slice(1), total));
}

/** The runs in the score form: those of the side that bats first, and of the other. `half`: our team bats first. */
export function formTotals(state: RootState, half: boolean): Pair {
  const { scores, usRun = 0, opponentRun = 0 } = state.scoreForm.data;
  if (!hasResultOnly(state)) return totalsOf(scores.slice(1));
  return half ? [usRun, opponentRun] : [opponentRun, usRun];
}

export const resultOf = (us: number, opponent: number): OurResult =>
  us === opponent ? 'draw' : us > opponent ? 'win' : 'loss';

export function formResult(state: RootState, half: boolean): OurResult {
  const [top, bottom] = formTotals(state, half);
  return half ? resultOf(top, bottom) : resultOf(bottom, top);
}
