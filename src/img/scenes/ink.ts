import { materialColor } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

/** What pictures are drawn with: the theme's colours, by what they stand for in a picture. */
export function useInk() {
  const colors = useTheme();
  return {
    brand: colors.mainColor,
    onBrand: colors.buttonText,
    /** The brand as light lying on things. */
    glow: colors.pollBar,
    paper: colors.content,
    /** Fields and pictures on paper. */
    inset: colors.background,
    /** Edges, and lines of text that needn't be read. */
    line: colors.greyBorder,
    text: colors.primaryText,
    dark: colors.drawerTheme === 'dark' ? materialColor('paperGrey900') : materialColor('paperBlueGrey800'),
    /** Of what is done, agreed or chosen. */
    good: colors.selectedChoiceBackground,
    lawn: materialColor('paperGreen400'),
    blue: colors.gameColor,
    gold: materialColor('paperAmber400'),
    red: colors.notReadyIcon,
    grey: materialColor('paperBlueGrey300'),
    white: '#ffffff',
  };
}
