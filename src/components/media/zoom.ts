/** An image's transform: scaled around its centre, then translated. */
export type Zoom = {
  scale: number;
  x: number;
  y: number;
};
interface Point {
  x: number;
  y: number;
}
interface Change {
  /** The scale factor. The frame's point `at` stays fixed. */
  by?: number;
  at?: Point;
  move?: Point;
  maxScale?: number;
}

const MAX_SCALE = 5;

/** Applies a pinch or pan, clamped so that the image always covers its frame. */
export function applyZoom(
  { scale, x, y }: Zoom,
  frame: { width: number; height: number },
  { by = 1, at, move, maxScale }: Change,
): Zoom {
  'worklet';
  const next = Math.min(maxScale ?? MAX_SCALE, Math.max(1, scale * by));
  const growth = next / scale;
  const offset = (now: number, side: number, fixed = side / 2, moved = 0) => {
    const fromMiddle = fixed - side / 2;
    const maxOffset = ((next - 1) * side) / 2;
    return Math.min(maxOffset, Math.max(-maxOffset, fromMiddle - (fromMiddle - now) * growth + moved));
  };
  return { scale: next, x: offset(x, frame.width, at?.x, move?.x), y: offset(y, frame.height, at?.y, move?.y) };
}
