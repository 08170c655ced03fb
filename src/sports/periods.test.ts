/*
 * Checks which periods the picker offers for each kind of sport, and what a bout is called in
 * Japanese. The loaded language is shared between tests, so English is loaded again after each
 * one; the period labels expected here are English.
 */
import type { GameSettings, ScoreSetting } from '@/api/records';
import { loadTranslations } from '@/i18n/t';
import { combatSportPosition, getPeriodChoices } from './periods';

const setting = (periodName: string, periodNum: number | string) => ({ periodName, periodNum }) as ScoreSetting;
const team = (playerNum: number, extraPeriod = false): GameSettings => ({
  competition: 'team',
  teamCompetition: 'matchup',
  playerNum,
  extraPeriod,
});
afterEach(() => loadTranslations('en'));

test.each([
  [
    "women's lacrosse before 2019",
    { sportId: 4, gameStartsAt: '2018-12-31T10:00:00' },
    'First Half',
    'Extra Time 5',
    7,
  ],
  ["women's lacrosse without a date", { sportId: 4 }, '1Q', 'Extra Time 5', 9],
  ["men's lacrosse before 2019", { sportId: 5, gameStartsAt: '2018-12-31T10:00:00' }, '1Q', 'Extra Time 5', 9],
  ['football', { sportId: 3 }, 'First Half', 'Second Half Extra Time', 4],
  ['softball', { sportId: 10000 }, 'First Half', 'Second Half Extra Time', 4],
  ['a sport in two periods', { sportId: 40 }, '1P', 'Extra Time 5', 7],
  ['a combat sport', { sportId: 3000 }, '1', 'Extra Period', 6],
])('the periods of %s', (_, game, first, last, count) => {
  // Each row gets the same setting and team. The count of 2 gives 2 + 5 extra times = 7 choices,
  // and five players with a deciding bout give 6.
  const { choices } = getPeriodChoices(game, setting('period', '2'), team(5, true));
  expect([choices[0]?.[1], choices.at(-1)?.[1], choices.length, choices.at(-1)?.[0]]).toEqual([
    first,
    last,
    count,
    count,
  ]);
});

test('the bouts of a team have their names in Japanese', async () => {
  await loadTranslations('ja-JP');
  const names = (players: number) =>
    Array.from({ length: players }, (_, i) => combatSportPosition(i + 1, team(players))).join(' ');
  // The middle is tested first: floor(2 / 2) + 1 = 2, so the last of two is 中堅, not 大将.
  expect(names(2)).toBe('先鋒 中堅');
  expect(names(6)).toBe('先鋒 次鋒 四将 中堅 副将 大将');
  expect(names(9)).toBe('先鋒 次鋒 七将 六将 中堅 四将 三将 副将 大将');
  // Names count down to the last bout: 99 - 3 + 1 = 97.
  expect(combatSportPosition(3, team(99))).toBe('九十七将');
  expect(combatSportPosition(80, team(99))).toBe('二十将');
  expect(combatSportPosition(90, team(99))).toBe('十将');
  expect(combatSportPosition(6, team(5))).toBe('代表戦');
});
