import { act, screen } from '@testing-library/react-native';

const FINGER = 1;

/** Puts a finger on something that can be dragged, and returns what it can do next. */
export async function touch(name: RegExp) {
  const { props } = await screen.findByRole('button', { name });
  let last = { x: 0, y: 0, time: 1 };
  function send(handler: string, x = last.x, y = last.y, identifier = FINGER) {
    const time = last.time + 1;
    const finger = { touchActive: true, currentPageX: x, currentPageY: y, currentTimeStamp: time };
    const touchBank = [{ ...finger, previousPageX: last.x, previousPageY: last.y }];
    const touchHistory = { touchBank, numberActiveTouches: 1, indexOfSingleActiveTouch: 0, mostRecentTimeStamp: time };
    const nativeEvent = { identifier, pageX: x, pageY: y, touches: [{ identifier, pageX: x, pageY: y }] };
    last = { x, y, time };
    return act(async () => props[handler]({ touchHistory, nativeEvent, preventDefault() {} }));
  }
  await send('onResponderGrant');
  return {
    moveTo: (x: number, y: number) => send('onResponderMove', x, y),
    moveSecondFingerTo: (x: number, y: number) => send('onResponderMove', x, y, FINGER + 1),
    lift: () => send('onResponderRelease'),
    /** The system ends the touch, for example for a call. */
    takeAway: () => send('onResponderTerminate'),
  };
}
