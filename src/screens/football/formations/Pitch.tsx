/*
 * Draws the pitch as SVG behind the children it is given. `kind` picks colours and markings from
 * `looks`, and the box of 200 × 300 is scaled to the layout's size, which has the same 2 to 3
 * ratio, so circles stay round. The drawing is hidden from screen readers and ignores touches,
 * leaving both to the children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import type { FormationLayout, PitchKind } from './formationLayout';

// Drawn in a box of 200 × 300. `end` is the upper half's markings; the lower half's are the same, turned round.
const looks = {
  football: {
    ground: '#2E7D32',
    stripe: '#358A3A',
    end: 'M45 8v44h110V8 M75 8v15h50V8 M89 8V3h22v5 M80 52a25 25 0 0 0 40 0 M8 13a5 5 0 0 0 5-5 M192 13a5 5 0 0 1-5-5',
    spots: [38],
  },
  futsal: {
    ground: '#1565A8',
    stripe: undefined,
    end: 'M42 8a44 44 0 0 0 44 44h28a44 44 0 0 0 44-44 M86 8V3h28v5 M8 11a3 3 0 0 0 3-3 M192 11a3 3 0 0 1-3-3',
    spots: [52, 80],
  },
};
/**
 * Stripes are 30 high and start 60 apart, so equal bands of the ground colour show between them;
 * the last runs from 240 to 270.
 */
const STRIPE_TOPS = [0, 60, 120, 180, 240];
const LINE_COLOR = 'rgba(255, 255, 255, 0.8)';

interface PitchProps {
  kind: PitchKind;
  layout: FormationLayout;
  onLayout?: () => void;
  /** Positioned absolutely. */
  children: ReactNode;
}

export function Pitch({ kind, layout: { width, height }, onLayout, children }: PitchProps) {
  // `spots` belong to the upper end: turned by 180° about (100, 150), football's 38 lands at 262,
  // while the centre spot at 150 lands on itself.
  const { ground, stripe, end, spots } = looks[kind];
  return (
    <View style={{ width, height, backgroundColor: ground, overflow: 'hidden' }} onLayout={onLayout}>
      <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
        <Svg width={width} height={height} viewBox="0 0 200 300">
          {stripe && STRIPE_TOPS.map((y) => <Rect key={y} y={y} width={200} height={30} fill={stripe} />)}
          <G fill="none" stroke={LINE_COLOR} strokeWidth={1}>
            <Path d="M8 8h184v284H8z M8 150h184" />
            <Circle cx={100} cy={150} r={25} />
            {[0, 180].map((angle) => (
              <G key={angle} transform={`rotate(${angle} 100 150)`}>
                <Path d={end} />
                {[...spots, 150].map((y) => (
                  <Circle key={y} cx={100} cy={y} r={1} fill={LINE_COLOR} />
                ))}
              </G>
            ))}
          </G>
        </Svg>
      </View>
      {children}
    </View>
  );
}
