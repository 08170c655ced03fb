/*
 * Collects a shipping address and accepts the gift with it. The fields are bound to one record in
 * the store, and the completeness check, the postcode search and the save all work from that
 * record, not from local state. The save button appears in the top bar only when the needed fields
 * are filled, and pressing it asks for confirmation before anything is sent. Leaving the form asks
 * as well.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { TextRow } from '@/components/fields/TextRow';
import { Form, Note, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { GiftMessage } from '@/store/gifts/messageRecord';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { isValueFullyObject } from '@/utils/collections';

/**
 * Path of the form's record in the store. Field names are appended to it, so the zip field writes
 * what the selectors below read as giftMessage.shippingAddressFormData.zip; the path and the
 * selectors have to change together.
 */
const FORM = 'giftMessage.shippingAddressFormData';
const NOTES = [1, 2, 3, 4, 5, 6, 7, 8] as const;

/** Takes the address to ship a gift to. Saving it accepts the gift. */
export const GiftShippingAddressInput: Screen<{ message: GiftMessage }> = ({ actions, navigator, route }) => {
  const s = useStyles();
  // The two named fields may stay empty: address2 is optional, and country has no input on this
  // form. A phone number that is just a space doesn't count as filled.
  const isComplete = useStore(({ giftMessage }) =>
    isValueFullyObject(giftMessage.shippingAddressFormData, ['address2', 'country']),
  );
  // Only the message is passed on. The address isn't an argument, so it has to be in the store
  // before this runs.
  const { save } = useSave({ keys: [FORM], send: () => actions.approveGiftMessage(route.message) });
  const confirmSave = () =>
    confirm(t('gift.shippingAdressInfo.attention'), save, {
      title: 'gift.shippingAdressInfo.confirm',
      yes: 'gift.shippingAdressInfo.accept',
      no: 'gift.shippingAdressInfo.cancel',
    });
  // Close and back share this question, so neither way out drops a half-filled address unasked.
  const confirmClose = () =>
    confirm(t('gift.shippingAdressInfo.quitEditAttention'), navigator.dismissModal, {
      yes: 'gift.shippingAdressInfo.quitEdit',
      no: 'gift.shippingAdressInfo.keepEdit',
      danger: true,
    });
  useTopBar({
    right: isComplete ? [{ text: 'saveNavButton' }] : [],
    onPressAction: confirmSave,
    onPressClose: confirmClose,
    onPressBack: confirmClose,
  });
  return (
    <Form>
      <Text role="heading" style={s.heading}>
        {t('gift.inputShippingAddress')}
      </Text>
      <Section title="gift.shippingAdressInfo.name">
        <TextRow model={`${FORM}.lastName`} placeholder="gift.shippingAdressInfo.lastName" autoComplete="family-name" />
        <TextRow
          model={`${FORM}.firstName`}
          placeholder="gift.shippingAdressInfo.firstName"
          autoComplete="given-name"
        />
      </Section>
      <Section title="gift.shippingAdressInfo.address">
        <PostalCodeRow actions={actions} />
        <TextRow model={`${FORM}.province`} placeholder="gift.shippingAdressInfo.state" />
        <TextRow model={`${FORM}.city`} placeholder="gift.shippingAdressInfo.city" />
        <TextRow model={`${FORM}.address1`} placeholder="gift.shippingAdressInfo.address1" />
        <TextRow model={`${FORM}.address2`} placeholder="gift.shippingAdressInfo.address2" />
      </Section>
      <Section>
        <TextRow
          model={`${FORM}.phoneNumber`}
          placeholder="gift.shippingAdressInfo.phoneNumber"
          keyboardType="phone-pad"
          autoComplete="tel"
        />
      </Section>
      {NOTES.map((number) => (
        <Note key={number}>{t(`gift.shippingAddressAttention${number}`)}</Note>
      ))}
    </Form>
  );
};
// The form's record outlives the screen, so without this the address typed for one gift would turn
// up in the form for the next.
GiftShippingAddressInput.prepare = ({ actions }) => actions.clearShippingAddress();

/**
 * The postcode field with its search button. The row only hands the postcode to the action; what
 * the search finds reaches the province and city fields through the store.
 */
function PostalCodeRow({ actions }: Pick<ScreenContext, 'actions'>) {
  const s = useStyles();
  // failedZip is the postcode whose search failed, so the message below needs no reset. After a
  // failed search for 12 it shows while the field holds 12, and goes as soon as the user types
  // something else.
  const [zip, failedZip] = useStore(
    ({ giftMessage }) => [giftMessage.shippingAddressFormData.zip, giftMessage.failedZip] as const,
  );
  const [isSearching, setSearching] = useState(false);
  async function search() {
    setSearching(true);
    await actions.getAddressFromZipCode(zip);
    setSearching(false);
  }
  return (
    <>
      <View style={s.zipRow}>
        <View style={s.zip}>
          <TextRow model={`${FORM}.zip`} placeholder="gift.shippingAdressInfo.zip" autoComplete="postal-code" />
        </View>
        <View style={s.search}>
          <Button text="search" type="flat" busy={isSearching} disabled={!zip} onPress={search} />
        </View>
      </View>
      {zip === failedZip && (
        <Text role="alert" style={s.error}>
          {t('label.addressLookupFailed')}
        </Text>
      )}
    </>
  );
}

const useStyles = styles((colors) => ({
  heading: { paddingTop: 20, paddingHorizontal: 16, fontSize: 16, fontWeight: '700', color: colors.primaryText },
  zipRow: { flexDirection: 'row' },
  zip: { flex: 1 },
  search: { minWidth: '30%', justifyContent: 'center', backgroundColor: colors.giftMessage.searchBox },
  error: {
    paddingHorizontal: 16,
    paddingVertical: 8,
    fontSize: 13,
    lineHeight: 18,
    color: colors.errorText,
    backgroundColor: colors.content,
  },
}));
