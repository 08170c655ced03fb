/*
 * Draws a bell around its own origin, with a white highlight on it and an arc of sound at each
 * side. The knob and the clapper come first, so that the body covers their inner halves.
 */
import { Circle, G, Path } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** 44 high, ringing. */
export function Bell(place: Place) {
  const { gold } = useInk();
  // `as const` keeps 'round' a literal, since strokeLinecap doesn't take just any string.
  const waves = { fill: 'none', stroke: gold, strokeWidth: 2.5, strokeLinecap: 'round' } as const;
  return (
    <G transform={placed(place)}>
      <Path {...waves} d="M-24 -12Q-28 -3 -24 6M24 -12Q28 -3 24 6" />
      <Circle cy={16} r={5} fill={gold} />
      <Circle cy={-19} r={3.5} fill={gold} />
      <Path
        d="M-18 13Q-13 8 -13 -4Q-13 -18 0 -18Q13 -18 13 -4Q13 8 18 13Z"
        fill={gold}
        stroke={gold}
        strokeLinejoin="round"
        strokeWidth={3}
      />
      <Path
        d="M-6 -10Q-8 -6 -8 0"
        fill="none"
        stroke="#ffffff"
        strokeOpacity={0.7}
        strokeWidth={3}
        strokeLinecap="round"
      />
    </G>
  );
}
