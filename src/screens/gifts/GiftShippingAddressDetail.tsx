/*
 * Shows the address a gift is shipped to, with a few notes below it. All of it comes from the
 * route's parameter, so nothing is loaded and the store isn't read.
 */
import { Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { Form, Note, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import type { ShippingInfo } from '@/store/gifts/messageRecord';
import { styles } from '@/theme/theme';

/**
 * Each number completes a text key, so 5 stands for gift.shippingAddressAttention5. The address
 * form shows these four among its eight.
 */
const NOTES = [1, 5, 6, 8] as const;

export const GiftShippingAddressDetail: Screen<{ shippingInfo: ShippingInfo }> = ({ route }) => {
  const s = useStyles();
  const { lastName, firstName, zip, province, city, address1, address2, phoneNumber } = route.shippingInfo;
  // The filter drops an empty address2, which would otherwise leave a blank last line. The
  // postcode 2310001 with 神奈川県, 横浜市中区港町 and 1-2 gives two lines: 〒2310001, then the other three
  // separated by spaces.
  const lines = [`〒${zip}`, `${province} ${city} ${address1}`, address2].filter(Boolean);
  return (
    <Form>
      <Section title="gift.shippingAddress">
        <View style={s.card}>
          <Text style={s.name}>{`${lastName} ${firstName}`}</Text>
          <View style={s.line}>
            <Icon name="place" />
            <Text style={s.text}>{lines.join('\n')}</Text>
          </View>
          <View style={s.line}>
            <Icon name="phone" />
            <Text style={s.text}>{phoneNumber}</Text>
          </View>
        </View>
      </Section>
      {NOTES.map((number) => (
        <Note key={number}>{t(`gift.shippingAddressAttention${number}`)}</Note>
      ))}
    </Form>
  );
};

const useStyles = styles((colors) => ({
  card: { gap: 16, padding: 16, backgroundColor: colors.content },
  name: { fontSize: 20, color: colors.primaryText },
  line: { flexDirection: 'row', gap: 12 },
  text: { flex: 1, fontSize: 16, lineHeight: 24, color: colors.primaryText },
}));
