// Results of demo games, stored as single plays and goals so that the stats have something to count.
import type { Store } from '../kit/store.ts';
import { lineUpPlayers } from '../scores/lineups.ts';
import type { Row } from '../tables.ts';
import { isIndividualSport } from '../teams/sports.ts';
import { addBaseballResult } from './baseballResult.ts';
import { addFootballDetails } from './footballDetails.ts';
import { addPeriodResult } from './periodResults.ts';
import type { ResultPlan } from './plan.ts';

/**
 * Stores the result of one ended game: the score, the line-up, the plays or goals of its sport,
 * and the best player. Attendance answers decide who took part, so they must be stored before
 * addResult runs. The same participants then feed the line-up and the sport's own details, while
 * scorers and the best player are found by name among the members.
 */
type Event = Row<'events'>;
type Member = Row<'members'>;

const FUTSAL = 2;

function addFootballResult(
  store: Store,
  event: Event,
  goals: NonNullable<ResultPlan['goals']>,
  memberByName: (name: string) => Member,
) {
  const { teamId, id: eventId, opponentId } = event;
  const half = store.get('teams', teamId)!.sportId === FUTSAL ? 20 : 45;
  for (const [minute, scorer, assist] of goals) {
    // Plan minutes run through the whole game, but a goal stores its half and the minute within
    // it. In football, minute 60 becomes period 1, time 15, while 45 stays in period 0; in futsal,
    // minute 25 becomes period 1, time 5.
    const entry = { teamId, eventId, period: minute > half ? 1 : 0, time: minute > half ? minute - half : minute };
    const scoringMember = scorer ? memberByName(scorer) : undefined;
    const assistingMember = assist ? memberByName(assist) : undefined;
    const ours = {
      goal: scoringMember?.userId,
      goalTeamMemberId: scoringMember?.id,
      assist: assistingMember?.userId,
      assistTeamMemberId: assistingMember?.id,
    };
    // A goal without a scorer in the plan counts for the opponent.
    store.add('goals', { ...entry, ...(scoringMember ? ours : { opponentGoal: true, opponentId }) });
  }
}

export function addResult(store: Store, event: Event, result: ResultPlan, members: Map<string, Member>) {
  const { teamId, id: eventId } = event;
  const createdAt = new Date(Date.parse(event.endsAt) + 40 * 60_000).toISOString();
  const score = store.add('scores', { teamId, eventId, recap: result.recap, createdAt, updatedAt: createdAt });
  // If too few are available, members who declined fill the line-up. A box score has substitutes.
  const needed = 9 + (result.useDH ? 1 : 0) + (result.boxScore ? 3 : 0);
  const isGoing = ({ id }: Member) => store.find('attendances', { teamMemberId: id, eventId })?.going;
  const players = [...members.values()].filter(({ memberType, role }) => memberType === 'player' && role !== 'guest');
  const absent = players.filter((memberByName) => isGoing(memberByName) === false);
  // Only a clear no rules a player out; those who never answered count as available.
  const available = players.filter((memberByName) => isGoing(memberByName) !== false);
  // If 9 are needed and 7 are available, the first two who declined join in. With enough
  // available, the slice is empty.
  const participants = [...available, ...absent.slice(0, Math.max(0, needed - available.length))];
  // Individual sports store no line-up here, though the participants still go to the result
  // builders below.
  const listed = isIndividualSport(store.get('teams', teamId)!.sportId) ? [] : participants;
  lineUpPlayers(store, { teamId, eventId });
  const lineup = new Map(listed.map(({ id }) => [id, store.add('lineups', { teamId, eventId, teamMemberId: id })]));
  const memberByName = (name: string) => members.get(name)!;
  if (result.innings) addBaseballResult(store, event, { ...result, innings: result.innings }, participants);
  if (result.final) {
    const [us, opponent] = result.final;
    store.update('scores', score, { us, opponent, updatedAt: createdAt });
  }
  if (result.goals) {
    addFootballResult(store, event, result.goals, memberByName);
    addFootballDetails(store, event, participants, store.get('teams', teamId)!.sportId === FUTSAL);
  }
  if (result.periods) addPeriodResult(store, event, result.periods, participants);
  if (result.mvp) {
    const [name, note] = result.mvp;
    // The award refers to a line-up row, not a member. A best player who isn't listed, as in
    // individual sports, gets a row here first.
    const entry =
      lineup.get(memberByName(name).id) ??
      store.add('lineups', { teamId, eventId, teamMemberId: memberByName(name).id });
    store.add('mvps', { teamId, eventId, playerId: entry.id, note });
  }
}
