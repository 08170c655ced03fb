import { darkTheme, type ThemeColors } from '@/theme/colors';

const tables = new Map<ThemeColors, ThemeColors>();

/** The sign-in page has a dark photo in every theme, so it uses dark colours with the theme's brand colour. */
export function nightOf(theme: ThemeColors): ThemeColors {
  const { mainColor, loginLogo } = theme;
  const night = tables.get(theme) ?? { ...darkTheme, mainColor, loginLogo };
  tables.set(theme, night);
  return night;
}
