/*
 * Acts out a drag in the guide: a runner with a finger on him moves from first base over the two
 * boxes there and then over the two at second. `stops` is the one timetable, in milliseconds, for
 * both his path and the boxes' highlights, and the clock from `Guide` drives them together, so
 * they can't drift apart.
 */
import { Animated, StyleSheet, Text } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { basePlaces, type FieldLayout, playerBox, toPoint } from '../field/fieldLayout';
import { targetPoint } from './dropTargets';
import { during, Finger, Guide } from './Guide';
import { TargetBox } from './TargetBox';

/** When the runner is over which box. */
const stops = [
  { base: 1, safe: true, from: 400, to: 800 },
  { base: 1, safe: false, from: 1100, to: 1300 },
  { base: 2, safe: true, from: 1900, to: 2000 },
  { base: 2, safe: false, from: 2300, to: 2700 },
];
/**
 * Must equal the `to` of the last stop, since the last highlight is recognised by it.
 */
const DURATION = 2700;

interface BaserunningGuideProps {
  layout: FieldLayout;
  onClose: (isNeverShownAgain: boolean) => void;
}

/** Shows how a runner is dragged between pitches. */
export function BaseballPlayByPlayBaserunningGuideAnimation({ layout, onClose }: BaserunningGuideProps) {
  // The runner's own place, which is first base and not home plate.
  const home = toPoint(layout, basePlaces[1]!);
  return (
    <Guide duration={DURATION} text="baseballBaserunningGuide" onClose={onClose}>
      {(clock) => {
        // Each stop gives two points in time with the same offset, so he rests there: over the
        // first box from 400 to 800, then on his way until 1100.
        const along = (axis: 'x' | 'y') =>
          during(clock, [
            [0, 0],
            [100, 0],
            ...stops.flatMap(({ base, safe, from, to }) => {
              // `playerBox` already puts him at his base, so the transform needs only the distance
              // from there.
              const offset = targetPoint(layout, { base, safe })[axis] - home[axis];
              return [[from, offset] as const, [to, offset] as const];
            }),
          ]);
        // A box lights up within the 100 ms before he arrives and fades within the 100 after he
        // leaves: the first goes from 0 at 300 to 1 at 400, and from 1 at 800 to 0 at 900. The
        // last stays lit to the end. The boxes come before the runner, so he is drawn over them.
        return (
          <>
            {stops.map(({ base, safe, from, to }) => (
              <TargetBox
                key={from}
                layout={layout}
                base={base}
                safe={safe}
                highlight={during(clock, [
                  [from - 100, 0],
                  [from, 1],
                  [to, 1],
                  [to + 100, to === DURATION ? 1 : 0],
                ])}
              />
            ))}
            <Animated.View
              style={[
                playerBox(layout, basePlaces[1]!),
                s.runner,
                { transform: [{ translateX: along('x') }, { translateY: along('y') }] },
              ]}
            >
              <Avatar size={layout.playerSize} />
              <Text allowFontScaling={false} style={s.name}>
                {t('player')}
              </Text>
              <Finger />
            </Animated.View>
          </>
        );
      }}
    </Guide>
  );
}

const s = StyleSheet.create({
  runner: { alignItems: 'center' },
  name: {
    paddingHorizontal: 4,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    color: 'white',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
});
