import { StyleSheet, Text, View } from 'react-native';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { textWidth } from '@/utils/text';

/** The room that a placeholder needs in one line. Where an input has less, a `WrappedHint` stands in for it. */
export const hintWidth = (placeholder: string, fontScale: number) => 17 * textWidth(placeholder) * fontScale;

interface WrappedHintProps {
  text: string;
  isRight?: boolean;
  /** The input has several lines: the hint begins in the first. */
  isTall?: boolean;
}

/** Stands over an empty input and wraps. The input keeps its own placeholder, but transparent, for screen readers. */
export function WrappedHint({ text, isRight, isTall }: WrappedHintProps) {
  const s = useStyles();
  return (
    <View aria-hidden style={[s.area, isTall && s.top]}>
      <Text
        numberOfLines={3}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        maxFontSizeMultiplier={maxTextScale.line}
        style={[s.text, isTall && s.tall, isRight && s.right]}
      >
        {text}
      </Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  area: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  top: { justifyContent: 'flex-start', paddingTop: 19 },
  text: { fontSize: 16, lineHeight: 19, color: colors.hintText },
  tall: { lineHeight: 22 },
  right: { textAlign: 'right' },
}));
