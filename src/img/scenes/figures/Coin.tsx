/*
 * Draws a gold coin with a ring and a letter. A faint black disc, 2 lower and drawn first, shows
 * below it as a shadow.
 */
import { Circle, G, Text } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** A point of a point card, 28 across. */
export function Coin(place: Place) {
  // `textAnchor` centres the letter only sideways. Its `y` is the baseline, so 5.5 brings it to
  // the middle.
  const { gold, white } = useInk();
  return (
    <G transform={placed(place)}>
      <Circle cy={2} r={14} fill="#000000" fillOpacity={0.14} />
      <Circle r={14} fill={gold} />
      <Circle r={10.5} fill="none" stroke={white} strokeOpacity={0.8} strokeWidth={1.5} />
      <Text y={5.5} fontSize={15} fontWeight="700" textAnchor="middle" fill={white}>
        P
      </Text>
    </G>
  );
}
