/*
 * Builds the refresh control that a scroll view or list takes as a prop, or returns undefined when
 * there is no onRefresh. A pull runs onRefresh through setDuring, which gets the isPulled flag of
 * the store's requests along with it. The hooks run before onRefresh is checked, so their order
 * stays the same when it comes or goes.
 */
import { useContext } from 'react';
import { Platform, type ScrollViewProps } from 'react-native';
import { t } from '@/i18n/t';
import { RefreshControl } from '@/platform/RefreshControl';
import { StoreContext } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { setDuring } from '@/utils/setDuring';
import { useLateContent } from '../layout/lateContent';

/** A pull-to-refresh `refreshControl` that also works in browsers. */
export function useRefreshControl(refreshing?: boolean, onRefresh?: () => void): ScrollViewProps['refreshControl'] {
  const colors = useTheme();
  // Can be empty where no store is provided; a pull then calls onRefresh directly.
  const store = useContext(StoreContext);
  useLateContent(Platform.OS === 'ios' && !!refreshing); // there the spinner's room comes and goes above the rows
  return (
    onRefresh && (
      <RefreshControl
        refreshing={!!refreshing}
        onRefresh={() => (store ? setDuring(store.requests, 'isPulled', true, onRefresh) : onRefresh())}
        color={colors.mainColor}
        background={colors.menu}
        name={t('label.refresh')}
      />
    )
  );
}
