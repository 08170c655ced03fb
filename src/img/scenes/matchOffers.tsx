/*
 * Composes pictures of finding, creating and discussing match offers. The scenes combine shared
 * figures with a map pin defined here, and details on a sheet are placed from its upper left
 * corner, so they move and tilt with it. Colours come from the ink hook, and the order of elements
 * decides what covers what.
 */
import { Circle, G, Path, Rect } from 'react-native-svg';
import { Bell } from './figures/Bell';
import { Bubble } from './figures/Bubble';
import { Calendar } from './figures/Calendar';
import { Crest } from './figures/Crest';
import { Mark } from './figures/Mark';
import { Player } from './figures/Player';
import { type Place, placed } from './figures/place';
import { Lines, Sheet } from './figures/Sheet';
import { useInk } from './ink';
import { Scene } from './Scene';

/**
 * The tip is the origin, so x and y name the exact spot on the map, and scaling the pin keeps the
 * tip there.
 */
function Pin({ color, ...place }: Place & { color: string }) {
  const { white } = useInk();
  return (
    <G transform={placed(place)}>
      <Path d="M0 0Q-15 -17 -15 -27A15 15 0 0 1 15 -27Q15 -17 0 0Z" fill={color} />
      <Circle cy={-27} r={6} fill={white} />
    </G>
  );
}

/** Finding a match offer nearby. */
export function Find() {
  const { lawn, blue, line, red, gold, dark, white, brand } = useInk();
  // The sheet does not clip its children, so the water's lower corners are curved by 8 to match
  // the sheet's default radius. The magnifier comes after the map: first the handle, then the lens
  // over its end, at 0.85 opacity so that the map shows through faintly, and the crest on top.
  return (
    <Scene>
      <Sheet width={220} height={150} x={150} y={118}>
        <Path d="M0 96Q60 76 96 104T220 96V142Q220 150 212 150H8Q0 150 0 142Z" fill={blue} fillOpacity={0.25} />
        <Rect x={22} y={20} width={52} height={34} rx={4} fill={lawn} fillOpacity={0.6} />
        <Rect x={140} y={30} width={58} height={36} rx={4} fill={lawn} fillOpacity={0.6} />
        <Path d="M0 70H220M104 0V98" stroke={line} strokeWidth={6} />
        <Pin x={48} y={44} color={red} />
        <Pin x={82} y={132} color={gold} />
      </Sheet>
      <Path d="M232 168L268 208" stroke={dark} strokeWidth={14} strokeLinecap="round" />
      <Circle cx={206} cy={128} r={46} fill={white} fillOpacity={0.85} stroke={dark} strokeWidth={8} />
      <Crest color={brand} x={206} y={128} scale={1.25} />
    </Scene>
  );
}

/** Creating a match offer. */
export function Create() {
  const { brand, red } = useInk();
  // Two rows of Lines are 14 high, 9 to the second row plus its height of 5. Starting at y = 131
  // therefore centres them on the time mark at 138.
  return (
    <Scene>
      <Sheet width={152} height={180} x={118} y={120} turn={-3}>
        <Crest color={brand} x={46} y={42} />
        <Crest x={106} y={42} />
        <Path d="M70 42H82" stroke={brand} strokeWidth={4} strokeLinecap="round" />
        <Pin x={32} y={108} color={red} scale={0.7} />
        <Lines x={52} y={90} widths={[76, 54]} />
        <Mark sign="time" x={32} y={138} scale={0.9} />
        <Lines x={52} y={131} widths={[64, 80]} />
      </Sheet>
      <Calendar x={244} y={132} scale={1.05} turn={6} day={7} sign="yes" />
    </Scene>
  );
}

/** Two teams chatting about a match. */
export function Talk() {
  const { blue } = useInk();
  // The left player has no color and so wears the brand's, while blue marks the other team.
  return (
    <Scene>
      <Bubble x={126} y={48} scale={1.4} />
      <Bubble x={176} y={100} scale={1.2} mirrored />
      <Player number={4} x={84} y={226} scale={1.4} />
      <Player who={1} pose="waving" color={blue} number={6} x={236} y={226} scale={1.4} />
    </Scene>
  );
}

/** Being notified of match offers within a distance. */
export function Nearby() {
  const { brand, red, gold } = useInk();
  // Both pin tips must stay inside the radius of 88 to count as nearby. From the centre (148,
  // 130), the red one is about 54 away and the gold one about 72.
  return (
    <Scene>
      <Circle
        cx={148}
        cy={130}
        r={88}
        fill={brand}
        fillOpacity={0.12}
        stroke={brand}
        strokeWidth={3}
        strokeDasharray="8 8"
      />
      <Crest color={brand} x={148} y={132} scale={1.25} />
      <Pin x={96} y={116} color={red} />
      <Pin x={196} y={184} color={gold} />
      <Bell x={244} y={62} scale={1.5} turn={12} />
    </Scene>
  );
}

/** A team's profile being filled in. */
export function Profile() {
  const { brand, red, gold } = useInk();
  // The plus is outside the sheet, so it does not tilt with it. The sheet's right edge is near x =
  // 150 + 88 = 238, which is where the mark is centred, half on and half off the card.
  return (
    <Scene>
      <Sheet width={176} height={188} x={150} y={122} turn={-3}>
        <Crest color={brand} x={88} y={44} scale={1.3} />
        <Pin x={30} y={112} color={red} scale={0.7} />
        <Lines x={52} y={94} widths={[100, 64]} />
        <Circle cx={30} cy={132} r={9} fill={gold} />
        <Lines x={52} y={125} widths={[84, 56]} />
        <Mark sign="open" x={30} y={162} scale={0.8} />
        <Lines x={52} y={156} widths={[72, 92]} />
      </Sheet>
      <Mark sign="plus" x={238} y={196} scale={2} />
    </Scene>
  );
}
