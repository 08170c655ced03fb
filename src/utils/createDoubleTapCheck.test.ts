/*
 * Checks which second taps count as part of a double tap, by target, distance and time since the
 * first.
 */
import type { GestureResponderEvent } from 'react-native';
import { createDoubleTapCheck } from './createDoubleTapCheck';

// The first tap is at (50, 100). The moved pitch is 3 across and 4 down from it, so 5 away and
// within the limit of 10; the pitch below is over 44 away.
test.each([
  ['the same pitch again', 'ball', { pageX: 55, pageY: 100 }, 150, true],
  ['the same pitch later', 'ball', { pageX: 55, pageY: 100 }, 350, false],
  ['the pitch below', 'calledStrike', { pageX: 55, pageY: 144 }, 150, false],
  ['a pitch that has moved under the finger', 'swingMiss', { pageX: 53, pageY: 104 }, 150, true],
])('%s is a second tap: %4$s', (_, target, nativeEvent, wait, expected) => {
  const isSecondTap = createDoubleTapCheck();
  const first = { timeStamp: 0, nativeEvent: { pageX: 50, pageY: 100 } };
  expect(isSecondTap('ball', first as GestureResponderEvent)).toBe(false);
  expect(isSecondTap(target, { timeStamp: wait, nativeEvent } as GestureResponderEvent)).toBe(expected);
});
