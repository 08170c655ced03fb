import { darkTheme, type ThemeColors } from '@/theme/colors';

const tables = new Map<ThemeColors, ThemeColors>();

/** The sign-in page is a night picture in every theme: what stands on it is dark, in the theme's own brand. */
export function nightOf(theme: ThemeColors): ThemeColors {
  const { mainColor, loginLogo } = theme;
  const night = tables.get(theme) ?? { ...darkTheme, mainColor, loginLogo };
  tables.set(theme, night);
  return night;
}
