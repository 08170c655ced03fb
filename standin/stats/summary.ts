// The team's stats of each season and tournament, and of all time.
import type { StatsLeader, StatsSummary } from '../../src/api/records/index.ts';
import { orNotFound } from '../kit/httpError.ts';
import type { Router } from '../kit/router.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getLeaders, rankAttendances, rankMembers } from './leaders.ts';
import { countOwn, getActivity, getPeriodStats, getSeasons, type Period, type TeamContext } from './periods.ts';
import { getTotals } from './totals.ts';

/**
 * Each summary comes from one period: its events and games are gathered once and then feed both
 * the totals and the leaderboards. Teams whose sport has scores get totals and leaders of the
 * sport, the others get events, posts and comments. The routes differ only in the periods they
 * pass: each season, each tournament, or none.
 */
function getSummary(context: TeamContext, period: Period): StatsSummary {
  const { store, teamId } = context;
  const { season, tournament } = period;
  const { sportId } = orNotFound(store.get('teams', teamId));
  const stats = getPeriodStats(context, period);
  // Field names are composed here: Events becomes totalEvents, and attendance becomes
  // attendanceLeaders. The season or tournament is named only if the period has one.
  const toSummary = (totals: object, leaders: Record<string, StatsLeader[]>): StatsSummary => ({
    sportId,
    ...(season && { seasonId: season.id, seasonName: season.name }),
    ...(tournament && { tournamentId: tournament.id, tournamentName: tournament.name }),
    ...Object.fromEntries(Object.entries(totals).map(([name, value]) => [`total${name}`, value])),
    ...Object.fromEntries(Object.entries(leaders).map(([name, rows]) => [`${name}Leaders`, rows])),
  });
  if (getSportFamily(sportId) !== 'other')
    return toSummary(getTotals(context, sportId, stats), getLeaders(context, sportId, stats));

  // Posts and comments are matched by user id, attendances by member id.
  const { posts, comments } = getActivity(context, period);
  return toSummary(
    { Events: stats.events.length, Posts: posts.length, Comments: comments.length },
    {
      attendance: rankAttendances(context, stats),
      post: rankMembers(context, ({ userId }) => ({ count: countOwn(posts, userId) })),
      comment: rankMembers(context, ({ userId }) => ({ count: countOwn(comments, userId) })),
    },
  );
}

export function statsRoutes({ route }: Router) {
  // The newest season comes first, and a team without seasons gets an empty list.
  route('GET', 'teams/:teamId/stats', (call) => getSeasons(call).map((season) => getSummary(call, { season })));
  route('GET', 'teams/:teamId/statsByTournaments', (call) =>
    call.store.where('tournaments', { teamId: call.teamId }).map((tournament) => getSummary(call, { tournament })),
  );
  route('GET', 'teams/:teamId/totalStats', (call) => getSummary(call, {}));
}
