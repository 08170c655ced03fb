/*
 * Feeds two taps to the shared check under a mocked clock, and expects a second tap when it comes
 * soon and lands close to the first, even on another target.
 */
import type { GestureResponderEvent } from 'react-native';
import { isSecondTap } from './isSecondTap';

test.each([
  ['the same pitch again', 'ball', { pageX: 55, pageY: 100 }, 150, true],
  ['the same pitch later', 'ball', { pageX: 55, pageY: 100 }, 350, false],
  ['the pitch below', 'calledStrike', { pageX: 55, pageY: 144 }, 150, false],
  ['a pitch that has moved under the finger', 'swingMiss', { pageX: 53, pageY: 104 }, 150, true],
])('%s is a second tap: %4$s', (_, target, nativeEvent, wait, expected) => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1_000_000);
  // The result is ignored: this call just leaves the tap that the next one is compared with.
  isSecondTap('ball', { nativeEvent: { pageX: 50, pageY: 100 } } as GestureResponderEvent);
  now.mockReturnValue(1_000_000 + wait);
  expect(isSecondTap(target, { nativeEvent } as GestureResponderEvent)).toBe(expected);
  now.mockRestore();
});
