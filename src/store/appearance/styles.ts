/*
 * Holds the current theme with the styles built from it, and keeps its name in storage. The state
 * begins with the default theme, so there are styles before the stored name is read. Loading then
 * ends in SET_THEME, followed by LOAD_FAIL if the read failed.
 */
import { storage } from '@/api/storage';
import { appConfig } from '@/config/appConfig';
import { sharedThemeStyles } from '@/theme/shared';
import { isThemeName, themeOf } from '@/theme/themes';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';

const themeFields = (currentTheme: string) => {
  const theme = themeOf(currentTheme);
  return { currentTheme, theme, styles: sharedThemeStyles(theme) };
};

const initial = () => ({
  loading: false,
  loaded: false,
  ...themeFields(appConfig.defaultTheme),
  error: undefined as unknown,
});

export const stylesSlice = slice('styles', initial, {
  LOAD: { loading: true, error: undefined },
  // For the name that is already on, theme and styles stay the same objects, so comparisons by
  // identity see no change.
  SET_THEME: (s, { theme: name }: { theme: string }) =>
    set(s, { loading: false, loaded: true, ...(name === s.currentTheme ? undefined : themeFields(name)) }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
});

export const requestTheme = () => stylesSlice.LOAD();
export const receiveThemeFail = (error: unknown) => stylesSlice.LOAD_FAIL({ error });

/** Applies a theme and saves it for the next start. Without a name it applies the default theme. */
export function setTheme(name?: string) {
  const theme = name || appConfig.defaultTheme;
  // Not awaited, so the theme changes without waiting for the device.
  void storage.save('theme', theme);
  return stylesSlice.SET_THEME({ theme });
}

/** Applies the theme that was chosen last. */
export const loadTheme = (): Thunk => async (dispatch) => {
  dispatch(requestTheme());
  try {
    const name = await storage.get('theme');
    dispatch(setTheme(isThemeName(name) ? name : appConfig.defaultTheme));
  } catch (error) {
    // Has to come before the failure, because SET_THEME sets loaded and LOAD_FAIL resets it.
    dispatch(setTheme());
    dispatch(receiveThemeFail(error));
  }
};
