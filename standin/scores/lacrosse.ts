// Lacrosse: nine kinds of entries, with totals and rates for every period.
import type {
  Draw,
  FaceOff,
  FoulType,
  LacrosseScoreFields,
  Pair,
  PairOfPairs,
  Save,
  Shot,
} from '../../src/api/records/index.ts';
import type { Asking, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullReal, nullText } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { player } from '../teams/people.ts';
import { entries } from './entries.ts';
import { byPeriod, bySide, percents, ratio, sum } from './pairs.ts';
import { inRole, member, sideOf } from './people.ts';

type Place = Pick<Asking, 'store'>;
type Kind = 'groundBalls' | 'intercepts' | 'clears' | 'fouls';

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

const base = ({ id, period, description, createdAt, updatedAt }: Row<Kind | 'shots' | 'faceOffs' | 'possessions'>) => ({
  id,
  period,
  description,
  createdAt,
  updatedAt,
});
const shot = (row: Row<'shots'>, { store }: Place): Shot => ({
  ...base(row),
  ...sideOf(row),
  time: row.time ?? 0,
  ...inRole(store, 'shoot', row.shoot, row.shootTeamMemberId),
  ...inRole(store, 'assist1', row.assist1, row.assist1TeamMemberId),
  ...inRole(store, 'assist2', row.assist2, row.assist2TeamMemberId),
  ...inRole(store, 'goalie', row.goalie, row.goalieTeamMemberId),
  opponentShoot: nullText(row.opponentShoot),
  opponentAssist1: nullText(row.opponentAssist1),
  opponentAssist2: nullText(row.opponentAssist2),
  point: row.point,
  success: row.success,
  onTarget: row.onTarget,
  extraMan: row.extraMan,
  pointX: nullReal(row.pointX),
  pointY: nullReal(row.pointY),
  targetX: nullReal(row.targetX),
  targetY: nullReal(row.targetY),
  goalCount: 0,
});
const faceOff = (row: Row<'faceOffs'>, { store }: Place): FaceOff => ({
  ...base(row),
  time: row.time ?? 0,
  won: row.won,
  ...member(store, row.userId, row.teamMemberId),
  ...inRole(store, 'pickup', row.pickup, row.pickupTeamMemberId),
  opponentPlayer: nullText(row.opponentPlayer),
  opponentPickup: nullText(row.opponentPickup),
});
const draw = (row: Row<'draws'>, place: Place): Draw => ({
  ...faceOff(row, place),
  pointX: nullReal(row.pointX),
  pointY: nullReal(row.pointY),
});
const byPlayer = (row: Row<Kind>, { store }: Place) => ({
  ...base(row),
  ...sideOf(row),
  ...member(store, row.userId, row.teamMemberId),
  opponentPlayer: nullText(row.opponentPlayer),
});
const groundBall = (row: Row<'groundBalls'>, place: Place) => ({ ...byPlayer(row, place), count: row.count ?? 0 });
const attempts = (row: Row<'intercepts' | 'clears'>, place: Place) => ({
  ...byPlayer(row, place),
  successCount: row.successCount ?? 0,
  failureCount: row.failureCount ?? 0,
});
const foul = (row: Row<'fouls'>, place: Place) => ({
  ...byPlayer(row, place),
  time: row.time ?? 0,
  foulType: nullId(row.foulType),
  foulName: nullText(foulTypes.find(({ id }) => id === row.foulType)?.name),
  penalty: row.penalty,
});
const possession = (row: Row<'possessions'>) => ({
  ...base(row),
  ...sideOf(row),
  startsAt: row.startsAt,
  endsAt: row.endsAt,
});

/** Quarters; women played halves until 2018. */
function periodsOf(store: Store, eventId: number) {
  const event = store.get('events', eventId);
  const women = event && store.get('teams', event.teamId)?.sportId === 4;
  return women && event.startsAt < '2019' ? 2 : 4;
}
const shotsOf = (store: Store, eventId: number) => store.where('shots', { eventId });
export function lacrossePeriods(store: Store, eventId: number): Pair[] | undefined {
  const shots = shotsOf(store, eventId);
  const count = Math.max(periodsOf(store, eventId), ...shots.map(({ period }) => period));
  const goals = (some: readonly Row<'shots'>[]) => bySide(some, ({ success, point }) => (success ? point || 1 : 0));
  return shots.length ? byPeriod(shots, count, goals) : undefined;
}

/** One row a player for the whole game: the sum of the rows of the periods. */
function wholeGame<
  Item extends { id: number; period: number; userName: { String: string }; opponentPlayer: { String: string } },
>(rows: Item[], add: (rows: Item[]) => Partial<Item>): Item[] {
  const groups = Map.groupBy(
    rows.filter(({ period }) => period),
    ({ userName, opponentPlayer }) => `${userName.String}/${opponentPlayer.String}`,
  );
  return [...groups.values()].map((some) => ({ ...some[0]!, ...add(some), id: -some[0]!.id, period: 0 }));
}

