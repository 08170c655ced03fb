/*
 * Composes pictures of a team's point card, of earning points and of spending them. The card is a
 * brand-coloured sheet that the three scenes share at different scales and turns, with coins
 * around it. The bag is drawn around its own origin and appears when points are earned.
 */
import { G, Path, Rect } from 'react-native-svg';
import { Ball } from './figures/Ball';
import { Coin } from './figures/Coin';
import { Crest } from './figures/Crest';
import { Player } from './figures/Player';
import { type Place, placed } from './figures/place';
import { Sheet } from './figures/Sheet';
import { Trail } from './figures/Trail';
import { useInk } from './ink';
import { Scene } from './Scene';

/** The team's own card, 160 × 100. */
function PointCard(place: Place) {
  const { brand, white, blue } = useInk();
  // The pale area's right corners curve by 12 to match the sheet's radius, as nothing clips them.
  // In the barcode the x values double as keys and must differ, and indexes divisible by 3 get the
  // wider bars.
  return (
    <Sheet width={160} height={100} radius={12} color={brand} {...place}>
      <Path d="M90 0H148Q160 0 160 12V88Q160 100 148 100H60Z" fill={white} fillOpacity={0.14} />
      <Crest color={blue} x={32} y={36} scale={0.9} />
      <Rect x={58} y={24} width={56} height={8} rx={4} fill={white} />
      <Rect x={58} y={38} width={36} height={6} rx={3} fill={white} fillOpacity={0.7} />
      {[16, 22, 26, 34, 38, 46, 50, 56, 64, 68].map((x, i) => (
        <Rect key={x} x={x} y={70} width={i % 3 ? 2 : 4} height={18} fill={white} />
      ))}
      <Coin x={134} y={76} scale={0.9} />
    </Sheet>
  );
}

function Bag(place: Place) {
  const { gold, dark, white } = useInk();
  // The handle comes first so that the bag hides its ends, and the pale strip last so that it lies
  // over the bag's top edge. The strip widens from 36 to 36.8 to follow the sloping sides.
  return (
    <G transform={placed(place)}>
      <Path d="M-16 -34Q-16 -56 0 -56T16 -34" fill="none" stroke={dark} strokeWidth={5} />
      <Path d="M-36 -38H36L42 38Q42 44 36 44H-36Q-42 44 -42 38Z" fill={gold} />
      <G transform="scale(0.9)">
        <Ball y={6} />
      </G>
      <Path d="M-36 -38H36L36.8 -28H-36.8Z" fill={white} fillOpacity={0.35} />
    </G>
  );
}

export const Card = () => (
  <Scene>
    <PointCard x={160} y={122} scale={1.35} turn={-8} />
    <Coin x={58} y={62} scale={1.2} />
    <Coin x={268} y={180} scale={1.4} />
    <Coin x={262} y={52} />
  </Scene>
);

/** Earning points with the team card. */
export const Earn = () => (
  <Scene>
    <Bag x={92} y={122} scale={1.35} />
    <Trail d="M152 96Q178 66 206 88" />
    <Coin x={168} y={70} />
    <Coin x={204} y={62} scale={1.2} />
    <PointCard x={226} y={144} scale={0.95} turn={6} />
  </Scene>
);

/** Spending points on equipment. */
export const Spend = () => (
  <Scene>
    <PointCard x={96} y={98} scale={0.95} turn={-8} />
    <Coin x={132} y={176} />
    <Coin x={164} y={162} scale={1.1} />
    <Player pose="cheering" number={8} x={232} y={222} scale={1.5} />
    <Ball x={284} y={204} />
  </Scene>
);
