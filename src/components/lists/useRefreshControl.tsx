import type { ScrollViewProps } from 'react-native';
import { t } from '@/i18n/t';
import { RefreshControl } from '@/platform/RefreshControl';
import { useTheme } from '@/theme/theme';

/** A pull-to-refresh `refreshControl` that also works in browsers. */
export function useRefreshControl(refreshing?: boolean, onRefresh?: () => void): ScrollViewProps['refreshControl'] {
  const colors = useTheme();
  return (
    onRefresh && (
      <RefreshControl
        refreshing={!!refreshing}
        onRefresh={onRefresh}
        color={colors.mainColor}
        name={t('label.refresh')}
      />
    )
  );
}
