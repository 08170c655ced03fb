/** The field's height as a fraction of its width. */
export const FIELD_HEIGHT = 0.9;

/** Where the fielders stand, by position: the centres of their avatars, as fractions of the field's width. */
export const fieldPlaces = [
  { position: 1, x: 1 / 2, y: 0.52 },
  { position: 2, x: 1 / 2, y: 0.78 },
  { position: 3, x: 7 / 9, y: 0.48 },
  { position: 4, x: 6 / 9, y: 0.29 },
  { position: 5, x: 1 / 5, y: 0.48 },
  { position: 6, x: 3 / 9, y: 0.29 },
  { position: 7, x: 1 / 7, y: 0.12 },
  { position: 8, x: 1 / 2, y: 0.08 },
  { position: 9, x: 6 / 7, y: 0.12 },
  { position: 10, x: 6 / 7, y: 0.78 },
] as const;
