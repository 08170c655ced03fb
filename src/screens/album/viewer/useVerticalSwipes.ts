import { useRef } from 'react';
import { type GestureResponderEvent, Platform } from 'react-native';

const UP_DISTANCE = 10;
const downDistance = () => (Platform.OS === 'android' ? 50 : 100);

interface SwipeHandlers {
  /** Runs while the finger is still moving. */
  onSwipeUp?: () => unknown;
  /** Runs when the finger is lifted. */
  onSwipeDown?: () => unknown;
}

const pointOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0]!;

/** Touch handlers for a view. They only watch, so the pager, the zoom and the buttons still get their touches. */
export function useVerticalSwipes({ onSwipeUp, onSwipeDown }: SwipeHandlers) {
  const start = useRef<{ pageX: number; pageY: number }>(undefined);
  const cancel = () => {
    start.current = undefined;
  };
  /** How far the finger has moved down, and sideways in either direction. */
  const movement = (event: GestureResponderEvent) => {
    const { pageX, pageY } = pointOf(event);
    const from = start.current ?? { pageX, pageY };
    return { down: pageY - from.pageY, sideways: Math.abs(pageX - from.pageX) };
  };
  return {
    onTouchStart(event: GestureResponderEvent) {
      const { pageX, pageY } = pointOf(event);
      start.current = event.nativeEvent.touches.length > 1 ? undefined : { pageX, pageY }; // two fingers pinch
    },
    onTouchMove(event: GestureResponderEvent) {
      if (!onSwipeUp && !onSwipeDown) return cancel();
      const { down, sideways } = movement(event);
      if (!onSwipeUp || -down <= Math.max(UP_DISTANCE, 2 * sideways)) return;
      cancel();
      onSwipeUp();
    },
    onTouchEnd(event: GestureResponderEvent) {
      const { down, sideways } = movement(event);
      cancel();
      if (down > Math.max(downDistance(), sideways)) onSwipeDown?.();
    },
    onTouchCancel: cancel,
  };
}
