// A member's stats for the latest season, each season, and in total.
import type { MemberSeasonStats, TeamMemberRecord } from '../../src/api/records/index.ts';
import { getInningsPerGame } from '../baseball/game.ts';
import { orNotFound } from '../kit/httpError.ts';
import type { RequestContext } from '../kit/router.ts';
import { getGameResult } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import { findMember } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getBaseballRates, type Stats } from './gameStats.ts';
import { isGeneralSport, toStatColumns } from './playerStats.ts';
import { countAttendances, getSeasons, getStatsByMember, inSeason } from './summary.ts';

type Member = Row<'members'>;
type Event = Row<'events'>;

const baseballColumns =
  'PA AB H 1B 2B 3B HR RBI R BB SO HBP SB CS SAC SF BF #P HA RA ER BBA K HB WP HRA E PB CSC'.split(' ');

function getPeriodStats(context: RequestContext, member: Member, isInPeriod: (event: Event) => boolean) {
  const { store, teamId } = context;
  const pastEvents = store
    .where('events', { teamId })
    .filter((event) => Date.parse(event.endsAt) < Date.now() && isInPeriod(event));
  const games = pastEvents.filter((event) => event.eventType === 'game' && getGameResult(store, event));
  const stats: Stats = getStatsByMember(context, games).get(member.id) ?? {};
  return {
    attendances: countAttendances(context, pastEvents, member.id),
    gameMvps: stats.gameMvp ?? 0,
    stats,
  };
}

function toStatsRecord(
  context: RequestContext,
  member: Member,
  isInPeriod: (event: Event) => boolean,
): MemberSeasonStats {
  const { store, teamId } = context;
  const { stats, ...common } = getPeriodStats(context, member, isInPeriod);
  const family = getSportFamily(orNotFound(store.get('teams', teamId)).sportId);
  if (family === 'baseball') {
    const rates = getBaseballRates(stats, getInningsPerGame(store, teamId));
    return { ...common, ...Object.fromEntries(baseballColumns.map((name) => [name, stats[name] ?? 0])), ...rates };
  }
  if (family === 'football' || family === 'lacrosse')
    return { ...common, goals: stats.goal ?? 0, assists: stats.assist ?? 0 };
  const { userId } = member;
  const countAuthored = (table: 'posts' | 'comments') => (userId ? store.where(table, { teamId, userId }).length : 0);
  return { ...common, posts: countAuthored('posts'), comments: countAuthored('comments') };
}

export function getMemberStats(context: RequestContext, member: Member): Partial<TeamMemberRecord> {
  const seasons = getSeasons(context);
  const [latest] = seasons;
  return {
    ...(latest && { stats: { ...toStatsRecord(context, member, inSeason(latest)), season: { name: latest.name } } }),
    careerStats: seasons.map((season) => ({ ...toStatsRecord(context, member, inSeason(season)), name: season.name })),
    totalStats: toStatsRecord(context, member, () => true),
  };
}

function getGeneralStats(context: RequestContext, member: Member) {
  const { sportId } = orNotFound(context.store.get('teams', context.teamId));
  const statsForPeriod = (isInPeriod: (event: Event) => boolean, season?: Row<'seasons'>) => {
    const { stats: totals, attendances, gameMvps } = getPeriodStats(context, member, isInPeriod);
    const { stats, goalieStats } = toStatColumns(isGeneralSport(sportId) ? sportId : 1, totals, !!totals.saveAttempted);
    return { seasonId: season?.id ?? 0, seasonName: season?.name ?? '', attendances, gameMvps, stats, goalieStats };
  };
  const careerStats = getSeasons(context).map((season) => statsForPeriod(inSeason(season), season));
  return { latestSeasonStats: careerStats[0] ?? null, careerStats, totalStats: statsForPeriod(() => true) };
}

export const memberStatsResolvers = {
  getTeamMemberGeneralStats: ({ teamMemberId }: { teamMemberId: string }, context: RequestContext) =>
    getGeneralStats(
      context,
      orNotFound(context.store.find('members', { teamId: context.teamId, id: Number(teamMemberId) })),
    ),
  getTeamMemberGeneralStatsByUserId: ({ userId }: { userId: number }, context: RequestContext) =>
    getGeneralStats(context, orNotFound(findMember(context, userId))),
};
