import { useRef } from 'react';
import { Pressable, type PressableInstance, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { useSharedStyles } from '@/theme/shared';

interface PointAddButtonProps {
  text: TextKey;
  onPress: () => void;
  /** Reports the button's frame on each layout, for coach marks. */
  onPlace?: (frame: Record<'x' | 'y' | 'width' | 'height' | 'pageX' | 'pageY', number>) => void;
}

/** The small add button beside a heading. */
export function PointAddButton({ text, onPress, onPlace }: PointAddButtonProps) {
  const s = useSharedStyles();
  const button = useRef<PressableInstance>(null);
  const measure = () =>
    button.current?.measure((x, y, width, height, pageX, pageY) => onPlace?.({ x, y, width, height, pageX, pageY }));
  return (
    <Pressable
      ref={button}
      accessibilityRole="button"
      hitSlop={10}
      onPress={onPress}
      onLayout={onPlace && measure}
      style={({ pressed }) => [s.smallGreenBtn, pressed && { opacity: 0.6 }]}
    >
      <Text numberOfLines={1} style={s.smallGreenBtnTxt}>
        {t(text)}
      </Text>
    </Pressable>
  );
}
