// Lacrosse: score entries, with totals and percentages for each period.
import type {
  Draw,
  FaceOff,
  FoulType,
  LacrossePlayerEntry,
  LacrosseScoreFields,
  Pair,
  PairOfPairs,
  Save,
  Shot,
} from '../../src/api/records/index.ts';
import { nullFloat, nullId, nullString } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { entryRoutes } from './entries.ts';
import { getMemberFields, getRoleFields, getSideFields } from './entryFields.ts';
import { mapPeriods, percentBySide, ratioBySide, sum, sumBySide } from './pairs.ts';

/**
 * Turns stored lacrosse rows into API records and computes a game's totals, percentages and
 * goalkeepers' saves. The row converters serve both the entry routes and getLacrosseFields, which
 * gathers the whole game: it adds per-player sums and running goal counts and takes the
 * percentages from the result of getLacrosseTotals. Results by period are arrays with the whole
 * game at index 0 and period n at index n, so the period count has to be known first. The
 * functions keep no state between calls.
 */
type StoreContext = Pick<RequestContext, 'store'>;
type PlayerEntryTable = 'groundBalls' | 'intercepts' | 'clears' | 'fouls';

/**
 * Stored fouls refer to these entries by id and toFoul looks the name up here, so renumbering an
 * entry changes the name shown for fouls already stored.
 */
const foulTypes: FoulType[] = [
  { id: 1, name: 'Covering', foulType: 'minor' },
  { id: 2, name: 'Empty stick check', foulType: 'minor' },
  { id: 3, name: 'Warding', foulType: 'minor' },
  { id: 4, name: 'Dangerous check', foulType: 'major' },
  { id: 5, name: 'Blocking', foulType: 'major' },
  { id: 6, name: 'Dangerous shot', foulType: 'major' },
  { id: 7, name: 'Crease violation', foulType: 'goalcircle' },
  { id: 8, name: 'Offside', foulType: 'technical' },
  { id: 9, name: 'Holding', foulType: 'technical' },
  { id: 10, name: 'Pushing', foulType: 'technical' },
  { id: 11, name: 'Slashing', foulType: 'personal' },
  { id: 12, name: 'Tripping', foulType: 'personal' },
  { id: 13, name: 'Unnecessary roughness', foulType: 'personal' },
];

const getBaseFields = ({
  id,
  period,
  description,
  createdAt,
  updatedAt,
}: Row<PlayerEntryTable | 'shots' | 'faceOffs' | 'possessions'>) => ({
  id,
  period,
  description,
  createdAt,
  updatedAt,
});
/**
 * goalCount is 0 here because one row can't tell how many goals its shooter already has;
 * getLacrosseFields overwrites it with the running count.
 */
const toShot = (row: Row<'shots'>, { store }: StoreContext): Shot => ({
  ...getBaseFields(row),
  ...getSideFields(row),
  time: row.time ?? 0,
  ...getRoleFields(store, 'shoot', row.shoot, row.shootTeamMemberId),
  ...getRoleFields(store, 'assist1', row.assist1, row.assist1TeamMemberId),
  ...getRoleFields(store, 'assist2', row.assist2, row.assist2TeamMemberId),
  ...getRoleFields(store, 'goalie', row.goalie, row.goalieTeamMemberId),
  opponentShoot: nullString(row.opponentShoot),
  opponentAssist1: nullString(row.opponentAssist1),
  opponentAssist2: nullString(row.opponentAssist2),
  point: row.point,
  success: row.success,
  onTarget: row.onTarget,
  extraMan: row.extraMan,
  pointX: nullFloat(row.pointX),
  pointY: nullFloat(row.pointY),
  targetX: nullFloat(row.targetX),
  targetY: nullFloat(row.targetY),
  goalCount: 0,
});
const toFaceOff = (row: Row<'faceOffs'>, { store }: StoreContext): FaceOff => ({
  ...getBaseFields(row),
  time: row.time ?? 0,
  won: row.won,
  ...getMemberFields(store, row.userId, row.teamMemberId),
  ...getRoleFields(store, 'pickup', row.pickup, row.pickupTeamMemberId),
  opponentPlayer: nullString(row.opponentPlayer),
  opponentPickup: nullString(row.opponentPickup),
});
const toDraw = (row: Row<'draws'>, context: StoreContext): Draw => ({
  ...toFaceOff(row, context),
  pointX: nullFloat(row.pointX),
  pointY: nullFloat(row.pointY),
});
const getPlayerEntryFields = (row: Row<PlayerEntryTable>, { store }: StoreContext) => ({
  ...getBaseFields(row),
  ...getSideFields(row),
  ...getMemberFields(store, row.userId, row.teamMemberId),
  opponentPlayer: nullString(row.opponentPlayer),
});
const toGroundBall = (row: Row<'groundBalls'>, context: StoreContext) => ({
  ...getPlayerEntryFields(row, context),
  count: row.count ?? 0,
});
const toAttempts = (row: Row<'intercepts' | 'clears'>, context: StoreContext) => ({
  ...getPlayerEntryFields(row, context),
  successCount: row.successCount ?? 0,
  failureCount: row.failureCount ?? 0,
});
const toFoul = (row: Row<'fouls'>, context: StoreContext) => ({
  ...getPlayerEntryFields(row, context),
  time: row.time ?? 0,
  foulType: nullId(row.foulType),
  foulName: nullString(foulTypes.find(({ id }) => id === row.foulType)?.name),
  penalty: row.penalty,
});
const toPossession = (row: Row<'possessions'>) => ({
  ...getBaseFields(row),
  ...getSideFields(row),
  startsAt: row.startsAt,
  endsAt: row.endsAt,
});

