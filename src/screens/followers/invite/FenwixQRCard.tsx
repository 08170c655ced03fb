import { Platform } from 'react-native';
import Svg, { Circle, G, Path, Rect, Text } from 'react-native-svg';
import { QRCode } from '@/components/codes/QRCode';
import { t } from '@/i18n/t';
import type { Invitation } from './inviteChannels';

export const CARD_SIZE = 280;
const NAVY = '#13334C';
const ORANGE = '#F7931E';
const TEXT_WIDTH = 244;
const MIN_NAME_SIZE = 10;
// In a browser the captured drawing doesn't inherit the page's font.
const centred = {
  x: CARD_SIZE / 2,
  textAnchor: 'middle',
  fontFamily: Platform.OS === 'web' ? 'sans-serif' : undefined,
} as const;

/** The card with the QR code of the team's page. It is one drawing, so that browsers can capture it too. */
export function FenwixQRCard({ teamName, url }: Invitation) {
  const name = fitName(teamName);
  return (
    <Svg width={CARD_SIZE} height={CARD_SIZE} viewBox={`0 0 ${CARD_SIZE} ${CARD_SIZE}`}>
      <Rect width={CARD_SIZE} height={CARD_SIZE} fill={NAVY} />
      <Path d="M168 0H280V112A112 112 0 0 1 168 0Z" fill={ORANGE} />
      <Path d="M0 168A112 112 0 0 1 112 280H0Z" fill="#19FFFF" />
      <Rect x={8} y={8} width={264} height={264} fill="#ffffff" />
      <QRCode value={url} x={40} y={22} size={200}>
        <G transform="translate(140 122)">
          <Circle r={29} fill="#ffffff" />
          <Circle r={25} fill={NAVY} />
          <Path d="M0 14C-9 7 -16 1 -16 -5C-16 -14 -5 -16 0 -7C5 -16 16 -14 16 -5C16 1 9 7 0 14Z" fill={ORANGE} />
        </G>
      </QRCode>
      <Text {...centred} y={246} fontSize={name.size} fontWeight="700" fill={ORANGE}>
        {name.text}
      </Text>
      <Text {...centred} y={264} fontSize={12} fill="#9B9DA3">
        {t('inviteFollowerPage.shareQrcode.scanHint')}
      </Text>
    </Svg>
  );
}

/** An estimate in units of the font size: Japanese characters are square, most Latin letters narrower. */
const widthOf = (letters: string[]) =>
  letters.reduce((sum, letter) => sum + (letter > '\u2e7f' || 'MW@%'.includes(letter) ? 1 : 0.64), 0);

/** Text in a drawing doesn't wrap, so a long name is set smaller, and then cut. */
function fitName(name: string) {
  const letters = [...name];
  const size = Math.max(MIN_NAME_SIZE, Math.min(16, Math.floor(TEXT_WIDTH / widthOf(letters))));
  while (widthOf(letters) * size > TEXT_WIDTH) letters.splice(-2, 2, '…');
  return { text: letters.join(''), size };
}
