/*
 * Lets the user choose between open and closed for one offer and saves the choice. The offer
 * handed in by the route fills the form at once, while useRecordForm is also given a way to fetch
 * it. The radio buttons write to the form in the store, and saving sends the update and closes the
 * sheet.
 */
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { RadioButton } from '@/components/fields/RadioButton';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useStore } from '@/store/kit/hooks';
import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';

/**
 * These values are also spelled into text keys, so a new one needs a name and a desc text.
 */
const statuses = ['open', 'closed'] as const;

/** A sheet that opens an offer for applications, or closes it. */
export const EditMatchOfferStatus: Screen<{ offer: MatchOfferRecord }> = ({ actions, navigator, route: { offer } }) => {
  const s = useStyles();
  // The form's value wins once it is set, even when it is false, which is why this is ?? and not
  // ||. Until then the offer's own value decides.
  const isOpen = useStore(({ matchOffer }) => matchOffer.formData.isOpen) ?? offer.isOpen;
  useRecordForm('matchOffer', offer.id, {
    // The offer is selected before the form data is set, as the second call gets just the id and
    // not the offer itself.
    fill() {
      actions.selectMatchOffer(offer); // a sheet has no room for a spinner
      actions.setMatchOfferFormData(offer.id);
    },
    load: () => actions.fetchMatchOffer(offer.id),
  });
  // closes is 'byItself' because the button below closes the sheet.
  const { save } = useSave({
    keys: ['matchOffer'],
    closes: 'byItself',
    send: () => actions.updateMatchOfferStatus(offer),
  });
  // Two lines per choice: 'open' reads the texts under editOfferStatus.open.
  const label = (value: (typeof statuses)[number]) => (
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
          <Text numberOfLines={2} style={s.offer}>
            {offer.title}
          </Text>
          <RadioButton
            items={statuses.map((value) => ({ value, label: label(value) }))}
            defaultValue={isOpen ? 'open' : 'closed'}
            onChange={(status) => actions.change('matchOffer.formData.isOpen', status === 'open')}
          />
          <View style={s.save}>
            <Button
              text="matchmaking.editOfferStatus.saveButton"
              onPress={() => {
                // The save is started but not awaited, so the sheet closes without waiting for the
                // server's answer.
                void save();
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
  title: { paddingHorizontal: 16, fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.primaryText },
  offer: { paddingHorizontal: 16, paddingBottom: 12, fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  description: { fontSize: 13, lineHeight: 18, color: colors.hintText },
  save: { marginTop: 16 },
}));
