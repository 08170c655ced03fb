import { Animated, StyleSheet, Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { basePlaces, type FieldLayout, playerBox, toPoint } from '../field/fieldLayout';
import { TARGET_DISTANCE, TARGET_HEIGHT, TARGET_WIDTH } from './dropTargets';
import { during, Finger, Guide } from './Guide';

/** When the runner is over which box. */
const stops = [
  { base: 1, safe: true, from: 400, to: 800 },
  { base: 1, safe: false, from: 1100, to: 1300 },
  { base: 2, safe: true, from: 1900, to: 2000 },
  { base: 2, safe: false, from: 2300, to: 2700 },
];
const DURATION = 2700;

interface BaserunningGuideProps {
  layout: FieldLayout;
  onClose: (isNeverShownAgain: boolean) => void;
}

/** Shows how a runner is dragged between pitches. */
export function BaseballPlayByPlayBaserunningGuideAnimation({ layout, onClose }: BaserunningGuideProps) {
  const home = toPoint(layout, basePlaces[1]!);
  return (
    <Guide duration={DURATION} text="baseballBaserunningGuide" onClose={onClose}>
      {(clock) => {
        const along = (axis: 'x' | 'y') =>
          during(clock, [
            [0, 0],
            [100, 0],
            ...stops.flatMap(({ base, safe, from, to }) => {
              const stop = toPoint(layout, basePlaces[base]!);
              const distance = axis === 'x' ? 0 : safe ? -TARGET_DISTANCE : TARGET_DISTANCE;
              const offset = stop[axis] + distance - home[axis];
              return [[from, offset] as const, [to, offset] as const];
            }),
          ]);
        return (
          <>
            {stops.map(({ base, safe, from, to }) => {
              const { x, y } = toPoint(layout, basePlaces[base]!);
              const top = y + (safe ? -TARGET_DISTANCE : TARGET_DISTANCE) - TARGET_HEIGHT / 2;
              const isLast = to === DURATION;
              return (
                <View key={from} style={[s.target, { left: x - TARGET_WIDTH / 2, top }]}>
                  <Animated.View
                    style={[
                      s.fill,
                      { backgroundColor: safe ? '#00A849' : '#D50000' },
                      {
                        opacity: during(clock, [
                          [from - 100, 0],
                          [from, 0.85],
                          [to, 0.85],
                          [to + 100, isLast ? 0.85 : 0],
                        ]),
                      },
                    ]}
                  />
                  <Text allowFontScaling={false} style={s.text}>
                    {t(safe ? 'safe' : 'out')}
                  </Text>
                </View>
              );
            })}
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
  target: {
    position: 'absolute',
    width: TARGET_WIDTH,
    height: TARGET_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderStyle: 'dotted',
    borderRadius: 6,
    borderColor: 'rgba(255, 255, 255, 0.6)',
  },
  fill: { ...StyleSheet.absoluteFill, borderRadius: 4 },
  text: { fontSize: 20, fontWeight: '700', color: 'rgba(255, 255, 255, 0.85)' },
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
