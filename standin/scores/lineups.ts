import type { Store } from '../kit/store.ts';

/** Removes a player from a game's lineup, with what was said of them there. The game's entries stay. */
export function removeLineupEntry(store: Store, eventId: number, id: number) {
  for (const table of ['playerStats', 'goalies', 'mvps'] as const) store.remove(table, { eventId, playerId: id });
  store.remove('lineups', { eventId, id });
}
