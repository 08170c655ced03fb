/*
 * Shows a name on one line of fixed width, made smaller where it is too long.
 */
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { FittedText } from './FittedText';

/** A player's short name below their picture. */
export function PictureName({ name, width }: { name: string | undefined; width: number }) {
  const s = useStyles();
  // On native the 12 point text shrinks to 8.4 at the least; the web `FittedText` ignores these
  // limits and scales to `width` alone.
  return (
    <FittedText
      width={width}
      numberOfLines={1}
      minimumFontScale={0.7}
      maxFontSizeMultiplier={maxTextScale.column}
      style={s.name}
    >
      {name}
    </FittedText>
  );
}

const useStyles = styles((colors) => ({
  name: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.primaryText },
}));
