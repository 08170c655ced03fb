import { appConfig } from '@/config/appConfig';
import { darkTheme, lightTheme, type ThemeColors, viraTheme } from './colors';

/** The themes in the order of the picker. A theme's name is also the key of the text that names it. */
export const themeConfig = [
  { themeName: 'kolvane-dark', themeValue: darkTheme, selectable: true },
  { themeName: 'kolvane-light', themeValue: lightTheme, selectable: true },
  { themeName: 'vira', themeValue: viraTheme, selectable: false },
] as const;
export type ThemeName = (typeof themeConfig)[number]['themeName'];

export const isThemeName = (name: unknown): name is ThemeName =>
  themeConfig.some(({ themeName }) => themeName === name);

const named = (name: string) => themeConfig.find(({ themeName }) => themeName === name)?.themeValue;

/** The colours of a theme; those of the default theme where no theme has that name. */
export const themeOf = (name: string): ThemeColors => named(name) ?? named(appConfig.defaultTheme) ?? darkTheme;
