/*
 * Checks the tables of ranked stats against the records of many sports, then the grouping, the
 * written figures and the choice of member id on small made-up values. The first test signs in to
 * a team of each sport and compares the rows with the lists that its record has. The others call
 * the functions of `rankedStats` directly and need no store.
 */
import type { StatsLeader, StatsSummary } from '@/api/records';
import { translateDynamic } from '@/i18n/t';
import { signedIn } from '../../../test/signedIn';
import { formatLeader, getMemberId, type RankedStat, rankedGroups } from './rankedStats';

const { store } = globalThis.standIn;

/** The lists of a sport's record that have no row. */
const withoutRow: Record<number, string> = {
  6: 'SBPCT',
  10000: 'SBPCT',
  2000: 'gameMvp',
  2025: 'gameMvp',
  3000: 'gameMvp',
  3003: 'gameMvp',
};

test.each([1, 2, 3, 4, 5, 6, 10000, 14, 28, 32, 34, 35, 42, 46, 1000, 2000, 2025, 3000, 3003])(
  'sport %i: every list of its record has a row, and a leaderboard with a title',
  async (sportId) => {
    // The sport has to be set before signing in, as the team and its stats are read from the state
    // that follows.
    store.update('teams', store.rows('teams')[0]!, { sportId });
    const { getState, actions } = await signedIn();
    await actions.fetchScoreSettingIfNeeded();
    const { currentTeam, scoreSetting, stats } = getState();
    const record = stats.data[0]!;
    const rows = rankedGroups(currentTeam, record, scoreSetting.data).flatMap((group) => group.rows);
    // Takes the name out of each list's field: `goalLeaders` gives `goal`, and a field that
    // doesn't end in `Leaders` gives nothing.
    const lists = Object.keys(record).flatMap((field) => /^(.+)Leaders$/.exec(field)?.[1] ?? []);
    // Both sides are sorted, as only the set of stats matters here, not the order. The list named
    // in `withoutRow` is left out, so the test also fails if that one gets a row.
    expect(rows.map(({ id }) => id).sort()).toEqual(lists.filter((list) => list !== withoutRow[sportId]).sort());
    // A stat without a text falls back to its raw name, such as `goal`, so a small first letter
    // gives it away.
    const isWithoutText = ({ title, leaderboard }: RankedStat) =>
      /^[a-z]/.test(title) || !translateDynamic(leaderboard);
    expect(rows.filter(isWithoutText)).toEqual([]);
  },
);

describe('general sports', () => {
  // The order matters: groups follow the record's fields, except that the others are reversed.
  // That is why attendance, listed before the MVP, is expected after it.
  const lists = ['goal', 'goalAssist', 'shot', 'save', 'savePercentage', 'attendance', 'gameMvp'];
  const record: Partial<StatsSummary> = {};
  // Empty lists are enough, because the grouping looks only at the names of the fields.
  for (const list of lists) record[`${list}Leaders`] = [];
  const method = (name: string, goalie = false) => ({ name, goalie });
  // Assists belong here because `goalAssist` starts with the method's name, `goal`.
  const ofField = 'Goals, Assists, Shots';

  test.each([
    [
      'goalies have a group of their own',
      { sportId: 10 },
      [method('goal'), method('save', true)],
      [`Field Leaders: ${ofField}`, 'Goalie Leaders: Saves, Save %', 'Others: MVP, Attendances'],
    ],
    [
      'individual sports have no MVP',
      { sportId: 10, sportType: 'individual' as const },
      [method('goal')],
      [`Leaderboard: ${ofField}, Attendances, Save %, Saves`],
    ],
  ])('%s', (_, team, scoreMethods, expected) => {
    // `shot` comes from the criteria rather than the methods, so both sources are covered. In the
    // second case no method is named `save`, which puts both save stats among the others.
    const setting = { scoreMethods, statsCriteria: [{ name: 'shot' }] } as never;
    const groups = rankedGroups(team, record, setting);
    expect(groups.map(({ title, rows }) => `${title}: ${rows.map((row) => row.title).join(', ')}`)).toEqual(expected);
  });
});

/**
 * A total of 0 makes a counted stat show its count. A case that sets a total above 0 gets the rate
 * instead: 41.5 becomes `42 %`.
 */
const leader = (fields: Partial<StatsLeader>) => ({ count: 0, total: 0, rate: 0, ...fields }) as StatsLeader;

test.each([
  ['goal', { count: 7 }, '7'],
  ['clearSuccessRate', { count: 5, total: 12, rate: 41.5 }, '42 %'],
  ['AVG', { total: 12, rate: 33.3333 }, '.333'],
  ['CS%', { total: 3, rate: 100 }, '1.000'],
  ['ERA', { rate: 2.5 }, '2.50'],
  ['IP', { rate: 7 }, '7.0'],
])('%s of %j is shown as %s', (stat, fields, text) => {
  expect(formatLeader(stat, leader(fields))).toBe(text);
});

test('baseball’s own lists name the member in another field', () => {
  // The two ids differ, so each result tells which field was read. Only baseball's `HR` gives the
  // user's id, 1.
  const row = leader({ userId: 1, teamMemberId: 2 });
  const softball = { sportId: 10000 };
  expect([
    getMemberId(row, 'HR', softball),
    getMemberId(row, 'attendance', softball),
    getMemberId(row, 'goal', { sportId: 3 }),
  ]).toEqual([1, 2, 2]);
});
