// The stats in which each sport ranks its players, and how their figures are written. The leaders' page and the
// leaderboards are made from these tables.

import type { ScoreSetting, StatsLeader, StatsSummary, TeamRecord } from '@/api/records';
import { t, translateDynamic } from '@/i18n/t';
import { baseballStatLabel, formatSeasonStat, isCount, parseStats, type StatsGroup } from '@/sports/baseballStats';
import { sportFamily } from '@/sports/families';
import { isWomensLacrosse } from '@/sports/sports';
import { isIndividual } from '@/sports/team';

export interface RankedStat {
  /** The server's name. Its leaders are the record's `${id}Leaders`. */
  id: string;
  title: string;
  /** The text key of the leaderboard's title. */
  leaderboard: string;
}
export interface RankedGroup {
  title: string;
  rows: readonly RankedStat[];
  /** The ad above it. */
  banner?: 'statsTopBanner' | 'statsSectionBanner';
  /** Its rates rank only players with enough appearances or innings. */
  hasThresholds?: boolean;
}

const lists = {
  other: 'attendance post comment',
  football: 'goal assist card gameMvp attendance',
  futsal: 'goal assist card gameMvp attendance',
  womensLacrosse:
    'goal assist shotSuccessRate draw groundBall intercept interceptSuccessRate clear clearSuccessRate foul save savingPercentage gameMvp attendance',
  mensLacrosse:
    'goal assist shotSuccessRate faceOff groundBall clear clearSuccessRate foul save savingPercentage gameMvp attendance',
};

const baseballGroups = (): RankedGroup[] => [
  {
    title: t('battingLeaders'),
    rows: baseballStats(
      'batting',
      'AVG HR RBI H R 1B:Single 2B:Double 3B:Triple SO BB HBP OBP SLG OPS BARISP SB CS SAC SF',
    ),
    banner: 'statsTopBanner',
    hasThresholds: true,
  },
  {
    title: t('pitchingLeaders'),
    rows: baseballStats('pitching', 'ERA W L SV IP BF #P H:HA R:RA ER BB:BBA K HBP:HB WHIP WP BAA HR:HRA'),
    banner: 'statsTopBanner',
    hasThresholds: true,
  },
  {
    title: t('fieldingLeaders'),
    rows: baseballStats('fielding', 'FPCT E PB CS:CSC CS%'),
    banner: 'statsSectionBanner',
  },
  { title: t('others'), rows: ['gameMvp', 'attendance'].map(toRankedStat), banner: 'statsSectionBanner' },
];

/** `record` is the period's, from which general sports take their stats. */
export function rankedGroups(
  team: Partial<TeamRecord>,
  record: Partial<StatsSummary>,
  setting: Partial<ScoreSetting>,
): readonly RankedGroup[] {
  const { name } = sportFamily(team);
  if (name === 'baseball') return baseballGroups();
  if (name === 'goal' || name === 'net' || name === 'combat') return generalGroups(team, record, setting);
  const key = name !== 'lacrosse' ? name : isWomensLacrosse(team.sportId ?? 0) ? 'womensLacrosse' : 'mensLacrosse';
  return [{ title: t('leaderboard'), rows: lists[key].split(' ').map(toRankedStat), banner: 'statsTopBanner' }];
}

/** The stats of the sport's score setting come first. Each group is in the record's order. */
function generalGroups(
  team: Partial<TeamRecord>,
  record: Partial<StatsSummary>,
  { scoreMethods, statsCriteria }: Partial<ScoreSetting>,
): RankedGroup[] {
  const names = [...(scoreMethods ?? []), ...(statsCriteria ?? [])].map(({ name }) => name);
  const isOfSetting = ({ id }: RankedStat) => names.some((name) => id.startsWith(name));
  const isOfGoalie = ({ id }: RankedStat) => id.startsWith('save');
  const hasMvp = sportFamily(team).hasPlayerStats && !isIndividual(team);

  const stats = Object.keys(record).flatMap((field) => {
    const [, name] = /^(.+)Leaders$/.exec(field) ?? [];
    return name ? [toRankedStat(name)] : [];
  });
  const ofField = stats.filter((stat) => isOfSetting(stat) && !isOfGoalie(stat));
  const ofGoalies = stats.filter((stat) => isOfSetting(stat) && isOfGoalie(stat));
  const others = stats.filter((stat) => !isOfSetting(stat) && (hasMvp || stat.id !== 'gameMvp')).reverse();
  if (!scoreMethods?.some(({ goalie }) => goalie))
    return [{ title: t('leaderboard'), rows: [...ofField, ...others], banner: 'statsTopBanner' }];
  return [
    { title: t('fieldLeaderboard'), rows: ofField, banner: 'statsTopBanner' },
    { title: t('goalieLeaderboard'), rows: ofGoalies },
    { title: t('othersLeaderboard'), rows: others },
  ];
}

/** Names whose texts aren't under their plural. */
const textKeys: Record<string, string> = { draw: 'lacrosseDraws', gameMvp: 'gameMvp' };

function toPlural(name: string) {
  if (/(SuccessRate|Percentage)$/.test(name)) return name;
  if (name.endsWith('y')) return `${name.slice(0, -1)}ies`;
  return name.endsWith('ss') ? `${name}es` : `${name}s`;
}

function toRankedStat(name: string): RankedStat {
  const key = textKeys[name] ?? toPlural(name);
  return { id: name, title: translateDynamic(key, name), leaderboard: `${key}Leaderboard` };
}

function baseballStats(group: StatsGroup, stats: string): RankedStat[] {
  return parseStats(stats).map(({ stat, field }) => ({
    id: field,
    title: translateDynamic(`baseballBattingLongStats${stat}`, baseballStatLabel(group, stat)),
    leaderboard: `${field}Leaderboard`,
  }));
}

/** The players that a stat ranks, the leader first. */
export const getLeaders = (record: StatsSummary | undefined, stat: string): readonly StatsLeader[] =>
  record?.[`${stat}Leaders`] ?? [];

/** Baseball's own stats have the member's id in `userId`. */
export const getMemberId = ({ userId, teamMemberId }: StatsLeader, stat: string, team: Partial<TeamRecord>) =>
  sportFamily(team).hasInnings && !['gameMvp', 'attendance'].includes(stat) ? userId : teamMemberId;

export function formatLeader(stat: string, { count, total, rate }: StatsLeader) {
  if (!isCount(stat)) return formatSeasonStat(stat, rate);
  return total > 0 ? `${Math.round(rate)} %` : String(count);
}
