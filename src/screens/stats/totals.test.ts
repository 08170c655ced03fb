/*
 * Checks the texts that `totalsSections` makes of raw totals, by sport and by position: sections
 * in order, then figures in order. Reordering either one breaks these tests even if the values
 * stay right.
 */
import { totalsSections } from './totals';

/**
 * Flattens each section to its values, the band before the rows, and drops titles and labels.
 */
const valuesOf = (sportId: number, record: object) =>
  totalsSections({ sportId }, record).map(({ band, rows }) => [...(band ?? []), ...(rows ?? [])].map((it) => it.value));

test.each([
  [{ totalWins: 3, totalDraws: 1, totalLosses: 1 }, '.750'],
  [{ totalWins: 2, totalDraws: 0, totalLosses: 0 }, '1.000'],
  [{ totalWins: 0, totalDraws: 1, totalLosses: 0 }, '.000'],
])('baseball: the win rate of %j is %s', (record, rate) => {
  // Section 0 holds wins, draws and losses, so index 3 is the win rate added after them.
  expect(valuesOf(6, record)[0]![3]).toBe(rate);
});

test('baseball: rates have three decimals, ERA two, and a rate without attempts is a dash', () => {
  // The results section is skipped. The average comes in as a percentage: 33.3 becomes ".333".
  const [, batting, pitching] = valuesOf(6, {
    totalAVG: 33.3,
    totalH: 4,
    totalR: 0,
    totalHA: 0,
    totalRA: 0,
    totalERA: 3,
  });
  expect([batting, pitching]).toEqual([
    ['.333', '4', '0'],
    ['3.00', '0', '0'],
  ]);
  expect(valuesOf(6, {})[1]![0]).toBe('-');
});

test('lacrosse: percentages are rounded', () => {
  // Shots, face-offs and ground balls: 66.5 rounds up, 0 stays a figure, and the absent third is a
  // dash.
  expect(valuesOf(5, { totalShootingPercentage: 66.5, totalFaceOffPercentage: 0 })[2]!.slice(0, 3)).toEqual([
    '67 %',
    '0 %',
    '-',
  ]);
});