export function lacrosseFields(place: Place, eventId: number, pages: number): LacrosseScoreFields {
  const { store } = place;
  const count = pages - 1;
  const shots = shotsOf(store, eventId);
  const draws = store.where('draws', { eventId });
  const faceOffs = store.where('faceOffs', { eventId });
  const groundBalls = store.where('groundBalls', { eventId });
  const possessions = store.where('possessions', { eventId });
  const intercepts = store.where('intercepts', { eventId });
  const clears = store.where('clears', { eventId });
  const fouls = store.where('fouls', { eventId });

  const one = () => 1;
  const success = (row: { successCount: number | null }) => row.successCount ?? 0;
  const tried = (row: { successCount: number | null; failureCount: number | null }) =>
    (row.successCount ?? 0) + (row.failureCount ?? 0);
  /** Won by us, won by them, of all. */
  const shared = (rows: readonly { won: boolean }[]): PairOfPairs => {
    const won = rows.filter((row) => row.won).length;
    return [
      [won, rows.length],
      [rows.length - won, rows.length],
    ];
  };
  const part = ([us, opponent]: Pair): PairOfPairs => [
    [us, us + opponent],
    [opponent, us + opponent],
  ];
  /** A side saves what the other shot on target and missed. */
  const savings = (rows: readonly Row<'shots'>[]): PairOfPairs => {
    const faced = rows.filter(({ onTarget, success: goal }) => onTarget || goal);
    const saved = (theirs: boolean) => faced.filter((row) => !!row.opponentId === theirs);
    const of = (some: Row<'shots'>[]): Pair => [some.filter((row) => !row.success).length, some.length];
    return [of(saved(true)), of(saved(false))];
  };
  const totals = {
    shotsTotal: byPeriod(shots, count, (rows) => ratio(rows, (row) => (row.success ? 1 : 0), one)),
    drawsTotal: byPeriod(draws, count, shared),
    faceOffsTotal: byPeriod(faceOffs, count, shared),
    groundBallsTotal: byPeriod(groundBalls, count, (rows) => part(bySide(rows, (row) => row.count ?? 0))),
    possessionsTotal: byPeriod(possessions, count, (rows) => bySide(rows, (row) => row.endsAt - row.startsAt)),
    interceptsTotal: byPeriod(intercepts, count, (rows) => ratio(rows, success, tried)),
    clearsTotal: byPeriod(clears, count, (rows) => ratio(rows, success, tried)),
    foulsTotal: byPeriod(fouls, count, (rows) => part(bySide(rows, one))),
    savesTotal: byPeriod(shots, count, savings),
  };

  const goalCounts = new Map<string, number>();
  const counted = shots
    .toSorted((a, b) => a.period - b.period || (a.time ?? 0) - (b.time ?? 0))
    .map((row): Shot => {
      const shooter = `${row.shootTeamMemberId}/${row.opponentShoot}`;
      if (row.success) goalCounts.set(shooter, (goalCounts.get(shooter) ?? 0) + 1);
      return { ...shot(row, place), goalCount: goalCounts.get(shooter) ?? 0 };
    });
  const shownGroundBalls = groundBalls.map((row) => groundBall(row, place));
  const shownIntercepts = intercepts.map((row) => attempts(row, place));
  const shownClears = clears.map((row) => attempts(row, place));
  const both = (rows: { successCount: number; failureCount: number }[]) => ({
    successCount: sum(rows, (row) => row.successCount),
    failureCount: sum(rows, (row) => row.failureCount),
  });
  return {
    shots: counted,
    draws: draws.map((row) => draw(row, place)),
    faceOffs: faceOffs.map((row) => faceOff(row, place)),
    groundBalls: [
      ...shownGroundBalls,
      ...wholeGame(shownGroundBalls, (rows) => ({ count: sum(rows, (row) => row.count) })),
    ],
    possessions: possessions.map(possession),
    intercepts: [...shownIntercepts, ...wholeGame(shownIntercepts, both)],
    clears: [...shownClears, ...wholeGame(shownClears, both)],
    fouls: fouls.map((row) => foul(row, place)),
    saves: saves(store, shots, count),
    ...totals,
    shootingPercentage: totals.shotsTotal.map(percents),
    drawPercentage: totals.drawsTotal.map(percents),
    faceOffPercentage: totals.faceOffsTotal.map(percents),
    groundBallPercentage: totals.groundBallsTotal.map(percents),
    possessionPercentage: totals.possessionsTotal.map((pair) => percents(part(pair))),
    interceptPercentage: totals.interceptsTotal.map(percents),
    clearPercentage: totals.clearsTotal.map(percents),
    foulPercentage: totals.foulsTotal.map(percents),
    savingPercentage: totals.savesTotal.map(percents),
  };
}

/** Each goalkeeper's saves, for the whole game and every period. */
function saves(store: Store, shots: Row<'shots'>[], count: number): Save[] {
  const saved = shots.filter(({ onTarget, success }) => onTarget && !success);
  const keepers = Map.groupBy(saved, (row) => (row.opponentId ? row.goalieTeamMemberId : -1));
  return [...keepers].flatMap(([goalie, rows]) =>
    byPeriod(rows, count, (some) => some.length).flatMap((number, period) => {
      const [first] = rows;
      const ours = goalie >= 0;
      const name = ours ? player(store, goalie).name : '';
      const id = first!.id * 10 + period;
      const side = { teamId: nullId(ours ? 0 : first!.teamId), opponentId: nullId(ours ? first!.opponentId : 0) };
      return number ? [{ id, period, ...side, userName: nullText(name), count: number }] : [];
    }),
  );
}

export function lacrossePaths(router: Router) {
  entries(router, 'shots', shot);
  entries(router, 'draws', draw);
  entries(router, 'faceOffs', faceOff);
  entries(router, 'groundBalls', groundBall);
  entries(router, 'possessions', possession);
  entries(router, 'intercepts', attempts);
  entries(router, 'clears', attempts);
  entries(router, 'fouls', foul);
  router.route('GET', 'teams/:teamId/foulTypes', () => foulTypes);
}
