import { appConfig } from '@/config/appConfig';
import { darkTheme, lightTheme, type ThemeColors, viraTheme } from './colors';

/** In the picker's order. A theme's name is also its translation key. */
export const themeConfig = [
  { themeName: 'kolvane-dark', themeValue: darkTheme, selectable: true },
  { themeName: 'kolvane-light', themeValue: lightTheme, selectable: true },
  { themeName: 'vira', themeValue: viraTheme, selectable: false },
] as const;
type ThemeName = (typeof themeConfig)[number]['themeName'];

export const isThemeName = (name: unknown): name is ThemeName =>
  themeConfig.some(({ themeName }) => themeName === name);

const findTheme = (name: string) => themeConfig.find(({ themeName }) => themeName === name)?.themeValue;

/** Falls back to the default theme for an unknown name. */
export const themeOf = (name: string): ThemeColors => findTheme(name) ?? findTheme(appConfig.defaultTheme) ?? darkTheme;
