import { type GestureResponderEvent, StyleSheet } from 'react-native';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { useTheme } from '@/theme/theme';

interface BackdropProps {
  progress: SharedValue<number>;
  transparent?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
}

/** The dimmed layer behind a dialog. It is not focusable, since Escape and back close the dialog too. */
export function Backdrop({ progress, transparent, onPress }: BackdropProps) {
  const { overlay } = useTheme();
  const fade = useAnimatedStyle(() => ({ opacity: progress.get() }));
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, !transparent && { backgroundColor: overlay }, fade]}
      onStartShouldSetResponder={() => true}
      onResponderRelease={onPress}
    />
  );
}
