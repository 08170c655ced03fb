/*
 * Draws a phone as stacked rectangles, from shadow to body to screen to header, then paints the
 * children on top. Nothing clips the children, so they must keep within the 88 × 172 screen
 * themselves.
 */
import type { ReactNode } from 'react';
import { G, Rect } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** A phone, 100 × 184, positioned by its centre. Children are drawn from the top left of its 88 × 172 screen. */
export function Phone({ children, ...place }: Place & { children?: ReactNode }) {
  // The square bar over y 18 to 30 hides the header's lower rounded corners.
  const { dark, inset, brand, white, line } = useInk();
  return (
    <G transform={placed(place)}>
      <Rect x={-50} y={-89} width={100} height={184} rx={15} fill="#000000" fillOpacity={0.14} />
      <Rect x={-50} y={-92} width={100} height={184} rx={15} fill={dark} stroke={line} strokeWidth={1} />
      <Rect x={-44} y={-86} width={88} height={172} rx={10} fill={inset} />
      <G transform="translate(-44 -86)">
        <Rect width={88} height={30} rx={10} fill={brand} />
        <Rect y={18} width={88} height={12} fill={brand} />
        <Rect x={10} y={14} width={32} height={6} rx={3} fill={white} />
        {children}
      </G>
    </G>
  );
}
