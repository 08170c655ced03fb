import { Pressable, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { useSharedStyles } from '@/theme/shared';

interface PointAddButtonProps {
  text: TextKey;
  onPress: () => void;
}

/** The small add button beside a heading. */
export function PointAddButton({ text, onPress }: PointAddButtonProps) {
  const s = useSharedStyles();
  return (
    <Pressable
      accessibilityRole="button"
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => [s.smallGreenBtn, pressed && { opacity: 0.6 }]}
    >
      <Text numberOfLines={1} style={s.smallGreenBtnTxt}>
        {t(text)}
      </Text>
    </Pressable>
  );
}
