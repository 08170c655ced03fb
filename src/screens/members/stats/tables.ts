// A member's statistics as tables. The columns depend on the sport.
import type { MemberSeasonStats } from '@/api/records';
import type { DataColumn } from '@/components/lists/DataTable';
import { type TextKey, t } from '@/i18n/t';
import { baseballStatColumn, formatSeasonStat, parseStats, type StatsGroup } from '@/sports/baseballStats';
import { sportFamily } from '@/sports/families';
import { formatStat, toStatColumn } from '@/sports/statColumns';
import { isIndividual } from '@/sports/team';
import type { RootState } from '@/store/kit/types';

/**
 * `values` of each row has one text for each column, in the same order. Whoever draws the table
 * relies on that position, as the rows carry no field names.
 */
export interface MemberStatsTable {
  /** The tab that it is under, such as batting or pitching. */
  tab?: string;
  columns: readonly DataColumn[];
  /** A row for each season, then the totals. */
  rows: readonly { season: string; values: readonly string[] }[];
}

type MemberStatsState = Pick<RootState, 'currentTeam' | 'teamMember' | 'teamMemberGeneralStats'>;

/** The loaded member's tables, for the latest season or the career. */
export function tablesOf(state: MemberStatsState, isCareer: boolean): MemberStatsTable[] {
  // The order of the checks matters: a family with `hasPlayerStats` reads another slice
  // altogether, so it is handled before `teamMember` is looked at. The remaining families differ
  // only in their fields, with posts, comments and attendances as the last resort.
  const family = sportFamily(state.currentTeam);
  if (family.hasPlayerStats) return general(state, isCareer, isIndividual(state.currentTeam));
  const { data, careerStatsDataSource } = state.teamMember;
  // The latest season keeps its name in a nested `season` object, while career entries have it
  // directly. Lifting it here lets `tableOf` treat both alike.
  const latest = data.stats ? [{ ...data.stats, name: data.stats.season?.name }] : [];
  const seasons = isCareer ? careerStatsDataSource : latest;
  if (!seasons.length) return [];
  if (family.hasInnings) return baseball.map((part) => tableOf(seasons, part));
  if (family.countsGoalsOfMembers) return [tableOf(seasons, { fields: teamGame })];
  return [tableOf(seasons, { fields: activity })];
}

/**
 * Pairs the property to read from a season with the column that shows it. `season` and `name` are
 * excluded because they label the row and aren't figures.
 */
type Field = readonly [field: Exclude<keyof MemberSeasonStats, 'season' | 'name'>, column: DataColumn];
interface TableDefinition {
  tab?: TextKey;
  /** A function, so that the texts are translated at render time. */
  fields: () => readonly Field[];
}

/**
 * Columns and values are mapped from the same `fields` array, which keeps them in step. `fields()`
 * is called once for each table, so its texts are in the language of that moment.
 */
function tableOf(seasons: readonly MemberSeasonStats[], part: TableDefinition): MemberStatsTable {
  const fields = part.fields();
  return {
    tab: part.tab && t(part.tab),
    columns: fields.map(([, column]) => column),
    rows: seasons.map((season) => ({
      season: season.name ?? '',
      values: fields.map(([field]) => formatSeasonStat(field, season[field])),
    })),
  };
}

const activity = (): Field[] => [
  ['posts', { title: t('POSTS'), name: t('posts') }],
  ['comments', { title: t('COMMENTS'), name: t('comments') }],
  ['attendances', { title: t('ATTENDANCES'), name: t('attendances') }],
];

/**
 * Shared by the team games, which append these two after goals and assists, and by baseball, where
 * they make up the last tab.
 */
const appearances = (): Field[] => [
  ['gameMvps', toStatColumn('mvp')],
  ['attendances', toStatColumn('attendances')],
];
const teamGame = (): Field[] => [
  ['goals', toStatColumn('goal')],
  ['assists', toStatColumn('assist')],
  ...appearances(),
];

