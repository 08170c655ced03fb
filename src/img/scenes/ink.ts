import { materialColor } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

/** The theme's colours, named by their role in an illustration. */
export function useInk() {
  const colors = useTheme();
  return {
    brand: colors.mainColor,
    onBrand: colors.buttonText,
    /** A light tint of the brand colour. */
    glow: colors.pollBar,
    paper: colors.content,
    /** Areas and pictures on a card. */
    inset: colors.background,
    /** Borders and placeholder text. */
    line: colors.greyBorder,
    text: colors.primaryText,
    dark: colors.drawerTheme === 'dark' ? materialColor('paperGrey900') : materialColor('paperBlueGrey800'),
    /** For what is done, agreed or selected. */
    good: colors.selectedChoiceBackground,
    lawn: materialColor('paperGreen400'),
    blue: colors.gameColor,
    gold: materialColor('paperAmber400'),
    red: colors.notReadyIcon,
    grey: materialColor('paperBlueGrey300'),
    white: '#ffffff',
  };
}
