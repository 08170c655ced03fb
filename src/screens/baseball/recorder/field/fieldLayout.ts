// Where things are on the recorder's field. Places are fractions of the field's width, in `BaseballField`'s drawing.

export interface Place {
  x: number;
  y: number;
}
/** In points, from the top left corner of the field's area. */
export type Point = Place;

/** The centres of the fielders, by position: 1 is the pitcher. They stand clear of the bases. */
export const fielderPlaces: Record<number, Place> = {
  1: { x: 0.5, y: 0.475 },
  2: { x: 0.5, y: 0.9 },
  3: { x: 0.87, y: 0.4 },
  4: { x: 0.7, y: 0.25 },
  5: { x: 0.13, y: 0.4 },
  6: { x: 0.3, y: 0.25 },
  7: { x: 0.13, y: 0.1 },
  8: { x: 0.5, y: 0.04 },
  9: { x: 0.87, y: 0.1 },
};
export const fielderPositions = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** Home is 0, as in a runner's move. */
export const basePlaces: Record<number, Place> = {
  0: { x: 0.5, y: 0.807 },
  1: { x: 0.756, y: 0.567 },
  2: { x: 0.5, y: 0.327 },
  3: { x: 0.244, y: 0.567 },
};
export const pitchButtonPlace: Place = { x: 0.5, y: 0.655 };

/** From the centre fielder's head to the catcher's feet, in field widths. */
const USED_HEIGHT = 1.04;
const USED_TOP = -0.04;

export interface FieldLayout {
  width: number;
  height: number;
  /** The field's width in points. */
  scale: number;
  left: number;
  top: number;
  /** The diameter of a player's picture. */
  playerSize: number;
}

/** Fits the field into an area of any shape. What lies around it is drawn too. */
export function createFieldLayout(width: number, height: number): FieldLayout {
  const scale = Math.min(width, height / USED_HEIGHT);
  return {
    width,
    height,
    scale,
    left: (width - scale) / 2,
    top: (height - scale * USED_HEIGHT) / 2 - USED_TOP * scale,
    playerSize: Math.max(32, Math.min(56, Math.round(scale * 0.117))),
  };
}

export const toPoint = ({ left, top, scale }: FieldLayout, { x, y }: Place): Point => ({
  x: left + x * scale,
  y: top + y * scale,
});
export const toPlace = ({ left, top, scale }: FieldLayout, { x, y }: Point): Place => ({
  x: (x - left) / scale,
  y: (y - top) / scale,
});

/** The area as the drawing's view box. */
export const viewBoxOf = ({ left, top, scale, width, height }: FieldLayout) =>
  [-left, -top, width, height].map((length) => (length / scale) * 1000).join(' ');

/** The box of a player's picture and name. The picture's centre is at `at`. */
export function playerBox(layout: FieldLayout, at: Place) {
  const { x, y } = toPoint(layout, at);
  const width = layout.playerSize + 40; // a family name and a given name
  return { position: 'absolute', left: x - width / 2, top: y - layout.playerSize / 2, width } as const;
}
