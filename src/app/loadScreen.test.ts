import { loadedScreen, preloadAllScreens } from './loadScreen';

const Theme = () => null;
const mockLoad = jest.fn();
jest.mock('./screens', () => ({ screens: { Theme: () => mockLoad() } }));

test('a screen whose code could not be fetched ahead is fetched once there is a connection', async () => {
  mockLoad.mockRejectedValueOnce(new Error('No network')).mockResolvedValue(Theme);
  await preloadAllScreens();
  expect(loadedScreen('Theme')).toBe(Theme);
});
