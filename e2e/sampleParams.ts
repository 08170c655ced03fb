// Records for the screens that screenshots show.
import type { StandIn } from '../standin/index.ts';
import { type Table, tables } from '../standin/tables.ts';

/** "editGoal" shows a goal, which is a row of `goals`. */
function tableOf(route: string): Table | undefined {
  const thing = route.replace(/^(add|edit)(?=[A-Z])/, '');
  const name = `${thing.charAt(0).toLowerCase()}${thing.slice(1)}s`;
  return Object.hasOwn(tables, name) ? (name as Table) : undefined;
}

/** Ids of records in a person's team, by the names of route parameters. Each screen reads those that it knows. */
export function sampleParams({ store, chat }: StandIn, email: string, route: string): object {
  const userId = store.find('users', { email })?.id;
  const teamId = store.find('members', { userId })?.teamId;
  const idIn = (table: Table, match = {}) => store.find(table, { teamId, ...match } as object)?.id;
  const table = tableOf(route);
  const entry = table && (store.find(table, { teamId } as object) as { id: number; eventId?: number } | undefined);
  const gameId = entry?.eventId ?? store.find('lineups', { teamId })?.eventId;
  const opponentId = idIn('opponents');
  return {
    entryId: route.startsWith('add') ? undefined : entry?.id,
    gameId,
    eventId: gameId,
    playerId: store.find('baseballLineups', { eventId: gameId, ours: true })?.id,
    mvpId: store.find('mvps', { eventId: gameId })?.id,
    side: 'us',
    teamMemberId: idIn('members'),
    opponentId,
    opponentMemberId: store.find('opponentMembers', { opponentId })?.id,
    postId: idIn('posts', { postType: /poll|choice|respond|voters/i.test(route) ? 'poll' : 'post' }),
    equipmentId: idIn('equipments'),
    fileId: String(idIn('albumFiles')),
    messageId: String(idIn('gifts')),
    matchOfferId: String(idIn('matchOffers')),
    ticketId: store.rows('tickets')[0]?.id,
    roomId: Object.keys(chat.get(`users/${userId}/rooms`) ?? {})[0],
  };
}
