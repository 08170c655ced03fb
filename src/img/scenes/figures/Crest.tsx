/*
 * Draws a shield around its own origin: filled, with a star and a shaded right half, if there is a
 * colour, else as a dashed outline with a question mark.
 */
import { G, Path, Text } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** A team crest, 40 × 46. Without a colour it is a placeholder. */
export function Crest({ color, ...place }: Place & { color?: string }) {
  const { white, grey, paper } = useInk();
  // Both variants use this outline. The shading repeats its right half in a path of its own, so
  // the two must change together.
  const shield = 'M0 -23L19 -17V1Q19 15 0 23Q-19 15 -19 1V-17Z';
  return (
    <G transform={placed(place)}>
      {color ? (
        <>
          <Path d={shield} fill={color} />
          <Path d="M0 -23L19 -17V1Q19 15 0 23Z" fill="#000000" fillOpacity={0.12} />
          <Path d="M0 -11L3 -3.5L11 -3L5 2L7 10L0 5.5L-7 10L-5 2L-11 -3L-3 -3.5Z" fill={white} />
        </>
      ) : (
        <>
          <Path d={shield} fill={paper} stroke={grey} strokeWidth={2} strokeDasharray="5 4" />
          <Text y={8} fontSize={24} fontWeight="700" textAnchor="middle" fill={grey}>
            ?
          </Text>
        </>
      )}
    </G>
  );
}
