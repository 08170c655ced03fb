/** How a picture lies in its frame: enlarged about its middle, then moved. */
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
  /** Enlarges by this factor; the point `at` of the frame stays where it is. */
  by?: number;
  at?: Point;
  move?: Point;
}

const LARGEST = 5;

/** The next place of a picture. It is never smaller than its frame, and never leaves an edge of it bare. */
export function zoomed(
  { scale, x, y }: Zoom,
  frame: { width: number; height: number },
  { by = 1, at, move }: Change,
): Zoom {
  'worklet';
  const next = Math.min(LARGEST, Math.max(1, scale * by));
  const grown = next / scale;
  const place = (now: number, side: number, fixed = side / 2, moved = 0) => {
    const fromMiddle = fixed - side / 2;
    const room = ((next - 1) * side) / 2;
    return Math.min(room, Math.max(-room, fromMiddle - (fromMiddle - now) * grown + moved));
  };
  return { scale: next, x: place(x, frame.width, at?.x, move?.x), y: place(y, frame.height, at?.y, move?.y) };
}
