/*
 * Checks that the card's QR code still decodes with the logo drawn over it, and that unusual input
 * degrades to readable text. The svg components are mocked as plain element names, so the rendered
 * tree can be turned into markup recursively and handed to a QR reader. The result must equal the
 * address the card was given.
 */
import { render, screen } from '@testing-library/react-native';
import { readQRCode } from '../../../../e2e/readQRCode';
import { FenwixQRCard } from './FenwixQRCard';

jest.mock('react-native-svg', () => ({
  __esModule: true,
  default: 'svg',
  Circle: 'circle',
  G: 'g',
  Path: 'path',
  Rect: 'rect',
  Text: 'Text',
}));

type Drawn = { type: string; props: object; children: (Drawn | string)[] | null };

/** The drawn shapes as SVG markup, without the texts. */
function toMarkup(node: Drawn | string): string {
  if (typeof node === 'string' || node.type === 'Text') return '';
  const attributes = Object.entries(node.props).map(([name, value]) => `${name}="${value}"`);
  return `<${node.type} xmlns="http://www.w3.org/2000/svg" ${attributes.join(' ')}>${(node.children ?? []).map(toMarkup).join('')}</${node.type}>`;
}

test.each([
  'https://f.example/1',
  'https://www.fenwix.example/whatis',
  'https://www.fenwix.example/teams/1234567',
  'https://www.fenwix.example/teams/0f8fad5b-d9cb-469f-a165-70867728950e?origin=kolvane-app',
])('the card can be scanned in spite of its logo: %s', async (url) => {
  await render(<FenwixQRCard teamName="Comets" url={url} />);
  expect(await readQRCode(toMarkup(screen.toJSON() as Drawn), 560)).toBe(url);
});

test('an address that no code can hold is shown as text, and a long name is cut', async () => {
  const url = `https://f.example/${'x'.repeat(2000)}`;
  // Forty square characters measure 400 at the minimum size of 10, over the 244 available. Cutting
  // stops at 23 of them plus the ellipsis: (23 + 0.64) × 10 = 236.4.
  await render(<FenwixQRCard teamName={'港'.repeat(40)} url={url} />);
  expect(screen.getByText(url)).toBeOnTheScreen();
  expect(screen.getByText(/^港{20,24}…$/)).toBeOnTheScreen();
});
