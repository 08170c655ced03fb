/*
 * Decides from a game whether it is split into two halves or four quarters, and turns a period's
 * number into its label.
 */
import type { ScoreRecord } from '@/api/records';
import { isPlayedInHalves, periodStr } from '@/sports/periods';

type Game = Pick<ScoreRecord, 'sportId' | 'gameStartsAt'>;

export const periodsOf = (game: Game) =>
  isPlayedInHalves(game) ? { periodName: 'half', periodNum: 2 } : { periodName: 'quarter', periodNum: 4 };

export function periodLabelOf(game: Game) {
  const { periodName, periodNum } = periodsOf(game);
  return (period: number) => periodStr(period, periodName, periodNum);
}
