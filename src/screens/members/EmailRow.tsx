import { LinkedText } from '@/components/LinkedText';
import { Label, Row } from '@/components/Row';
import { t } from '@/i18n/t';

/** An address that opens the mail app. */
export const EmailRow = ({ address }: { address: string }) => (
  <Row>
    <Label text={t('email')} />
    <LinkedText style={{ flex: 1, textAlign: 'right' }}>{address}</LinkedText>
  </Row>
);
