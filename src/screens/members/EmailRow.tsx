import { Text } from 'react-native';
import { Label, Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { openPage } from '@/platform/openPage';
import { styles } from '@/theme/theme';

/** An address that opens the mail app. */
export function EmailRow({ address }: { address: string }) {
  const s = useStyles();
  return (
    <Row role="link" onPress={() => void openPage(`mailto:${address}`)}>
      <Label text={t('email')} />
      <Text style={s.address}>{address}</Text>
    </Row>
  );
}

const useStyles = styles((colors) => ({
  address: { flex: 1, fontSize: 16, lineHeight: 22, textAlign: 'right', color: colors.textLink },
}));
