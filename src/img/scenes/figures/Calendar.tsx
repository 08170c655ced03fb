/*
 * Draws a month on a Sheet: a header with two rings, a grid of squares and, if `sign` is given, a
 * Mark. The squares and the mark take their places from the same two functions, so the mark meets
 * its square.
 */
import { Rect } from 'react-native-svg';
import { useInk } from '../ink';
import { Mark } from './Mark';
import type { Place } from './place';
import { Sheet } from './Sheet';

const COLUMNS = 5;

/** A month of 20 days, 92 × 88, with one of them marked. */
export function Calendar({ day = 12, sign, ...place }: Place & { day?: number; sign?: 'yes' | 'time' }) {
  const { brand, line, dark } = useInk();
  // `day` is such an index from 0 to 19. The default, 12, is in column 2 and row 2, so its centre
  // is at 16 + 30 = 46, the sheet's middle, and 36 + 26 = 62.
  const xOf = (i: number) => 16 + (i % COLUMNS) * 15;
  const yOf = (i: number) => 36 + Math.floor(i / COLUMNS) * 13;
  // The header's second rectangle squares off the lower corners that `rx` rounds in the first.
  return (
    <Sheet width={92} height={88} {...place}>
      <Rect width={92} height={24} rx={8} fill={brand} />
      <Rect y={12} width={92} height={12} fill={brand} />
      {[24, 68].map((x) => (
        <Rect key={x} x={x - 3} y={-6} width={6} height={16} rx={3} fill={dark} />
      ))}
      {Array.from({ length: 4 * COLUMNS }, (_, i) => (
        <Rect
          key={xOf(i) * 1000 + yOf(i)}
          x={xOf(i) - 4}
          y={yOf(i) - 4}
          width={8}
          height={8}
          rx={2}
          fill={i === day ? brand : line}
        />
      ))}
      {sign && <Mark sign={sign} x={xOf(day)} y={yOf(day)} scale={1.1} />}
    </Sheet>
  );
}
