/*
 * Composes a picture of a present and one of coupons. The gift box and the ticket are defined
 * here, the box around its own origin and the ticket on a sheet, so both can be scaled and turned
 * in place.
 */
import { Circle, G, Path, Rect } from 'react-native-svg';
import { Ball } from './figures/Ball';
import { Coin } from './figures/Coin';
import { Heart } from './figures/Heart';
import { type Place, placed } from './figures/place';
import { Sheet } from './figures/Sheet';
import { useInk } from './ink';
import { Scene } from './Scene';

/** A wrapped box, 100 across. */
function GiftBox(place: Place) {
  const { brand, gold, dark } = useInk();
  // The bow is painted first so that the lid hides its lower ends. The vertical ribbon follows box
  // and lid to cross both, and the dark strip starts at y = -12, where the lid ends, as its
  // shadow.
  return (
    <G transform={placed(place)}>
      <Path
        d="M0 -34C-14 -64 -44 -52 -26 -36ZM0 -34C14 -64 44 -52 26 -36Z"
        fill="none"
        stroke={gold}
        strokeWidth={7}
        strokeLinejoin="round"
      />
      <Rect x={-43} y={-16} width={86} height={64} rx={5} fill={brand} />
      <Rect x={-50} y={-34} width={100} height={22} rx={5} fill={brand} />
      <Rect x={-9} y={-34} width={18} height={82} fill={gold} />
      <Rect x={-43} y={-12} width={86} height={5} fill={dark} fillOpacity={0.25} />
    </G>
  );
}

/** A coupon with a percent sign, 170 × 84. */
function Ticket({ color, ...place }: Place & { color: string }) {
  const { white } = useInk();
  const line = { fill: 'none', stroke: white, strokeLinecap: 'round' } as const;
  // The numbers are the tops of a barcode's bars and also their keys, so they must differ. Indexes
  // 0, 3 and 6 give bars 4 thick, at 18, 40 and 63, and the rest are 2.
  return (
    <Sheet width={170} height={84} color={color} {...place}>
      <Circle cx={42} cy={29} r={8} strokeWidth={5} {...line} />
      <Circle cx={76} cy={55} r={8} strokeWidth={5} {...line} />
      <Path d="M76 20L42 64" strokeWidth={6} {...line} />
      <Path d="M120 8V76" strokeWidth={2} strokeDasharray="4 6" {...line} />
      {[18, 25, 34, 40, 49, 56, 63].map((y, i) => (
        <Rect key={y} x={132} y={y} width={26} height={i % 3 ? 2 : 4} fill={white} />
      ))}
    </Sheet>
  );
}

export const Present = () => (
  <Scene>
    <GiftBox x={160} y={134} scale={1.45} turn={-4} />
    <Heart x={62} y={84} scale={1.3} turn={-14} />
    <Heart x={262} y={72} turn={12} />
    <Ball x={256} y={188} />
  </Scene>
);

export function CouponTickets() {
  const { brand, blue } = useInk();
  // The brand ticket comes second so that it overlaps the blue one.
  return (
    <Scene>
      <Ticket color={blue} x={172} y={96} turn={8} />
      <Ticket color={brand} x={150} y={146} scale={1.2} turn={-8} />
      <Coin x={56} y={66} scale={1.2} />
      <Coin x={272} y={178} />
    </Scene>
  );
}
