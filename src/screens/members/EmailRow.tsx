/*
 * Shows an address as a link row and fits it to the window's width and the user's text size. A
 * long address first has its scaling capped, and if that isn't enough it is broken after the "@".
 */
import { Text, useWindowDimensions } from 'react-native';
import { Labelled, Row, useIsNarrow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { openPage } from '@/platform/openPage';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { textWidth } from '@/utils/text';

/** An address that opens the mail app. */
export function EmailRow({ address }: { address: string }) {
  const s = useStyles();
  const { width, fontScale } = useWindowDimensions();
  const line = useIsNarrow() ? address : `${t('email')}   ${address}`; // where it is narrow, the label stands above
  // Estimates the line's width from the font size of 16, which has to match `fontSize` in the
  // styles. At a window width of 375 the limit is 343: a `textWidth` of 20 gives 320 and fits at
  // scale 1, but 384 at scale 1.2 doesn't.
  const fits = (scale: number) => 16 * textWidth(line) * scale < width - 32;
  return (
    <Row role="link" onPress={() => void openPage(`mailto:${address}`)}>
      <Labelled text={t('email')}>
        <Text maxFontSizeMultiplier={fits(fontScale) ? undefined : maxTextScale.column} style={s.address}>
          {fits(Math.min(fontScale, maxTextScale.column)) ? address : address.replace('@', '@\n')}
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
