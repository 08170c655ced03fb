import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Screen } from '@/navigation/screen';
import { useTheme } from '@/theme/theme';

/** An overlay that blocks all touches while something runs that must not be interrupted. */
export const FullScreenOverlay: Screen = () => (
  <View
    role="progressbar"
    style={[StyleSheet.absoluteFill, { justifyContent: 'center', backgroundColor: useTheme().overlay }]}
    onStartShouldSetResponder={() => true}
  >
    <ActivityIndicator size="large" color="#ffffff" />
  </View>
);
