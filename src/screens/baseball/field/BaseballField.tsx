import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { useTheme } from '@/theme/theme';
import { FIELD_HEIGHT } from './fieldPlaces';

const looks = {
  light: {
    grass: '#569A58',
    stripe: '#5DA25F',
    dirt: '#CBA27A',
    warningTrack: '#C9A27A',
    behindFence: '#3C6B47',
    chalk: '#FFFFFF',
  },
  dark: {
    grass: '#2A5433',
    stripe: '#2F5B38',
    dirt: '#6E563F',
    warningTrack: '#66503D',
    behindFence: '#14241A',
    chalk: 'rgba(255, 255, 255, 0.85)',
  },
};

// Drawn in a box of 1000 × 900. The bases stand at (500, 807), (756, 567), (500, 327) and (244, 567).
const STRIPE_LEFTS = Array.from({ length: 25 }, (_, i) => -1950 + i * 200);
const FENCE_RADIUS = 1150;
const FENCE_CENTRE = 935; // the outfielders stand on the grass before it
const BEHIND_FENCE = `M-2000-2000H3000V3000H-2000ZM500 ${FENCE_CENTRE - FENCE_RADIUS}a${FENCE_RADIUS} ${FENCE_RADIUS} 0 1 0 1 0Z`;
const INFIELD_DIRT = 'M144 496A365 365 0 0 1 856 496L511 819h-22Z';
/** The square between the bases. Its corners are cut out by the dirt around them. */
const INFIELD_GRASS =
  'M514 738A70 70 0 0 0 486 738L319 582A76 76 0 0 0 319 552L480 400A76 76 0 0 0 520 400L681 552A76 76 0 0 0 681 582Z';
const FOUL_LINES = 'M-147 200 446 756M554 756 1147 200';
const BATTERS_BOXES = 'M450 772h26v48h-26zM524 772h26v48h-26z';
const HOME_PLATE = 'M487 784h26v12l-13 13-13-13z';
const BASES = 'M756 567l-15 15-15-15 15-15zM500 327l15 15-15 15-15-15zM244 567l15 15 15-15-15-15z';
const PITCHERS_PLATE = 'M489 576h22v6h-22z';

/** A baseball field as wide as its parent. The children lie over it, positioned absolutely. */
export const BaseballField = ({ children }: { children?: ReactNode }) => (
  <View style={s.field}>
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      <FieldDrawing />
    </View>
    {children}
  </View>
);

/** The drawing alone. It goes on beyond the field, for a `viewBox` of another shape. */
export function FieldDrawing({ viewBox = '0 0 1000 900' }: { viewBox?: string }) {
  const { grass, stripe, dirt, warningTrack, behindFence, chalk } = looks[useTheme().drawerTheme];
  return (
    <Svg width="100%" height="100%" viewBox={viewBox}>
      <Rect x={-2000} y={-2000} width={5000} height={5000} fill={grass} />
      {STRIPE_LEFTS.map((x) => (
        <Rect key={x} x={x} y={-2000} width={100} height={5000} fill={stripe} />
      ))}
      <Path d={BEHIND_FENCE} fill={behindFence} fillRule="evenodd" />
      <Circle cx={500} cy={FENCE_CENTRE} r={FENCE_RADIUS - 20} fill="none" stroke={warningTrack} strokeWidth={44} />
      <Path d={INFIELD_DIRT} fill={dirt} />
      <Path d={INFIELD_GRASS} fill={grass} />
      <Circle cx={500} cy={807} r={70} fill={dirt} />
      <Circle cx={500} cy={579} r={38} fill={dirt} />
      <Path d={FOUL_LINES} stroke={chalk} strokeWidth={5} />
      <Path d={BATTERS_BOXES} fill="none" stroke={chalk} strokeWidth={4} />
      <G fill={chalk}>
        <Path d={HOME_PLATE} />
        <Path d={BASES} />
        <Path d={PITCHERS_PLATE} />
      </G>
    </Svg>
  );
}

const s = StyleSheet.create({ field: { width: '100%', aspectRatio: 1 / FIELD_HEIGHT, overflow: 'hidden' } });
