import { Text } from 'react-native';
import { Labelled, Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { openPage } from '@/platform/openPage';
import { styles } from '@/theme/theme';

/** An address that opens the mail app. */
export function EmailRow({ address }: { address: string }) {
  const s = useStyles();
  return (
    <Row role="link" onPress={() => void openPage(`mailto:${address}`)}>
      <Labelled text={t('email')}>
        <Text maxFontSizeMultiplier={1.4} style={s.address}>
          {address}
        </Text>
      </Labelled>
    </Row>
  );
}

const useStyles = styles((colors) => ({
  address: {
    flexShrink: 100, // a long address breaks, and not its label
    marginLeft: 'auto',
    textAlign: 'right',
    fontSize: 16,
    lineHeight: 22,
    color: colors.textLink,
  },
}));
