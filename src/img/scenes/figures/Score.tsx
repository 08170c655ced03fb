/*
 * Lays out a crest and a number for either side of a colon on a paper card. Positions count from
 * the card's upper left corner, mirrored about x = 74, half its width.
 */
import { Text } from 'react-native-svg';
import { useInk } from '../ink';
import { Crest } from './Crest';
import type { Place } from './place';
import { Sheet } from './Sheet';

/** A result between two teams, 148 × 68. */
export function Score({ us, them, ...place }: Place & { us: number; them: number }) {
  const { brand, blue, text, grey } = useInk();
  // Spread before a text's own props, so the colon's y of 42 and size of 24 replace these.
  const number = { y: 45, fontSize: 32, fontWeight: '700', textAnchor: 'middle' } as const;
  return (
    <Sheet width={148} height={68} {...place}>
      <Crest color={brand} x={26} y={34} scale={0.75} />
      <Text {...number} x={58} fill={text}>
        {us}
      </Text>
      <Text {...number} x={74} y={42} fontSize={24} fill={grey}>
        :
      </Text>
      <Text {...number} x={90} fill={text}>
        {them}
      </Text>
      <Crest color={blue} x={122} y={34} scale={0.75} />
    </Sheet>
  );
}
