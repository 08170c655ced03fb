/*
 * Names a gift's status in a bottom sheet and explains it below. Both texts come from one key that
 * is derived from the route's status, so the sheet loads nothing.
 */
import { Text, View } from 'react-native';
import type { GiftStatus } from '@/api/graphql/operations';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { giftStatus } from './giftStatus';

/** The sheet that explains a gift's status. */
export const GiftStatusDetail: Screen<{ status: GiftStatus }> = ({ navigator, route }) => {
  const s = useStyles();
  // ACCEPTED and IN_DELIVERY share a key, so both read gift.status.preparingAndDelivering and its
  // explanation under gift.status.preparingAndDeliveringSpec. A status without a key of its own
  // gets the texts of SENDED.
  const key = giftStatus(route.status);
  return (
    <BottomModal name={t('gift.status.title')} onClosed={navigator.dismissOverlay}>
      <View style={s.content}>
        <Text role="heading" style={s.heading}>
          {t('gift.status.title')}
        </Text>
        <Text style={s.status}>{t(key)}</Text>
        <Text style={s.explanation}>{t(`${key}Spec`)}</Text>
      </View>
    </BottomModal>
  );
};

const useStyles = styles((colors) => ({
  content: { gap: 12, paddingHorizontal: 24, paddingBottom: 16 },
  heading: { fontSize: 18, fontWeight: '700', color: colors.primaryText },
  status: { fontSize: 16, color: colors.primaryText },
  explanation: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
