// Sums by side and period. A pair is [ours, the opponent's].
import type { Pair, PairOfPairs } from '../../src/api/records/index.ts';

export interface Entry {
  period: number;
  opponentId: number;
}
export const sum = <Item>(items: readonly Item[], of: (item: Item) => number) =>
  items.reduce((total, item) => total + of(item), 0);

/** One sum a side. */
export const bySide = <Item extends Entry>(items: readonly Item[], of: (item: Item) => number): Pair => [
  sum(
    items.filter(({ opponentId }) => !opponentId),
    of,
  ),
  sum(
    items.filter(({ opponentId }) => opponentId),
    of,
  ),
];
/** The whole game first, then periods 1 to `count`. */
export const byPeriod = <Item extends { period: number }, Result>(
  items: readonly Item[],
  count: number,
  of: (items: readonly Item[]) => Result,
): Result[] =>
  Array.from({ length: count + 1 }, (_, period) => of(period ? items.filter((item) => item.period === period) : items));

export const percent = ([part, whole]: Pair) => (whole ? Math.round((1000 * part) / whole) / 10 : 0);
export const percents = ([us, opponent]: PairOfPairs): Pair => [percent(us), percent(opponent)];
/** [made, tried] of each side. */
export function ratio<Item extends Entry>(
  items: readonly Item[],
  made: (item: Item) => number,
  tried: (item: Item) => number,
): PairOfPairs {
  const [ours, theirs] = bySide(items, made);
  const [all, allTheirs] = bySide(items, tried);
  return [
    [ours, all],
    [theirs, allTheirs],
  ];
}
