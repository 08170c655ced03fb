// Goal, net, racket and combat sports: points, cards and counted statistics, by the sport's own score setting.
import type {
  CombatScoreFields,
  CombatSportsMatchup,
  GameStat,
  GeneralCard,
  GeneralScore,
  GeneralScoreFields,
  Pair,
} from '../../src/api/records/index.ts';
import type { Asking, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullNumber, nullText } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { player } from '../teams/people.ts';
import { familyOf } from '../teams/sports.ts';
import { entries } from './entries.ts';
import { footballCard } from './football.ts';
import { byPeriod, bySide, percents, ratio, sum } from './pairs.ts';
import { sideOf } from './people.ts';
import { scoreSetting } from './settings.ts';

type Place = Pick<Asking, 'store'>;

const sportOf = (store: Store, teamId: number) => store.get('teams', teamId)?.sportId ?? 1;
const settingOf = (store: Store, teamId: number) => scoreSetting(sportOf(store, teamId));
/** A point that isn't tried in vain. */
const made = (row: Row<'points'>) => (row.success ? row.point * Math.max(1, row.attempts) : 0);

function ours(store: Store, teamMemberId: number) {
  const { name, picture } = player(store, teamMemberId);
  return { playerId: nullId(teamMemberId), playerName: nullText(name), playerProfileImage: nullText(picture) };
}
function generalScore(row: Row<'points'>, { store }: Place): GeneralScore {
  const method = settingOf(store, row.teamId).scoreMethods.find(({ id }) => id === row.scoreMethod);
  const opponent = store.get('opponentMembers', row.opponentPlayerId);
  const named = (id: number) => nullText(player(store, id).name);
  return {
    id: row.id,
    ...sideOf(row),
    scoreMethodId: row.scoreMethod,
    scoreMethodName: method?.name ?? '',
    scoreMethodPoint: method?.point ?? 0,
    period: row.period,
    time: nullNumber(row.time),
    point: row.point,
    attempts: row.attempts,
    success: row.success,
    onTarget: row.onTarget,
    extraMan: row.extraMan,
    ...ours(store, row.player),
    assist1Id: nullId(row.assist1),
    assist1Name: named(row.assist1),
    assist2Id: nullId(row.assist2),
    assist2Name: named(row.assist2),
    goalieId: nullId(row.goalie),
    goalieName: named(row.goalie),
    opponentPlayer: nullText(opponent?.name ?? row.opponentPlayer),
    opponentPlayerProfileImage: nullText(opponent?.profileImage),
    opponentAssist1: nullText(row.opponentAssist1),
    opponentAssist2: nullText(row.opponentAssist2),
    description: row.description,
  };
}
function generalCard(row: Row<'cards'>, { store }: Place): GeneralCard {
  return {
    id: row.id,
    ...sideOf(row),
    cardType: Number(row.cardType),
    count: nullNumber(row.count),
    period: row.period,
    time: nullNumber(row.time),
    ...ours(store, row.player),
    opponentPlayer: nullText(row.opponentPlayer),
    description: row.description,
  };
}
function gameStat(row: Row<'stats'>, { store }: Place): GameStat {
  const criterion = settingOf(store, row.teamId).statsCriteria.find(({ id }) => id === row.criterion);
  const opponent = store.get('opponentMembers', row.opponentPlayerId);
  return {
    id: row.id,
    criterionName: criterion?.name ?? '',
    ...sideOf(row),
    ...ours(store, row.player),
    opponentPlayerId: nullId(row.opponentPlayerId),
    opponentPlayer: nullText(opponent?.name ?? row.opponentPlayer),
    opponentPlayerProfileImage: nullText(opponent?.profileImage),
    success: nullNumber(row.success),
    failure: nullNumber(row.failure),
    period: row.period,
    time: nullNumber(row.time),
    description: row.description,
  };
}

/** Points by period; a match of bouts counts the bouts won. */
export function generalPeriods(store: Store, teamId: number, eventId: number): Pair[] | undefined {
  const points = store.where('points', { eventId });
  const combat = familyOf(sportOf(store, teamId)) === 'combat';
  const regular = combat ? boutsOf(store, eventId) : Number(settingOf(store, teamId).periodNum);
  const count = Math.max(regular, ...points.map(({ period }) => period));
  if (!points.length) return undefined;
  const periods = byPeriod(points, count, (rows) => bySide(rows, made));
  if (!combat || count === 1) return periods;
  return [won(periods.slice(1)), ...periods.slice(1)];
}
export const won = (periods: Pair[]): Pair => [
  periods.filter(([us, opponent]) => us > opponent).length,
  periods.filter(([us, opponent]) => us < opponent).length,
];
export function boutsOf(store: Store, eventId: number) {
  const settings = store.find('gameSettings', { eventId });
  return (settings?.playerNum || 1) + (settings?.extraPeriod ? 1 : 0);
}

