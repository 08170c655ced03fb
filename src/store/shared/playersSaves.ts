// Who plays a game of an individual sport. A picker saves one side's players, and the event form those of both.
import type { GameOpponentPlayer, GamePlayer } from '@/api/records';
import { changedKeys, mergeRows } from '../kit/merge';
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

/** Pairs of who was taken out and who was picked instead. */
function swapsIn({ original, edited }: ReturnType<typeof versionsOf>) {
  const [before, after] = [original.map(playerOf), edited.map(playerOf)];
  const removed = before.filter((id) => !after.includes(id));
  const added = after.filter((id) => !before.includes(id));
  return added.slice(0, removed.length).map((id, i) => [removed[i]!, id]);
}

/**
 * Returns a function for these versions. Who was picked or taken out without a reply may be stored so. They count as edited,
 * whatever the user makes of them. Of a form that was left, that goes for a swap of which the user now changes one half: its
 * "Retry" must not do the other half alone.
 */
export function pickVersions(requests: RequestContext, gameId: number, side: Side) {
  const record = playersRecord(gameId, side);
  const doubtful = findUnansweredWrites(requests, record).flatMap(({ sentFrom }) =>
    changedPlayers(versionsOf(sentFrom, side)),
  );
  const failed = new Set([...[...requests.unansweredWrites].map((it) => it.identity), ...requests.openFailures.keys()]);
  const swaps = [...failed]
    .filter((it) => isWriteOf(it, record))
    .flatMap(({ sentFrom }) => swapsIn(versionsOf(sentFrom, side)));
  return (s: RootState) => {
    const { original, edited } = versionsOf(s, side);
    const changed = new Set([...doubtful, ...changedPlayers({ original, edited })]);
    for (const swap of swaps) if (swap.some((id) => changed.has(id))) for (const id of swap) changed.add(id);
    const others = original.filter(({ playerId }) => !changed.has(playerId));
    return { original: [...others, ...[...changed].map((playerId) => ({ playerId }) as Entry)], edited };
  };
}

/** The `stored` players with the user’s changes, but for those whom a later save has picked or taken out. */
export function mergePlayers(
  stored: readonly Entry[],
  { original, edited }: ReturnType<typeof versionsOf>,
  isStillEdited: (playerId: number) => boolean,
) {
  const replaced = changedPlayers({ original, edited }).filter((id) => !isStillEdited(id as number));
  const withoutReplaced = (rows: Entry[]) => rows.filter(({ playerId }) => !replaced.includes(playerId));
  return mergeRows({ stored, original: withoutReplaced(original), edited: withoutReplaced(edited) }, playerOf);
}
