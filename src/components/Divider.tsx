import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/theme';

/** A line between things that are not rows: rows draw their own. */
export const Divider = ({ height = StyleSheet.hairlineWidth }: { height?: number }) => (
  <View style={{ height, alignSelf: 'stretch', backgroundColor: useTheme().divider }} />
);
