import type { BaseballLineup } from '@/api/records';

type Player = Pick<BaseballLineup, 'id' | 'battingOrder' | 'position'>;

/**
 * Who leaves the game when somebody from the bench takes an empty position: the one who came in to bat or run for the
 * player who held it. `lineup` is as the game began.
 */
export function findReplacedBatter<T extends Player>(
  lineup: readonly Player[],
  inGame: readonly T[],
  position: number,
) {
  const holder = lineup.find((entry) => entry.position === position);
  const hasStarted = ({ id }: Player) => lineup.some((entry) => entry.id === id && entry.battingOrder > 0);
  const cameIn = inGame.filter((player) => player.battingOrder > 0 && !player.position && !hasStarted(player));
  return holder && (cameIn.find(({ battingOrder }) => battingOrder === holder.battingOrder) ?? cameIn[0]);
}
