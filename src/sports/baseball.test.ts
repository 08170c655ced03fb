/*
 * Checks the texts for baseball scores: rates, ordinals, innings and positions. The expected texts
 * are English except where a test loads Japanese.
 */
import { loadTranslations } from '@/i18n/t';
import { enOrdinalNumberSuffix, formatDecimal3Stats, inningLabel, positionsLabel } from './baseball';

// The loaded language is shared by the tests, so the one that loads Japanese would change the
// texts of those after it.
afterEach(() => loadTranslations('en'));

// Rounding comes before the zero is cut: 0.9996 becomes "1.000" and keeps its 1. Exact halves go
// up, so 0.3125 gives ".313".
test.each([
  [0, '.000'],
  [0.3333, '.333'],
  [0.3125, '.313'],
  [0.0625, '.063'],
  [0.9996, '1.000'],
  [1, '1.000'],
  [2.5, '2.500'],
  [12.5, '12.500'],
  [null, ''],
  [undefined, ''],
])('a rate of %s is shown as "%s"', (rate, text) => {
  expect(formatDecimal3Stats(rate)).toBe(text);
});

test('ordinal suffixes', () => {
  // Includes 111 to 113, because the exception for teens goes by the last two digits.
  const numbers = [0, 1, 2, 3, 4, 10, 11, 12, 13, 20, 21, 22, 23, 101, 111, 112, 113];
  expect(numbers.map((number) => `${number}${enOrdinalNumberSuffix(number)}`).join(' ')).toBe(
    '0th 1st 2nd 3rd 4th 10th 11th 12th 13th 20th 21st 22nd 23rd 101st 111th 112th 113th',
  );
});

test('halves of innings', async () => {
  expect([inningLabel(1, true), inningLabel(11, false)]).toEqual(['TOP 1ST', 'BOT 11TH']);
  await loadTranslations('ja-JP');
  expect([inningLabel(3, true), inningLabel(10, false)]).toEqual(['3回表', '10回裏']);
});

test('held positions', () => {
  expect(positionsLabel([6, 1], false)).toBe('SS-P');
  // Position 0 has an empty label, so only the dash is left of it.
  expect(positionsLabel([0, 6], false)).toBe('-SS');
  expect(positionsLabel([], false)).toBe('');
  expect([positionsLabel([10], false), positionsLabel([10], true)]).toEqual(['DH', 'DP']);
});
