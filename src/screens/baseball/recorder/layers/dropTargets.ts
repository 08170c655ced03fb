// Where a runner can be dropped between pitches.
import type { BaseballSituation } from '@/api/records';
import { getRunner } from '@/store/baseball/recorder/situation';
import { basePlaces, type FieldLayout, type Point, toPoint } from '../field/fieldLayout';

/** Home is 0, as in the operation that follows from the drop. */
export interface DropTarget {
  base: number;
  safe: boolean;
}

/** The bases that a runner can reach, each with whether he can be safe there. */
export function findTargets(next: BaseballSituation, origin: number): readonly { base: number; canBeSafe: boolean }[] {
  const isFree = (base: number) => base === origin || !getRunner(next, base).id;
  const isWayFree = (to: number) => [1, 2, 3].every((base) => base <= origin || base > to || isFree(base));
  const targets = [
    { base: 0, canBeSafe: true },
    { base: 1, canBeSafe: origin === 1 },
    { base: 2, canBeSafe: origin < 3 || !isFree(1) },
    { base: 3, canBeSafe: true },
  ];
  return targets.filter(({ base }) => (base && base < origin ? isFree(base) : isWayFree(base || 3)));
}

export const TARGET_WIDTH = 96;
export const TARGET_HEIGHT = 54;
/** How far the centres of "Safe" and "Out" lie above and below the base. */
const TARGET_DISTANCE = 32;

/** The centre of a target's box. */
export function targetPoint(layout: FieldLayout, { base, safe }: DropTarget): Point {
  const { x, y } = toPoint(layout, basePlaces[base]!);
  return { x, y: y + (safe ? -TARGET_DISTANCE : TARGET_DISTANCE) };
}

/** The box under a runner. Between "Safe" and "Out" there is a gap in which a drop does nothing. */
export function findDropTarget(
  layout: FieldLayout,
  targets: ReturnType<typeof findTargets>,
  at: Point,
): DropTarget | undefined {
  for (const { base, canBeSafe } of targets)
    for (const safe of canBeSafe ? [true, false] : [false]) {
      const { x, y } = targetPoint(layout, { base, safe });
      if (Math.abs(at.x - x) <= TARGET_WIDTH / 2 && Math.abs(at.y - y) <= TARGET_HEIGHT / 2) return { base, safe };
    }
  return undefined;
}
