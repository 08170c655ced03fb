import type { ReactNode } from 'react';
import Svg, { Ellipse } from 'react-native-svg';
import { useInk } from './ink';

/** The frame of an illustration: 320 × 240, scaled to its parent's width. It is decorative, so it has no label. */
export function Scene({ children }: { children: ReactNode }) {
  const { glow } = useInk();
  return (
    <Svg aria-hidden viewBox="0 0 320 240" style={{ width: '100%', aspectRatio: 4 / 3 }}>
      <Ellipse cx={160} cy={124} rx={142} ry={100} fill={glow} />
      {children}
    </Svg>
  );
}
