import type { Store } from '../kit/store.ts';

/** In an individual sport, whoever plays is in the game's lineup: the players' stats are those of its entries. */
export function lineUpPlayers(store: Store, ids: { teamId: number; eventId: number }) {
  for (const { player: teamMemberId } of store.where('players', { eventId: ids.eventId }))
    if (!store.find('lineups', { eventId: ids.eventId, teamMemberId })) store.add('lineups', { ...ids, teamMemberId });
}

/** Removes a player from a game's lineup, with what was said of them there. The game's entries stay. */
export function removeLineupEntry(store: Store, eventId: number, id: number) {
  for (const table of ['playerStats', 'goalies', 'mvps'] as const) store.remove(table, { eventId, playerId: id });
  store.remove('lineups', { eventId, id });
}
