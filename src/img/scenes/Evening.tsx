/*
 * Draws a night scene from back to front: sky, a coloured glow, a dark silhouette, two masts with
 * their lamps, the pitch and its lines, and last a rectangle in the theme's filter colour over all
 * of it. Later shapes cover earlier ones, so the order matters: the pitch, from y 540, hides the
 * silhouette's lower edge at 560.
 */
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { materialColor } from '@/theme/palette';
import { useTheme } from '@/theme/theme';
import { useInk } from './ink';

/**
 * `x` is a mast's middle and also its React key, so no two may share it. The lamp box reaches from
 * 20 above `top` to 16 below it, and the pole down to 520. Both masts are 151 from the middle,
 * 195.
 */
const masts = [
  { x: 44, top: 250 },
  { x: 346, top: 250 },
];

/** The sign-in page's background: a floodlit pitch, dimmed so that text over it is legible. It fills its parent. */
export function Evening() {
  const { brand, white } = useInk();
  const { filter } = useTheme();
  const night = materialColor('paperBlueGrey900');
  // `slice` enlarges the drawing until it covers the parent and crops the rest evenly on both
  // sides. In a parent of 800 × 600 the scale is 800 / 390, about 2.05, so some 292 of the 844
  // units of height remain, around y 422. Nothing outside the viewBox is ever seen, so the
  // filter's rectangle needs no more than 390 × 844.
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 390 844" preserveAspectRatio="xMidYMid slice">
      <Defs>
        <LinearGradient id="sky" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#0b1218" />
          <Stop offset="1" stopColor={night} />
        </LinearGradient>
        <LinearGradient id="pitch" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={materialColor('paperGreen700')} />
          <Stop offset="1" stopColor="#0c2413" />
        </LinearGradient>
        <RadialGradient id="light">
          <Stop offset="0" stopColor={white} stopOpacity="0.55" />
          <Stop offset="1" stopColor={white} stopOpacity="0" />
        </RadialGradient>
      </Defs>
      <Rect x={-600} width={1600} height={844} fill="url(#sky)" />
      <Ellipse cx={195} cy={520} rx={420} ry={120} fill={brand} fillOpacity={0.16} />
      <Path d="M-600 500L-40 470H430L1000 500V560H-600Z" fill="#10191f" />
      {masts.map(({ x, top }) => (
        <G key={x}>
          <Path d={`M${x} ${top}V520`} stroke="#10191f" strokeWidth={7} />
          <Circle cx={x} cy={top} r={150} fill="url(#light)" />
          <Rect x={x - 30} y={top - 20} width={60} height={36} rx={4} fill="#10191f" />
          {[-20, 0, 20].map((dx) => (
            <G key={dx} fill={white}>
              <Circle cx={x + dx} cy={top - 10} r={6} />
              <Circle cx={x + dx} cy={top + 6} r={6} />
            </G>
          ))}
        </G>
      ))}
      <Rect x={-600} y={540} width={1600} height={310} fill="url(#pitch)" />
      <G fill="none" stroke={white} strokeOpacity={0.16} strokeWidth={3}>
        <Path d="M-600 600H1000" />
        <Ellipse cx={195} cy={600} rx={110} ry={26} />
        <Path d="M-40 844L60 540M430 844L330 540" />
      </G>
      <Rect width={390} height={844} fill={filter} />
    </Svg>
  );
}
