// Who plays a game of an individual sport. A picker saves one side's players, and the event form those of both.
import type { ApiError } from '@/api/errors';
import type { GameOpponentPlayer, GamePlayer } from '@/api/records';
import { t } from '@/i18n/t';
import { sportFamily } from '@/sports/families';
import { changedKeys } from '../kit/merge';
import { findUnansweredWrites, isWriteOf } from '../kit/otherWrites';
import type { RequestContext, WriteIdentity } from '../kit/requestContext';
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

/** Who plays, as the server takes it. `playerId` is a team member's or opponent member's id. */
export type Entry = Pick<GamePlayer, 'playerId' | 'position' | 'number'>;
export const toEntry = ({ playerId, position, number }: Entry): Entry => ({ playerId, position, number });
export const playerOf = ({ playerId }: Pick<Entry, 'playerId'>) => playerId;

/** The players that the picker was filled from, and those who are picked now. */
function versionsOf(s: RootState, side: Side) {
  const loaded: readonly Entry[] = s[side].data;
  const picked: readonly { id: number; position?: string; number?: string }[] = s[membersOf[side]].players;
  return {
    original: loaded.map(toEntry),
    edited: picked.map(({ id, position = '', number = '' }) => ({ playerId: id, position, number })),
  };
}
export const changedPlayers = ({ original, edited }: ReturnType<typeof versionsOf>) =>
  changedKeys(original, edited, playerOf);

/** Our players of this game whom its open form has taken out. */
export const takenOutPlayers = (s: RootState, gameId: number) =>
  (loadedPlayersOf(s, gameId).players ?? [])
    .map(playerOf)
    .filter((playerId) => !s.teamMembers.players.some(({ id }) => id === playerId));

/** Who was picked or taken out without a reply. They may be stored so. */
export const findDoubtfulPlayers = (requests: RequestContext, gameId: number, side: Side) =>
  findUnansweredWrites(requests, playersRecord(gameId, side)).flatMap(({ sentFrom }) =>
    changedPlayers(versionsOf(sentFrom, side)),
  );

/** Returns a function for these versions. Doubtful players count as edited, whatever the user makes of them. */
export function pickVersions(requests: RequestContext, gameId: number, side: Side) {
  const doubtful = findDoubtfulPlayers(requests, gameId, side);
  return (s: RootState) => {
    const { original, edited } = versionsOf(s, side);
    const others = original.filter(({ playerId }) => !doubtful.includes(playerId));
    return { original: [...others, ...doubtful.map((playerId) => ({ playerId }) as Entry)], edited };
  };
}

/** A side may have become full since these players were picked. Then none are saved, and the user is told who isn't in. */
export function checkSideHasRoom(s: RootState, side: Side, stored: readonly Entry[], merged: readonly Entry[]) {
  const { maxPlayers: limit } = sportFamily(s.currentTeam);
  if (merged.length <= Math.max(limit, stored.length)) return;
  const added = merged.map(playerOf).filter((id) => !stored.some(({ playerId }) => playerId === id));
  const picks = s[membersOf[side]].players.filter(({ id }) => added.includes(id));
  const names = picks.map((pick) => ('userName' in pick ? pick.userName : pick.name)).join(t('comma'));
  throw { code: 409, message: t('label.sideIsFull', { limit, names }) } satisfies ApiError;
}
