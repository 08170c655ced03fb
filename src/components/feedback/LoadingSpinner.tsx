/*
 * Shows the platform's activity indicator in the theme's colour, with a label for screen readers;
 * `backgroundColor` matters just for the large one, since `small` drops the whole style.
 */
import { ActivityIndicator } from 'react-native';
import { t } from '@/i18n/t';
import { useTheme } from '@/theme/theme';

/** Fills its parent, unless it is `small`. */
export function LoadingSpinner({ small, backgroundColor }: { small?: boolean; backgroundColor?: string }) {
  const colors = useTheme();
  return (
    <ActivityIndicator
      accessibilityLabel={t('label.loading')}
      size={small ? 'small' : 'large'}
      color={colors.mainColor}
      style={small ? undefined : { flex: 1, padding: 16, backgroundColor: backgroundColor ?? colors.background }}
    />
  );
}
