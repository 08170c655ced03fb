/*
 * Checks that the screen stays bright while a caller needs it, and that the earlier level returns
 * afterwards. Changes wait in a promise chain, so `level` lets a timer pass before it reads. Each
 * test undoes its calls, because the module's count of callers outlasts a test.
 */
import { getBrightnessAsync, restoreSystemBrightnessAsync } from 'expo-brightness';
import { AppState, Platform } from 'react-native';
import { raiseBrightness } from './brightness';

async function level() {
  await new Promise((resolve) => setTimeout(resolve));
  return getBrightnessAsync();
}
afterEach(() => jest.restoreAllMocks());

test('the level from before the first caller comes back after the last, however fast they follow', async () => {
  // These calls finish before any queued update runs, so the updates all see one caller and only
  // the first raises the level.
  raiseBrightness()();
  const first = raiseBrightness();
  expect(await level()).toBe(1);
  const second = raiseBrightness();
  first();
  expect(await level()).toBe(1);
  second();
  expect(await level()).toBe(0.4);
});

test('other apps keep their brightness', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  const undo = raiseBrightness();
  expect(await level()).toBe(1);
  for (const [currentState, expected] of [
    ['background', 0.4],
    ['active', 1],
  ] as const) {
    // Set before the listener is called, because the handler reads the state from `AppState` and
    // ignores its argument.
    Object.assign(AppState, { currentState });
    listen.mock.lastCall![1](currentState);
    expect(await level()).toBe(expected);
  }
  undo();
  expect(await level()).toBe(0.4);
});

test('Android goes back to the system’s brightness, which may be automatic', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const undo = raiseBrightness();
  expect(await level()).toBe(1);
  expect(restoreSystemBrightnessAsync).not.toHaveBeenCalled();
  undo();
  await level();
  expect(restoreSystemBrightnessAsync).toHaveBeenCalledTimes(1);
});
