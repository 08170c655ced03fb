/*
 * Builds the common text, button and card styles from a theme's colours. Components get them
 * through a hook that follows the current theme and caches its sheets; code that has a theme at
 * hand but can't use a hook calls the plain function. Both go through `make`, so a change there
 * reaches both.
 */
import { Platform, type TextStyle } from 'react-native';
import { layoutMetrics } from './layoutMetrics';
import { type Colors, colorsOf, styles, type ThemeColors } from './theme';

/**
 * Read once when the module loads, so these sizes don't follow a later change of the window.
 */
const { marginSizeL, marginSizeM, marginSizeS } = layoutMetrics;

/**
 * Must depend on nothing but the colours and start-up constants, because `styles` caches its
 * result per theme.
 */
const make = (colors: Colors) => {
  const heading = { paddingVertical: marginSizeL, paddingLeft: marginSizeL, marginRight: marginSizeM };
  return {
    navigationTitle: { fontSize: 20, fontWeight: 'bold' },
    title: { ...heading, fontSize: 20, fontWeight: 'bold', color: colors.stepByStepTitle },
    subTitleTxt: { ...heading, fontSize: 13, color: colors.primaryText },
    smallGreenBtn: {
      minHeight: 24,
      borderRadius: 24,
      backgroundColor: colors.mainColor,
      paddingHorizontal: marginSizeL,
      paddingVertical: 2,
      alignItems: 'center',
      justifyContent: 'center',
    },
    smallGreenBtnTxt: {
      color: colors.buttonText,
      fontWeight: 'bold',
      fontSize: 14,
      backgroundColor: colors.transparent,
    },
    subHeadText: { color: colors.hintText },
    cardContentText: { color: colors.secondaryText },
    formLabelText: { fontSize: 16, color: colors.secondaryText },
    formValueText: { color: colors.secondaryText },
    actionButtonText: { color: colors.actionButtonText, fontWeight: 'bold', fontSize: 20 },
    actionButtonItemText: Platform.OS === 'ios' ? { lineHeight: 14 } : {},
    card: {
      justifyContent: 'space-between',
      borderTopWidth: 16,
      borderTopColor: colors.background,
      backgroundColor: colors.content,
    },
    cardHeader: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
    addScoreBtn: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      marginLeft: 'auto',
      paddingRight: marginSizeL,
    },
    addScoreBtnTxt: { fontSize: 12, lineHeight: 16, color: colors.stepByStepTitle, paddingLeft: marginSizeS },
    divider: { backgroundColor: colors.divider },
  } as const satisfies Record<string, TextStyle>;
};

/** Styles that many score and event pages share. */
export const useSharedStyles = styles(make);
/**
 * Unlike the hook, this builds a new object on each call and skips the `minWidth` that `styles`
 * adds on the web. Through `colorsOf` it also makes this theme the latest one, for which new
 * sheets are created ahead.
 */
export const sharedThemeStyles = (theme: ThemeColors) => make(colorsOf(theme));
