// A member's stats for the latest season, each season, and in total.
import type { MemberSeasonStats, TeamMemberRecord } from '../../src/api/records/index.ts';
import { getInningsPerGame } from '../baseball/game.ts';
import { orNotFound } from '../kit/httpError.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { findMemberOrFormer } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getBaseballRates } from './figures.ts';
import type { Stats } from './gameStats.ts';
import { countOwn, getActivity, getPeriodStats, getSeasons, type Period, type TeamContext } from './periods.ts';
import { isGeneralSport, toStatColumns } from './playerStats.ts';

/**
 * Builds a member's record for each season, newest first, and once more for an empty period, which
 * means all time. Both kinds of reply read their numbers through getMemberPeriod: getMemberStats
 * gives flat totals whose fields depend on the sport family, while the resolvers give the display
 * columns of toStatColumns. Nothing is stored; each call derives the numbers from the period's
 * stats.
 */
type Member = Row<'members'>;

/**
 * Plain counts that are copied under their own names. Innings and averages aren't listed, as they
 * come from getBaseballRates.
 */
const baseballCounts = 'PA AB H 1B 2B 3B HR RBI R BB SO HBP SB CS SAC SF BF #P HA RA ER BBA K HB WP HRA E PB CSC'.split(
  ' ',
);

/**
 * A member without a counted game gets an empty record, so that the callers read zeros. MVP awards
 * are part of the game stats, attendances are counted apart from them.
 */
function getMemberPeriod(context: TeamContext, { id }: Member, period: Period) {
  const { statsByPlayer, attendances } = getPeriodStats(context, period);
  const stats: Stats = statsByPlayer.get(id) ?? {};
  return { stats, common: { attendances: attendances.get(id) ?? 0, gameMvps: stats.gameMvp ?? 0 } };
}

function toStatsRecord(context: TeamContext, member: Member, period: Period): MemberSeasonStats {
  const { store, teamId } = context;
  const { stats, common } = getMemberPeriod(context, member, period);
  const family = getSportFamily(orNotFound(store.get('teams', teamId)).sportId);
  if (family === 'baseball') {
    const rates = Object.entries(getBaseballRates(stats, getInningsPerGame(store, teamId)));
    // The counts are filled up with 0, but an average with nothing to divide by stays undefined:
    // without at-bats H is 0 and AVG has no value.
    return {
      ...common,
      ...Object.fromEntries(baseballCounts.map((name) => [name, stats[name] ?? 0])),
      ...Object.fromEntries(rates.map(([name, figure]) => [name, figure?.rate])),
    };
  }
  if (family === 'football' || family === 'lacrosse')
    return { ...common, goals: stats.goal ?? 0, assists: stats.assist ?? 0 };
  // The families not handled above are described by activity here, even those with scores; their
  // scores are in the general stats below.
  const { posts, comments } = getActivity(context, period);
  return { ...common, posts: countOwn(posts, member.userId), comments: countOwn(comments, member.userId) };
}

/**
 * Relies on getSeasons putting the newest season first. Without seasons `stats` is absent and
 * careerStats is empty. The total is counted for all time and isn't the sum of the seasons, so it
 * includes games that belong to none.
 */
export function getMemberStats(context: RequestContext, member: Member): Partial<TeamMemberRecord> {
  const seasons = getSeasons(context);
  const [latest] = seasons;
  const getRecord = (period: Period) => toStatsRecord(context, member, period);
  return {
    ...(latest && { stats: { ...getRecord({ season: latest }), season: { name: latest.name } } }),
    careerStats: seasons.map((season) => ({ ...getRecord({ season }), name: season.name })),
    totalStats: getRecord({}),
  };
}

function getGeneralStats(context: RequestContext, member: Member) {
  const { sportId } = orNotFound(context.store.get('teams', context.teamId));
  const getRecord = (period: Period) => {
    const { stats: totals, common } = getMemberPeriod(context, member, period);
    // Sports that aren't general are shown with the columns of sport 1. The goalie columns appear
    // only if the period has at least one attempted save.
    const { stats, goalieStats } = toStatColumns(isGeneralSport(sportId) ? sportId : 1, totals, !!totals.saveAttempted);
    return { seasonId: period.season?.id ?? 0, seasonName: period.season?.name ?? '', ...common, stats, goalieStats };
  };
  // The latest season is the first career record, or null without seasons. The total goes through
  // the same function and therefore carries season id 0 and an empty name.
  const careerStats = getSeasons(context).map((season) => getRecord({ season }));
  return { latestSeasonStats: careerStats[0] ?? null, careerStats, totalStats: getRecord({}) };
}

export const memberStatsResolvers = {
  getTeamMemberGeneralStats: ({ teamMemberId }: { teamMemberId: string }, context: RequestContext) =>
    getGeneralStats(
      context,
      orNotFound(context.store.find('members', { teamId: context.teamId, id: Number(teamMemberId) })),
    ),
  getTeamMemberGeneralStatsByUserId: ({ userId }: { userId: number }, context: RequestContext) =>
    getGeneralStats(context, orNotFound(findMemberOrFormer(context, userId))),
};
