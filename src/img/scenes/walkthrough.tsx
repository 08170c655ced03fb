/*
 * Composes the pictures of a walkthrough: feed, event, scoring, statistics and notifications.
 * Lists of cards or lines are mapped from y positions, which double as keys and so must differ
 * within a list. Sheets are placed by their centre, so the feed adds 20, half a card's height, to
 * turn the top at 38 into a centre of 58. Notifications use the index to narrow the cards from 168
 * to 156 to 144, and paint them after the phone because they are wider than it.
 */
import { G, Path, Rect } from 'react-native-svg';
import { Ball } from './figures/Ball';
import { Bell } from './figures/Bell';
import { Bubble } from './figures/Bubble';
import { Calendar } from './figures/Calendar';
import { Bars, Radar } from './figures/Charts';
import { Face } from './figures/Face';
import { Heart } from './figures/Heart';
import { Mark } from './figures/Mark';
import { Phone } from './figures/Phone';
import { Photo } from './figures/Photo';
import { Player } from './figures/Player';
import { type Place, placed } from './figures/place';
import { Score } from './figures/Score';
import { Lines, Sheet } from './figures/Sheet';
import { useInk } from './ink';
import { Scene } from './Scene';

/** The feed. */
export const Feed = () => (
  <Scene>
    <Calendar x={66} y={78} scale={0.9} turn={-8} />
    <Photo x={258} y={74} turn={8} />
    <Bubble x={64} y={172} scale={1.2} />
    <Score us={3} them={1} x={246} y={172} scale={0.72} turn={-5} />
    <Phone x={160} y={122}>
      {[38, 84, 130].map((y, i) => (
        <Sheet key={y} width={76} height={40} x={44} y={y + 20} radius={5}>
          <Face who={i} x={14} y={15} scale={0.45} />
          <Lines x={28} y={10} widths={[38, 26]} />
          {i !== 1 && <Heart x={66} y={32} scale={0.4} />}
        </Sheet>
      ))}
    </Phone>
  </Scene>
);

/**
 * Face and mark share one group, so the mark keeps its place at the face's lower right however the
 * pair is moved or scaled.
 */
const Answer = ({ who, sign, ...place }: Place & { who: number; sign: 'yes' | 'open' }) => (
  <G transform={placed(place)}>
    <Face who={who} scale={1.25} />
    <Mark sign={sign} x={18} y={16} />
  </G>
);

/** An event with its answers. */
export const Event = () => (
  <Scene>
    <Calendar x={120} y={122} scale={1.55} day={11} sign="yes" />
    <Answer who={0} sign="yes" x={232} y={62} />
    <Answer who={1} sign="yes" x={250} y={122} />
    <Answer who={2} sign="open" x={232} y={182} />
  </Scene>
);

/** Keeping score on a phone. */
export function Scoring() {
  const { line, grey, gold, dark, white } = useInk();
  // The pencil is drawn lying flat around its origin, then turned by 20 degrees and moved as a
  // group. Its white point narrows from 5 to 0 on either side between x = 26 and 38, so the dark
  // lead starts at x = 34 with 5 × 4 / 12, about 1.7, to meet the same edges. The phone comes
  // after the paper and pencil and covers them where they overlap.
  return (
    <Scene>
      <Sheet width={104} height={132} x={84} y={118} turn={-12}>
        {[26, 42, 58, 74, 90, 106].map((y) => (
          <Rect key={y} x={14} y={y} width={76} height={2} fill={line} />
        ))}
        <Path d="M24 40L34 24M44 56Q54 40 64 54T82 38M26 88L50 72" stroke={grey} strokeWidth={3} fill="none" />
      </Sheet>
      <G transform="translate(76 196) rotate(20)">
        <Path d="M-36 -5H26V5H-36Z" fill={gold} />
        <Path d="M26 -5L38 0L26 5Z" fill={white} />
        <Path d="M34 -1.7L38 0L34 1.7Z" fill={dark} />
      </G>
      <Phone x={188} y={122} turn={6}>
        <Score us={3} them={1} x={44} y={72} scale={0.56} />
        <Sheet width={80} height={46} x={44} y={122} radius={5}>
          <Lines x={10} y={10} widths={[36, 52, 28]} />
        </Sheet>
        <Mark sign="plus" x={74} y={156} />
      </Phone>
      <Ball x={262} y={186} scale={1.1} />
    </Scene>
  );
}

/** The team's statistics. */
export const Stats = () => (
  <Scene>
    <Radar x={112} y={116} />
    <Bars x={238} y={84} turn={4} />
    <Player pose="cheering" number={10} x={236} y={226} scale={1.06} />
  </Scene>
);

/** Notifications. */
export const Notification = () => (
  <Scene>
    <Phone x={160} y={124} />
    {[92, 132, 172].map((y, i) => (
      <Sheet key={y} width={168 - i * 12} height={34} x={160} y={y} radius={10}>
        <Face who={i + 1} x={20} y={17} scale={0.55} />
        <Lines x={38} y={10} widths={[86, 62]} />
      </Sheet>
    ))}
    <Bell x={242} y={62} scale={1.3} turn={12} />
  </Scene>
);
