// The team's stats for a season, a tournament or all time: totals and leaderboards.
import type { StatsLeader, StatsSummary } from '../../src/api/records/index.ts';
import { getInningsPerGame } from '../baseball/game.ts';
import { orNotFound } from '../kit/httpError.ts';
import { nullString } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import { percent, sum } from '../scores/pairs.ts';
import { getGameResult, getOutcome } from '../scores/scoreboard.ts';
import { getScoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { getMemberName, getMemberPicture, getMembersAndGuests } from '../teams/memberQueries.ts';
import { getSportFamily, type SportFamily } from '../teams/sports.ts';
import { getBaseballRates, getGameStats, type Stats, sumStats } from './gameStats.ts';

type Event = Row<'events'>;
type TeamContext = Pick<RequestContext, 'store' | 'teamId'>;

export const countAttendances = ({ store }: TeamContext, events: Event[], teamMemberId: number) =>
  events.filter(({ id }) => store.find('attendances', { teamMemberId, eventId: id })?.going).length;

/** Sums each member's stats over these games. */
export function getStatsByMember({ store }: TeamContext, events: Event[]): Map<number, Stats> {
  const all = new Map<number, Stats[]>();
  for (const event of events)
    for (const [id, stats] of getGameStats(store, event)) all.set(id, [...(all.get(id) ?? []), stats]);
  return new Map([...all].map(([id, list]) => [id, sumStats(list)]));
}

interface Standing {
  count: number;
  /** The sample size of a rate, such as attempts or plate appearances. */
  total?: number;
  rate?: number;
}
const MAX_LEADERS = 10;

/** Skips members without a standing and, unless `lowestFirst`, those with a value of 0. */
function rankLeaders(
  context: TeamContext,
  getValue: (member: Row<'members'>) => Standing | undefined,
  lowestFirst = false,
): StatsLeader[] {
  const { store } = context;
  const value = ({ count, rate }: Standing) => rate ?? count;
  const ranked = getMembersAndGuests(context)
    .map((member) => ({ member, standing: getValue(member) }))
    .filter(
      (row): row is { member: Row<'members'>; standing: Standing } =>
        !!row.standing && (lowestFirst || value(row.standing) > 0),
    )
    .sort((a, b) => (lowestFirst ? 1 : -1) * (value(a.standing) - value(b.standing)))
    .slice(0, MAX_LEADERS);
  return ranked.map(({ member, standing: { count, total = 0, rate = 0 } }) => ({
    rank: ranked.findIndex(({ standing }) => value(standing) === (rate || count)) + 1,
    userId: member.userId,
    teamMemberId: member.id,
    userName: getMemberName(store, member),
    userProfileImage: nullString(getMemberPicture(store, member)),
    count,
    total,
    rate,
  }));
}

type Period = { games: Event[]; events: Event[]; sportId: number; statsByMember: Map<number, Stats> };
/** Keyed by the reply's field name without its "Leaders" suffix. */
type Leaderboards = Record<string, StatsLeader[]>;

function getLeaderboards(context: TeamContext, { games, statsByMember, sportId }: Period): Leaderboards {
  const family = getSportFamily(sportId);
  const stat = (id: number, name: string) => statsByMember.get(id)?.[name] ?? 0;
  const countBoards = (...names: string[]) =>
    Object.fromEntries(names.map((name) => [name, rankLeaders(context, ({ id }) => ({ count: stat(id, name) }))]));
  const rateBoard = (part: string, whole: string) =>
    rankLeaders(context, ({ id }) => {
      const total = stat(id, whole);
      return total ? { count: stat(id, part), total, rate: percent([stat(id, part), total]) } : undefined;
    });

  if (family === 'football') return countBoards('goal', 'assist', 'card');
  if (family === 'lacrosse') {
    const women = sportId === 4;
    return {
      ...countBoards('goal', 'assist'),
      shotSuccessRate: rateBoard('goal', 'shot'),
      ...(women ? countBoards('draw') : countBoards('faceOff')),
      ...countBoards('groundBall'),
      ...(women && { ...countBoards('intercept'), interceptSuccessRate: rateBoard('intercept', 'interceptAttempted') }),
      ...countBoards('clear'),
      clearSuccessRate: rateBoard('clear', 'clearAttempted'),
      ...countBoards('foul', 'save'),
      savingPercentage: rateBoard('save', 'saveAttempted'),
    };
  }
  if (family === 'baseball') return getBaseballLeaderboards(context, games, statsByMember);
  const { scoreMethods, statsCriteria } = getScoreSetting(sportId);
  return {
    ...Object.assign(
      {},
      ...scoreMethods.map(({ name, success }) =>
        success
          ? {
              [name]: rankLeaders(context, ({ id }) => ({ count: stat(id, `${name}Made`) })),
              [`${name}SuccessRate`]: rateBoard(`${name}Made`, `${name}Attempted`),
            }
          : countBoards(name),
      ),
    ),
    ...(scoreMethods.some(({ assist }) => assist) && countBoards('assist')),
    ...Object.assign(
      {},
      ...statsCriteria.map(({ name, failure }) => ({
        ...countBoards(name),
        ...(failure && { [`${name}SuccessRate`]: rateBoard(name, `${name}Attempted`) }),
      })),
    ),
  };
}

const battingStatNames = 'HR RBI H Single Double Triple R BB SO HBP SB CS SAC SF'.split(' ');
const pitchingStatNames = 'BF #P HA RA ER BBA K HB W L SV WP HRA'.split(' ');
const columnByStatName: Record<string, string> = { Single: '1B', Double: '2B', Triple: '3B' };

/**
 * Averages rank only members with the team's minimum of plate appearances or innings per game. In these lists `userId`
 * holds the team member id.
 */
function getBaseballLeaderboards(
  context: TeamContext,
  games: Event[],
  statsByMember: Map<number, Stats>,
): Leaderboards {
  const settings = context.store.find('baseballSettings', { teamId: context.teamId });
  const rates = new Map(
    [...statsByMember].map(([id, stats]) => [
      id,
      getBaseballRates(stats, getInningsPerGame(context.store, context.teamId)),
    ]),
  );
  const stat = (id: number, name: string) => statsByMember.get(id)?.[name] ?? 0;
  const countBoard = (name: string) =>
    rankLeaders(context, ({ id }) => ({ count: stat(id, columnByStatName[name] ?? name) }));
  const rateBoard = (name: string, totalStat: string, minimum: number, lowestFirst = false) =>
    rankLeaders(
      context,
      ({ id }) => {
        const total = stat(id, totalStat);
        return total && total >= minimum
          ? { count: stat(id, 'H'), total, rate: rates.get(id)?.[name] ?? 0 }
          : undefined;
      },
      lowestFirst,
    );
  const minAppearances = (settings?.minPlateAppearance ?? 0) * games.length;
  const minOuts = (settings?.minInningsPitched ?? 0) * 3 * games.length;
  const boards: Leaderboards = {
    AVG: rateBoard('AVG', 'PA', minAppearances),
    ...Object.fromEntries(battingStatNames.map((name) => [name, countBoard(name)])),
    ...Object.fromEntries(['OBP', 'SLG', 'OPS', 'BARISP'].map((name) => [name, rateBoard(name, 'PA', minAppearances)])),
    SBPCT: rateBoard('SBPCT', 'SB', 1),
    IP: rateBoard('IP', 'outs', 1),
    ...Object.fromEntries(pitchingStatNames.map((name) => [name, countBoard(name)])),
    ...Object.fromEntries(['ERA', 'WHIP', 'BAA'].map((name) => [name, rateBoard(name, 'outs', minOuts, true)])),
    FPCT: rateBoard('FPCT', 'TC', 1),
    ...Object.fromEntries(['E', 'PB', 'CSC'].map((name) => [name, countBoard(name)])),
    'CS%': rateBoard('CS%', 'SBATT', 1),
  };
  return Object.fromEntries(
    Object.entries(boards).map(([name, rows]) => [name, rows.map((row) => ({ ...row, userId: row.teamMemberId }))]),
  );
}

function getTeamTotals({ store, teamId }: TeamContext, { games, statsByMember, sportId }: Period): Stats {
  const results = games.map((event) => getGameResult(store, event)!);
  const count = (expected: string) => results.filter((result) => getOutcome(result) === expected).length;
  const [scored, conceded] = [sum(results, ({ us }) => us), sum(results, ({ opponent }) => opponent)];
  const record = { Wins: count('win'), Draws: count('draw'), Losses: count('loss') };
  const teamStats = sumStats([...statsByMember.values()]);
  const family: SportFamily = getSportFamily(sportId);
  if (family === 'football') {
    const goals = games.flatMap(({ id }) => store.where('goals', { eventId: id }));
    const ownPenaltyGoals = goals.filter(({ penaltyKick, opponentGoal }) => penaltyKick && !opponentGoal);
    return { ...record, GoalsFor: scored, GoalsAgainst: conceded, GoalsByPK: ownPenaltyGoals.length };
  }
  if (family === 'lacrosse') {
    const percentage = (part: string, whole: string) => percent([teamStats[part] ?? 0, teamStats[whole] ?? 0]);
    const rows = (table: 'draws' | 'faceOffs') => games.flatMap(({ id }) => store.where(table, { eventId: id }));
    const winPercentage = (table: 'draws' | 'faceOffs') =>
      percent([rows(table).filter((row) => row.won).length, rows(table).length]);
    const ownPercentage = (table: 'groundBalls' | 'fouls' | 'possessions') => {
      const entries = games.flatMap(({ id }) => store.where(table, { eventId: id }));
      return percent([entries.filter(({ opponentId }) => !opponentId).length, entries.length]);
    };
    return {
      ...record,
      GoalsFor: scored,
      GoalsAgainst: conceded,
      ShootingPercentage: percentage('goal', 'shot'),
      ...(sportId === 4
        ? {
            DrawPercentage: winPercentage('draws'),
            PossessionPercentage: ownPercentage('possessions'),
            InterceptPercentage: percentage('intercept', 'interceptAttempted'),
          }
        : { FaceOffPercentage: winPercentage('faceOffs') }),
      GroundBallPercentage: ownPercentage('groundBalls'),
      ClearPercentage: percentage('clear', 'clearAttempted'),
      FoulPercentage: ownPercentage('fouls'),
      SavingPercentage: percentage('save', 'saveAttempted'),
    };
  }
  if (family === 'baseball') {
    const rates = getBaseballRates(teamStats, getInningsPerGame(store, teamId));
    const countNames = 'AB H R RBI 1B 2B 3B HR SO BB HBP SB CS SAC SF HA RA ER BBA K HRA E PB CSC'.split(' ');
    const rateNames = 'AVG OBP SLG OPS ERA WHIP BAA FPCT'.split(' ');
    return {
      ...record,
      ...Object.fromEntries(countNames.map((name) => [name, teamStats[name] ?? 0])),
      ...Object.fromEntries(rateNames.map((name) => [name, rates[name] ?? 0])),
      CSPCT: rates['CS%'] ?? 0,
    };
  }
  return { ...record, PointsFor: scored, PointsAgainst: conceded };
}

function toStatsSummary(
  context: TeamContext,
  isInPeriod: (event: Event) => boolean,
  periodFields: Partial<StatsSummary> = {},
): StatsSummary {
  const { store, teamId } = context;
  const { sportId } = orNotFound(store.get('teams', teamId));
  const events = store
    .where('events', { teamId })
    .filter((event) => Date.parse(event.endsAt) < Date.now() && isInPeriod(event));
  const games = events.filter((event) => event.eventType === 'game' && getGameResult(store, event));
  const attendance = rankLeaders(context, ({ id }) => {
    const count = countAttendances(context, events, id);
    return events.length ? { count, total: events.length, rate: percent([count, events.length]) } : undefined;
  });
  const buildSummary = (totals: Stats, boards: Leaderboards): StatsSummary => ({
    sportId,
    ...periodFields,
    ...Object.fromEntries(Object.entries(totals).map(([name, value]) => [`total${name}`, value])),
    ...Object.fromEntries(Object.entries(boards).map(([name, rows]) => [`${name}Leaders`, rows])),
  });
  if (getSportFamily(sportId) === 'other') {
    const posts = store.where('posts', { teamId });
    const comments = store.where('comments', { teamId });
    const authorBoard = (rows: { userId: number }[]) =>
      rankLeaders(context, ({ userId }) => ({
        count: userId ? rows.filter((row) => row.userId === userId).length : 0,
      }));
    const totals = { Events: events.length, Posts: posts.length, Comments: comments.length };
    return buildSummary(totals, { attendance, post: authorBoard(posts), comment: authorBoard(comments) });
  }
  const period = { games, events, sportId, statsByMember: getStatsByMember(context, games) };
  const gameMvp = rankLeaders(context, ({ id }) => ({ count: period.statsByMember.get(id)?.gameMvp ?? 0 }));
  return buildSummary(getTeamTotals(context, period), { ...getLeaderboards(context, period), attendance, gameMvp });
}

/** An event with a `seasonId` belongs to that season; any other belongs to a season by its start date. */
export const inSeason =
  ({ id, startsAt, endsAt }: Row<'seasons'>) =>
  (event: Event) =>
    event.seasonId ? event.seasonId === id : event.startsAt >= startsAt && event.startsAt <= endsAt;
export const getSeasons = ({ store, teamId }: TeamContext) =>
  store.where('seasons', { teamId }).sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1));

export function statsRoutes({ route }: Router) {
  route('GET', 'teams/:teamId/stats', (call) =>
    getSeasons(call).map((season) =>
      toStatsSummary(call, inSeason(season), { seasonId: season.id, seasonName: season.name }),
    ),
  );
  route('GET', 'teams/:teamId/statsByTournaments', (call) =>
    call.store
      .where('tournaments', { teamId: call.teamId })
      .map(({ id, name }) =>
        toStatsSummary(call, ({ tournamentId }) => tournamentId === id, { tournamentId: id, tournamentName: name }),
      ),
  );
  route('GET', 'teams/:teamId/totalStats', (call) => toStatsSummary(call, () => true));
}