/**
 * An entry in any of these tables can lengthen the game. Without its table here, an entry in extra
 * time might fall in a period that the totals don't reach.
 */
const entryTables = [
  'shots',
  'draws',
  'faceOffs',
  'groundBalls',
  'possessions',
  'intercepts',
  'clears',
  'fouls',
] as const;

/** Four quarters, or two halves for women until 2018, and the extra time in which anything was entered. */
export function getLacrossePeriodCount(store: Store, eventId: number) {
  const event = store.get('events', eventId);
  const women = event && store.get('teams', event.teamId)?.sportId === 4;
  const periods = entryTables.flatMap((table) => store.where(table, { eventId }).map(({ period }) => period));
  // The date check compares text: '2018-11-03' sorts before '2019', '2019-01-01' after it. Entries
  // can raise the count but not lower it, so one entry in period 6 makes six periods, even if the
  // fifth is empty.
  return Math.max(women && event.startsAt < '2019' ? 2 : 4, ...periods);
}
const getShots = (store: Store, eventId: number) => store.where('shots', { eventId });
/**
 * Undefined, rather than pairs of zeros, when the game has no shots at all; shots without a goal
 * still give zeros.
 */
export function countLacrossePeriods(store: Store, eventId: number): Pair[] | undefined {
  const shots = getShots(store, eventId);
  const periodCount = getLacrossePeriodCount(store, eventId);
  // A goal stored with point 0 counts as 1, and a miss as 0 whatever its point: goals with points
  // 0 and 2 make 3.
  const goals = (group: readonly Row<'shots'>[]) =>
    sumBySide(group, ({ success, point }) => (success ? point || 1 : 0));
  return shots.length ? mapPeriods(shots, periodCount, goals) : undefined;
}

/** Sums each player's period rows into one row for the whole game (period 0). */
function toWholeGameRows<Item extends LacrossePlayerEntry>(
  rows: Item[],
  sumRows: (rows: Item[]) => Partial<Item>,
): Item[] {
  // Rows already at period 0 are left out, so a total isn't summed again. Opponents are grouped by
  // name and our players by member id; one key is text and the other a number, so the sides can't
  // share a group.
  const groups = Map.groupBy(
    rows.filter(({ period }) => period),
    ({ opponentId, teamMemberId, opponentPlayer }) => (opponentId.Valid ? opponentPlayer.String : teamMemberId.Int64),
  );
  // The first row supplies the player, and the sums must be spread after it to replace its
  // numbers. Rows 7 and 9 with counts 2 and 3 become one row with id -7 and count 5; the negative
  // id tells it from row 7, which is listed beside it.
  return [...groups.values()].map((group) => ({
    ...group[0]!,
    ...sumRows(group),
    id: -group[0]!.id,
    period: 0,
    description: '',
  }));
}

const one = () => 1;
const successes = (row: { successCount: number | null }) => row.successCount ?? 0;
const attempts = (row: { successCount: number | null; failureCount: number | null }) =>
  (row.successCount ?? 0) + (row.failureCount ?? 0);
