import { useLayoutEffect, useRef, useState } from 'react';
import { Animated, type GestureResponderEvent } from 'react-native';
import type { Point } from './fieldLayout';

interface DragHandlers {
  /** The finger has moved far enough for a drag, or moves on. `by` is the distance from the element's own place. */
  onMove?: (by: Point) => void;
  onDrop: (by: Point) => void;
  /** The system has taken the touch away. */
  onCancel: () => void;
  onTap?: () => void;
}

const TAP_SLOP = 10;

/**
 * Moves an element with the finger or mouse that took it; a second finger changes nothing. Nothing renders during a drag
 * unless a handler does it.
 */
export function useDrag(handlers: DragHandlers) {
  const latest = useRef(handlers);
  useLayoutEffect(() => {
    latest.current = handlers;
  });
  const [drag] = useState(() => createDrag(latest));
  return drag;
}

function createDrag(latest: { readonly current: DragHandlers }) {
  const offset = new Animated.ValueXY();
  let place: Point = { x: 0, y: 0 };
  let held: { finger: unknown; x: number; y: number; hasMoved: boolean } | undefined;

  const setPlace = (next: Point) => {
    place = next;
    offset.setValue(next);
  };
  const drop = () => {
    const { hasMoved } = held ?? {};
    held = undefined;
    if (hasMoved) latest.current.onDrop(place);
    else latest.current.onTap?.();
  };
  const cancel = () => {
    held = undefined;
    latest.current.onCancel();
  };
  return {
    /** The transform that draws the element where the finger has it. */
    transform: offset.getTranslateTransform(),
    /** Slides the element to a distance from its own place. */
    moveTo(next: Point) {
      place = next;
      Animated.spring(offset, { toValue: next, speed: 24, bounciness: 4, useNativeDriver: false }).start();
    },
    handlers: {
      onStartShouldSetResponder: () => true,
      onResponderTerminationRequest: () => false,
      onResponderGrant({ nativeEvent: { identifier, pageX, pageY } }: GestureResponderEvent) {
        offset.stopAnimation();
        held = { finger: identifier, x: pageX - place.x, y: pageY - place.y, hasMoved: false };
      },
      onResponderMove({ nativeEvent: { touches } }: GestureResponderEvent) {
        const finger = touches.find(({ identifier }) => identifier === held?.finger);
        if (!held || !finger) return;
        const next = { x: finger.pageX - held.x, y: finger.pageY - held.y };
        held.hasMoved ||= Math.hypot(next.x - place.x, next.y - place.y) > TAP_SLOP;
        if (!held.hasMoved) return;
        setPlace(next);
        latest.current.onMove?.(next);
      },
      onResponderRelease(event: GestureResponderEvent) {
        event.preventDefault(); // a browser's click after the touch would land on what a tap opens
        drop();
      },
      onResponderTerminate: cancel,
    },
  };
}
