import { Text } from 'react-native';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

/** A player's short name below their picture. */
export function PictureName({ name }: { name: string | undefined }) {
  const s = useStyles();
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.7}
      maxFontSizeMultiplier={maxTextScale.column}
      style={s.name}
    >
      {name}
    </Text>
  );
}

const useStyles = styles((colors) => ({
  name: { maxWidth: '100%', fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.primaryText },
}));
