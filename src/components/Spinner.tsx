import { ActivityIndicator } from 'react-native';
import { useTheme } from '@/theme/theme';

export function Spinner() {
  const colors = useTheme();
  return (
    <ActivityIndicator size="large" color={colors.mainColor} style={{ flex: 1, backgroundColor: colors.background }} />
  );
}
