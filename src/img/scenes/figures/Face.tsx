/*
 * Draws a head and shoulders on a disc: clothes, face and hair, then a ring in the paper colour
 * over the edge.
 */
import { Circle, G, Path } from 'react-native-svg';
import { useInk } from '../ink';
import { lookOf } from './people';
import { type Place, placed } from './place';

/** A round avatar, 40 across. */
export function Face({ who = 0, color, ...place }: Place & { who?: number; color?: string }) {
  // The clothes end in an arc of the disc's radius, 20, so they don't stick out. `who` decides
  // skin and hair, not the clothes' colour.
  const ink = useInk();
  const { skin, hair } = lookOf(who);
  return (
    <G transform={placed(place)}>
      <Circle r={20} fill={ink.inset} />
      <Path d="M-15.5 12.6Q-13 5 0 5Q13 5 15.5 12.6A20 20 0 0 1 -15.5 12.6Z" fill={color ?? ink.brand} />
      <Circle cy={-3} r={9} fill={skin} />
      <Path d="M-9.5 -2.5Q-10.5 -13.5 0 -13.5Q10.5 -13.5 9.5 -2.5Q7 -8 0 -8Q-7 -8 -9.5 -2.5Z" fill={hair} />
      <Circle r={20} fill="none" stroke={ink.paper} strokeWidth={3} />
    </G>
  );
}
