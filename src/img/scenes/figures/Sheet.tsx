import type { ReactNode } from 'react';
import { G, Rect } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

interface SheetProps extends Place {
  width: number;
  height: number;
  color?: string;
  radius?: number;
  /** Drawn from the sheet's upper left corner. */
  children?: ReactNode;
}

/** A paper card to draw on, positioned by its centre. */
export function Sheet({ width, height, color, radius = 8, children, ...place }: SheetProps) {
  const { paper, line } = useInk();
  const box = { width, height, rx: radius };
  return (
    <G transform={placed(place)}>
      <G transform={`translate(${-width / 2} ${-height / 2})`}>
        <Rect {...box} y={3} fill="#000000" fillOpacity={0.14} />
        <Rect {...box} fill={color ?? paper} stroke={color ? undefined : line} />
        {children}
      </G>
    </G>
  );
}

/** Placeholder text: a bar for each line, the first one bolder. */
export function Lines({ x = 0, y = 0, widths }: Pick<Place, 'x' | 'y'> & { widths: readonly number[] }) {
  const { line, grey } = useInk();
  return widths.map((width, i) => {
    const top = y + i * 9;
    return <Rect key={top} x={x} y={top} width={width} height={5} rx={2.5} fill={i ? line : grey} />;
  });
}
