/*
 * Draws a ball of radius 20 around its own origin, in layers: a white disc, dark patches, the
 * seams between them and a faint edge.
 */
import { Circle, G, Path } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** 40 across. */
export function Ball(place: Place) {
  // The seams run from the corners of the middle patch to the outer patches, whose outer sides are
  // arcs of the disc's own radius. To resize the ball use `scale`: another radius alone would
  // leave the paths behind.
  const { white, dark } = useInk();
  return (
    <G transform={placed(place)}>
      <Circle r={20} fill={white} />
      <Path
        d="M0 -8L7.6 -2.5L4.7 6.5H-4.7L-7.6 -2.5Z
          M-6 -19L0 -15.5L6 -19A20 20 0 0 0 -6 -19Z M19.6 -4L15 0L17.4 10A20 20 0 0 0 19.6 -4Z
          M-19.6 -4L-15 0L-17.4 10A20 20 0 0 1 -19.6 -4Z M8 18.3L9 12.5L15.2 13A20 20 0 0 1 8 18.3Z
          M-8 18.3L-9 12.5L-15.2 13A20 20 0 0 0 -8 18.3Z"
        fill={dark}
      />
      <Path
        d="M0 -8V-15.5M7.6 -2.5L15 0M4.7 6.5L9 12.5M-4.7 6.5L-9 12.5M-7.6 -2.5L-15 0"
        stroke={dark}
        strokeWidth={1.5}
      />
      <Circle r={20} fill="none" stroke={dark} strokeOpacity={0.25} strokeWidth={1} />
    </G>
  );
}
