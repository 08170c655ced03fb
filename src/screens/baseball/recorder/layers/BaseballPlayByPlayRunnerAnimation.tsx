/*
 * Animates the runners along the paths worked out from the stored moves, flies the ball to where
 * it was hit or thrown, and then calls onEnd. Each new array of moves begins a new run, whose
 * number is part of the runners' keys, so they are mounted afresh with their animations at zero.
 * The end comes from a timer computed from the same paths, not from the animations' callbacks. The
 * ball is outside this numbering and flies once for as long as it stays mounted.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet } from 'react-native';
import type { RunnerMove } from '@/store/baseball/recorder/runners';
import { useStore } from '@/store/kit/hooks';
import { Ball } from '../field/Ball';
import { basePlaces, type FieldLayout, type Place, pitchButtonPlace, playerBox, toPoint } from '../field/fieldLayout';
import { isPlayer, PlayerBadge } from '../field/PlayerBadge';
import { selectFieldingMode } from './fieldingMode';
import { BALL_MS, END_MS, type RunnerPath, timeOf, toRunnerPath } from './runnerPaths';

/**
 * Delays every movement, and half of it is added after the last one before the step ends.
 */
const PAUSE_MS = 200;
/**
 * React Native for web has no native animation driver.
 */
const useNativeDriver = Platform.OS !== 'web';

interface RunnerAnimationProps {
  layout: FieldLayout;
  isOurs: boolean;
  isSoftball: boolean;
  /** Goes on to the next step. */
  onEnd: () => void;
}

/**
 * Shows what a play did to the batter and the runners. While the scorer is asked about
 * runners they stay where they have run to, and each answer is shown in turn.
 */
export function BaseballPlayByPlayRunnerAnimation({ layout, isOurs, isSoftball, onEnd }: RunnerAnimationProps) {
  const { moves, play, isShown, ballPlace, isThrown } = useStore((state) => ({
    moves: state.baseballPlays.baserunningsAnime,
    play: state.baseballPlays.play,
    isShown: state.baseballPlays.layer === 'runners',
    ballPlace: state.baseballPlays.hitBallPosition,
    isThrown: selectFieldingMode(state) === 'runnerError',
  }));
  // Setting state while rendering makes React render again before the children, so no runner is
  // drawn with new moves under an old key. The arrays are compared by identity: an equal but new
  // array also starts a run.
  const [run, setRun] = useState({ id: 0, moves });
  if (run.moves !== moves) setRun({ id: run.id + 1, moves });

  const runners = moves.filter(({ disabled }) => !disabled).map((move) => ({ move, path: toRunnerPath(move, play) }));
  // Only the first run allows for the flight. In later runs the ball already lies at its place.
  const hasFlight = !!ballPlace && !run.id;
  const time = timeOf(
    runners.map(({ path }) => path),
    hasFlight,
  );
  // Lets the timer call the latest onEnd without a new function restarting the timer.
  const end = useEffectEvent(onEnd);
  // The end doesn't depend on the animations, which the system may stop.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each run ends once
  useEffect(() => {
    if (!isShown) return;
    // With nothing to show, time is 0 and the step ends at once, though still through the timer. A
    // time of 1000 gives 200 + 1000 + 100 = 1300 ms.
    const timer = setTimeout(() => end(), time && PAUSE_MS + time + PAUSE_MS / 2);
    return () => clearTimeout(timer);
  }, [isShown, run.id]);

  return (
    <>
      {runners.map(({ move, path }) => (
        <Runner
          key={`${run.id} ${move.runner.id}`}
          layout={layout}
          runner={move.runner}
          path={path}
          isOurs={isOurs}
          isRunning={isShown}
        />
      ))}
      {ballPlace && (
        <FlyingBall
          layout={layout}
          from={isThrown ? pitchButtonPlace : basePlaces[0]!}
          to={ballPlace}
          isSoftball={isSoftball}
        />
      )}
    </>
  );
}

