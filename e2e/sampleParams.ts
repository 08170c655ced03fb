// Records for the screens that screenshots show.
import type { StandIn } from '../standin/index.ts';
import { type Table, tables } from '../standin/tables.ts';

/** "editGoal" shows a goal, which is a row of `goals`. */
function tableOf(route: string): Table | undefined {
  const thing = route.replace(/^(add|edit)(?=[A-Z])/, '').replace(/s$/, '');
  const name = `${thing.charAt(0).toLowerCase()}${thing.slice(1)}s`;
  return Object.hasOwn(tables, name) ? (name as Table) : undefined;
}

/** The page that loads what a form of a game's entry is filled with: "goal" for "editGoal". */
export function openerOf(route: string): string | undefined {
  const table = tableOf(route);
  const isEntryForm = route.startsWith('edit') && table && 'period' in tables[table]; // a game's formation has no page of its own
  return isEntryForm ? route.charAt(4).toLowerCase() + route.slice(5) : undefined;
}

/** Ann, or if her team has nothing of the kind that the route shows, somebody whose team does. */
export function personFor({ store }: StandIn, route: string): string {
  const table = tableOf(route);
  const teamIds = table ? store.rows(table).flatMap((row) => ('teamId' in row ? row.teamId : [])) : [];
  const ann = store.find('users', { email: 'ann@example.com' })!;
  if (!teamIds.length || teamIds.includes(store.find('members', { userId: ann.id })!.teamId)) return ann.email;
  const { userId } = store.find('members', { teamId: teamIds[0], role: 'administrator' })!;
  return store.find('users', { id: userId })!.email;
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
  const candidateKind = (['application', 'invitation'] as const).find((it) => route.toLowerCase().includes(it));
  return {
    entryId: route.startsWith('add') ? undefined : entry?.id,
    gameId,
    eventId: gameId,
    playerId: store.find('baseballLineups', { eventId: gameId, ours: true })?.id,
    mvpId: store.find('mvps', { eventId: gameId })?.id,
    side: 'us',
    slot: 'win',
    result: 'win',
    teamMemberId: idIn('members'),
    opponentId,
    opponentMemberId: store.find('opponentMembers', { opponentId })?.id,
    follower: store.find('followers', { teamId }),
    followerCandidate: store.find('followerCandidates', { teamId, kind: candidateKind ?? 'suggestion' }),
    applicationId: route.startsWith('follower')
      ? idIn('followerCandidates', { kind: 'application' })
      : idIn('applications'),
    postId: idIn('posts', { postType: /poll|choice|respond|voters/i.test(route) ? 'poll' : 'post' }),
    equipmentId: idIn('equipments'),
    fileId: String(idIn('albumFiles')),
    messageId: String(idIn('gifts')),
    matchOfferId: String(idIn('matchOffers')),
    ticketId: store.rows('tickets')[0]?.id,
    roomId: Object.keys(chat.get(`users/${userId}/rooms`) ?? {})[0],
  };
}
