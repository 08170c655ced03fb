// Who plays a game of an individual sport. A picker saves one side's players, and the event form those of both.
import type { GameOpponentPlayer, GamePlayer } from '@/api/records';
import { isWriteOf } from '../kit/otherWrites';
import type { WriteIdentity } from '../kit/requestContext';
import { subjectOf } from '../kit/slice';
import type { RootState } from '../kit/types';
import { eventRecord } from './recordNames';

/** Where the picks are. The event form's fields are called so too. */
export const membersOf = { players: 'teamMembers', opponentPlayers: 'opponentMembers' } as const;
export type Side = keyof typeof membersOf;

export const playersRecord = (gameId: number, side: Side) => `${eventRecord(gameId)}/${membersOf[side]}`;
export const isPlayersSave = (write: WriteIdentity, gameId: number) =>
  isWriteOf(write, playersRecord(gameId, 'players')) || isWriteOf(write, playersRecord(gameId, 'opponentPlayers'));

/** One side's rows are missing while they aren't loaded. */
export interface LoadedPlayers {
  players?: GamePlayer[];
  opponentPlayers?: GameOpponentPlayer[];
}
export function loadedPlayersOf({ players, opponentPlayers }: RootState, gameId: number): LoadedPlayers {
  const isLoaded = (side: { loaded: boolean }) => side.loaded && subjectOf(side) === gameId;
  return {
    ...(isLoaded(players) && { players: players.data }),
    ...(isLoaded(opponentPlayers) && { opponentPlayers: opponentPlayers.data }),
  };
}
