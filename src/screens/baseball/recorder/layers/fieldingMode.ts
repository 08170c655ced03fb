import { getFieldedPlay, runnerReasons } from '@/store/baseball/recorder/playRules';
import type { RootState } from '@/store/kit/types';

type FieldingMode = 'fielders' | 'hit' | 'error' | 'foulError' | 'runnerError';

/** What the scorer enters about the fielders of the play. */
export function selectFieldingMode({ baseballPlays: { play, ballType } }: RootState): FieldingMode {
  const { mode } = getFieldedPlay(play, ballType) ?? { mode: undefined };
  if (mode && mode !== 'homeRun') return mode;
  const reasons: Partial<Record<string, { result?: number; mode?: FieldingMode }>> = runnerReasons;
  return reasons[play]?.mode ?? 'fielders';
}

/** A single drop tells who got the ball, and where. */
export const hasOneDrop = (mode: FieldingMode) => mode === 'hit' || mode === 'foulError' || mode === 'runnerError';
