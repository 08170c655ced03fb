/** A figure's position, scale and rotation. */
export interface Place {
  x?: number;
  y?: number;
  scale?: number;
  turn?: number;
}

export const placed = ({ x = 0, y = 0, scale = 1, turn = 0 }: Place) =>
  `translate(${x} ${y}) rotate(${turn}) scale(${scale})`;
