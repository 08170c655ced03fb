/*
 * Checks the career tables that `tablesOf` builds, once for baseball and once for the sports whose
 * columns come from the data. A helper turns each table into lines of text, so an expectation
 * reads like the table on the screen and covers the order of columns and rows as well as the
 * values.
 */
import type { MemberSeasonStats } from '@/api/records';
import { configureStore } from '@/store';
import { teamMemberSlice } from '@/store/slices';
import { tablesOf } from './tables';

/** Each table as lines: its tab, the columns, then the rows. */
function career(team: object, slices: object) {
  // Starts from the store's initial state, so a test names only the slices that it needs. `slices`
  // is spread last and replaces whole slices.
  const state = { ...configureStore().getState(), currentTeam: { id: 1, ...team }, ...slices };
  return tablesOf(state, true).map(({ tab, columns, rows }) => [
    tab,
    columns.map(({ title }) => title).join(' '),
    ...rows.map(({ season, values }) => `${season}: ${values.join(' ')}`),
  ]);
}

test('baseball: a rate with nothing to divide by is a dash, and the totals stand last', () => {
  const store = configureStore();
  // Rates come in as percentages and are shown as fractions: 96.2 becomes .962 and 100 becomes
  // 1.000. The column titled CS takes its figure from `CSC`.
  const caught: MemberSeasonStats = { FPCT: 96.2, E: 1, PB: 0, CSC: 2, 'CS%': 100 };
  const careerStats = [
    { name: '2026', ...caught },
    { name: '2025', E: 0, PB: 0, CSC: 0 },
  ];
  // The data goes through the real reducer because `tablesOf` reads `careerStatsDataSource`, which
  // this payload doesn't contain. The store's state then holds it, with the totals as the last
  // row.
  store.dispatch(teamMemberSlice.LOAD_SUCCESS({ data: { id: 5, careerStats, totalStats: caught } } as never));
  const { teamMember } = store.getState();
  expect(career({ sportId: 6 }, { teamMember })[2]).toEqual([
    'Fielding',
    'FPCT E PB CS CS%',
    '2026: .962 1 0 2 1.000',
    '2025: - 0 0 0 -',
    'All Time: .962 1 0 2 1.000',
  ]);
});

test('general sports: every season’s figures stand in the column of their stat', () => {
  const stat = (name: string, value: number | null, valueType = 'Count') => ({ name, value, valueType });
  const season = (seasonName: string, stats: object[], goalieStats?: object[]) => ({
    ...{ seasonName, gameMvps: 1, attendances: 9, stats, goalieStats },
  });
  // The second season lists its stats in the opposite order and has no value for the rate. The
  // figures must still stand under the first season's columns, with a dash for the null.
  const careerStats = [
    season('2026', [stat('goal', 4), stat('goalSuccessRate', 45, 'Percentage')]),
    season('2025', [stat('goalSuccessRate', null, 'Percentage'), stat('goal', 0)]),
  ];
  // No `totalStats` is given, so no totals row is expected in these tables.
  const tables = (seasons: object[], sportType = 'team') =>
    career({ sportId: 10, sportType }, { teamMemberGeneralStats: { data: { careerStats: seasons } } });

  expect(tables(careerStats)).toEqual([[undefined, 'GOAL GL% MVP ATD', '2026: 4 45% 1 9', '2025: 0 - 1 9']]);
  // In an individual sport the MVP column is left out and the attendances stay.
  expect(tables(careerStats, 'individual')[0]![1]).toBe('GOAL GL% ATD');

  // One season with a goalie figure is enough to split everything into three tables. `saveFailure`
  // is marked `onlyEdit` and must not become a column, and the seasons without goalie figures show
  // a dash.
  const asGoalie = season('2024', [], [stat('save', 8), { ...stat('saveFailure', 2), onlyEdit: true }]);
  expect(tables([...careerStats, asGoalie]).slice(1)).toEqual([
    ['Goalie', 'SV', '2026: -', '2025: -', '2024: 8'],
    ['Others', 'MVP ATD', '2026: 1 9', '2025: 1 9', '2024: 1 9'],
  ]);
});
