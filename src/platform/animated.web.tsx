// The phones' animations for browsers, as far as the app uses them: their package is a third of all the app's code.

import { type ComponentRef, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { createEmitter } from '@/utils/observable';

/** A number, or a record of numbers. */
type AnimatableValue = number | Record<string, number>;

interface Timing {
  to: AnimatableValue;
  duration: number;
  onEnd?: (hasFinished: boolean) => void;
}
const isTiming = (next: unknown): next is Timing => typeof next === 'object' && next !== null && 'duration' in next;

/** Whether the user has asked the system for less motion. */
export const useReducedMotion = () => isMotionReduced();
const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/**
 * Only describes the animation; passing it to a shared value's `set` starts it. With reduced
 * motion the duration is 0, so the first frame goes straight to the end and `onEnd` still runs.
 */
export const withTiming = (to: AnimatableValue, { duration = 300 } = {}, onEnd?: Timing['onEnd']): Timing => ({
  to,
  duration: isMotionReduced() ? 0 : duration,
  onEnd,
});

export const scheduleOnRN = <Args extends unknown[]>(run: (...args: Args) => unknown, ...args: Args) =>
  void run(...args);

/** Any value's change restyles every animated view; only a few are mounted at a time. */
const valueChanges = createEmitter();

/**
 * Holds one value outside React's state: a change tells the subscribed views to restyle themselves
 * and renders nothing. `timing` is the animation in charge, and at most one is.
 */
function createValue<T extends AnimatableValue>(value: T) {
  let timing: Timing | undefined;
  const put = (next: AnimatableValue) => {
    value = next as T;
    valueChanges.emit();
  };
  const run = (mine: Timing) => {
    const from = value;
    const start = performance.now();
    const step = () => {
      // Another `set` has taken over and already reported false to this animation's `onEnd`, so
      // the loop ends without writing.
      if (timing !== mine) return;
      const part = mine.duration ? Math.min(1, (performance.now() - start) / mine.duration) : 1;
      // Starts and ends slowly: after a quarter of the time it is at 0.25 * 0.25 * 2.5, about 0.16
      // of the way, and after half the time at 0.5.
      put(between(from, mine.to, part * part * (3 - 2 * part)));
      if (part < 1) return requestAnimationFrame(step);
      // Cleared before the callback, so that an `onEnd` which sets the value again doesn't get a
      // second call with false.
      timing = undefined;
      mine.onEnd?.(true);
    };
    requestAnimationFrame(step);
  };
  return {
    get: () => value,
    set(next: T | Timing) {
      const stopped = timing;
      timing = isTiming(next) ? next : undefined;
      stopped?.onEnd?.(false);
      if (isTiming(next)) run(next);
      else put(next);
    },
  };
}

/**
 * The keys come from `from`, so `to` needs every one of them, and a key found only in `to` is
 * dropped. Halfway from { x: 0 } to { x: 10 } is { x: 5 }.
 */
function between(from: AnimatableValue, to: AnimatableValue, part: number): AnimatableValue {
  if (typeof from === 'number') return from + ((to as number) - from) * part;
  const ends = to as Record<string, number>;
  return Object.fromEntries(Object.entries(from).map(([key, one]) => [key, one + (ends[key]! - one) * part]));
}

export const useSharedValue = <T extends AnimatableValue>(first: T) => useState(() => createValue(first))[0];

/** An animated style. It is evaluated again whenever a shared value changes. */
type AnimatedStyle = () => ViewStyle;
/**
 * The function itself serves as the style: `AnimatedView` recognizes it by its type and calls it
 * at each change.
 */
export const useAnimatedStyle = (style: AnimatedStyle) => style;

interface Keyframes {
  /** Styles by "from", "to" or "50%". */
  animationName: Record<string, ViewStyle>;
  animationDuration: string;
  animationTimingFunction?: string;
  animationIterationCount?: 'infinite';
}

/**
 * The keys are 0%, 25%, 50%, 75% and 100%, so the view overshoots to 1.2 at a quarter of the time
 * and settles at 1.
 */
export const BounceIn: Keyframes = {
  animationName: Object.fromEntries(
    [0, 1.2, 0.9, 1.1, 1].map((scale, i) => [`${i * 25}%`, { transform: [{ scale }] }]),
  ),
  animationDuration: '600ms',
};

type Style = ViewStyle | AnimatedStyle | Keyframes | false | null | undefined;
interface AnimatedProps extends Omit<ViewProps, 'style'> {
  style?: Style | readonly Style[];
  /** Runs once, when the view appears. */
  entering?: Keyframes;
}

function AnimatedView({ style, entering, ...props }: AnimatedProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const all = [style].flat() as Style[];
  const following = all.filter((one) => typeof one === 'function');
  const keyframes =
    (isMotionReduced() ? undefined : entering) ??
    all.find((one): one is Keyframes => !!one && typeof one === 'object' && 'animationName' in one);
  const still = all.filter((one): one is ViewStyle => !!one && typeof one === 'object' && !('animationName' in one));
  // Without a dependency list this runs after every render, as the style functions may then close
  // over new props. Drawing before the browser paints avoids a frame without the animated styles.
  useLayoutEffect(() => {
    if (!following.length) return;
    const draw = () => {
      for (const now of following) Object.assign(elementOf(view.current).style, cssOf(now()));
    };
    draw();
    return valueChanges.subscribe(draw);
  });
  const [first] = useState(keyframes); // later changes of the keyframes are ignored
  useLayoutEffect(() => {
    const animation = first && play(elementOf(view.current), first);
    return () => animation?.cancel();
  }, [first]);
  return <View ref={view} {...props} style={StyleSheet.flatten(still)} />;
}
export const Animated = { View: AnimatedView };

const elementOf = (view: unknown) => view as HTMLElement;

/**
 * Offsets are fractions: "from" gives 0 and "50%" gives 0.5. The duration must be written in
 * milliseconds, as only its number is read: "600ms" gives 600.
 */
function play(element: HTMLElement, { animationName, animationDuration, ...how }: Keyframes) {
  const places: Record<string, number> = { from: 0, to: 1 };
  const frames = Object.entries(animationName).map(([at, style]) => ({
    ...cssOf(style),
    offset: places[at] ?? Number.parseFloat(at) / 100,
    easing: how.animationTimingFunction ?? 'ease',
  }));
  return element.animate(frames, {
    duration: Number.parseFloat(animationDuration),
    iterations: how.animationIterationCount ? Number.POSITIVE_INFINITY : 1,
  });
}

/** Converts a style to CSS. */
function cssOf({ transform, ...style }: ViewStyle): Record<string, string> {
  const css = Object.entries(style).map(([key, value]) => [key, key === 'opacity' ? String(value) : lengthOf(value)]);
  if (Array.isArray(transform)) {
    // Keeps the order of the steps, which matters in CSS: [{ translateX: 10 }, { scale: 2 }]
    // becomes "translateX(10px) scale(2)".
    const steps = (transform as Record<string, string | number>[]).flatMap((step) => Object.entries(step));
    css.push(['transform', steps.map(([name, by]) => `${name}(${name === 'scale' ? by : lengthOf(by)})`).join(' ')]);
  }
  return Object.fromEntries(css);
}
const lengthOf = (value: unknown) => (typeof value === 'number' ? `${value}px` : `${value}`);
