import type { ReactNode } from 'react';
import { G, Path } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';
import { Lines } from './Sheet';

interface BubbleProps extends Place {
  color?: string;
  /** Puts the tail at the right. */
  mirrored?: boolean;
  /** Drawn around its centre, in place of the text lines. */
  children?: ReactNode;
}

/** A speech bubble, 56 × 34. */
export function Bubble({ color, mirrored, children, ...place }: BubbleProps) {
  const { paper, line } = useInk();
  return (
    <G transform={placed(place)}>
      <Path
        transform={mirrored ? 'scale(-1 1)' : undefined}
        d="M-18 -17H18Q28 -17 28 -7V7Q28 17 18 17H-8L-20 26L-18 17Q-28 17 -28 7V-7Q-28 -17 -18 -17Z"
        fill={color ?? paper}
        stroke={color ? undefined : line}
      />
      {children ?? <Lines x={-18} y={-7} widths={[36, 24]} />}
    </G>
  );
}
