/*
 * Draws a ball in a fixed 100 by 100 view box, so seams and line widths scale with the size.
 */
import Svg, { Circle, Path } from 'react-native-svg';

const SEAMS = 'M24 8C36 30 36 70 24 92M76 8C64 30 64 70 76 92';
/**
 * The second half mirrors the first about x = 50: a stitch starting at 26 has its twin at 74.
 */
const STITCHES =
  'M26 24l12-4M32 38l12-2M33 52h12M32 66l11 3M27 79l10 5M74 24l-12-4M68 38l-12-2M67 52H55M68 66l-11 3M73 79l-10 5';

/** A baseball or softball. */
export const Ball = ({ size, isSoftball }: { size: number; isSoftball: boolean }) => (
  <Svg width={size} height={size} viewBox="0 0 100 100">
    <Circle cx={50} cy={50} r={47} fill={isSoftball ? '#E3F04B' : '#FFFFFF'} stroke="#00000033" strokeWidth={3} />
    <Path d={SEAMS} fill="none" stroke="#D32F2F" strokeWidth={4} />
    <Path d={STITCHES} stroke="#D32F2F" strokeWidth={3} />
  </Svg>
);
