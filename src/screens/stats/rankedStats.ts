// The stats in which each sport ranks its players. The leaders' page and the leaderboards are made from these tables.
import type { ScoreSetting, StatsLeader, StatsSummary, TeamRecord } from '@/api/records';
import { type TextKey, translateDynamic } from '@/i18n/t';
import { baseballStatLabel, formatSeasonStat, isCount, parseStats, type StatsGroup } from '@/sports/baseballStats';
import { sportFamily } from '@/sports/families';
import { isWomensLacrosse } from '@/sports/sports';
import { isIndividual } from '@/sports/team';

export interface RankedStat {
  /** The server's name. Its leaders are the record's `${name}Leaders`. */
  name: string;
  title: string;
  /** The leaderboard's route name, which is also the key of its title. */
  leaderboard: string;
}
/** The record's list of one stat, the leader first. */
export const leadersOf = (record: Partial<StatsSummary>, stat: string): readonly StatsLeader[] =>
  record[`${stat}Leaders`] ?? [];

export function formatLeader(stat: string, { count, total, rate }: StatsLeader) {
  if (!isCount(stat)) return formatSeasonStat(stat, rate);
  return total > 0 ? `${Math.round(rate)} %` : String(count);
}
/** Stands in place of the leader's figure when nobody has one. */
export const emptyFigure = (stat: string) => (isCount(stat) && !isSuccessRate(stat) ? '0' : '-');

export interface LeaderGroup {
  title: TextKey;
  /** The ad above it. */
  banner?: 'statsTopBanner' | 'statsSectionBanner';
  /** Its rates rank only players with enough appearances or innings. */
  hasThresholds?: boolean;
  stats: readonly RankedStat[];
}

const LEADERS = 'Leaders';

/** Server names whose texts are not simply under their plural. */
const textKeys: Record<string, string> = { draw: 'lacrosseDraws', gameMvp: 'gameMvp' };

const isSuccessRate = (name: string) => /(SuccessRate|Percentage)$/.test(name);

function toPlural(name: string) {
  if (isSuccessRate(name)) return name;
  if (name.endsWith('y')) return `${name.slice(0, -1)}ies`;
  return name.endsWith('ss') ? `${name}es` : `${name}s`;
}

function toRankedStat(name: string): RankedStat {
  const key = textKeys[name] ?? toPlural(name);
  return { name, title: translateDynamic(key, name), leaderboard: `${key}Leaderboard` };
}
const rankedStats = (names: string) => names.split(' ').map(toRankedStat);

const baseballStats = (group: StatsGroup, stats: string): RankedStat[] =>
  parseStats(stats).map(({ stat, field }) => ({
    name: field,
    title: translateDynamic(`baseballBattingLongStats${stat}`, baseballStatLabel(group, stat)),
    leaderboard: `${field}Leaderboard`,
  }));

const rankings = {
  other: 'attendance post comment',
  football: 'goal assist card gameMvp attendance',
  futsal: 'goal assist card gameMvp attendance',
  womensLacrosse:
    'goal assist shotSuccessRate draw groundBall intercept interceptSuccessRate clear clearSuccessRate foul save savingPercentage gameMvp attendance',
  mensLacrosse:
    'goal assist shotSuccessRate faceOff groundBall clear clearSuccessRate foul save savingPercentage gameMvp attendance',
};

const baseballGroups = (): LeaderGroup[] => [
  {
    title: 'battingLeaders',
    banner: 'statsTopBanner',
    hasThresholds: true,
    stats: baseballStats(
      'batting',
      'AVG HR RBI H R 1B:Single 2B:Double 3B:Triple SO BB HBP OBP SLG OPS BARISP SB CS SAC SF',
    ),
  },
  {
    title: 'pitchingLeaders',
    banner: 'statsTopBanner',
    hasThresholds: true,
    stats: baseballStats('pitching', 'ERA W L SV IP BF #P H:HA R:RA ER BB:BBA K HBP:HB WHIP WP BAA HR:HRA'),
  },
  {
    title: 'fieldingLeaders',
    banner: 'statsSectionBanner',
    stats: baseballStats('fielding', 'FPCT E PB CS:CSC CS%'),
  },
  { title: 'others', banner: 'statsSectionBanner', stats: rankedStats('gameMvp attendance') },
];

/** The record's lists, in its order: first those named after the score setting's methods and criteria. */
function generalGroups(team: Partial<TeamRecord>, record: object, setting: Partial<ScoreSetting>): LeaderGroup[] {
  const { scoreMethods, statsCriteria } = setting;
  const countedNames = [...(scoreMethods ?? []), ...(statsCriteria ?? [])].map(({ name }) => name);
  const isCounted = ({ name }: RankedStat) => countedNames.some((counted) => name.startsWith(counted));
  const isOfGoalie = ({ name }: RankedStat) => name.startsWith('save');
  const hasMvp = sportFamily(team).hasPlayerStats && !isIndividual(team);

  const lists = Object.keys(record).filter((field) => field.endsWith(LEADERS));
  const stats = lists.map((field) => toRankedStat(field.slice(0, -LEADERS.length)));
  const ofField = stats.filter((stat) => isCounted(stat) && !isOfGoalie(stat));
  const others = stats.filter((stat) => !isCounted(stat) && (hasMvp || stat.name !== 'gameMvp')).reverse();
  if (!scoreMethods?.some(({ goalie }) => goalie)) return [{ title: 'leaderboard', banner: 'statsTopBanner', stats: [...ofField, ...others] }];
  return [
    { title: 'fieldLeaderboard', banner: 'statsTopBanner', stats: ofField },
    { title: 'goalieLeaderboard', stats: stats.filter((stat) => isCounted(stat) && isOfGoalie(stat)) },
    { title: 'othersLeaderboard', stats: others },
  ];
}

/** `record` is the period's, from which general sports take their stats. */
export function leaderGroups(
  team: Partial<TeamRecord>,
  record: object,
  setting: Partial<ScoreSetting>,
): readonly LeaderGroup[] {
  const { name } = sportFamily(team);
  if (name === 'baseball') return baseballGroups();
  if (name === 'goal' || name === 'net' || name === 'combat') return generalGroups(team, record, setting);
  const key = name !== 'lacrosse' ? name : isWomensLacrosse(team.sportId ?? 0) ? 'womensLacrosse' : 'mensLacrosse';
  return [{ title: 'leaderboard', banner: 'statsTopBanner', stats: rankedStats(rankings[key]) }];
}
