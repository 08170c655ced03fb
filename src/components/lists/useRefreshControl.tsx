import type { ScrollViewProps } from 'react-native';
import { t } from '@/i18n/t';
import { RefreshControl } from '@/platform/RefreshControl';
import { useTheme } from '@/theme/theme';
import { useLateContent } from '../layout/lateContent';

/** A pull-to-refresh `refreshControl` that also works in browsers. */
export function useRefreshControl(refreshing?: boolean, onRefresh?: () => void): ScrollViewProps['refreshControl'] {
  const colors = useTheme();
  useLateContent(!!refreshing); // the spinner's room comes and goes above the rows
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
