/*
 * Checks the short texts shown for periods, durations, dates, stats and bouts, and how a bout is
 * decided. Each row of the table names a language, the expected text and a function that builds
 * the label. The test loads the language first and only then calls the function, and English is
 * restored afterwards.
 */
import type { GameSettings } from '@/api/records';
import { loadTranslations } from '@/i18n/t';
import { combatSportPosition, formatGeneralPriodWithInfiniteET, formatPeriod, periodStr } from './periods';
import {
  combatSportMatchupResult,
  combatSportScoreText,
  formatDuration,
  formatScoreDate,
  generalSportsScoreTitle,
  generalSportsStatsTitle,
} from './scoreHelpers';

const [KENDO, NAGINATA, JUDO, KARATE] = [3000, 3001, 3002, 3003];
const each = <T>(values: T[], label: (value: T) => string) => values.map(label).join('|');
const position = (bout: number, playerNum: number, teamCompetition: GameSettings['teamCompetition'] = 'matchup') =>
  combatSportPosition(bout, { competition: 'team', teamCompetition, playerNum, extraPeriod: true });
/**
 * Each mark is worth 1 point, since outside karate the text depends on the method's name alone.
 */
const marks = (...names: string[]) => names.map((scoreMethodName) => ({ scoreMethodName, point: 1 }));
const points = (...values: number[]) => values.map((point) => ({ scoreMethodName: 'ippon', point }));
afterEach(() => loadTranslations('en'));

// Halves and quarters ignore the count they are given: with 9, period 7 is still 7 - 2 = ET5.
// Durations drop whole hours, so 3725 seconds reads 02'05", and 59.9 is cut to 59. In the bouts, 1
// against 2 points is a loss despite two entries worth nothing, while at 1 to 1 a single such
// entry wins.
test.each<[language: string, expected: string, label: () => string]>([
  ['en', 'FT|1H|2H|ET1|ET5', () => each([0, 1, 2, 3, 7], (period) => periodStr(period, 'half', 9))],
  ['en', 'FT|4Q|ET1', () => each([0, 4, 5], (period) => periodStr(period, 'quarter', 6))],
  ['en', 'FT|9I|ET1', () => each([0, 9, 10], (period) => periodStr(period, 'inning', 9))],
  ['en', 'Extra Time 1', () => formatGeneralPriodWithInfiniteET(10, 'inning', 9, false)],
  ['en', '1H|2H|ET1|ET2|', () => each([0, 1, 2, 3, 4], formatPeriod)],
  ['en', `00'59"|02'05"|00'00"|02'05"`, () => each([59.9, 125, 3600, 3725], formatDuration)],
  ['en', '2024/05/03 (Fri)|', () => each([{ gameStartsAt: '2024-05-03T23:30:00' }, {}], formatScoreDate)],
  ['en', 'Single|Save|Men|', () => each(['single', 'save', 'men', 'unheardOf'], generalSportsScoreTitle)],
  ['en', 'Saves|Shots On Target', () => each(['save', 'saveAttempted'], generalSportsStatsTitle)],
  ['en', '1|5|Extra Period', () => each([1, 5, 6], (bout) => position(bout, 5))],
  ['en', 'Individual|Individual', () => `${position(2, 1)}|${position(1, 0)}`],
  [
    'ja-JP',
    '3|6|1|1',
    () =>
      [position(3, 5, 'tournament'), position(6, 5, 'tournament'), position(1, 102), combatSportPosition()].join('|'),
  ],
  ['en', 'M K', () => combatSportScoreText(KENDO, marks('men', 'kote'))],
  ['ja-JP', 'メ ス 反 他', () => combatSportScoreText(NAGINATA, marks('men', 'sune', 'hansoku', 'ippon'))],
  ['en', 'Ippon Ippon', () => combatSportScoreText(JUDO, points(10, 10))],
  ['en', '3|0', () => each([points(2, 1), []], (side) => combatSportScoreText(KARATE, side))],
  ['en', 'loss', () => combatSportMatchupResult(points(1, 0, 0), points(2))],
  ['en', 'win', () => combatSportMatchupResult(points(1, 0), points(1))],
  ['en', 'draw', () => combatSportMatchupResult(points(0), points(0))],
])('in %s a label reads %s', async (language, expected, label) => {
  // Labels are translated when they are built, so this must finish before the row's function runs.
  await loadTranslations(language);
  expect(label()).toBe(expected);
});