/**
 * The braceless body returns what start() returns, which is undefined, so an effect can return
 * this call directly.
 */
const start = (value: Animated.Value, toValue: number, duration: number, delay: number) =>
  Animated.timing(value, { toValue, duration, delay, easing: Easing.linear, useNativeDriver }).start();

interface RunnerProps {
  layout: FieldLayout;
  runner: RunnerMove['runner'];
  path: RunnerPath;
  isOurs: boolean;
  isRunning: boolean;
}

function Runner({ layout, runner, path: { places, end, runTime }, isOurs, isRunning }: RunnerProps) {
  // Counts legs, not distance: 1.5 is halfway between the second and the third place. As the
  // timing is linear, each leg takes an equal share of runTime, however long it is.
  const [run] = useState(() => new Animated.Value(0));
  const [leave] = useState(() => new Animated.Value(0));
  const legs = places.length - 1;
  useEffect(() => {
    if (!isRunning) return;
    if (legs) start(run, legs, runTime, PAUSE_MS);
    // Begins exactly when the run is over. Without an end this value stays 0, which leaves the
    // badge opaque, upright and at its normal size.
    if (end) start(leave, 1, END_MS, PAUSE_MS + runTime);
  }, [isRunning, run, leave, legs, runTime, end]);
  // Must come after the hooks, which React needs to be called in the same order in every render.
  if (!isPlayer(runner)) return null;

  const points = places.map((place) => toPoint(layout, place));
  const from = points[0]!;
  // A runner with a single place has no legs, and an interpolation needs at least two points, so
  // the offset is then a plain 0. Offsets are relative to the first place, where playerBox puts
  // the badge.
  const along = (axis: 'x' | 'y') =>
    legs
      ? run.interpolate({
          inputRange: points.map((_, i) => i),
          outputRange: points.map((point) => point[axis] - from[axis]),
        })
      : 0;
  // Maps the leaving from its start to its end. Every leaving runner fades and grows to double
  // size, but only one who is out also turns by half a circle.
  const to = (value: number | string, last: number | string) =>
    leave.interpolate({ inputRange: [0, 1], outputRange: [value, last] as string[] });
  return (
    <Animated.View
      style={[
        playerBox(layout, places[0]!),
        {
          opacity: to(1, 0),
          transform: [
            { translateX: along('x') },
            { translateY: along('y') },
            { rotate: to('0deg', end === 'out' ? '180deg' : '0deg') },
            { scale: to(1, 2) },
          ],
        },
      ]}
    >
      <PlayerBadge player={runner} isOurs={isOurs} size={layout.playerSize} />
    </Animated.View>
  );
}

const BALL_SIZE = 22;

interface FlyingBallProps {
  layout: FieldLayout;
  from: Place;
  to: Place;
  isSoftball: boolean;
}

function FlyingBall({ layout, from, to, isSoftball }: FlyingBallProps) {
  const [flight] = useState(() => new Animated.Value(0));
  // Starts on mounting, without waiting for the runners' layer to be shown. A later change of the
  // places moves the ball through the interpolation but doesn't fly it again.
  useLayoutEffect(() => start(flight, 1, BALL_MS, PAUSE_MS), [flight]);
  const [first, last] = [toPoint(layout, from), toPoint(layout, to)];
  const along = (axis: 'x' | 'y') => flight.interpolate({ inputRange: [0, 1], outputRange: [first[axis], last[axis]] });
  return (
    <Animated.View style={[s.ball, { transform: [{ translateX: along('x') }, { translateY: along('y') }] }]}>
      <Ball size={BALL_SIZE} isSoftball={isSoftball} />
    </Animated.View>
  );
}

/**
 * The negative offsets put the ball's centre, not its corner, on the translated point.
 */
const s = StyleSheet.create({ ball: { position: 'absolute', left: -BALL_SIZE / 2, top: -BALL_SIZE / 2 } });
