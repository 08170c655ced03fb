/*
 * Plays a short scripted demonstration in which gloves slide to where they get the ball and the
 * ball follows them from home. The chosen play in the store picks one entry of a fixed table, and
 * that entry's steps drive everything else. Guide owns a single clock, and the gloves, fingers and
 * ball are all interpolated from it, so they stay in step without any state of their own. Step i
 * fills the clock from i * STEP_MS to (i + 1) * STEP_MS.
 */
import { Animated } from 'react-native';
import type { TextKey } from '@/i18n/t';
import { useStore } from '@/store/kit/hooks';
import { Ball } from '../field/Ball';
import {
  basePlaces,
  type FieldLayout,
  fielderPlaces,
  fielderPositions,
  type Place,
  toPoint,
} from '../field/fieldLayout';
import { Glove } from './Glove';
import { during, Finger, Guide } from './Guide';

/** A fielder goes to `to`, where he gets the ball. */
interface Step {
  /**
   * The position number, which is both the index into fielderPlaces and the number that
   * fielderPositions is matched against.
   */
  fielder: number;
  to: Place;
}
interface Demonstration {
  text: TextKey;
  steps: readonly Step[];
  /**
   * The play codes that select this demonstration. No code is in two lists, so the order of the
   * table doesn't matter.
   */
  plays: readonly string[];
}

/**
 * The offset is added to the fielder's usual place in field units, not pixels, so it scales with
 * the layout. For example, near(2, 0, -0.05) keeps the catcher's x and lowers his y by 0.05.
 */
const near = (position: number, x: number, y: number): Step => {
  const place = fielderPlaces[position]!;
  return { fielder: position, to: { x: place.x + x, y: place.y + y } };
};
/**
 * Here the base indexes basePlaces, where 0 is home, so toBase(3, 1) sends fielder 3 to first
 * base.
 */
const toBase = (fielder: number, base: number): Step => ({ fielder, to: basePlaces[base]! });

/**
 * Has a name of its own because it is also the fallback for a play that no list contains.
 */
const grounder: Demonstration = {
  text: 'baseballFieldingGuide',
  steps: [near(6, -0.05, 0.06), toBase(3, 1)],
  plays: ['outAt1st', 'outAt1stNoSac', 'sacBunt', 'sacBuntSafeOnFc', 'batInterference'],
};
const demonstrations: readonly Demonstration[] = [
  grounder,
  {
    text: 'baseballFieldingGuideFlyAndHit',
    steps: [near(8, 0.08, 0.05)],
    plays: [
      'flyOut',
      'lineOut',
      'popOut',
      'flyOutFoul',
      'popOutFoul',
      'lineOutFoul',
      'infieldFly',
      'sacFly',
      'single',
      'double',
      'triple',
      'inTheParkHomeRun',
    ],
  },
  {
    text: 'baseballFieldingGuideDoublePlay',
    steps: [near(4, -0.05, 0.06), toBase(6, 2), toBase(3, 1)],
    plays: ['fieldersChoice', 'fcDoublePlay', 'fcTriplePlay', 'doublePlay', 'triplePlay', 'doubledOff'],
  },
  {
    text: 'baseballFieldingGuideThrow',
    steps: [near(2, 0, -0.05), toBase(3, 1)],
    plays: ['d3sBatterOutAtFirstWp', 'd3sBatterOutAtFirstPb', 'offensiveInterference'],
  },
  { text: 'baseballFieldingGuideThrow', steps: [near(2, 0, -0.05), toBase(6, 2)], plays: ['caughtStealing'] },
  {
    text: 'baseballFieldingGuideThrow',
    steps: [near(9, -0.05, 0.06), near(2, 0, -0.05)],
    plays: ['caughtTaggingUp', 'didntTagUp', 'outOnLastPlay', 'outOnAppeal'],
  },
  { text: 'baseballFieldingGuideThrow', steps: [near(1, 0, 0.05), toBase(3, 1)], plays: ['pickedOff'] },
];

/**
 * The offsets within a step (100, 400, 450 and 900) must stay below this and in rising order,
 * because an interpolation needs an input range that never falls.
 */
const STEP_MS = 1000;
const BALL_SIZE = 22;

