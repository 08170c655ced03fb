/*
 * Runs the native library code against a mocked expo-media-library, to check how file paths are
 * encoded and when the permission prompt is used.
 */
import { getAssetsAsync, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library/legacy';

jest.mock('expo-media-library/legacy', () => ({
  getAssetsAsync: jest.fn(),
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
}));
/**
 * requireActual bypasses a mock of this module, and the extension picks this file over its .web.ts
 * sibling.
 */
const { getLibraryAccess, readLibraryPage } = jest.requireActual<typeof import('./mediaLibrary')>('./mediaLibrary.ts');

test.each([
  ['file:///sdcard/Game #2 [100%]/a.jpg', 'file:///sdcard/Game%20%232%20%5B100%25%5D/a.jpg'],
  ['ph://A1-B2/L0/001', 'ph://A1-B2/L0/001'],
])('the library’s %s is read from %s', async (uri, address) => {
  jest.mocked(getAssetsAsync).mockResolvedValue({ assets: [{ uri }] } as never);
  expect((await readLibraryPage(1)).entries).toMatchObject([{ uri: address, thumbnail: address }]);
});

test.each([
  [{ granted: true, accessPrivileges: 'limited' }, 'limited'],
  [{ granted: false, accessPrivileges: 'none' }, 'all'],
])('only a user who has given no access is asked: %j', async (before, access) => {
  jest.mocked(getPermissionsAsync).mockResolvedValue(before as never);
  // The prompt would answer "all", so "limited" in the first row shows that its answer wasn't
  // used.
  jest.mocked(requestPermissionsAsync).mockResolvedValue({ granted: true, accessPrivileges: 'all' } as never);
  expect(await getLibraryAccess(true)).toBe(access);
});
