// The subset of Gesture Handler that the app uses, for browsers. It handles touch, pen and mouse.
import { type ComponentRef, type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

interface Point {
  x: number;
  y: number;
}
/**
 * Translations count from where the pan began, changes from the update before.
 */
interface Moved {
  translationX: number;
  translationY: number;
  changeX: number;
  changeY: number;
  /** In points per second. */
  velocityX: number;
  velocityY: number;
}
/**
 * A single number is only an upper limit; a pair limits both directions.
 */
type Range = number | readonly [number, number];

interface Pan {
  enabled?: boolean;
  /** The vertical distance that activates it. Without it, the first movement does. */
  activeOffsetY?: Range;
  /** The horizontal distance that makes it fail. */
  failOffsetX?: Range;
  /** Limits its start to a strip along one edge. */
  hitSlop?: { top?: 0; bottom?: 0; height: number };
  onActivate?: () => void;
  onUpdate?: (moved: Moved) => void;
  onDeactivate?: (moved: Moved) => void;
}
interface Pinch {
  onUpdate: (pinched: { scaleChange: number; focalX: number; focalY: number }) => void;
  onDeactivate: () => void;
}
interface Tap {
  numberOfTaps: 2;
  onActivate: (at: Point) => void;
}
interface Gesture {
  pan?: Pan;
  pinch?: Pinch;
  tap?: Tap;
}

export const usePanGesture = (pan: Pan): Gesture => ({ pan });
export const usePinchGesture = (pinch: Pinch): Gesture => ({ pinch });
export const useTapGesture = (tap: Tap): Gesture => ({ tap });
/**
 * Each hook fills a key of its own, so merging keeps them all. Of two gestures of the same kind,
 * the later one wins.
 */
export const useSimultaneousGestures = (...all: Gesture[]): Gesture => Object.assign({}, ...all);

interface GestureDetectorProps {
  gesture: Gesture;
  /** The scrolling that is left to the browser, which sends no pointer events while it scrolls. */
  touchAction?: 'none' | 'pan-x';
  children: ReactNode;
}

/** Attaches the gesture to its only child. */
export function GestureDetector({ gesture, touchAction = 'none', children }: GestureDetectorProps) {
  const around = useRef<ComponentRef<typeof View>>(null);
  // The listeners are attached once, yet read the gesture of the latest render through this.
  // Attaching them anew on a render would forget the fingers that are down.
  const current = useEffectEvent(() => gesture);
  useLayoutEffect(() => follow(childOf(around.current), () => current()), []);
  useLayoutEffect(() => {
    childOf(around.current).style.touchAction = touchAction;
  }, [touchAction]);
  return (
    <View ref={around} style={{ display: 'contents' }}>
      {children}
    </View>
  );
}

/**
 * The wrapper has `display: contents` and so no box of its own; listening and measuring need the
 * child.
 */
const childOf = (view: unknown) => (view as HTMLElement).firstElementChild as HTMLElement;

/**
 * With [-10, 10], -12 is beyond and 10 is not. With just 10, -50 is not beyond either.
 */
const isBeyond = (way: number, range: Range) => {
  const [least, most] = typeof range === 'number' ? [Number.NEGATIVE_INFINITY, range] : range;
  return way < least || way > most;
};
/**
 * For `{ top: 0, height: 40 }`, a touch 30 below the upper edge is in and one at 50 is not.
 * Without `top`, the distance counts from the lower edge.
 */
const isIn = ({ top, bottom }: DOMRect, { y }: Point, strip: Pan['hitSlop']) =>
  !strip || (strip.top === 0 ? y - top : bottom - y) <= strip.height;

/**
 * The pause is in milliseconds. The second tap may land up to four times `way` from the first, as
 * fingers are imprecise.
 */
const TAP = { way: 10, pause: 300 };

/**
 * Turns the pointer events of one element into pan, pinch and double tap. `fingers` holds the
 * pointers that went down on it, and their number decides: two pinch, one drags. Returns the
 * function that detaches it.
 */
function follow(element: HTMLElement, current: () => Gesture) {
  const fingers = new Map<number, Point>();
  /** The current pan: where it began, and its last movement. */
  let pull: { from: Point; at: number; isOn: boolean; moved: Moved } | undefined;
  let isPinched = false;
  let tapped = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY };

  const begin = (event: PointerEvent) => {
    fingers.set(event.pointerId, pointOf(event));
    const { pan } = current();
    const from = pointOf(event);
    const isWanted = pan && pan.enabled !== false && isIn(element.getBoundingClientRect(), from, pan.hitSlop);
    // Only a first finger can begin a pan. A second one clears it, so the finger that remains
    // after a pinch doesn't drag until it is lifted and put down again.
    pull = isWanted && fingers.size === 1 ? { from, at: event.timeStamp, isOn: false, moved: still } : undefined;
  };
  // Both lists have the fingers in the same order, since a Map keeps a key's place when its value
  // changes. Fingers that go from 100 to 110 apart give a `scaleChange` of 1.1; the minimum of 1
  // prevents a division by zero.
  const pinch = (before: Point[], after: Point[]) => {
    const { left, top } = element.getBoundingClientRect();
    const [one, other] = after as [Point, Point];
    isPinched = true;
    current().pinch?.onUpdate({
      scaleChange: distance(after) / Math.max(1, distance(before)),
      focalX: (one.x + other.x) / 2 - left,
      focalY: (one.y + other.y) / 2 - top,
    });
  };
  const drag = (event: PointerEvent) => {
    const { pan } = current();
    if (!pull || !pan) return;
    const { x, y } = pointOf(event);
    const { from, moved: before } = pull;
    const [translationX, translationY] = [x - from.x, y - from.y];
    if (!pull.isOn) {
      // Failure is checked first, so a movement beyond both ranges fails. The pan then stays off
      // until the next touch.
      if (pan.failOffsetX && isBeyond(translationX, pan.failOffsetX)) pull = undefined;
      if (!pull || (pan.activeOffsetY && !isBeyond(translationY, pan.activeOffsetY))) return;
      pull.isOn = true;
      pan.onActivate?.();
    }
    // Nothing is stored before activation, so the first update has the whole way since the touch
    // as its change, and its velocity is the average over that time.
    const [changeX, changeY] = [translationX - before.translationX, translationY - before.translationY];
    // At least a millisecond, as two events can share a time stamp. A change of 8 in 16 ms gives
    // 500 per second.
    const seconds = Math.max(1, event.timeStamp - pull.at) / 1000;
    const velocity = { velocityX: changeX / seconds, velocityY: changeY / seconds };
    pull.at = event.timeStamp;
    pull.moved = { translationX, translationY, changeX, changeY, ...velocity };
    pan.onUpdate?.(pull.moved);
  };
  const move = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    // Has to be copied before the new point overwrites the old one, or a pinch would see no
    // change.
    const before = [...fingers.values()];
    fingers.set(event.pointerId, pointOf(event));
    if (fingers.size === 2) pinch(before, [...fingers.values()]);
    else drag(event);
  };
  const end = (event: PointerEvent) => {
    // The window also reports pointers that went down elsewhere; they are ignored here.
    if (!fingers.delete(event.pointerId)) return;
    const { pan, tap } = current();
    const point = pointOf(event);
    if (pull?.isOn) {
      // A finger that holds still sends no movements, so the last velocity would be outdated.
      // After 100 ms of rest the pan ends with none, and nothing is flung.
      const hasRested = event.timeStamp - pull.at > 100;
      pan?.onDeactivate?.(hasRested ? { ...pull.moved, velocityX: 0, velocityY: 0 } : pull.moved);
    } else if (tap && !isPinched && event.type === 'pointerup') {
      const isSecond = event.timeStamp - tapped.at < TAP.pause && distance([point, tapped]) < 4 * TAP.way;
      const { left, top } = element.getBoundingClientRect();
      if (isSecond) tap.onActivate({ x: point.x - left, y: point.y - top });
      // A completed double tap is forgotten, so a third quick tap starts a new pair instead of
      // activating again.
      tapped = { ...point, at: isSecond ? Number.NEGATIVE_INFINITY : event.timeStamp };
    }
    pull = undefined;
    // Waits for the last finger. Until then `isPinched` keeps the fingers that lift from counting
    // as taps.
    if (isPinched && !fingers.size) {
      isPinched = false;
      current().pinch?.onDeactivate();
    }
  };

  // One signal removes all four listeners.
  const over = new AbortController();
  element.addEventListener('pointerdown', begin, { signal: over.signal });
  // On the window, so that it goes on when the pointer leaves the element.
  addEventListener('pointermove', move, { signal: over.signal });
  addEventListener('pointerup', end, { signal: over.signal });
  addEventListener('pointercancel', end, { signal: over.signal });
  return () => over.abort();
}

/**
 * What a pan starts from, so that its first change equals its translation.
 */
const still: Moved = { translationX: 0, translationY: 0, changeX: 0, changeY: 0, velocityX: 0, velocityY: 0 };
const pointOf = ({ clientX: x, clientY: y }: PointerEvent): Point => ({ x, y });
const distance = ([one, other]: Point[]) => Math.hypot(one!.x - other!.x, one!.y - other!.y);
