import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { latinLength } from '@/utils/text';
import { useIsNarrow } from '../rows/Row';

/** Whether an input of one line may cut this placeholder. A `WrappedHint` then stands in for it. */
export function useWrapsHint(placeholder: string) {
  const { width, fontScale } = useWindowDimensions();
  const isNarrow = useIsNarrow();
  return isNarrow && latinLength(placeholder) * LETTER_WIDTH * fontScale > width - BESIDE_INPUT;
}

const LETTER_WIDTH = 8.5;
/** The margins, the icon and the button of a search bar. */
const BESIDE_INPUT = 132;

interface WrappedHintProps {
  text: string;
  isRight?: boolean;
}

/** Stands over an empty input and wraps. The input keeps its own placeholder, but transparent, for screen readers. */
export function WrappedHint({ text, isRight }: WrappedHintProps) {
  const s = useStyles();
  return (
    <View aria-hidden style={s.area}>
      <Text
        numberOfLines={3}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        maxFontSizeMultiplier={maxTextScale.line}
        style={[s.text, isRight && s.right]}
      >
        {text}
      </Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  area: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  text: { fontSize: 16, lineHeight: 19, color: colors.hintText },
  right: { textAlign: 'right' },
}));
