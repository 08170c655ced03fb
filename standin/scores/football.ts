// Football and futsal: goals, cards, substitutions, formations. Periods 0 and 1 are the halves, 2 and 3 extra time.
import type {
  FootballCard,
  FootballGoal,
  FootballScoreFields,
  FootballSubstitution,
  Formation,
  Pair,
  ScorePair,
} from '../../src/api/records/index.ts';
import { EVENT_PATH, type EventCall } from '../events/eventRoute.ts';
import { json, list, number, readFields } from '../kit/fieldTypes.ts';
import { nullId } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { entryRoutes } from './entries.ts';
import { getMemberFields, getRoleFields } from './entryFields.ts';
import { sumBySide } from './pairs.ts';

/**
 * An entry without a time gets 0, so `sortByTime` has a number to compare and puts it at the start
 * of its period.
 */
const getBaseFields = ({
  id,
  period,
  time,
  description,
  createdAt,
  updatedAt,
}: Row<'goals' | 'cards' | 'substitutions'>) => ({
  id,
  period,
  time: time ?? 0,
  description,
  createdAt,
  updatedAt,
});

/**
 * `goal` and `assist` hold user ids, while the names and pictures come from the team member ids
 * beside them. When the user id is 0, `getRoleFields` takes the one of the member.
 */
const toGoal = (row: Row<'goals'>, { store }: Pick<RequestContext, 'store'>): FootballGoal => ({
  ...getBaseFields(row),
  opponentId: nullId(row.opponentId),
  ...getRoleFields(store, 'goal', row.goal, row.goalTeamMemberId),
  ...getRoleFields(store, 'assist', row.assist, row.assistTeamMemberId),
  ownGoal: row.ownGoal,
  penaltyKick: row.penaltyKick,
});
/**
 * Any card type other than 'red' becomes yellow. The general sports' card route uses this as well,
 * for teams whose sport is in the football family.
 */
export const toFootballCard = (row: Row<'cards'>, { store }: Pick<RequestContext, 'store'>): FootballCard => ({
  ...getBaseFields(row),
  opponentId: nullId(row.opponentId),
  ...getMemberFields(store, row.user, row.teamMemberId),
  cardType: row.cardType === 'red' ? 'red' : 'yellow',
});
const toSubstitution = (row: Row<'substitutions'>, { store }: Pick<RequestContext, 'store'>): FootballSubstitution => ({
  ...getBaseFields(row),
  opponentId: nullId(row.opponentId),
  ...getRoleFields(store, 'out', row.out, row.outTeamMemberId),
  ...getRoleFields(store, 'in', row.in, row.inTeamMemberId),
});

/** Goals for the whole game, then for each of the four halves. An own goal counts for the other side. */
export function countFootballPeriods(store: Store, eventId: number): Pair[] | undefined {
  // Reduces each side to an `opponentId` of 1 or 0, then swaps it for own goals. The side has to
  // be settled first: our own goal starts as 0 and becomes 1, a goal for them. Both steps copy the
  // row, so the stored goals keep their values.
  const goals = store
    .where('goals', { eventId })
    .map((row) => ({ ...row, opponentId: row.opponentGoal || row.opponentId ? 1 : 0 }))
    .map((row) => (row.ownGoal ? { ...row, opponentId: row.opponentId ? 0 : 1 } : row));
  // A negative half stands for the whole game and takes all the goals. Each row counts as one.
  const goalsInHalf = (half: number) =>
    sumBySide(
      goals.filter(({ period }) => half < 0 || period === half),
      () => 1,
    );
  // With our goals in periods 0 and 1 and theirs in 1, the result is [2,1], [1,0], [1,1], [0,0],
  // [0,0]. No goals at all gives undefined, so that the caller can tell "nothing entered" from a
  // counted score.
  return goals.length ? [-1, 0, 1, 2, 3].map(goalsInHalf) : undefined;
}

export function getFootballFields(
  context: Pick<RequestContext, 'store'>,
  eventId: number,
  total: Pair,
  periods: ScorePair[],
): FootballScoreFields {
  const { store } = context;
  // Skips the first pair, the whole game, because the full-time score comes from `total`. Missing
  // periods and null values read as 0, so a game without extra time shows 0–0 there.
  const [, first = [0, 0], second = [0, 0], third = [0, 0], fourth = [0, 0]] = periods.map(
    ([us, opponent]): Pair => [us ?? 0, opponent ?? 0],
  );
  // The period decides before the time: minute 44 of period 0 comes before minute 3 of period 1.
  // The sort changes its argument, which is fine for the new arrays that `map` makes below.
  const sortByTime = <Item extends { period: number; time: number }>(rows: Item[]) =>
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
    goals: sortByTime(store.where('goals', { eventId }).map((row) => toGoal(row, context))),
    cards: sortByTime(store.where('cards', { eventId }).map((row) => toFootballCard(row, context))),
    substitutions: sortByTime(store.where('substitutions', { eventId }).map((row) => toSubstitution(row, context))),
  };
}

/**
 * Goals take all three kinds of change, whereas substitutions get only update and delete here.
 * Formations have no entry routes, because they are read and saved as a whole.
 */
export function footballRoutes(router: Router) {
  entryRoutes(router, 'goals', toGoal);
  const path = `${EVENT_PATH}/formations`;
  const listFormations = ({ store, params: { eventId } }: EventCall): Formation[] =>
    store.where('formations', { eventId }).flatMap(({ playerId, pointX, pointY }) => {
      if (!store.get('members', playerId)) return []; // a deleted member, whom the lineup lacks too
      const { name, picture } = getMemberProfile(store, playerId);
      // Goals are matched by team member id, and own goals don't count for the player.
      const goals = store.where('goals', { eventId, goalTeamMemberId: playerId, ownGoal: false }).length;
      const playerFields = { playerName: name, playerProfileImage: picture, goals };
      return { gameId: eventId, playerId, pointX: pointX ?? 0, pointY: pointY ?? 0, ...playerFields };
    });
  router.route('GET', path, listFormations);
  router.route('PUT', path, (call) => {
    const { store, teamId, body, params } = call;
    const { eventId } = params;
    // The body is the complete formation, so the old positions go first. Otherwise a player who
    // was left out would stay on the pitch. An empty list clears it.
    store.remove('formations', { eventId });
    // The team and event ids are written after the fields that were read, so they come from the
    // call and not from the position.
    for (const position of list(json({})).read(body))
      store.add('formations', {
        ...readFields({ playerId: number, pointX: number, pointY: number }, position),
        teamId,
        eventId,
      });
    // Reads the positions back from the store, so the reply has the same names, pictures and goal
    // counts as a GET.
    return listFormations(call);
  });
  return entryRoutes(router, 'substitutions', toSubstitution, ['PUT', 'DELETE']);
}
