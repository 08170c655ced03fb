import type { ReactNode } from 'react';
import { Circle, G, Path, Rect } from 'react-native-svg';
import { useInk } from '../ink';
import type { Place } from './place';
import { Sheet } from './Sheet';

/** A photo of a pitch, 80 × 64. Children are drawn on its grass, from the middle of the bottom edge. */
export function Photo({ children, ...place }: Place & { children?: ReactNode }) {
  const { blue, gold, lawn } = useInk();
  return (
    <Sheet width={80} height={64} radius={5} {...place}>
      <Rect x={5} y={5} width={70} height={54} rx={3} fill={blue} fillOpacity={0.35} />
      <Circle cx={60} cy={19} r={7} fill={gold} />
      <Path d="M5 42Q22 33 40 39T75 36V56Q75 59 72 59H8Q5 59 5 56Z" fill={lawn} />
      <G transform="translate(40 55)">{children}</G>
    </Sheet>
  );
}
