import { createContext, useContext } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';

// The colours that the components read. Each theme holds every name.
const light = {
  mainColor: 'rgba(70, 165, 135, 1)',
  background: '#eceff1',
  content: '#ffffff',
  textInput: '#ffffff',
  selectedRow: 'rgba(227, 228, 235, 1)',
  readContent: '#f5f6f7',
  primaryText: 'rgba(0, 0, 0, 0.87)',
  secondaryText: 'rgba(0, 0, 0, 0.54)',
  hintText: 'rgba(0, 0, 0, 0.38)',
  errorText: 'rgba(220, 85, 96, 1)',
  textLink: '#2196F3',
  divider: 'rgba(0, 0, 0, 0.12)',
  overlay: 'rgba(0, 0, 0, 0.5)',
  menu: '#ffffff',
  emptyLogo: 'rgba(0, 0, 0, 0.38)',
  icon: '#ffffff',
  iconBackground: '#9e9e9e',
  selectedIcon: '#fefefe',
  selectedIconBackground: 'rgba(70, 165, 135, 1)',
  unselectedIcon: 'rgba(0, 0, 0, 0.38)',
  unselectedIconBorder: 'rgba(0, 0, 0, 0.12)',
  unselectedIconBackground: '#eceff1',
  navigation: 'rgba(70, 165, 135, 1)',
  navigationText: 'rgba(255, 255, 255, 0.95)',
  actionButton: 'rgba(231, 76, 60, 1)',
  actionButtonIcon: '#ffffff',
  toastTextColor: 'rgba(239, 239, 239, 1)',
  toastBackgroundColor: 'rgba(40, 40, 40, 1)',
  attentionBannerColor: 'rgba(47, 81, 150, 1)',
  outText: '#b23b3b',
  buttonText: '#ffffff',
};
export type ThemeColors = typeof light;
const dark: ThemeColors = {
  mainColor: 'rgba(25, 217, 110, 1)',
  background: 'rgba(8, 20, 0, 1)',
  content: 'rgba(40, 40, 40, 1)',
  textInput: 'rgba(40, 40, 40, 1)',
  selectedRow: 'rgba(30, 30, 30, 1)',
  readContent: 'rgba(28, 30, 27, 1)',
  primaryText: 'rgba(239, 239, 239, 1)',
  secondaryText: 'rgba(208, 208, 208, 1)',
  hintText: 'rgba(165, 165, 165, 1)',
  errorText: 'rgba(220, 85, 96, 1)',
  textLink: '#2196F3',
  divider: 'rgba(17, 17, 17, 1)',
  overlay: 'rgba(0, 0, 0, 0.5)',
  menu: 'rgba(85, 85, 85, 1)',
  emptyLogo: 'rgba(255, 255, 255, 0.3)',
  icon: 'rgba(0, 0, 0, 0.87)',
  iconBackground: 'rgba(254, 254, 254, 1)',
  selectedIcon: 'rgba(8, 20, 0, 1)',
  selectedIconBackground: 'rgba(25, 217, 110, 1)',
  unselectedIcon: '#ffffff',
  unselectedIconBorder: '#ffffff',
  unselectedIconBackground: 'transparent',
  navigation: 'rgba(40, 48, 42, 1)',
  navigationText: 'rgba(255, 255, 255, 0.87)',
  actionButton: 'rgba(25, 217, 110, 1)',
  actionButtonIcon: '#ffffff',
  toastTextColor: 'rgba(0, 0, 0, 0.87)',
  toastBackgroundColor: '#ffffff',
  attentionBannerColor: 'rgba(31, 132, 223, 1)',
  outText: '#ff8a80',
  buttonText: '#ffffff',
};
export const themes = { 'kolvane-light': light, 'kolvane-dark': dark };

export const ThemeContext = createContext<ThemeColors>(dark);
export const useTheme = () => useContext(ThemeContext);

type Style = TextStyle & { overflow?: 'hidden' | 'visible' }; // fits views, texts and images alike
type Sheet<S> = { [Name in keyof S]: Style };
type NoOther<S> = { [Name in keyof S]: { [Field in Exclude<keyof S[Name], keyof Style>]: never } }; // misspelt fields

// Styles that follow the theme: `const useStyles = styles((colors) => ({ ... }))`. Made once a theme, not once a drawing.
export function styles<S extends Record<string, Style>>(make: (colors: ThemeColors) => S & NoOther<S>): () => Sheet<S> {
  const made = new Map<ThemeColors, Sheet<S>>();
  return () => {
    const colors = useContext(ThemeContext);
    const sheet = made.get(colors) ?? StyleSheet.create(make(colors) as Sheet<S>);
    made.set(colors, sheet);
    return sheet;
  };
}
