/*
 * Checks the text that a single figure becomes and the titles that the table gives its columns.
 * Figures go through loadStats first, so they are formatted from loaded rows. Each test starts in
 * English, because the language is put back after every one.
 */
import { screen } from '@testing-library/react-native';
import { loadTranslations } from '@/i18n/t';
import { loadStats, type StatsType } from '@/store/scores/boxScoreRows';
import { renderComponent } from '../../../../test/renderComponent';
import { StatsTable } from './StatsTable';
import { formatStatOf } from './statKinds';

afterEach(() => loadTranslations('en'));

const player = { playerId: 1, playerName: 'Kim', battingOrder: 1, positions: [6, 1], teamId: { Valid: true } };
/**
 * IP and INN start at 0 and are overridden when the figures name them, since figures are spread
 * last.
 */
const load = (type: StatsType, figures: object) =>
  loadStats({ [type]: [{ IP: 0, INN: 0, ...player, ...figures }] })[type];

test.each<[StatsType, string, unknown, string]>([
  ['batting', 'AVG', 0.3333, '.333'],
  ['batting', 'BA/RISP', 1, '1.000'],
  ['batting', 'OPS', undefined, ''],
  ['batting', 'AB', '07', '07'], // as typed
  ['pitching', 'IP', 7, '7.0'],
  ['pitching', 'IP', 6.2, '6.2'],
  ['pitching', 'ERA', 0, '0.00'],
  ['pitching', 'WHIP', 1.0588, '1.06'],
  ['pitching', 'BAA', 0.25, '.250'],
  ['fielding', 'INN', 5.1, '5.1'],
  ['fielding', 'CS%', 0, '.000'],
  ['fielding', 'CS%', null, ''],
])('%s: %s of %s is shown as "%s"', (type, stat, value, text) => {
  expect(formatStatOf(load(type, { [stat]: value })[0]!, stat)).toBe(text);
});

test.each([
  ['en', 'TB', 'TB'],
  ['ja', 'ボール', 'ボ\n｜\nル'],
])('the titles of columns in %s', async (language, title, shown) => {
  // The language has to be loaded before rendering. The Japanese long-vowel mark is expected as an
  // upright bar, one character to a line.
  await loadTranslations(language);
  await renderComponent(<StatsTable type="pitching" isCatching={false} rows={load('pitching', { TB: 25 })} />);
  expect(await screen.findByLabelText(title)).toHaveTextContent(shown);
  expect(screen.getByLabelText(`${title}: 25`)).toBeOnTheScreen();
});
