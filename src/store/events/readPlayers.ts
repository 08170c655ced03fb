/*
 * Loads both sides of a game in parallel and reduces them to lists of player ids, in the shape
 * that the event form uses.
 */
import type { GameOpponentPlayer, GamePlayer } from '@/api/records';
import { get } from '@/api/rest';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath } from '../shared/paths';
import type { PlayerFields } from './eventForm';

const idsOf = (rows: readonly { playerId: number }[]) => rows.map(({ playerId }) => playerId);

/** Who plays this game of an individual sport. */
export async function readPlayers(s: RootState, readReply: ReadReply, gameId: number): Promise<PlayerFields> {
  // If either request fails, the whole read fails, so the form never gets the players of one side
  // only.
  const [own, others] = await Promise.all([
    readReply<GamePlayer[]>(get(eventPath(s, '/players', gameId))),
    readReply<GameOpponentPlayer[]>(get(eventPath(s, '/opponentPlayers', gameId))),
  ]);
  return { teamMembers: idsOf(own), opponentMembers: idsOf(others) };
}
