// The leaderboards of a period, in the order in which the app lists them.
import type { StatsLeader } from '../../src/api/records/index.ts';
import { getInningsPerGame } from '../baseball/game.ts';
import { nullString } from '../kit/nullable.ts';
import { getScoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { getMemberName, getMemberPicture } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { countOf, type Figure, type GetFigure, getBaseballRates, getPoints, hasPoints, shareOf } from './figures.ts';
import type { PeriodStats, TeamContext } from './periods.ts';

/** Keyed by the reply's field name without its "Leaders" suffix. */
type Leaderboards = Record<string, StatsLeader[]>;

/**
 * Leaves out those without a figure, and counts of 0, but not who has left the team since. Equal figures share a rank, as
 * in 1, 2, 2, 4.
 */
export function rankMembers(
  context: TeamContext,
  getFigure: (member: Row<'members'>) => Figure | undefined,
  { lowestFirst = false } = {},
): StatsLeader[] {
  const { store, teamId } = context;
  // Starts from the team's members, not from the stats, so players who are no members can't appear
  // in a list.
  const rows = store.where('members', { teamId }).flatMap((member) => {
    const figure = getFigure(member);
    // A rate is ranked by its percentage or average, a plain count by itself. 0 of 5 shots stays
    // in the list because its total is 5, while a count of 0 without a total drops out.
    return figure && (figure.count || figure.total) ? [{ member, figure, value: figure.rate ?? figure.count }] : [];
  });
  rows.sort((a, b) => (lowestFirst ? a.value - b.value : b.value - a.value));
  // The rank is the position of the first row with the same value, which works only on sorted
  // rows: 9, 7, 7, 4 give 1, 2, 2, 4. Figures are compared as rounded where their rate is rounded,
  // so averages that look equal share a rank.
  return rows.map(({ member, figure: { count, total = 0, rate = 0 }, value }) => ({
    rank: rows.findIndex((row) => row.value === value) + 1,
    userId: member.userId,
    teamMemberId: member.id,
    userName: getMemberName(store, member),
    userProfileImage: nullString(getMemberPicture(store, member)),
    count,
    total,
    rate,
  }));
}

/**
 * Each name serves both as the list's name and as the stat it reads. The order of the arguments
 * becomes the order of the lists.
 */
const counts = (...stats: string[]) => Object.fromEntries(stats.map((stat) => [stat, countOf(stat)]));

/**
 * The spreads keep the lists in display order. Only the women's lists have draws and
 * interceptions; the others have face-offs in place of draws.
 */
const getLacrosseFigures = (isWomens: boolean): Record<string, GetFigure> => ({
  ...counts('goal', 'assist'),
  shotSuccessRate: shareOf('goal', 'shot'),
  ...counts(isWomens ? 'draw' : 'faceOff', 'groundBall'),
  ...(isWomens && { ...counts('intercept'), interceptSuccessRate: shareOf('intercept', 'interceptAttempted') }),
  ...counts('clear'),
  clearSuccessRate: shareOf('clear', 'clearAttempted'),
  ...counts('foul', 'save'),
  savingPercentage: shareOf('save', 'saveAttempted'),
});

/** They are named after the sport's score methods and stats criteria. */
function getGeneralFigures(sportId: number): Record<string, GetFigure> {
  // Reads the names that countGeneral writes. A method with `success` ranks its Made stat under
  // the plain name and gets a success rate list beside it.
  const { scoreMethods, statsCriteria } = getScoreSetting(sportId);
  // Assists are one stat for all methods together. If the sport also has a criterion named assist,
  // that criterion supplies the list and the methods add none.
  const hasAssistCriterion = statsCriteria.some(({ name }) => name === 'assist');
  const ofMethods = scoreMethods.map(({ name, success, assist }) => ({
    [name]: countOf(success ? `${name}Made` : name),
    ...(success && { [`${name}SuccessRate`]: shareOf(`${name}Made`, `${name}Attempted`) }),
    ...(assist && !hasAssistCriterion && { [`${name}Assist`]: countOf('assist') }),
  }));
  // Criteria that aren't kept per player have no leaders. The rate of saves has a list name of its
  // own, which doesn't follow the pattern of the others.
  const ofCriteria = statsCriteria
    .filter(({ player }) => player)
    .map(({ name, failure }) => ({
      [name]: countOf(name),
      ...(failure && {
        [name === 'save' ? 'savePercentage' : `${name}SuccessRate`]: shareOf(name, `${name}Attempted`),
      }),
    }));
  return Object.assign({}, ...ofMethods, ...ofCriteria);
}

/**
 * The keys are the list names of the reply, the values the stats they read, so the list Single
 * ranks the stat 1B. The arrays below need no such pairs because both names are equal.
 */
const battingCounts = { HR: 'HR', RBI: 'RBI', H: 'H', Single: '1B', Double: '2B', Triple: '3B' };
const otherBattingCounts = ['R', 'BB', 'SO', 'HBP', 'SB', 'CS', 'SAC', 'SF'];
const pitchingCounts = ['BF', '#P', 'HA', 'RA', 'ER', 'BBA', 'K', 'HB', 'W', 'L', 'SV', 'WP', 'HRA'];
const battingAverages = ['AVG', 'OBP', 'SLG', 'OPS', 'BARISP'];
const pitchingAverages = ['ERA', 'WHIP', 'BAA'];
const otherRates = ['SBPCT', 'IP', 'FPCT', 'CS%'];

/** Averages rank only those with the team's minimum of plate appearances or innings for each of its games. */
function getBaseballLeaders(context: TeamContext, { games, statsByPlayer }: PeriodStats): Leaderboards {
  const { store, teamId } = context;
  const settings = store.find('baseballSettings', { teamId });
  const inningsPerGame = getInningsPerGame(store, teamId);
  // Computed once per player, since each average list below picks a single figure from the same
  // set.
  const rates = new Map([...statsByPlayer].map(([id, stats]) => [id, getBaseballRates(stats, inningsPerGame)]));
  const statsOf = (id: number) => statsByPlayer.get(id) ?? {};

  // Counted in tenths, because 1.1 * 3 is more than 3.3.
  const minimumOf = (perGame = 0) => (Math.round(perGame * 10) * games.length) / 10;
  // With a minimum of 3.1 per game and 10 games, 31 plate appearances are enough: 31 tenths times
  // 10, divided by 10. Without settings the minimum is 0 and nobody is kept out.
  const hasBatted = (id: number) => (statsOf(id).PA ?? 0) >= minimumOf(settings?.minPlateAppearance);
  // The setting is in innings, hence the division by 3: 16 outs are 5.33 innings and pass a
  // minimum of 1 inning in each of 5 games.
  const hasPitched = (id: number) => (statsOf(id).outs ?? 0) / 3 >= minimumOf(settings?.minInningsPitched);

  const rankCounts = (entries: (readonly [list: string, stat: string])[]) =>
    entries.map(([list, stat]) => [list, rankMembers(context, ({ id }) => countOf(stat)(statsOf(id)))] as const);
  const rankRates = (lists: string[], isRanked: (id: number) => boolean = () => true, lowestFirst = false) =>
    lists.map((list) => {
      // A player below the minimum gets no figure at all, and rankMembers then leaves the player
      // out instead of ranking a 0.
      const getFigure = ({ id }: { id: number }) => (isRanked(id) ? rates.get(id)?.[list] : undefined);
      return [list, rankMembers(context, getFigure, { lowestFirst })] as const;
    });
  const sameName = (lists: string[]) => lists.map((list) => [list, list] as const);
  // The order here is the order of the lists in the reply. The pitching averages are the only ones
  // ranked with the lowest value first.
  const boards = [
    ...rankRates(battingAverages, hasBatted),
    ...rankCounts([...Object.entries(battingCounts), ...sameName([...otherBattingCounts, ...pitchingCounts])]),
    ...rankRates(pitchingAverages, hasPitched, true),
    ...rankRates(otherRates),
    ...rankCounts(sameName(['E', 'PB', 'CSC'])),
  ];
  // The app opens a member by the `userId` of these lists.
  return Object.fromEntries(
    boards.map(([list, rows]) => [list, rows.map((row) => ({ ...row, userId: row.teamMemberId }))]),
  );
}

/**
 * Baseball needs the whole period, because its minimums depend on the number of games. The other
 * families only need a table of list names and figures, which rankAll applies to the summed stats.
 */
function getSportLeaders(context: TeamContext, sportId: number, period: PeriodStats): Leaderboards {
  const family = getSportFamily(sportId);
  if (family === 'baseball') return getBaseballLeaders(context, period);
  const figures =
    family === 'football'
      ? counts('goal', 'assist', 'card')
      : family === 'lacrosse'
        ? getLacrosseFigures(sportId === 4)
        : getGeneralFigures(sportId);
  return rankAll(context, period, figures);
}

/**
 * A member who has no stats in the period is given an empty record, so counts come out as 0 and
 * shares as undefined, and rankMembers drops both.
 */
const rankAll = (context: TeamContext, { statsByPlayer }: PeriodStats, figures: Record<string, GetFigure>) =>
  Object.fromEntries(
    Object.entries(figures).map(([list, getFigure]) => [
      list,
      rankMembers(context, ({ id }) => getFigure(statsByPlayer.get(id) ?? {})),
    ]),
  );

/**
 * Attendance comes from the period's events of every type, not from the game stats, so it also
 * works for teams without scores.
 */
export const rankAttendances = (context: TeamContext, { attendances }: PeriodStats) =>
  rankMembers(context, ({ id }) => ({ count: attendances.get(id) ?? 0 }));

/**
 * Points are derived from the counted scores by getPoints, and their list exists only where
 * hasPoints holds. Lists spread later would replace earlier ones of the same name.
 */
export const getLeaders = (context: TeamContext, sportId: number, period: PeriodStats): Leaderboards => ({
  ...getSportLeaders(context, sportId, period),
  attendance: rankAttendances(context, period),
  ...rankAll(context, period, {
    ...counts('gameMvp'),
    ...(hasPoints(sportId) && { point: (stats) => ({ count: getPoints(sportId, stats) }) }),
  }),
});
