/*
 * Composes four event illustrations from shared figures inside a Scene of 320 × 240, where later
 * elements lie on top of earlier ones. What a Sheet holds is placed from the sheet's own upper
 * left corner, so it moves and turns with the sheet. Attendance stacks Answer rows on such a
 * sheet, and moves it from x 160 to 130 when the weather needs room at the right.
 */
import { G, Path, Rect } from 'react-native-svg';
import { Ball } from './figures/Ball';
import { Bell } from './figures/Bell';
import { Calendar } from './figures/Calendar';
import { Face } from './figures/Face';
import { Heart } from './figures/Heart';
import { Mark } from './figures/Mark';
import { Phone } from './figures/Phone';
import { Player } from './figures/Player';
import { placed } from './figures/place';
import { Lines, Sheet } from './figures/Sheet';
import { Trail } from './figures/Trail';
import { Weather } from './figures/Weather';
import { useInk } from './ink';
import { Scene } from './Scene';

/**
 * One row, laid out around its middle line `y` for a sheet 176 wide: the face's centre is 26 from
 * the left edge and the mark's 26 from the right, 176 - 150. The face is 40 × 0.75 = 30 high, so
 * rows that are 40 apart leave gaps of 10. Four rows from y 26 end at 146, again 26 from the edge
 * of a sheet 172 high.
 */
const Answer = ({ who, sign, y }: { who: number; sign: 'yes' | 'no' | 'open'; y: number }) => (
  <G transform={placed({ y })}>
    <Face who={who} x={26} scale={0.75} />
    <Lines x={50} y={-7} widths={[70, 44]} />
    <Mark sign={sign} x={150} />
  </G>
);

/** Attendance answers, and with `weather` a forecast. */
export const Attendance = ({ weather }: { weather?: boolean }) => (
  <Scene>
    <Sheet width={176} height={172} x={weather ? 130 : 160} y={122}>
      <Answer who={0} sign="yes" y={26} />
      <Answer who={1} sign="yes" y={66} />
      <Answer who={2} sign="no" y={106} />
      <Answer who={3} sign="open" y={146} />
    </Sheet>
    {weather && <Weather x={250} y={78} />}
  </Scene>
);

/** A checklist of equipment. */
export function Equipment() {
  // In the first group `x` counts from the bag's middle, at 126, and `y` from the scene's top. The
  // ball, the bottle and the handle come before the bag, whose body starts at y 102 and hides
  // their lower ends: the ball, with radius 24 around y 88, reaches 112, so its last 10 units are
  // covered. The checklist's rows at 24, 54 and 84 keep 24 from the top and the bottom of a sheet
  // 108 high.
  const { brand, dark, white, blue, onBrand } = useInk();
  return (
    <Scene>
      <G transform="translate(126 0)">
        <Ball x={-22} y={88} scale={1.2} />
        <G transform="translate(34 86)">
          <Rect x={-10} y={-26} width={20} height={56} rx={6} fill={blue} />
          <Rect x={-6} y={-36} width={12} height={12} rx={3} fill={dark} />
          <Rect x={-10} y={-10} width={20} height={8} fill={white} fillOpacity={0.6} />
        </G>
        <Path d="M-40 108Q-40 66 0 66T40 108" fill="none" stroke={dark} strokeWidth={6} />
        <Rect x={-70} y={102} width={140} height={96} rx={18} fill={brand} />
        <Rect x={-70} y={102} width={140} height={22} rx={11} fill={dark} fillOpacity={0.25} />
        <Rect x={-34} y={142} width={68} height={36} rx={8} fill={onBrand} fillOpacity={0.25} />
      </G>
      <Sheet width={88} height={108} x={246} y={128} turn={5}>
        {[24, 54, 84].map((y) => (
          <G key={y} transform={`translate(20 ${y})`}>
            <Mark sign="yes" scale={0.85} />
            <Lines x={18} y={-3} widths={[40]} />
          </G>
        ))}
      </Sheet>
    </Scene>
  );
}

/** A phone showing a reminder. */
export const Reminder = () => (
  <Scene>
    <Calendar x={112} y={120} scale={1.45} day={8} sign="time" />
    <Phone x={232} y={134} scale={0.92} turn={6}>
      <Sheet width={76} height={34} x={44} y={140} radius={6}>
        <Lines x={10} y={11} widths={[44, 30]} />
      </Sheet>
    </Phone>
    <Bell x={232} y={124} scale={1.25} turn={12} />
  </Scene>
);

/** An event shared with followers. */
export function Share() {
  // `day` counts from 0, so 11 marks the twelfth square: third row, second column. The trail leads
  // from beside the calendar, at x 150, to the two players at the right.
  const { blue, gold } = useInk();
  return (
    <Scene>
      <Calendar x={84} y={108} scale={1.25} day={11} sign="yes" />
      <Trail d="M150 92Q172 74 192 84" />
      <Player who={1} pose="cheering" color={blue} x={206} y={222} />
      <Player who={2} pose="waving" color={gold} x={262} y={226} />
      <Heart x={232} y={70} scale={1.2} turn={-8} />
      <Heart x={276} y={88} scale={0.8} turn={12} />
    </Scene>
  );
}
