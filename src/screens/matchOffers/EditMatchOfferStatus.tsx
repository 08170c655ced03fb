import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { RadioButton } from '@/components/fields/RadioButton';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';

const statuses = ['open', 'closed'] as const;
type Status = (typeof statuses)[number];

/** A sheet that opens an offer for applications, or closes it. */
export const EditMatchOfferStatus: Screen<{ offer: Pick<MatchOfferRecord, 'id' | 'title' | 'isOpen'> }> = ({
  actions,
  navigator,
  route: { offer },
}) => {
  const s = useStyles();
  const [status, setStatus, takeStatus] = useInput<Status>('status', offer.isOpen ? 'open' : 'closed');
  const label = (value: Status) => (
    <>
      <Text style={s.name}>{t(`matchmaking.editOfferStatus.${value}.name`)}</Text>
      <Text style={s.description}>{t(`matchmaking.editOfferStatus.${value}.desc`)}</Text>
    </>
  );
  return (
    <BottomModal name={t('matchmaking.editOfferStatus.title')} onClosed={navigator.dismissOverlay}>
      {(close) => (
        <>
          <Text role="heading" style={s.title}>
            {t('matchmaking.editOfferStatus.title')}
          </Text>
          <RadioButton
            items={statuses.map((value) => ({ value, label: label(value) }))}
            defaultValue={status}
            onChange={setStatus}
          />
          <View style={s.save}>
            <Button
              text="matchmaking.editOfferStatus.saveButton"
              onPress={() => {
                const isOpen = takeStatus() === 'open';
                if (isOpen !== offer.isOpen) void actions.updateMatchOfferStatus(offer, isOpen);
                close();
              }}
            />
          </View>
        </>
      )}
    </BottomModal>
  );
};

const useStyles = styles((colors) => ({
  title: { padding: 16, fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.primaryText },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  description: { fontSize: 13, lineHeight: 18, color: colors.hintText },
  save: { marginTop: 16 },
}));
