import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Screen } from '@/screens/kit/screen';
import { useTheme } from '@/theme/theme';

/** Takes every touch while something runs that must not be disturbed. Shown as an overlay. */
export const FullScreenOverlay: Screen = () => (
  <View
    role="progressbar"
    style={[StyleSheet.absoluteFill, { justifyContent: 'center', backgroundColor: useTheme().overlay }]}
    onStartShouldSetResponder={() => true}
  >
    <ActivityIndicator size="large" color="#ffffff" />
  </View>
);
