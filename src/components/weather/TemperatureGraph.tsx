/*
 * Turns hourly temperatures into a filled area under a smooth line, fading out towards the bottom.
 * Each temperature becomes a point in the middle of its hour's column, and the curve through these
 * points is closed along the lower edge to form one SVG path.
 */
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { useTheme } from '@/theme/theme';

/** The width of one hour's column. */
export const HOUR_WIDTH = 50;
const HEIGHT = 60;

export function TemperatureGraph({ temperatures }: { temperatures: readonly number[] }) {
  const { graphColor } = useTheme().weather;
  if (!temperatures.length) return null;
  const width = temperatures.length * HOUR_WIDTH;
  const [low, high] = [Math.min(...temperatures), Math.max(...temperatures)];
  // The highest temperature lies at 0 and the lowest at 60: 10, 14 and 12 degrees give 60, 0 and
  // 30. Equal temperatures would divide by zero, so they get a level line at 30.
  const yOf = (temp: number) => (high > low ? ((high - temp) / (high - low)) * HEIGHT : HEIGHT / 2);
  const line = curve(temperatures.map((temp, i) => [(i + 0.5) * HOUR_WIDTH, yOf(temp)]));
  return (
    <Svg width={width} height={HEIGHT}>
      <Defs>
        <LinearGradient id="fall" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={graphColor} stopOpacity={0.3} />
          <Stop offset="1" stopColor={graphColor} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Path d={`${line} V${HEIGHT} H${HOUR_WIDTH / 2} Z`} fill="url(#fall)" />
    </Svg>
  );
}

type Point = readonly [x: number, y: number];

/** A smooth line through all points. */
function curve(points: readonly Point[]) {
  // Repeats the end points beyond both ends, so that the first and last segments have four points
  // too. It needs at least one point, which the early return for an empty list ensures.
  const at = (i: number) => points[Math.min(Math.max(i, 0), points.length - 1)]!;
  const between = (i: number) => {
    const [[x0, y0], [x1, y1], [x2, y2], [x3, y3]] = [at(i - 2), at(i - 1), at(i), at(i + 1)];
    // A Catmull-Rom segment in Bézier form: the line passes each point in the direction from its
    // previous to its next neighbour. For (25, 60), (75, 0), (125, 30) the first segment is
    // C33.3,50,58.3,5,75,0.
    return `C${[x1 + (x2 - x0) / 6, y1 + (y2 - y0) / 6, x2 - (x3 - x1) / 6, y2 - (y3 - y1) / 6, x2, y2].map(round)}`;
  };
  return `M${at(0).map(round)} ${points
    .slice(1)
    .map((_, i) => between(i + 1))
    .join(' ')}`;
}
const round = (number: number) => Math.round(number * 10) / 10;
