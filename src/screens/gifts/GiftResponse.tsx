/*
 * Offers the two answers to a gift in a bottom sheet. Both buttons hand their answer to the
 * sheet's close function instead of running it themselves, and the overlay is dismissed once the
 * sheet has closed.
 */
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { t } from '@/i18n/t';
import { Present } from '@/img/scenes/rewards';
import type { Screen } from '@/navigation/screen';
import type { GiftMessage } from '@/store/gifts/messageRecord';
import { styles } from '@/theme/theme';

/** The sheet that asks whether the team takes a gift. */
export const GiftResponse: Screen<{ message: GiftMessage }> = ({ actions, navigator, route: { message } }) => {
  const s = useStyles();
  // Accepts nothing yet: it opens the address form, and saving there accepts the gift. The message
  // goes along because that save needs it.
  const accept = () => navigator.showModal('giftShippingAddressInput', { message });
  // Rejecting is sent without a further question, whereas an acceptance passes through the form
  // and its dialog first.
  const reject = () => actions.cancelGiftMessage(message);
  return (
    <BottomModal name={t('gift.approveGiftQuestion')} onClosed={navigator.dismissOverlay}>
      {(close) => (
        <View style={s.content}>
          <View style={s.picture}>
            <Present />
          </View>
          <Text role="heading" style={s.question}>
            {t('gift.approveGiftQuestion')}
          </Text>
          <Text style={s.note}>{t('gift.approveGiftAttention')}</Text>
          <Button text="gift.approveGiftButton" onPress={() => close(accept)} />
          <Button text="gift.disapproveGiftButton" type="flat" onPress={() => close(reject)} />
        </View>
      )}
    </BottomModal>
  );
};

const useStyles = styles((colors) => ({
  content: { alignItems: 'center', gap: 8, paddingHorizontal: 24 },
  picture: { width: 160 },
  question: { fontSize: 18, lineHeight: 25, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  note: { marginBottom: 12, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
