/*
 * Composes three album illustrations from shared figures inside a Scene, whose space is 320 × 240.
 * Figures take a position, scale and turn in that space, and those that stand later in the JSX lie
 * on top. Shapes drawn here take their colours from useInk.
 */
import { Circle, G, Path, Rect } from 'react-native-svg';
import { Ball } from './figures/Ball';
import { Bubble } from './figures/Bubble';
import { Face } from './figures/Face';
import { Heart } from './figures/Heart';
import { Photo } from './figures/Photo';
import { Player } from './figures/Player';
import { Trail } from './figures/Trail';
import { useInk } from './ink';
import { Scene } from './Scene';

/** A goal being filmed. */
export function Movie() {
  // The measures depend on each other. The screen lies 8 inside the dark frame on every side: 34 +
  // 8 = 42, and 252 - 16 = 236. The lawn's path repeats the screen's lower corners, with radius 11
  // and the bottom at 42 + 156 = 198, so it would stick out if only the screen were changed. The
  // white corner brackets keep 16 from the screen's edges, from 58 to 262 across and from 58 to
  // 182 down.
  const { lawn, blue, red, white, dark } = useInk();
  return (
    <Scene>
      <Rect x={34} y={34} width={252} height={172} rx={18} fill={dark} />
      <Rect x={42} y={42} width={236} height={156} rx={11} fill={blue} fillOpacity={0.75} />
      <Path d="M42 160Q120 142 190 154T278 150V187Q278 198 267 198H53Q42 198 42 187Z" fill={lawn} />
      <Player pose="kicking" number={9} x={132} y={190} scale={1.2} />
      <Ball x={212} y={132} scale={0.75} />
      <Path
        d="M58 76V58H76M244 58H262V76M262 164V182H244M76 182H58V164"
        fill="none"
        stroke={white}
        strokeWidth={4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Circle cx={160} cy={60} r={7} fill={red} stroke={white} strokeWidth={2} />
    </Scene>
  );
}

/** Photos with comments and likes. */
export const Team = () => (
  <Scene>
    <Photo x={96} y={82} scale={1.25} turn={-6}>
      <Player pose="cheering" scale={0.42} />
    </Photo>
    <Photo x={212} y={100} scale={1.45} turn={5}>
      <Player who={1} pose="kicking" scale={0.46} x={-8} />
      <Ball x={22} y={-12} scale={0.24} />
    </Photo>
    <Face who={2} x={68} y={186} scale={1.1} />
    <Bubble x={116} y={176} />
    <Heart x={178} y={176} scale={1.3} turn={-8} />
    <Heart x={212} y={190} scale={0.9} turn={10} />
  </Scene>
);

/** A follower looking at the team's photos. */
export function Follower() {
  // The group moves the three figures to y 226, so each needs only its `x` and they share one
  // ground line at any scale. The smallest, at x 234, comes last to stand in front of the two at
  // 204 and 262.
  const { brand, gold, blue } = useInk();
  return (
    <Scene>
      <Photo x={98} y={96} scale={1.6} turn={-5}>
        <Player pose="cheering" number={7} scale={0.46} />
      </Photo>
      <Trail d="M170 70Q196 52 218 72" />
      <G transform="translate(0 226)">
        <Player who={3} color={blue} x={204} scale={1.1} />
        <Player who={2} pose="waving" color={gold} x={262} scale={1.02} />
        <Player who={1} color={brand} x={234} scale={0.66} />
      </G>
      <Heart x={244} y={92} scale={1.1} turn={8} />
    </Scene>
  );
}
