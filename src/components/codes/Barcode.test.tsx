/*
 * Renders the component, turns its drawn rectangles into a row of pixels and lets zxing readers
 * decode that row, so the bars and the margins are checked together. Values that can't be encoded
 * must appear as text, with no rectangle drawn.
 */
import { render, screen } from '@testing-library/react-native';
import { BitArray, CodaBarReader, Code128Reader } from '@zxing/library';
import { Barcode } from './Barcode';

/**
 * Makes a module a whole number of pixels at both tested widths: 2.5 × 20 = 50 and 1.65 × 20 = 33.
 */
const PIXELS_PER_POINT = 20;

/** One row of pixels across the drawing, margins included. */
function scanLine() {
  const drawn = (type: string) => screen.container.queryAll((node) => node.type === type).map(({ props }) => props);
  const row = new BitArray(Math.round(drawn('RNSVGSvgView')[0]!.vbWidth * PIXELS_PER_POINT));
  for (const { x, width } of drawn('RNSVGRect'))
    row.setRange(Math.round(x * PIXELS_PER_POINT), Math.round((x + width) * PIXELS_PER_POINT));
  return row;
}

test.each([
  ['CODE128', 2.5, '2900481275036614', Code128Reader],
  ['CODE128', 2.5, 'Kv-290048127', Code128Reader],
  ['codabar', 1.65, 'A8029157462091853A', CodaBarReader],
] as const)('a scanner reads the drawn %s at width %s as %s', async (format, width, value, Reader) => {
  await render(<Barcode format={format} width={width} value={value} />);
  expect(new Reader().decodeRow(0, scanLine(), new Map()).getText()).toBe(value);
});

test.each([
  ['codabar', '12X34'],
  ['CODE128', '１２３４'],
] as const)('what %s can’t hold is shown as text', async (format, value) => {
  await render(<Barcode format={format} value={value} />);
  expect(screen.getByText(value)).toBeOnTheScreen();
  expect(screen.container.queryAll(({ type }) => type === 'RNSVGRect')).toEqual([]);
});
