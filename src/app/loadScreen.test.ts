/*
 * Checks that a screen's code can still load after a failed attempt. The table of other screens is
 * replaced by a single row that calls `mockLoad`.
 */
import { loadedScreen, loadScreen, preloadAllScreens } from './loadScreen';

const Theme = () => null;
const mockLoad = jest.fn();
jest.mock('./screens', () => ({ screens: { Theme: () => mockLoad() } }));

test('a screen whose code could not be fetched ahead is fetched once there is a connection', async () => {
  mockLoad.mockRejectedValueOnce(new Error('No network')).mockResolvedValue(Theme);
  await preloadAllScreens();
  expect(loadedScreen('Theme')).toBe(Theme);
});

test('who opens a screen whose code doesn’t arrive can try again after 30 seconds', async () => {
  jest.useFakeTimers();
  // This promise never settles, so only the time limit in `loadScreen` can end the wait.
  mockLoad.mockReturnValueOnce(new Promise(() => {}));
  const opened = loadScreen('Theme').catch((error: Error) => error.message);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await opened).toBe('Network request failed');
  jest.useRealTimers();
});
