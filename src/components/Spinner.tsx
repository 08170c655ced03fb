import { ActivityIndicator } from 'react-native';
import { t } from '@/i18n/t';
import { useTheme } from '@/theme/theme';

/** Fills the place of what is still loading. `small` stands within a line. */
export function Spinner({ small, ground }: { small?: boolean; ground?: string }) {
  const colors = useTheme();
  return (
    <ActivityIndicator
      accessibilityLabel={t('label.loading')}
      size={small ? 'small' : 'large'}
      color={colors.mainColor}
      style={small ? undefined : { flex: 1, padding: 16, backgroundColor: ground ?? colors.background }}
    />
  );
}
