// The "general" sports (goal, net, racket, combat), whose points, cards and stats follow the sport's score setting.
import type {
  CombatScoreFields,
  CombatSportsMatchup,
  GameStat,
  GeneralCard,
  GeneralScore,
  GeneralScoreFields,
  Pair,
  ScoreMethod,
} from '../../src/api/records/index.ts';
import { nullId, nullInt, nullString } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { entryRoutes } from './entries.ts';
import { getSideFields } from './entryFields.ts';
import { toFootballCard } from './football.ts';
import { mapPeriods, percentBySide, ratioBySide, shareBySide, sum, sumBySide } from './pairs.ts';
import { getScoreSetting } from './settings.ts';

type StoreContext = Pick<RequestContext, 'store'>;

/**
 * A team that can't be found is treated as sport 1, so the setting below can still be looked up.
 */
const getSportId = (store: Store, teamId: number) => store.get('teams', teamId)?.sportId ?? 1;
const getTeamScoreSetting = (store: Store, teamId: number) => getScoreSetting(getSportId(store, teamId));
/**
 * A miss keeps the value of the shot in `point`, so `success` has to be checked before adding it
 * up.
 */
const pointsScored = (row: Row<'points'>) => (row.success ? row.point : 0);

/** An entry in bulk holds the points of all its successes, and a miss is one without points. */
export function countShots(row: Row<'points'>, { bulkEdit, point }: ScoreMethod) {
  // With a method worth 3, a bulk entry of 9 points is 3 made shots. A method worth nothing can't
  // be divided by, so it falls back, like a single entry, to 1 for a success and 0 for a miss.
  const made = bulkEdit && point ? pointsScored(row) / point : Number(row.success);
  // Tried shots are never fewer than those made, nor fewer than one: a miss saved with 0 attempts
  // still counts as one try, which also keeps a rate from dividing by zero.
  return { made, tried: Math.max(row.attempts, made, 1) };
}

function getPlayerFields(store: Store, teamMemberId: number) {
  const { name, picture } = getMemberProfile(store, teamMemberId);
  return { playerId: nullId(teamMemberId), playerName: nullString(name), playerProfileImage: nullString(picture) };
}
/**
 * Turns a row into the record sent to the client. The method is looked up in the setting of the
 * team's current sport; one that isn't there gives an empty name and 0 points, while the row's own
 * `point` is sent unchanged.
 */
function toGeneralScore(row: Row<'points'>, { store }: StoreContext): GeneralScore {
  const method = getTeamScoreSetting(store, row.teamId).scoreMethods.find(({ id }) => id === row.scoreMethod);
  // A listed opponent's name goes before the one typed into the row, which is used when no such
  // player is found.
  const opponent = store.get('opponentMembers', row.opponentPlayerId);
  const memberName = (id: number) => nullString(getMemberProfile(store, id).name);
  return {
    id: row.id,
    ...getSideFields(row),
    scoreMethodId: row.scoreMethod,
    scoreMethodName: method?.name ?? '',
    scoreMethodPoint: method?.point ?? 0,
    period: row.period,
    time: nullInt(row.time),
    point: row.point,
    attempts: row.attempts,
    success: row.success,
    onTarget: row.onTarget,
    extraMan: row.extraMan,
    ...getPlayerFields(store, row.player),
    assist1Id: nullId(row.assist1),
    assist1Name: memberName(row.assist1),
    assist2Id: nullId(row.assist2),
    assist2Name: memberName(row.assist2),
    goalieId: nullId(row.goalie),
    goalieName: memberName(row.goalie),
    opponentPlayer: nullString(opponent?.name ?? row.opponentPlayer),
    opponentPlayerProfileImage: nullString(opponent?.profileImage),
    opponentAssist1: nullString(row.opponentAssist1),
    opponentAssist2: nullString(row.opponentAssist2),
    description: row.description,
  };
}
/**
 * Card types of these sports are numbers. A football card's 'red' would become NaN here, which is
 * why the route at the end chooses the converter by sport family.
 */
function toGeneralCard(row: Row<'cards'>, { store }: StoreContext): GeneralCard {
  return {
    id: row.id,
    ...getSideFields(row),
    cardType: Number(row.cardType),
    count: nullInt(row.count),
    period: row.period,
    time: nullInt(row.time),
    ...getPlayerFields(store, row.player),
    opponentPlayer: nullString(row.opponentPlayer),
    description: row.description,
  };
}
/**
 * Finds the criterion's name the way `toGeneralScore` finds the method's, through the team's
 * sport, and leaves it empty if the sport has no such criterion.
 */
