// A member's statistics: the latest season, every season, and all together.
import type { MemberSeasonStats, TeamMemberRecord } from '../../src/api/records/index.ts';
import { found } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import { resultOf } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import { memberOf } from '../teams/people.ts';
import { familyOf } from '../teams/sports.ts';
import { baseballRates, type Figures } from './figures.ts';
import { gameStats, isGeneral } from './playerStats.ts';
import { attended, inSeason, memberFigures, seasonsOf } from './summary.ts';

type Member = Row<'members'>;
type Event = Row<'events'>;

const shown = 'PA AB H 1B 2B 3B HR RBI R BB SO HBP SB CS SAC SF BF #P HA RA ER BBA K HB WP HRA E PB CSC'.split(' ');

function periodOf(asking: Asking, member: Member, wanted: (event: Event) => boolean) {
  const { store, teamId } = asking;
  const past = store
    .where('events', { teamId })
    .filter((event) => Date.parse(event.endsAt) < Date.now() && wanted(event));
  const games = past.filter((event) => event.eventType === 'game' && resultOf(store, event));
  const figures: Figures = memberFigures(asking, games).get(member.id) ?? {};
  return { attendances: attended(asking, past, member.id), gameMvps: figures.gameMvp ?? 0, figures };
}

function record(asking: Asking, member: Member, wanted: (event: Event) => boolean): MemberSeasonStats {
  const { store, teamId } = asking;
  const { figures, ...common } = periodOf(asking, member, wanted);
  const family = familyOf(found(store.get('teams', teamId)).sportId);
  if (family === 'baseball') {
    const rates = baseballRates(figures, store.find('baseballSettings', { teamId })?.inningsPerGame || 9);
    return { ...common, ...Object.fromEntries(shown.map((name) => [name, figures[name] ?? 0])), ...rates };
  }
  if (family === 'football' || family === 'lacrosse')
    return { ...common, goals: figures.goal ?? 0, assists: figures.assist ?? 0 };
  const { userId } = member;
  const written = (table: 'posts' | 'comments') => (userId ? store.where(table, { teamId, userId }).length : 0);
  return { ...common, posts: written('posts'), comments: written('comments') };
}

export function seasonStats(asking: Asking, member: Member): Partial<TeamMemberRecord> {
  const seasons = seasonsOf(asking);
  const [latest] = seasons;
  return {
    ...(latest && { stats: { ...record(asking, member, inSeason(latest)), season: { name: latest.name } } }),
    careerStats: seasons.map((season) => ({ ...record(asking, member, inSeason(season)), name: season.name })),
    totalStats: record(asking, member, () => true),
  };
}

function generalStats(asking: Asking, member: Member) {
  const { sportId } = found(asking.store.get('teams', asking.teamId));
  const of = (wanted: (event: Event) => boolean, season?: Row<'seasons'>) => {
    const { figures, attendances, gameMvps } = periodOf(asking, member, wanted);
    const { stats, goalieStats } = gameStats(isGeneral(sportId) ? sportId : 1, figures, !!figures.saveAttempted);
    return { seasonId: season?.id ?? 0, seasonName: season?.name ?? '', attendances, gameMvps, stats, goalieStats };
  };
  const careerStats = seasonsOf(asking).map((season) => of(inSeason(season), season));
  return { latestSeasonStats: careerStats[0] ?? null, careerStats, totalStats: of(() => true) };
}

export const memberStatsFields = {
  getTeamMemberGeneralStats: ({ teamMemberId }: { teamMemberId: string }, asking: Asking) =>
    generalStats(asking, found(asking.store.find('members', { teamId: asking.teamId, id: Number(teamMemberId) }))),
  getTeamMemberGeneralStatsByUserId: ({ userId }: { userId: number }, asking: Asking) =>
    generalStats(asking, found(memberOf(asking, userId))),
};