/** [[our wins, total], [their wins, total]] */
const winShares = (rows: readonly { won: boolean }[]): PairOfPairs => {
  // A row not won by us counts as the opponent's win, so 3 won out of 5 gives [[3, 5], [2, 5]].
  const won = rows.filter((row) => row.won).length;
  return [
    [won, rows.length],
    [rows.length - won, rows.length],
  ];
};
/**
 * Puts both sides over their common total, the shape percentBySide takes: [6, 4] becomes [[6, 10],
 * [4, 10]], or 60 and 40 percent.
 */
export const toShares = ([us, opponent]: Pair): PairOfPairs => [
  [us, us + opponent],
  [opponent, us + opponent],
];
/** [saves, shots faced] for each side. A save is the other side's shot on target that didn't score. */
const saveRatios = (rows: readonly Row<'shots'>[]): PairOfPairs => {
  // A goal counts as faced even when onTarget isn't set; otherwise the goalkeeper's percentage
  // would come out too high.
  const faced = rows.filter(({ onTarget, success: goal }) => onTarget || goal);
  const shotsBy = (byOpponent: boolean) => faced.filter((row) => !!row.opponentId === byOpponent);
  const saveRatio = (group: Row<'shots'>[]): Pair => [group.filter((row) => !row.success).length, group.length];
  // Our goalkeeper faces the opponent's shots, so those come first: 5 faced with 2 scored makes
  // our pair [3, 5].
  return [saveRatio(shotsBy(true)), saveRatio(shotsBy(false))];
};

/** Of both sides, for the whole game and then each period. */
export function getLacrosseTotals(store: Store, eventId: number, periodCount = 0) {
  const shots = getShots(store, eventId);
  // With the default periodCount of 0 the arrays hold just the whole game. Unlike the others,
  // possessionsTotal is a plain pair of summed durations, so it needs toShares before a percentage
  // can be taken.
  return {
    shotsTotal: mapPeriods(shots, periodCount, (rows) => ratioBySide(rows, (row) => (row.success ? 1 : 0), one)),
    drawsTotal: mapPeriods(store.where('draws', { eventId }), periodCount, winShares),
    faceOffsTotal: mapPeriods(store.where('faceOffs', { eventId }), periodCount, winShares),
    groundBallsTotal: mapPeriods(store.where('groundBalls', { eventId }), periodCount, (rows) =>
      toShares(sumBySide(rows, (row) => row.count ?? 0)),
    ),
    possessionsTotal: mapPeriods(store.where('possessions', { eventId }), periodCount, (rows) =>
      sumBySide(rows, (row) => row.endsAt - row.startsAt),
    ),
    interceptsTotal: mapPeriods(store.where('intercepts', { eventId }), periodCount, (rows) =>
      ratioBySide(rows, successes, attempts),
    ),
    clearsTotal: mapPeriods(store.where('clears', { eventId }), periodCount, (rows) =>
      ratioBySide(rows, successes, attempts),
    ),
    foulsTotal: mapPeriods(store.where('fouls', { eventId }), periodCount, (rows) => toShares(sumBySide(rows, one))),
    savesTotal: mapPeriods(shots, periodCount, saveRatios),
  };
}

