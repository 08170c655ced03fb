/*
 * Draws a sun partly behind a cloud on a paper card, with one bar of placeholder text below.
 */
import { Circle, G, Path } from 'react-native-svg';
import { useInk } from '../ink';
import type { Place } from './place';
import { Lines, Sheet } from './Sheet';

/** A forecast, 92 × 92: sun, and a cloud. */
export function Weather(place: Place) {
  const { gold, grey } = useInk();
  // The sun has no rays to the right, below or between, the side where the cloud is painted over
  // it.
  return (
    <Sheet width={92} height={92} {...place}>
      <G transform="translate(40 32)">
        <Circle r={13} fill={gold} />
        <Path
          d="M0 -19V-23M13.5 -13.5L16.3 -16.3M-13.5 -13.5L-16.3 -16.3M-19 0H-23M-13.5 13.5L-16.3 16.3"
          stroke={gold}
          strokeWidth={3}
          strokeLinecap="round"
        />
      </G>
      <Path d="M38 62Q26 62 26 52T38 42Q42 32 53 34T66 46Q76 46 76 54T66 62Z" fill={grey} />
      <Lines x={26} y={74} widths={[40]} />
    </Sheet>
  );
}