function toGameStat(row: Row<'stats'>, { store }: StoreContext): GameStat {
  const criterion = getTeamScoreSetting(store, row.teamId).statsCriteria.find(({ id }) => id === row.criterion);
  const opponent = store.get('opponentMembers', row.opponentPlayerId);
  return {
    id: row.id,
    criterionName: criterion?.name ?? '',
    ...getSideFields(row),
    ...getPlayerFields(store, row.player),
    opponentPlayerId: nullId(row.opponentPlayerId),
    opponentPlayer: nullString(opponent?.name ?? row.opponentPlayer),
    opponentPlayerProfileImage: nullString(opponent?.profileImage),
    success: nullInt(row.success),
    failure: nullInt(row.failure),
    period: row.period,
    time: nullInt(row.time),
    description: row.description,
  };
}

/** The whole game first, then each period. With several bouts, the first pair counts bouts won instead of points. */
export function countGeneralPeriods(store: Store, teamId: number, eventId: number): Pair[] | undefined {
  const points = store.where('points', { eventId });
  const combat = getSportFamily(getSportId(store, teamId)) === 'combat';
  // In combat sports a period is a bout, and their number comes from this game's settings, not
  // from the sport's.
  const regularPeriodCount = combat
    ? getBoutCount(store, eventId)
    : Number(getTeamScoreSetting(store, teamId).periodNum);
  // An entry in a later period makes the board longer: with 2 regular periods and a point in
  // period 3, the count is 3, so no entry falls off the end.
  const periodCount = Math.max(regularPeriodCount, ...points.map(({ period }) => period));
  // No entries gives undefined and not a row of zeros, as in `countFootballPeriods`.
  if (!points.length) return undefined;
  const periods = mapPeriods(points, periodCount, (rows) => sumBySide(rows, pointsScored));
  // With a single bout the points themselves are the result, so there is nothing to convert into
  // bouts won.
  if (!combat || periodCount === 1) return periods;
  // `slice(1)` leaves out the whole-game pair, which would otherwise count as one more bout. Bouts
  // of 3–1, 0–2 and 4–0 give a first pair of [2, 1], and the pairs after it still show the points.
  return [countPeriodsWon(mapPeriods(points, periodCount, getDecidingPair).slice(1)), ...periods.slice(1)];
}
/** A bout's points or, if they are level, the entries that are worth nothing, such as karate's first-point advantage. */
function getDecidingPair(points: readonly Row<'points'>[]): Pair {
  const [us, opponent] = sumBySide(points, pointsScored);
  // At 2–2, one entry of ours worth 0 points gives [1, 0], and the bout is ours. Without such
  // entries it is [0, 0], a draw. The result only tells who won and must not be shown as points.
  return us === opponent ? sumBySide(points, ({ point }) => Number(point === 0)) : [us, opponent];
}
/**
 * A level period counts for neither side, so the two numbers may add up to less than the number of
 * periods: 3–1, 0–2 and 2–2 give [1, 1].
 */
export const countPeriodsWon = (periods: Pair[]): Pair => [
  periods.filter(([us, opponent]) => us > opponent).length,
  periods.filter(([us, opponent]) => us < opponent).length,
];
/**
 * A team of 5 with an extra bout has 6. Without settings, or with a player number of 0, there is
 * one bout, so the board has at least one period.
 */
export function getBoutCount(store: Store, eventId: number) {
  const settings = store.find('gameSettings', { eventId });
  return (settings?.playerNum || 1) + (settings?.extraPeriod ? 1 : 0);
}

/**
 * The names become the keys, so they have to be unique within a sport: of two items with the same
 * name only the later one is kept.
 */
const mapByName = <Item, Value>(
  items: readonly (Item & { name: string })[],
  getValue: (item: Item) => Value,
): Record<string, Value> => Object.fromEntries(items.map((item) => [item.name, getValue(item)]));

/**
 * Gathers the points, cards and stats of one game, grouped by the names in the sport's setting.
 * Each method and criterion gets a key even when it has no entries, and rows whose id isn't in the
 * setting appear in none of the groups.
 */