interface FieldingGuideProps {
  layout: FieldLayout;
  isSoftball: boolean;
  onClose: (isNeverShownAgain: boolean) => void;
}

/** Shows how fielders are dragged, with a play like the one that was just chosen. */
export function BaseballPlayByPlayFieldingGuideAnimation({ layout, isSoftball, onClose }: FieldingGuideProps) {
  const play = useStore(({ baseballPlays }) => baseballPlays.play);
  const { text, steps } = demonstrations.find(({ plays }) => plays.includes(play)) ?? grounder;
  // The box is 16 wider than the glove inside it. The finger is placed by percentages of this box,
  // so changing the size also shifts the finger.
  const size = layout.playerSize + 24;
  return (
    <Guide duration={steps.length * STEP_MS} text={text} onClose={onClose}>
      {(clock) => (
        <>
          {fielderPositions.map((position) => {
            const home = toPoint(layout, fielderPlaces[position]!);
            // This is -1 for a fielder without a step; steps[-1] is then undefined, so he stays at
            // home and gets no finger. Only the first step of a fielder is found, so a
            // demonstration can't move the same one twice.
            const at = steps.findIndex(({ fielder }) => fielder === position);
            const step = steps[at];
            const to = step ? toPoint(layout, step.to) : home;
            const start = at * STEP_MS;
            // The second step, for example, starts at 1000, so its glove moves from 1100 to 1400
            // and is in place before the ball leaves for it at 1450. The finger has faded in by
            // the time the glove moves.
            const slide = (distance: number) =>
              step
                ? during(clock, [
                    [start + 100, 0],
                    [start + 400, distance],
                  ])
                : 0;
            return (
              <Animated.View
                key={position}
                style={{
                  position: 'absolute',
                  left: home.x - size / 2,
                  top: home.y - size / 2,
                  width: size,
                  height: size,
                  alignItems: 'center',
                  justifyContent: 'center',
                  transform: [{ translateX: slide(to.x - home.x) }, { translateY: slide(to.y - home.y) }],
                }}
              >
                <Glove position={position} size={layout.playerSize + 8} />
                {step && (
                  <Animated.View
                    style={{
                      position: 'absolute',
                      inset: 0,
                      opacity: during(clock, [
                        [start, 0],
                        [start + 100, 1],
                        [start + 900, 1],
                        [start + STEP_MS, 0],
                      ]),
                    }}
                  >
                    <Finger />
                  </Animated.View>
                )}
              </Animated.View>
            );
          })}
          <ThrownBall clock={clock} layout={layout} steps={steps} isSoftball={isSoftball} />
        </>
      )}
    </Guide>
  );
}

interface ThrownBallProps extends Pick<FieldingGuideProps, 'layout' | 'isSoftball'> {
  clock: Animated.Value;
  steps: readonly Step[];
}

function ThrownBall({ clock, layout, steps, isSoftball }: ThrownBallProps) {
  // Home comes first, so there is one more stop than there are steps, and stop i + 1 is where step
  // i ends.
  const stops = [basePlaces[0]!, ...steps.map(({ to }) => to)].map((place) => toPoint(layout, place));
  // Each stop gives two moments, so the ball rests for 450 ms and travels for the other 550. Two
  // steps give 0, 450, 1000, 1450, 2000 and 2450; the clock ends at 2000, just as the ball reaches
  // the last glove.
  const along = (axis: 'x' | 'y') =>
    during(
      clock,
      stops.flatMap(
        (stop, i) =>
          [
            [i * STEP_MS, stop[axis]],
            [i * STEP_MS + 450, stop[axis]],
          ] as const,
      ),
    );
  // The ball fades in right before it leaves home at 450 and then stays visible, because the
  // interpolation is clamped. Its box is shifted by half its size so that the translation places
  // its centre.
  return (
    <Animated.View
      style={{
        position: 'absolute',
        left: -BALL_SIZE / 2,
        top: -BALL_SIZE / 2,
        opacity: during(clock, [
          [350, 0],
          [450, 1],
        ]),
        transform: [{ translateX: along('x') }, { translateY: along('y') }],
      }}
    >
      <Ball size={BALL_SIZE} isSoftball={isSoftball} />
    </Animated.View>
  );
}
