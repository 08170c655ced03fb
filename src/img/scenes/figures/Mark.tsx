/*
 * Draws a round badge with a line symbol on it. The sign picks a stroke path and an ink colour
 * name, which the hook's result turns into the current theme's colour.
 */
import { Circle, G, Path } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** The marks, each on a circle 24 across: its path and the circle's colour. */
const signs = {
  yes: { line: 'M-5 0.5L-1.5 4L5.5 -3.5', color: 'good' },
  no: { line: 'M-4 -4L4 4M-4 4L4 -4', color: 'red' },
  open: { line: 'M-3.2 -2.6Q-3 -5.6 0 -5.6Q3.2 -5.6 3.2 -2.8Q3.2 -0.6 0 0.8V2M0 5.8V6', color: 'grey' },
  plus: { line: 'M0 -5V5M-5 0H5', color: 'brand' },
  time: { line: 'M0 -6V0L4.5 2.5', color: 'blue' },
} as const;

export function Mark({ sign, ...place }: Place & { sign: keyof typeof signs }) {
  const ink = useInk();
  // The table holds colour names because it is built once on load, before a theme can be read.
  const { line, color } = signs[sign];
  return (
    <G transform={placed(place)}>
      <Circle r={12} fill={ink[color]} stroke={ink.paper} strokeWidth={2} />
      <Path d={line} fill="none" stroke={ink.white} strokeWidth={2.6} strokeLinecap="round" strokeLinejoin="round" />
    </G>
  );
}
