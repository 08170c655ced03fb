/*
 * Draws two small charts of fixed sample values, each on its own Sheet. The radar's rings and its
 * area are all paths from `pentagon`.
 */
import { G, Path, Rect } from 'react-native-svg';
import { useInk } from '../ink';
import type { Place } from './place';
import { Sheet } from './Sheet';

/**
 * Builds a closed path around the origin with a corner at each given distance, the first straight
 * up and the rest clockwise. It needs five sizes, as each step is a fifth of a turn: 58 and 44
 * begin "M0.0 -58.0L41.8 -13.6".
 */
const pentagon = (sizes: readonly number[]) => {
  const corners = sizes.map((size, i) => {
    const angle = (i * 2 * Math.PI) / 5 - Math.PI / 2;
    return `${(Math.cos(angle) * size).toFixed(1)} ${(Math.sin(angle) * size).toFixed(1)}`;
  });
  return `M${corners.join('L')}Z`;
};

/** A radar chart with five axes, 152 × 148. */
export function Radar(place: Place) {
  // The centre is at y 80, below the sheet's middle, because a pentagon of size 62 reaches 62 up
  // but only about 50 down. That leaves some 18 free at both ends. Values over 62 would leave the
  // outer ring.
  const { brand, glow, line } = useInk();
  return (
    <Sheet width={152} height={148} {...place}>
      <G transform="translate(76 80)" strokeLinejoin="round">
        {[22, 42, 62].map((size) => (
          <Path key={size} d={pentagon(Array(5).fill(size))} fill="none" stroke={line} strokeWidth={1.5} />
        ))}
        <Path d={pentagon([58, 44, 54, 34, 52])} fill={glow} stroke={brand} strokeWidth={3.5} />
      </G>
    </Sheet>
  );
}

/** A rising bar chart, 96 × 72. */
export function Bars(place: Place) {
  const { blue, gold } = useInk();
  // The heights are also the React keys, so no two may be equal. The bars stand on y 62, and the
  // last, in gold, starts at 62 - 50 = 12.
  const heights = [18, 28, 24, 38, 50];
  return (
    <Sheet width={96} height={72} {...place}>
      {heights.map((height, i) => (
        <Rect
          key={height}
          x={13 + i * 15}
          y={62 - height}
          width={10}
          height={height}
          rx={2}
          fill={i === heights.length - 1 ? gold : blue}
        />
      ))}
    </Sheet>
  );
}
