// The fields and the goal, in metres. Each says how a place on it is stored.
import type { ReactElement } from 'react';
import { Circle, Path, Rect } from 'react-native-svg';
import type { NullFloat64 } from '@/api/records';

export type Point = readonly [x: number, y: number];

export const coordinateOf = (stored?: NullFloat64) => (stored?.Valid ? stored.Float64 : 0);

export interface Drawing {
  width: number;
  height: number;
  /** `stroke` is the width of a line in metres at the current scale. */
  lines: (stroke: number) => ReactElement;
  /** From the two stored coordinates to the place on the drawing, and back. */
  toPlace: (stored: Point) => Point;
  toStored: (place: Point) => Point;
}

/** A place on a field is stored relative to the goal or centre at (x, y): upwards first, then to the left. */
const relativeTo = (x: number, y: number): Pick<Drawing, 'toPlace' | 'toStored'> => ({
  toPlace: ([pointX, pointY]) => [x - pointY, y - pointX],
  toStored: (place) => [y - place[1], x - place[0]],
});

export const womensField: Drawing = {
  width: 24,
  height: 36,
  ...relativeTo(18, 18),
  lines: () => (
    <>
      <Circle cx={18} cy={18} r={3} />
      <Path d="M18 17.085V18.915 M18 3V15L12 9A11 11 0 0 0 12 27L18 21V33 M18 3A15 15 0 0 0 18 33" />
    </>
  ),
};

export const mensField: Drawing = {
  width: 50,
  height: 55,
  ...relativeTo(36, 27.5),
  lines: (stroke) => (
    <>
      <Rect width={50} height={55} />
      <Circle cx={36} cy={27.5} r={2.74} />
      <Path d="M18 0V55 M1.5 26L0 27.5L1.5 29 M36 26.585V28.415" />
      <Path d="M18 9H50 M18 46H50" strokeDasharray={[stroke * 3, stroke * 3]} />
      <Path d="M0 9H9 M0 46H9" strokeWidth={stroke * 0.75} />
    </>
  ),
};

export const centreCircle: Drawing = {
  width: 36,
  height: 36,
  ...relativeTo(18, 18),
  lines: () => (
    <>
      <Circle cx={18} cy={18} r={9} />
      <Path d="M18 16.5V19.5" />
    </>
  ),
};

/** Seen from the front. A place is stored from the foot of the left post, upwards. */
export const goalFace: Drawing = {
  width: 3.03,
  height: 2.43,
  toPlace: ([targetX, targetY]) => [0.6 + targetX, 2.13 - targetY],
  toStored: ([x, y]) => [x - 0.6, 2.13 - y],
  lines: (stroke) => (
    <>
      <Path d="M0.3 2.13H2.73 M0.6 2.13V0.3H2.43V2.13" />
      <Path
        d="M1.21 0.3V2.13 M1.82 0.3V2.13 M0.6 0.91H2.43 M0.6 1.52H2.43"
        strokeWidth={stroke / 2}
        strokeDasharray={[stroke * 3, stroke * 3]}
      />
    </>
  ),
};
