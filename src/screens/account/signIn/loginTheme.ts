import { darkTheme, type ThemeColors } from '@/theme/colors';

const cache = new Map<ThemeColors, ThemeColors>();

/** The sign-in page has a dark photo in every theme, so it uses dark colours with the theme's brand colour. */
export function loginThemeOf(theme: ThemeColors): ThemeColors {
  const { mainColor, loginLogo } = theme;
  const night = cache.get(theme) ?? { ...darkTheme, mainColor, loginLogo };
  cache.set(theme, night);
  return night;
}
