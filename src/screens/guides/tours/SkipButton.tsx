import { Pressable, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';

/** The button that ends a tour. It has its own background, so that it is legible over anything. */
export function SkipButton({ text, onPress }: { text: TextKey; onPress: () => void }) {
  const s = useStyles();
  return (
    <Pressable accessibilityRole="button" hitSlop={8} style={s.skip} onPress={onPress}>
      <Text style={s.text}>{t(text)}</Text>
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  skip: {
    minHeight: 36,
    justifyContent: 'center',
    borderRadius: 18,
    paddingHorizontal: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  text: { fontSize: 14, lineHeight: 20, color: colors.coachmarksSkipText },
}));
