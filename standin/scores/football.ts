// Football and futsal: goals, cards, substitutions, formations. Period 0 and 1 are the halves, 2 and 3 those of extra time.
import type {
  FootballCard,
  FootballGoal,
  FootballScoreFields,
  FootballSubstitution,
  Formation,
  Pair,
} from '../../src/api/records/index.ts';
import { fields, list, number, whole } from '../kit/kinds.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { player } from '../teams/people.ts';
import { entries, touch } from './entries.ts';
import { bySide } from './pairs.ts';
import { inRole, member } from './people.ts';

const entry = ({ id, period, time, description, createdAt, updatedAt }: Row<'goals' | 'cards' | 'substitutions'>) => ({
  id,
  period,
  time: time ?? 0,
  description,
  createdAt,
  updatedAt,
});

const goal = (row: Row<'goals'>, { store }: Pick<Asking, 'store'>): FootballGoal => ({
  ...entry(row),
  opponentId: nullId(row.opponentId),
  ...inRole(store, 'goal', row.goal, row.goalTeamMemberId),
  ...inRole(store, 'assist', row.assist, row.assistTeamMemberId),
  ownGoal: row.ownGoal,
  penaltyKick: row.penaltyKick,
});
export const footballCard = (row: Row<'cards'>, { store }: Pick<Asking, 'store'>): FootballCard => ({
  ...entry(row),
  opponentId: nullId(row.opponentId),
  ...member(store, row.user, row.teamMemberId),
  cardType: row.cardType === 'red' ? 'red' : 'yellow',
});
const substitution = (row: Row<'substitutions'>, { store }: Pick<Asking, 'store'>): FootballSubstitution => ({
  ...entry(row),
  opponentId: nullId(row.opponentId),
  ...inRole(store, 'out', row.out, row.outTeamMemberId),
  ...inRole(store, 'in', row.in, row.inTeamMemberId),
});

/** The whole game, then the four halves. An own goal counts for the other side. */
export function footballPeriods(store: Store, eventId: number): Pair[] | undefined {
  const goals = store
    .where('goals', { eventId })
    .map((row) => ({ ...row, opponentId: row.opponentGoal || row.opponentId ? 1 : 0 }))
    .map((row) => (row.ownGoal ? { ...row, opponentId: row.opponentId ? 0 : 1 } : row));
  const of = (half: number) =>
    bySide(
      goals.filter(({ period }) => half < 0 || period === half),
      () => 1,
    );
  return goals.length ? [-1, 0, 1, 2, 3].map(of) : undefined;
}

export function footballFields(
  asking: Pick<Asking, 'store'>,
  eventId: number,
  total: Pair,
  periods: Pair[],
): FootballScoreFields {
  const { store } = asking;
  const [, first = [0, 0], second = [0, 0], third = [0, 0], fourth = [0, 0]] = periods;
  const byTime = <Item extends { period: number; time: number }>(rows: Item[]) =>
    rows.sort((a, b) => a.period - b.period || a.time - b.time);
  return {
    usFirstHalf: first[0],
    opponentFirstHalf: first[1],
    usSecondHalf: second[0],
    opponentSecondHalf: second[1],
    usExtraTimeFirstHalf: third[0],
    opponentExtraTimeFirstHalf: third[1],
    usExtraTimeSecondHalf: fourth[0],
    opponentExtraTimeSecondHalf: fourth[1],
    usFullTime: total[0],
    opponentFullTime: total[1],
    goals: byTime(store.where('goals', { eventId }).map((row) => goal(row, asking))),
    cards: byTime(store.where('cards', { eventId }).map((row) => footballCard(row, asking))),
    substitutions: byTime(store.where('substitutions', { eventId }).map((row) => substitution(row, asking))),
  };
}

export function footballPaths(router: Router) {
  entries(router, 'goals', goal);
  const path = 'teams/:teamId/events/:eventId/formations';
  type EventCall = Call<{ eventId: number }>;
  const formations = ({ store, params: { eventId } }: EventCall): Formation[] =>
    store.where('formations', { eventId }).map(({ playerId, pointX, pointY }) => {
      const { name, picture } = player(store, playerId);
      const goals = store.where('goals', { eventId, goalTeamMemberId: playerId }).length;
      const shown = { playerName: name, playerProfileImage: picture, goals };
      return { gameId: eventId, playerId, pointX: pointX ?? 0, pointY: pointY ?? 0, ...shown };
    });
  router.route('GET', path, formations);
  router.route('PUT', path, (call) => {
    const { store, teamId, body, params } = call;
    const { eventId } = params;
    store.remove('formations', { eventId });
    for (const place of list(whole({})).read(body))
      store.add('formations', {
        ...fields({ playerId: number, pointX: number, pointY: number }, place),
        teamId,
        eventId,
      });
    touch(store, { teamId, eventId });
    return formations(call);
  });
  return entries(router, 'substitutions', substitution, ['PUT', 'DELETE']);
}
