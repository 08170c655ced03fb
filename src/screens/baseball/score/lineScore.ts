import type { Pair, ScorePair } from '@/api/records';
import type { PeriodPair } from '@/screens/shared/scores/PeriodBoard';

/** The runs of the side that batted first, and of the other. */
export const totalsOf = (innings: readonly ScorePair[]): Pair =>
  innings.reduce<Pair>(([top, bottom], inning) => [top + (inning[0] ?? 0), bottom + (inning[1] ?? 0)], [0, 0]);

/** The final score was entered without innings, for which the record then has zeros. */
export const isResultOnly = (innings: readonly ScorePair[], [top, bottom]: Pair) =>
  top + bottom > 0 && totalsOf(innings).every((runs) => !runs);

/**
 * A finished game's innings. If the side that batted second won, its last half is marked: "X" if it had no need to bat,
 * "2X" if these two runs ended the game.
 */
export function withLastHalfMarked(
  innings: readonly ScorePair[],
  [top, bottom]: Pair,
  isLastHalfPlayed: boolean,
): readonly PeriodPair[] {
  const last = innings.at(-1);
  if (!last || bottom <= top) return innings;
  const earlier = innings.slice(0, -1);
  const runs = last[1] ?? 0;
  const ledBefore = totalsOf(earlier)[1] > top;
  if (ledBefore) return [...earlier, [last[0], runs || isLastHalfPlayed ? runs : 'X']];
  return runs ? [...earlier, [last[0], `${runs}X`]] : innings;
}
