import { createContext, useContext } from 'react';
import { Platform, StyleSheet, type TextStyle } from 'react-native';
import type { ThemeColors } from './colors';
import { legible, visible } from './contrast';
import { themeOf } from './themes';

export type { ThemeColors };

/** The colour table that the screens below are drawn in. */
export const ThemeContext = createContext<ThemeColors>(themeOf(''));

/** What components draw with: the theme's table, its texts strong enough to be read on the theme's own grounds. */
export type Colors = ReturnType<typeof readable>;

function readable(table: ThemeColors) {
  const grounds = [table.background, table.content, table.selectedRow];
  const onGround = (color: string) => legible(color, ...grounds);
  return {
    ...table,
    primaryText: onGround(table.primaryText),
    secondaryText: onGround(table.secondaryText),
    hintText: legible(table.hintText, table.content),
    errorText: onGround(table.errorText),
    error: onGround(table.error),
    textLink: onGround(table.textLink),
    requireMark: onGround(table.requireMark),
    stepByStepTitle: onGround(table.stepByStepTitle),
    // The signs on avatars stay as they are; it is their discs that give way.
    iconBackground: visible(table.iconBackground, table.icon),
    selectedIconBackground: visible(table.selectedIconBackground, table.selectedIcon),
    teamNameBackground: visible(table.teamNameBackground, table.teamName),
    unselectedIcon: visible(table.unselectedIcon, table.unselectedIconBackground),
    /** The brand as the colour of a text. */
    mainText: onGround(table.mainColor),
    /** Text and icons on the brand colour. */
    buttonText: legible('#ffffff', table.mainColor),
    /** Text and icons of the top bar. */
    navigationText: legible(table.navigationBar.color, table.navigation),
    /** "OUT" and other calls against a team. */
    outText: onGround(table.requireMark),
  };
}

const made = new Map<ThemeColors, Colors>();
export function colorsOf(table: ThemeColors): Colors {
  const colors = made.get(table) ?? readable(table);
  made.set(table, colors);
  return colors;
}
export const useTheme = () => colorsOf(useContext(ThemeContext));

type Style = TextStyle & { overflow?: 'hidden' | 'visible' }; // fits views, texts and images alike
type Sheet<S> = { [Name in keyof S]: Style };
type NoOther<S> = { [Name in keyof S]: { [Field in Exclude<keyof S[Name], keyof Style>]: never } }; // misspelt fields

/** Styles that follow the theme: `const useStyles = styles((colors) => ({ ... }))`. Made once a theme, not once a drawing. */
export function styles<S extends Record<string, Style>>(make: (colors: Colors) => S & NoOther<S>): () => Sheet<S> {
  const sheets = new Map<Colors, Sheet<S>>();
  return () => {
    const colors = useTheme();
    const sheet = sheets.get(colors) ?? StyleSheet.create(withWrapping(make(colors) as Sheet<S>));
    sheets.set(colors, sheet);
    return sheet;
  };
}

/**
 * Browsers don't shrink a flexible text or input below its longest word, so a long address pushes its row out of the
 * window. `minWidth: 0` makes it wrap, as it does on phones.
 */
function withWrapping<S>(sheet: Sheet<S>): Sheet<S> {
  if (Platform.OS !== 'web') return sheet;
  const entries = Object.entries<Style>(sheet).map(([name, style]) => [
    name,
    style.flex || style.flexShrink ? { minWidth: 0, ...style } : style,
  ]);
  return Object.fromEntries(entries);
}