export function getLacrosseFields(
  context: StoreContext,
  eventId: number,
  scoreboardLength: number,
): LacrosseScoreFields {
  const { store } = context;
  // The length includes the whole-game column, so a scoreboard of 5 has four periods.
  const periodCount = scoreboardLength - 1;
  const shots = getShots(store, eventId);
  const draws = store.where('draws', { eventId });
  const faceOffs = store.where('faceOffs', { eventId });
  const groundBalls = store.where('groundBalls', { eventId });
  const possessions = store.where('possessions', { eventId });
  const intercepts = store.where('intercepts', { eventId });
  const clears = store.where('clears', { eventId });
  const fouls = store.where('fouls', { eventId });

  const totals = getLacrosseTotals(store, eventId, periodCount);
  const goalCounts = new Map<string, number>();
  // The goal counts are running, so shots are walked in playing order, with a missing time taken
  // as 0. toSorted makes a copy and leaves the order of shots as it was.
  const shotRecords = shots
    .toSorted((a, b) => a.period - b.period || (a.time ?? 0) - (b.time ?? 0))
    .map((row): Shot => {
      // The prefix keeps an opponent entered as "12" apart from our member 12.
      const shooter = row.opponentId ? `theirs ${row.opponentShoot}` : `ours ${row.shootTeamMemberId}`;
      // The count is raised before it is read, so a goal includes itself: goal, miss, goal gives
      // 1, 1, 2.
      if (row.success) goalCounts.set(shooter, (goalCounts.get(shooter) ?? 0) + 1);
      return { ...toShot(row, context), goalCount: goalCounts.get(shooter) ?? 0 };
    });
  const groundBallRecords = groundBalls.map((row) => toGroundBall(row, context));
  const interceptRecords = intercepts.map((row) => toAttempts(row, context));
  const clearRecords = clears.map((row) => toAttempts(row, context));
  const sumAttempts = (rows: { successCount: number; failureCount: number }[]) => ({
    successCount: sum(rows, (row) => row.successCount),
    failureCount: sum(rows, (row) => row.failureCount),
  });
  return {
    shots: shotRecords,
    draws: draws.map((row) => toDraw(row, context)),
    faceOffs: faceOffs.map((row) => toFaceOff(row, context)),
    groundBalls: [
      ...groundBallRecords,
      ...toWholeGameRows(groundBallRecords, (rows) => ({ count: sum(rows, (row) => row.count) })),
    ],
    possessions: possessions.map(toPossession),
    intercepts: [...interceptRecords, ...toWholeGameRows(interceptRecords, sumAttempts)],
    clears: [...clearRecords, ...toWholeGameRows(clearRecords, sumAttempts)],
    fouls: fouls.map((row) => toFoul(row, context)),
    saves: getSaves(store, shots, periodCount),
    ...totals,
    shootingPercentage: totals.shotsTotal.map(percentBySide),
    drawPercentage: totals.drawsTotal.map(percentBySide),
    faceOffPercentage: totals.faceOffsTotal.map(percentBySide),
    groundBallPercentage: totals.groundBallsTotal.map(percentBySide),
    possessionPercentage: totals.possessionsTotal.map((pair) => percentBySide(toShares(pair))),
    interceptPercentage: totals.interceptsTotal.map(percentBySide),
    clearPercentage: totals.clearsTotal.map(percentBySide),
    foulPercentage: totals.foulsTotal.map(percentBySide),
    savingPercentage: totals.savesTotal.map(percentBySide),
  };
}

/** Each goalkeeper's saves, for the whole game and every period. */
function getSaves(store: Store, shots: Row<'shots'>[], periodCount: number): Save[] {
  const saved = shots.filter(({ onTarget, success }) => onTarget && !success);
  // Our own saved shots were stopped by the opponent's goalkeeper, so they all share the key -1,
  // which later yields a row without a name.
  const savesByGoalie = Map.groupBy(saved, (row) => (row.opponentId ? row.goalieTeamMemberId : -1));
  return [...savesByGoalie].flatMap(([goalie, rows]) =>
    mapPeriods(rows, periodCount, (group) => group.length).flatMap((saveCount, period) => {
      const [first] = rows;
      const ours = goalie >= 0;
      const name = ours ? getMemberProfile(store, goalie).name : '';
      // A group whose first shot is 42 gets id 422 for period 2. Ids of different goalkeepers
      // can't meet as long as periods stay below 10.
      const id = first!.id * 10 + period;
      // These fields name the side that shot: a save by our goalkeeper carries the opponent's id.
      const side = { teamId: nullId(ours ? 0 : first!.teamId), opponentId: nullId(ours ? first!.opponentId : 0) };
      return saveCount ? [{ id, period, ...side, userName: nullString(name), count: saveCount }] : [];
    }),
  );
}

/**
 * The converters are the ones getLacrosseFields uses, so a change to one shows both in the entry
 * routes and in the score. The foul types are the same for every team.
 */
export function lacrosseRoutes(router: Router) {
  entryRoutes(router, 'shots', toShot);
  entryRoutes(router, 'draws', toDraw);
  entryRoutes(router, 'faceOffs', toFaceOff);
  entryRoutes(router, 'groundBalls', toGroundBall);
  entryRoutes(router, 'possessions', toPossession);
  entryRoutes(router, 'intercepts', toAttempts);
  entryRoutes(router, 'clears', toAttempts);
  entryRoutes(router, 'fouls', toFoul);
  router.route('GET', 'teams/:teamId/foulTypes', () => foulTypes);
}
