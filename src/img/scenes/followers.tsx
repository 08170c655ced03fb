/*
 * Composes pictures of a team's followers and players from shared figures. Later elements paint
 * over earlier ones, and children of a photo, phone or sheet use its coordinates and take on its
 * scale and turn. The people within a scene have different who numbers, as lookOf asks of
 * neighbours.
 */
import { Ball } from './figures/Ball';
import { Bubble } from './figures/Bubble';
import { Crest } from './figures/Crest';
import { Face } from './figures/Face';
import { Heart } from './figures/Heart';
import { Phone } from './figures/Phone';
import { Photo } from './figures/Photo';
import { Player } from './figures/Player';
import { Score } from './figures/Score';
import { Lines, Sheet } from './figures/Sheet';
import { Trail } from './figures/Trail';
import { useInk } from './ink';
import { Scene } from './Scene';

/** A video and a result on their way to a follower. */
export function VideosAndScores() {
  const { gold } = useInk();
  // The photo's scale multiplies that of its children: the player ends up at 0.44 × 1.6, about 0.7
  // of full size.
  return (
    <Scene>
      <Photo x={108} y={86} scale={1.6} turn={-5}>
        <Player pose="kicking" scale={0.44} x={-8} />
        <Ball x={22} y={-12} scale={0.24} />
      </Photo>
      <Score us={3} them={1} x={126} y={178} turn={3} />
      <Trail d="M186 72Q250 64 256 110" />
      <Face who={2} color={gold} x={256} y={152} scale={1.6} />
    </Scene>
  );
}

/** Followers writing to the team. */
export function FollowerMessages() {
  const { brand, blue, gold } = useInk();
  // The phone's screen starts at (160 - 44, 122 - 86) = (116, 36), so the crest at x = 44 sits on
  // its centre line.
  return (
    <Scene>
      <Phone x={160} y={122}>
        <Crest color={brand} x={44} y={70} scale={1.1} />
        <Lines x={14} y={114} widths={[60, 48, 54, 30]} />
      </Phone>
      <Face who={1} color={blue} x={52} y={140} scale={1.3} />
      <Bubble x={86} y={84} scale={1.2} />
      <Face who={2} color={gold} x={268} y={180} scale={1.3} />
      <Bubble mirrored x={236} y={124} scale={1.2}>
        <Heart />
      </Bubble>
    </Scene>
  );
}

/** Followers around the team's crest. */
export function Supporters() {
  const { brand, blue, gold, red } = useInk();
  // The trail's four arcs are fixed in scene coordinates, so moving a face means redrawing the
  // arcs that end beside it.
  return (
    <Scene>
      <Trail d="M100 62Q160 26 220 62M262 108Q268 130 258 152M210 196Q160 216 110 196M62 152Q52 130 58 108" />
      <Crest color={brand} x={160} y={124} scale={2} />
      <Face who={0} color={blue} x={68} y={76} scale={1.3} />
      <Face who={1} color={gold} x={252} y={76} scale={1.3} />
      <Face who={2} color={red} x={242} y={184} scale={1.3} />
      <Face who={3} x={78} y={184} scale={1.3} />
    </Scene>
  );
}

/** The team's public page with a visitor. */
export function PublicTeam() {
  const { brand, blue } = useInk();
  // The score is placed by its centre, and x = 98 is half the sheet's width of 196.
  return (
    <Scene>
      <Sheet width={196} height={160} x={134} y={116}>
        <Crest color={brand} x={34} y={36} />
        <Lines x={66} y={24} widths={[100, 76, 88]} />
        <Score us={4} them={2} x={98} y={110} />
      </Sheet>
      <Player who={1} pose="cheering" color={blue} x={268} y={218} scale={1.2} />
      <Heart x={266} y={68} scale={1.3} turn={8} />
    </Scene>
  );
}

export function ExMembers() {
  // Grey replaces the brand colour that a player's shirt would otherwise have.
  const { grey } = useInk();
  return (
    <Scene>
      <Player who={3} color={grey} number={4} x={104} y={224} scale={2} />
      <Player who={0} pose="waving" color={grey} number={11} x={206} y={224} scale={2} />
    </Scene>
  );
}

export function Family() {
  const { blue, red } = useInk();
  // All three share y = 224, so their boots stay on one ground line despite the different scales.
  // The smallest comes last to stand in front, and has no color, so its shirt is the brand's.
  return (
    <Scene>
      <Player who={1} color={blue} x={76} y={224} scale={2} />
      <Player who={2} pose="waving" color={red} x={240} y={224} scale={1.9} />
      <Player who={3} pose="cheering" number={7} x={158} y={224} scale={1.3} />
    </Scene>
  );
}

export function Friends() {
  const { gold, red } = useInk();
  // The heart's x = 160 is midway between the players at 92 and 228.
  return (
    <Scene>
      <Player who={2} pose="cheering" color={gold} x={92} y={224} scale={2} />
      <Player who={1} pose="cheering" color={red} x={228} y={224} scale={2} />
      <Heart x={160} y={110} scale={1.8} />
    </Scene>
  );
}