/** The lists by the names of the sport's methods and criteria. */
const named = <Item, Value>(
  items: readonly (Item & { name: string })[],
  of: (item: Item) => Value,
): Record<string, Value> => Object.fromEntries(items.map((item) => [item.name, of(item)]));

export function generalFields(place: Place, teamId: number, eventId: number, pages: number): GeneralScoreFields {
  const { store } = place;
  const { scoreMethods, statsCriteria } = settingOf(store, teamId);
  const points = store.where('points', { eventId });
  const stats = store.where('stats', { eventId });
  const cards = store.where('cards', { eventId });
  const count = pages - 1;

  const attempts = named(scoreMethods, ({ id }) =>
    byPeriod(
      points.filter(({ scoreMethod }) => scoreMethod === id),
      count,
      (rows) => {
        const tries = (row: Row<'points'>) => Math.max(1, row.attempts);
        return ratio(rows, (row) => (row.success ? tries(row) : 0), tries);
      },
    ),
  );
  const gameStatsTotal = named(statsCriteria, ({ id }) =>
    byPeriod(
      stats.filter(({ criterion }) => criterion === id),
      count,
      (rows) =>
        ratio(
          rows,
          (row) => row.success ?? 0,
          (row) => (row.success ?? 0) + (row.failure ?? 0),
        ),
    ),
  );
  const cardsTotal = byPeriod(cards, count, (rows) =>
    ratio(
      rows,
      (row) => row.count ?? 1,
      () => 0,
    ),
  );
  const rates = (of: Record<string, ReturnType<typeof ratio>[]>) =>
    Object.fromEntries(Object.entries(of).map(([name, periods]) => [name, periods.map(percents)]));
  return {
    boxScores: [...(store.find('scores', { eventId })?.boxScores ?? [])],
    scoreViews: named(scoreMethods, ({ id }) =>
      points.filter(({ scoreMethod }) => scoreMethod === id).map((row) => generalScore(row, place)),
    ),
    successRate: rates(attempts),
    attempts,
    cardViews: cards.map((row) => generalCard(row, place)),
    cardPercentage: cardsTotal.map(percents),
    cardsTotal,
    gameStatsViews: named(statsCriteria, ({ id }) =>
      stats.filter(({ criterion }) => criterion === id).map((row) => gameStat(row, place)),
    ),
    gameStatsPercentage: rates(gameStatsTotal),
    gameStatsTotal,
  };
}

function matchup(row: Row<'matchups'>, { store }: Place): CombatSportsMatchup {
  const points = store.where('points', { eventId: row.eventId }).filter(({ period }) => period === row.period);
  const [us, opponent] = bySide(points, made);
  const result = us === opponent ? 'draw' : us > opponent ? 'win' : 'loss';
  const { id, period, extraPeriod, player: own, opponentPlayer } = row;
  return { id, period, extraPeriod, us, opponent, result, player: own, opponentPlayer };
}
export function combatFields(place: Place, eventId: number): CombatScoreFields {
  const { store } = place;
  const bouts = Map.groupBy(store.where('points', { eventId }), ({ period }) => period);
  const views = [...bouts].map(([period, rows]) => {
    const of = (theirs: boolean) =>
      rows.filter(({ opponentId }) => !!opponentId === theirs).map((row) => generalScore(row, place));
    return [period, { us: of(false), opponent: of(true) }];
  });
  return {
    matchups: store.where('matchups', { eventId }).map((row) => matchup(row, place)),
    scoreViewsByPeriods: Object.fromEntries(views),
  };
}

export function generalPaths(router: Router) {
  entries(router, 'points', generalScore);
  entries(router, 'stats', gameStat);
  entries(router, 'matchups', matchup, ['POST', 'PUT']);
  entries(router, 'cards', (row, asking) =>
    familyOf(sportOf(asking.store, row.teamId)) === 'football' ? footballCard(row, asking) : generalCard(row, asking),
  );
}
export const totalOf = (periods: readonly (readonly [number | null, number | null])[]): Pair => [
  sum(periods, ([us]) => us ?? 0),
  sum(periods, ([, opponent]) => opponent ?? 0),
];
