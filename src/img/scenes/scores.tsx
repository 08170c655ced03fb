/*
 * Composes pictures of entering a score, sharing it and ranking players. What belongs on the phone
 * is nested in it and tilts with it, while the other figures are placed directly in the scene. The
 * ranking is computed from a small table, so a podium step, its player and its number move
 * together.
 */
import { G, Rect, Text } from 'react-native-svg';
import { Ball } from './figures/Ball';
import { Bubble } from './figures/Bubble';
import { Face } from './figures/Face';
import { Heart } from './figures/Heart';
import { Mark } from './figures/Mark';
import { Phone } from './figures/Phone';
import { Player } from './figures/Player';
import { Score } from './figures/Score';
import { Lines, Sheet } from './figures/Sheet';
import { useInk } from './ink';
import { Scene } from './Scene';

/** Entering a score. */
export const Input = () => (
  <Scene>
    <Player pose="kicking" number={9} x={76} y={212} scale={1.35} />
    <Ball x={146} y={166} scale={0.8} />
    <Phone x={232} y={122} turn={5}>
      <Score us={2} them={1} x={44} y={66} scale={0.56} />
      <Sheet width={80} height={52} x={44} y={120} radius={5}>
        <Lines x={10} y={12} widths={[30, 50, 42]} />
      </Sheet>
      <Mark sign="plus" x={44} y={154} scale={1.2} />
    </Phone>
  </Scene>
);

/** Sharing a result. */
export const Share = () => (
  <Scene>
    <Score us={2} them={1} x={160} y={112} scale={1.3} />
    <Face who={1} x={66} y={192} scale={1.2} />
    <Bubble x={112} y={182}>
      <Heart scale={0.8} />
    </Bubble>
    <Face who={2} x={256} y={196} scale={1.2} />
    <Bubble x={208} y={186} mirrored />
    <Face who={3} x={262} y={42} scale={1.1} />
    <Heart x={228} y={46} />
  </Scene>
);

/** The team's top three players. */
export function Ranking() {
  const { gold, grey, blue, white } = useInk();
  // Listed from left to right, not by rank. The place also serves as key and as who, which gives
  // the three players different looks.
  const steps = [
    { place: 2, x: 84, top: 158, color: grey },
    { place: 1, x: 160, top: 130, color: gold },
    { place: 3, x: 236, top: 174, color: blue },
  ];
  // Players stand on y = top because their boots are at their origin. Blocks reach down to 222, so
  // first place is 222 - 130 = 92 high. Its number has its baseline at 176 + 9 = 185, since text
  // is placed by baseline and would look too high at the middle.
  return (
    <Scene>
      {steps.map(({ place, x, top, color }) => (
        <G key={place}>
          <Player who={place} pose={place === 1 ? 'cheering' : 'still'} x={x} y={top} scale={0.95} />
          <Rect x={x - 38} y={top} width={76} height={222 - top} rx={4} fill={color} />
          <Text x={x} y={(top + 222) / 2 + 9} fontSize={26} fontWeight="700" textAnchor="middle" fill={white}>
            {place}
          </Text>
        </G>
      ))}
    </Scene>
  );
}
