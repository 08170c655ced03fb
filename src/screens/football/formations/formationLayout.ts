// The pitch's geometry. A place is stored as fractions of the pitch, so that it holds on a screen of any size.
import type { Place } from '@/store/football/formations';

/** The width that a player counts as for the pitch's bounds and the default places. It is drawn a fifth of the pitch wide. */
const ITEM_WIDTH = 82;
/** In a wider window, a tablet's, the whole pitch is in view. */
const MAX_WIDTH = 600;
/** What stands above and below the pitch: the bars and the bench. */
const BARS_HEIGHT = 250;

function itemSizes(width: number, height: number) {
  if (width <= 320 && height < 500) return { avatarSize: 32, fontSize: 8, itemHeight: 48, labelWidth: 50 };
  if (width <= 320) return { avatarSize: 36, fontSize: 10, itemHeight: 56, labelWidth: 50 };
  return { avatarSize: 50, fontSize: 14, itemHeight: 75, labelWidth: height > 500 && height < 800 ? 70 : 80 };
}

/** The sizes of the pitch and its players in this window. */
export function formationLayout(window: { width: number; height: number }) {
  const fittingWidth = Math.max((window.height - BARS_HEIGHT) / 1.5, 320);
  const width = window.width >= MAX_WIDTH ? Math.min(fittingWidth, MAX_WIDTH) : window.width;
  return { width, height: 1.5 * width, ...itemSizes(window.width, window.height) };
}
export type FormationLayout = ReturnType<typeof formationLayout>;

/** A player's top left corner, in points. */
export const toPoints = ({ width, height }: FormationLayout, { pointX, pointY }: Place) => ({
  x: pointX * width,
  y: pointY * height,
});

/** A player's size as a fraction of the pitch, and how near another one has to be to cover them. */
const [SIZE, NEAR] = [0.135, 0.05];
const isWithin = (distance: number, a: Place, b: Place) =>
  Math.abs(a.pointX - b.pointX) < distance && Math.abs(a.pointY - b.pointY) < distance;

/**
 * Where the players are drawn. Two coaches may have put theirs on the same free spot: the later one is then drawn above or
 * below, so that both can be seen.
 */
export function standApart<Player extends Place>(players: readonly Player[]): Player[] {
  const drawn: Player[] = [];
  for (const [i, player] of players.entries()) {
    const others = [...drawn, ...players.slice(i + 1)];
    const rows = [-1, 1, -2, 2, -3, 3, -4, 4].map((row) => ({ ...player, pointY: player.pointY + row * SIZE }));
    const onPitch = rows.filter(({ pointY }) => pointY >= 0 && pointY <= 1 - SIZE);
    const findFree = (distance: number) => onPitch.find((it) => !others.some((other) => isWithin(distance, it, other)));
    const isCovering = drawn.some((it) => isWithin(NEAR, it, player));
    drawn.push((isCovering && (findFree(SIZE) ?? findFree(NEAR))) || player);
  }
  return drawn;
}

const within = (value: number, limit: number) => Math.max(Math.min(value, limit), 0);

/** Where a drag of this many points leaves a player: never off the pitch. */
export function movedBy(layout: FormationLayout, place: Place, { dx, dy }: { dx: number; dy: number }): Place {
  const { width, height, itemHeight } = layout;
  const { x, y } = toPoints(layout, place);
  return { pointX: within(x + dx, width - ITEM_WIDTH) / width, pointY: within(y + dy, height - itemHeight) / height };
}

export type PitchKind = 'football' | 'futsal';

/** The place of the next player, when `count` stand on the pitch: a 4-4-2 or a diamond, from the goalkeeper forward. */
export function getDefaultPosition(
  { width, height, itemHeight }: FormationLayout,
  kind: PitchKind,
  count: number,
): Place {
  const right = (width - ITEM_WIDTH) / width;
  const line = (pointY: number, ...xs: number[]) => xs.map((pointX) => ({ pointX, pointY }));
  const four = [0, right / 3, (2 * right) / 3, right];
  const outfield =
    kind === 'futsal'
      ? [...line(0.7, right / 2), ...line(0.4, 0.225, 0.6), ...line(0.2, right / 2)]
      : [...line(0.7, ...four), ...line(0.4, ...four), ...line(0.2, ...four.slice(1, 3))];
  const spare = 0.5 - 50 / width;
  return [...line(1 - itemHeight / height, right / 2), ...outfield][count] ?? { pointX: spare, pointY: spare };
}
