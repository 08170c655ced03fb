import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/theme';

/** Not needed between rows, which draw their own. */
export const CustomDivider = ({ height = StyleSheet.hairlineWidth }: { height?: number }) => (
  <View style={{ height, alignSelf: 'stretch', backgroundColor: useTheme().divider }} />
);
