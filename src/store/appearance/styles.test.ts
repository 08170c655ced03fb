/*
 * Checks which theme a new store ends up with for what the device has stored, and that applying
 * the current theme again keeps its objects. The stored value has to be in AsyncStorage before
 * loadTheme reads it.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { storage } from '@/api/storage';
import { darkTheme, viraTheme } from '@/theme/colors';
import { configureStore } from '..';

beforeEach(async () => {
  await AsyncStorage.clear();
  // The storage module has a cache of its own, which clearing AsyncStorage doesn't empty.
  storage.clearCache();
});

async function startWith(stored?: string) {
  if (stored) await AsyncStorage.setItem('theme', JSON.stringify(stored));
  const { actions, getState } = configureStore();
  await actions.loadTheme();
  return getState().styles;
}

test.each([
  ['nothing', undefined, 'kolvane-dark', darkTheme],
  ['the theme that the picker never offers', 'vira', 'vira', viraTheme],
  ['a name that no theme has', 'sepia', 'kolvane-dark', darkTheme],
])('starts with %s stored', async (_, stored, currentTheme, theme) => {
  expect(await startWith(stored)).toMatchObject({ currentTheme, theme, loaded: true, loading: false });
  // The fallback is saved too: 'sepia' gives way to 'kolvane-dark' in storage.
  expect(await storage.get('theme')).toBe(currentTheme);
});

test('starts in the default theme when the phone fails to read', async () => {
  jest.spyOn(storage, 'get').mockRejectedValueOnce(new Error('locked'));
  // The default theme is applied first, which sets loaded, and the failure then resets it.
  expect(await startWith()).toMatchObject({
    theme: darkTheme,
    loaded: false,
    loading: false,
    error: new Error('locked'),
  });
});

test('the theme that is already on keeps its table and sheet', () => {
  const { actions, getState } = configureStore();
  const before = getState().styles;
  actions.setTheme();
  const { theme, styles, loaded } = getState().styles;
  expect([theme === before.theme, styles === before.styles, loaded]).toEqual([true, true, true]);
});
