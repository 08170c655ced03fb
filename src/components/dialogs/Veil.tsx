import { StyleSheet } from 'react-native';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { useTheme } from '@/theme/theme';

interface VeilProps {
  shown: SharedValue<number>;
  /** Lets what lies below be seen as it is. */
  clear?: boolean;
  onPress?: () => void;
}

/** Lies below a dialog and over all else; a tap on it closes. It never takes the focus: Escape and back do the same. */
export function Veil({ shown, clear, onPress }: VeilProps) {
  const { overlay } = useTheme();
  const fade = useAnimatedStyle(() => ({ opacity: shown.get() }));
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, !clear && { backgroundColor: overlay }, fade]}
      onStartShouldSetResponder={() => true}
      onResponderRelease={onPress}
    />
  );
}
