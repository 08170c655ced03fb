/*
 * Turns a game's totals into rows that compare both sides for one period. Score methods come
 * first, then stats criteria, then a single row for cards, and each row carries the type and name
 * that identify its details page. Missing rates and totals count as 0, so a game without entries
 * still has its rows.
 */
import type { Pair, PairOfPairs } from '@/api/records';
import { percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';

/** With `point` a side shows its points, and otherwise its rate. */
function sidesOf(rates?: Pair, totals?: PairOfPairs, point?: number) {
  // `value` is the raw number for comparing sides and `text` the rounded one to read. For 4 made
  // of 6 at 2 points they are 8 and "8", with "4 / 6" as total.
  const figuresOf = (side: 0 | 1) => {
    const rate = rates?.[side] ?? 0;
    const [made = 0, tried = 0] = totals?.[side] ?? [];
    const total = `${made} / ${tried}`;
    if (point === undefined) return { value: rate, text: percentText(rate), total };
    return { value: made * point, text: String(Math.round(made * point)), total };
  };
  return [figuresOf(0), figuresOf(1)] as const;
}

/** Both sides' figures in a period, 0 being the whole game: for each score method, each criterion, and the cards. */
export function comparisonRows({ score, scoreSetting }: Game, period: number) {
  // A method that tracks success is compared by its rate, so its points are withheld from
  // `sidesOf`.
  const methods = (scoreSetting.scoreMethods ?? []).map(({ name, success, point }) => ({
    row: { type: 'scoreMethods', name } as const,
    sides: sidesOf(score.successRate?.[name]?.[period], score.attempts?.[name]?.[period], success ? undefined : point),
  }));
  const criteria = (scoreSetting.statsCriteria ?? []).map(({ name }) => ({
    row: { type: 'statsCriteria', name } as const,
    sides: sidesOf(score.gameStatsPercentage?.[name]?.[period], score.gameStatsTotal?.[name]?.[period]),
  }));
  // One row for all card types, left out below if the setting has none.
  const cards = {
    row: { type: 'cardTypes', name: 'card' } as const,
    sides: sidesOf(score.cardPercentage?.[period], score.cardsTotal?.[period]),
  };
  return [...methods, ...criteria, ...(scoreSetting.cardTypes?.length ? [cards] : [])];
}
