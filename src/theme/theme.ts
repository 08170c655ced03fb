import { createContext, useContext } from 'react';
import { Platform, StyleSheet, type TextStyle } from 'react-native';
import type { ThemeColors } from './colors';
import { readableIconColor, readableTextColor } from './contrast';
import { themeOf } from './themes';

export type { ThemeColors };

export const ThemeContext = createContext<ThemeColors>(themeOf(''));

/** A theme's colours, with the text colours adjusted for contrast against the theme's backgrounds. */
export type Colors = ReturnType<typeof withReadableText>;

function withReadableText(table: ThemeColors) {
  const backgrounds = [table.background, table.content, table.selectedRow];
  const asText = (color: string) => readableTextColor(color, ...backgrounds);
  return {
    ...table,
    primaryText: asText(table.primaryText),
    secondaryText: asText(table.secondaryText),
    hintText: readableTextColor(table.hintText, table.content),
    errorText: asText(table.errorText),
    error: asText(table.error),
    textLink: asText(table.textLink),
    requireMark: asText(table.requireMark),
    stepByStepTitle: asText(table.stepByStepTitle),
    // Avatars keep the colour of their icon or initial; the background is adjusted instead.
    iconBackground: readableTextColor(table.iconBackground, table.icon),
    selectedIconBackground: readableIconColor(table.selectedIconBackground, table.selectedIcon),
    teamNameBackground: readableTextColor(table.teamNameBackground, table.teamName),
    unselectedIcon: readableIconColor(table.unselectedIcon, table.unselectedIconBackground),
    /** The brand colour, for text. */
    mainText: asText(table.mainColor),
    /** Text and icons on the brand colour. */
    buttonText: readableTextColor('#ffffff', table.mainColor),
    /** The top bar's title and icons, which are large enough to need less contrast than its small texts. */
    navigationTitle: '#ffffff',
    /** Small texts on the top bar. */
    navigationText: readableTextColor(table.navigationBar.color, table.navigation),
    scrollableTabViewActiveText: readableTextColor(table.scrollableTabViewActiveText, table.scrollableTabView),
    scrollableTabViewInactiveText: readableTextColor(table.scrollableTabViewInactiveText, table.scrollableTabView),
    loseScoreText: asText(table.loseScoreText),
    /** "OUT" and other calls against a team. */
    outText: asText(table.requireMark),
  };
}

const colorsCache = new Map<ThemeColors, Colors>();
/** Those of the theme that was drawn last. */
let latestColors: Colors | undefined;
export function colorsOf(table: ThemeColors): Colors {
  const colors = colorsCache.get(table) ?? withReadableText(table);
  colorsCache.set(table, colors);
  latestColors = colors;
  return colors;
}
export const useTheme = () => colorsOf(useContext(ThemeContext));

type Style = TextStyle & { overflow?: 'hidden' | 'visible' }; // fits views, texts and images alike
type Sheet<S> = { [Name in keyof S]: Style };
type NoUnknownFields<S> = { [Name in keyof S]: { [Field in Exclude<keyof S[Name], keyof Style>]: never } }; // rejects misspelt style properties

/**
 * Creates a hook for themed styles, cached per theme: `const useStyles = styles((colors) => ({ ... }))`. The module of a
 * preloaded screen creates them at once, and not while the screen opens.
 */
export function styles<S extends Record<string, Style>>(
  make: (colors: Colors) => S & NoUnknownFields<S>,
): () => Sheet<S> {
  const sheets = new Map<Colors, Sheet<S>>();
  function sheetOf(colors: Colors) {
    const sheet = sheets.get(colors) ?? StyleSheet.create(withWrapping(make(colors) as Sheet<S>));
    sheets.set(colors, sheet);
    return sheet;
  }
  // Once the whole module has run: it may declare its measures further down.
  queueMicrotask(() => latestColors && sheetOf(latestColors));
  return () => sheetOf(useTheme());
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
