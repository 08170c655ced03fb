import type { BaseballPlay, BaseballSituation } from '@/api/records';
import { BATTING_RESULT } from '@/store/baseball/recorder/codes';

/**
 * The batting order of who bats first when the side in the field comes to bat again: after the last batter of the half
 * before this one, unless his at-bat wasn't over. `plays` are in the order of the game.
 */
export function findLeadingOff(
  plays: readonly BaseballPlay[],
  { inning, half }: Pick<BaseballSituation, 'inning' | 'half'>,
  lineup: readonly { battingOrder: number }[],
) {
  const last = plays.findLast((play) => play.half !== half && play.inning === (half ? inning - 1 : inning));
  if (!last?.battingOrder) return 1;
  const { battingResult, battingOrder } = last;
  const isOver = battingResult.Valid && battingResult.Int64 !== BATTING_RESULT.errorOnFoulFlyBall;
  const batters = lineup.filter((player) => player.battingOrder > 0).length;
  return isOver ? (battingOrder % Math.max(batters, 1)) + 1 : battingOrder;
}
