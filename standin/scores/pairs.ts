// Sums by side and period. A pair is [ours, the opponent's].
import type { Pair, PairOfPairs } from '../../src/api/records/index.ts';
import { isOpponentEntry } from './entryFields.ts';

interface Entry {
  period: number;
  opponentId: number;
}
export const sum = <Item>(items: readonly Item[], getValue: (item: Item) => number) =>
  items.reduce((total, item) => total + getValue(item), 0);

export const sumBySide = <Item extends Entry>(items: readonly Item[], getValue: (item: Item) => number): Pair => [
  sum(
    items.filter((item) => !isOpponentEntry(item)),
    getValue,
  ),
  sum(items.filter(isOpponentEntry), getValue),
];
/** Summarises the whole game first, then periods 1 to `periodCount`. */
export const mapPeriods = <Item extends { period: number }, Result>(
  items: readonly Item[],
  periodCount: number,
  summarize: (items: readonly Item[]) => Result,
): Result[] =>
  Array.from({ length: periodCount + 1 }, (_, period) =>
    summarize(period ? items.filter((item) => item.period === period) : items),
  );

export const percent = ([part, whole]: Pair) => (whole ? Math.round((1000 * part) / whole) / 10 : 0);
export const percentBySide = ([us, opponent]: PairOfPairs): Pair => [percent(us), percent(opponent)];
/** [made, tried] of each side. */
export function ratioBySide<Item extends Entry>(
  items: readonly Item[],
  made: (item: Item) => number,
  tried: (item: Item) => number,
): PairOfPairs {
  const [ownMade, opponentMade] = sumBySide(items, made);
  const [ownTried, opponentTried] = sumBySide(items, tried);
  return [
    [ownMade, ownTried],
    [opponentMade, opponentTried],
  ];
}

/** Of each side, its own count and both sides' together. */
export function shareBySide<Item extends Entry>(items: readonly Item[], getCount: (item: Item) => number): PairOfPairs {
  const [us, opponent] = sumBySide(items, getCount);
  return [
    [us, us + opponent],
    [opponent, us + opponent],
  ];
}