/**
 * The list is a compact notation: a plain entry such as `E` is both title and field, while
 * `CS:CSC` shows the figure of `CSC` under the title CS. The outer call only remembers the group
 * and the list; parsing waits until `tableOf` calls the inner function.
 */
const baseballFields = (group: StatsGroup, list: string) => (): Field[] =>
  parseStats(list).map(({ stat, field }) => [field as Field[0], baseballStatColumn(group, stat)]);
const baseball: readonly TableDefinition[] = [
  {
    tab: 'battingResult',
    fields: baseballFields('batting', 'AB H AVG RBI R 1B 2B 3B HR SO BB HBP OBP SLG OPS BARISP SB CS SAC SF PA'),
  },
  {
    tab: 'pitchingResult',
    fields: baseballFields('pitching', 'ERA IP BF #P H:HA R:RA ER BB:BBA K HBP:HB WHIP WP BAA HR:HRA'),
  },
  { tab: 'fieldingResult', fields: baseballFields('fielding', 'FPCT E PB CS:CSC CS%') },
  { tab: 'othersTab', fields: appearances },
];

type Season = NonNullable<RootState['teamMemberGeneralStats']['data']['latestSeasonStats']>;
/**
 * Only name and value are required, so that MVPs and attendances, which are plain numbers of the
 * season, can be treated like the stats from the server.
 */
type Figure = Pick<Season['stats'][number], 'name' | 'value'> & Partial<Season['stats'][number]>;

/** The columns of these sports are whatever figures the seasons have. */
function general(
  { teamMemberGeneralStats: { data } }: MemberStatsState,
  isCareer: boolean,
  isAlone: boolean,
): MemberStatsTable[] {
  const { latestSeasonStats: latest, careerStats = [], totalStats: total } = data;
  // The totals become one more season with a translated name, so the code below needs no special
  // case for them. Without seasons they are left out, and the career counts as empty.
  const career =
    careerStats.length && total ? [...careerStats, { ...total, seasonName: t('totalStats') }] : careerStats;
  // `latest` may be missing, and filtering it out turns that into an empty list, for which no
  // tables are returned.
  const seasons = (isCareer ? career : [latest]).filter((season) => !!season);
  if (!seasons.length) return [];

  const field = ({ stats }: Season): Figure[] => stats;
  // Figures marked `onlyEdit` are dropped here, so they neither appear as a column nor cause a
  // goalie tab.
  const goalie = ({ goalieStats }: Season): Figure[] => (goalieStats ?? []).filter(({ onlyEdit }) => !onlyEdit);
  // The MVPs must stay first, because individual sports cut them off by position at the end of
  // `general`.
  const others = ({ gameMvps, attendances: times }: Season): Figure[] => [
    { name: 'mvp', value: gameMvps },
    { name: 'attendances', value: times },
  ];
  const table = (figuresOf: (season: Season) => readonly Figure[], tab?: TextKey): MemberStatsTable => {
    // Collects every name that occurs in any season, in the order of first appearance. Seasons
    // with goal and rate, then rate and goal, give the columns goal, rate. Values are then looked
    // up by name, and a season that lacks one gets the dash of `formatStat`.
    const names = new Set(seasons.flatMap(figuresOf).map(({ name }) => name));
    return {
      tab: tab && t(tab),
      columns: [...names].map(toStatColumn),
      rows: seasons.map((season) => ({
        season: season.seasonName,
        values: [...names].map((name) => formatStat(figuresOf(season).find((figure) => figure.name === name))),
      })),
    };
  };
  // A single season with a goalie figure splits all seasons into three tabs. MVPs and attendances
  // then have a tab of their own and aren't repeated beside the field figures.
  if (seasons.some((season) => goalie(season).length))
    return [table(field, 'fieldTab'), table(goalie, 'goalieTab'), table(others, 'othersTab')];
  // For a team all figures stand in one table without a tab. `slice(1)` removes the MVPs for an
  // individual sport: GOAL GL% MVP ATD becomes GOAL GL% ATD.
  return [table((season) => [...field(season), ...others(season).slice(isAlone ? 1 : 0)])];
}
