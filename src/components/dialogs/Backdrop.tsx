import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { useTheme } from '@/theme/theme';

interface BackdropProps {
  progress: SharedValue<number>;
  transparent?: boolean;
  onPress?: () => void;
}

/** The dimmed layer behind a dialog. It is not focusable, since Escape and back close the dialog too. */
export function Backdrop({ progress, transparent, onPress }: BackdropProps) {
  const { overlay } = useTheme();
  const [openedAt] = useState(() => Date.now());
  const fade = useAnimatedStyle(() => ({ opacity: progress.get() }));
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, !transparent && { backgroundColor: overlay }, fade]}
      onStartShouldSetResponder={() => true}
      // The second tap of a double tap that opened the dialog must not close it.
      onResponderRelease={() => Date.now() - openedAt > appConstants.DOUBLE_TAP_DELAY && onPress?.()}
    />
  );
}