export function getGeneralFields(
  context: StoreContext,
  teamId: number,
  eventId: number,
  scoreboardLength: number,
): GeneralScoreFields {
  const { store } = context;
  const { scoreMethods, statsCriteria } = getTeamScoreSetting(store, teamId);
  const points = store.where('points', { eventId });
  const stats = store.where('stats', { eventId });
  const cards = store.where('cards', { eventId });
  // The scoreboard's first column is the whole game: 5 columns mean 4 periods. Using its length
  // keeps these tables as long as the board.
  const periodCount = scoreboardLength - 1;

  // For each method, made and tried shots per side, for the whole game and then period by period.
  // The method is passed to `countShots` because a bulk entry can be split into shots only with
  // the method's value.
  const attempts = mapByName(scoreMethods, (method) =>
    mapPeriods(
      points.filter(({ scoreMethod }) => scoreMethod === method.id),
      periodCount,
      (rows) =>
        ratioBySide(
          rows,
          (row) => countShots(row, method).made,
          (row) => countShots(row, method).tried,
        ),
    ),
  );
  const successes = (row: Row<'stats'>) => row.success ?? 0;
  // What can't fail has no success rate: both sides' counts are compared.
  const gameStatsTotal = mapByName(statsCriteria, ({ id, failure }) =>
    mapPeriods(
      stats.filter(({ criterion }) => criterion === id),
      periodCount,
      (rows) =>
        failure
          ? ratioBySide(rows, successes, (row) => successes(row) + (row.failure ?? 0))
          : shareBySide(rows, successes),
    ),
  );
  // A card saved without a count is one card. Cards can't fail either, so each side's number is
  // set against the other's.
  const cardsTotal = mapPeriods(cards, periodCount, (rows) => shareBySide(rows, (row) => row.count ?? 1));
  // Keeps the names and the order of periods and replaces each ratio by its percentages, so a rate
  // and its counts are found at the same place.
  const rates = (ratiosByName: Record<string, ReturnType<typeof ratioBySide>[]>) =>
    Object.fromEntries(Object.entries(ratiosByName).map(([name, periods]) => [name, periods.map(percentBySide)]));
  // The box scores are copied into a new array, so that changing the reply's list doesn't change
  // the stored one. A game without a score gets an empty list.
  return {
    boxScores: [...(store.find('scores', { eventId })?.boxScores ?? [])],
    scoreViews: mapByName(scoreMethods, ({ id }) =>
      points.filter(({ scoreMethod }) => scoreMethod === id).map((row) => toGeneralScore(row, context)),
    ),
    successRate: rates(attempts),
    attempts,
    cardViews: cards.map((row) => toGeneralCard(row, context)),
    cardPercentage: cardsTotal.map(percentBySide),
    cardsTotal,
    gameStatsViews: mapByName(statsCriteria, ({ id }) =>
      stats.filter(({ criterion }) => criterion === id).map((row) => toGameStat(row, context)),
    ),
    gameStatsPercentage: rates(gameStatsTotal),
    gameStatsTotal,
  };
}

/**
 * `us` and `opponent` are the points of the bout, while the result comes from `getDecidingPair`.
 * The two can differ: a bout shown as 2–2 is a 'win' if we alone have an entry worth nothing. A
 * bout without entries is a 0–0 draw.
 */
function toMatchup(row: Row<'matchups'>, { store }: StoreContext): CombatSportsMatchup {
  const points = store.where('points', { eventId: row.eventId }).filter(({ period }) => period === row.period);
  const [us, opponent] = sumBySide(points, pointsScored);
  const [ours, theirs] = getDecidingPair(points);
  const result = ours === theirs ? 'draw' : ours > theirs ? 'win' : 'loss';
  const { id, period, extraPeriod, player: ownPlayer, opponentPlayer } = row;
  return { id, period, extraPeriod, us, opponent, result, player: ownPlayer, opponentPlayer };
}
export function getCombatFields(context: StoreContext, eventId: number): CombatScoreFields {
  const { store } = context;
  // Groups by the periods found in the entries, so a bout without points has no key in
  // `scoreViewsByPeriods`, though it is still listed in `matchups`.
  const bouts = Map.groupBy(store.where('points', { eventId }), ({ period }) => period);
  const views = [...bouts].map(([period, rows]) => {
    // Converted before the split, because the split reads the record: `getSideFields` gives an
    // opponent's entry no valid `teamId`, and that alone decides the side.
    const scores = rows.map((row) => toGeneralScore(row, context));
    return [
      period,
      { us: scores.filter(({ teamId }) => teamId.Valid), opponent: scores.filter(({ teamId }) => !teamId.Valid) },
    ];
  });
  return {
    matchups: store.where('matchups', { eventId }).map((row) => toMatchup(row, context)),
    scoreViewsByPeriods: Object.fromEntries(views),
  };
}

/**
 * Bouts can be created and updated but get no delete route here. Cards of all sports share one
 * table and one route, so the converter is chosen for each row by the sport of its team.
 */
export function generalRoutes(router: Router) {
  entryRoutes(router, 'points', toGeneralScore);
  entryRoutes(router, 'stats', toGameStat);
  entryRoutes(router, 'matchups', toMatchup, ['POST', 'PUT']);
  entryRoutes(router, 'cards', (row, context) =>
    getSportFamily(getSportId(context.store, row.teamId)) === 'football'
      ? toFootballCard(row, context)
      : toGeneralCard(row, context),
  );
}
/**
 * Adds up each side's column, with null as 0: [1, 0], [null, 2] and [2, null] give [3, 2]. The
 * list must not include a whole-game pair, or everything would count twice.
 */
export const sumPeriods = (periods: readonly (readonly [number | null, number | null])[]): Pair => [
  sum(periods, ([us]) => us ?? 0),
  sum(periods, ([, opponent]) => opponent ?? 0),
];
