import type { Pair } from '@/api/records';
import { styles } from '@/theme/theme';

export type Result = 'Win' | 'Lose' | 'Draw';
/** Our count and the opponent's. A game without a score has neither. */
type Totals = readonly [us?: number, opponent?: number];

/** What the score cards show of a game's result. */
export interface GameResult {
  totals: Totals;
  /** The goals of the penalty shoot-out, if there was one. */
  shootout?: Pair;
  /** Our team batted second. */
  latter?: boolean;
}

export function calculateResult([us, opponent]: Totals = []): Result {
  if (us === undefined || opponent === undefined || us === opponent) return 'Draw';
  return us > opponent ? 'Win' : 'Lose';
}

/** The result where a shoot-out decides a draw. */
export function resultAfterShootout({ totals, shootout }: GameResult): Result {
  const result = calculateResult(totals);
  return result === 'Draw' ? calculateResult(shootout) : result;
}

/** The text styles of each side, by our result. */
export const useResultStyles = styles((colors) => ({
  usWin: { color: colors.winScoreText },
  usLose: { color: colors.loseScoreText },
  usDraw: { color: colors.drawScoreText },
  opponentWin: { color: colors.loseScoreText },
  opponentLose: { color: colors.winScoreText },
  opponentDraw: { color: colors.drawScoreText },
}));
