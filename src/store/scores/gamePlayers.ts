// Who plays a game of an individual sport, on our side and the opponent's.
import type { GameOpponentPlayer, GamePlayer, NewGameOpponentPlayer, NewGamePlayer, NullInt64 } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { changedKeys, mergeRows } from '../kit/merge';
import { read } from '../kit/read';
import { reload } from '../kit/reload';
import type { ReadReply } from '../kit/request';
import type { WriteIdentity } from '../kit/requestContext';
import { slice, storeData, storeError, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';

function playersSliceOf<Row>(name: string) {
  type State = LoadState<Row[]> & { subject?: number };
  return slice(name, (): State => ({ loaded: false, data: [] }), {
    ...loadReducers<State>(),
    ADD: { loading: true, error: undefined },
    ADD_SUCCESS: storeData<State>({ loading: false, loaded: true }),
    ADD_FAIL: storeError<State>({ loading: false }),
  });
}
const players = playersSliceOf<GamePlayer>('players');
const opponentPlayers = playersSliceOf<GameOpponentPlayer>('opponentPlayers');

export { opponentPlayers as opponentPlayersSlice, players as playersSlice };

export const fetchPlayersByGameId = (gameId: number): Thunk =>
  read(players, { begin: 'LOAD', ...eventRequest('/players', gameId) });
export const fetchOpponentPlayersByGameId = (gameId: number): Thunk =>
  read(opponentPlayers, { begin: 'LOAD', ...eventRequest('/opponentPlayers', gameId) });

export const fetchGamePlayers =
  (gameId: number): Thunk<Promise<unknown>> =>
  (_dispatch, _getState, actions) =>
    Promise.all([actions.fetchPlayersByGameId(gameId), actions.fetchOpponentPlayersByGameId(gameId)]);
/** Does nothing if another game's are shown meanwhile. */
export const reloadGamePlayers =
  (gameId: number): Thunk<Promise<unknown> | undefined> =>
  (dispatch, getState, actions) =>
    subjectOf(getState().players) === gameId ? dispatch(reload(() => actions.fetchGamePlayers(gameId))) : undefined;

/** A game's player as the event form's picker holds them. */
const toPick = ({ playerId, playerName, playerProfileImage, ...row }: GamePlayer) => ({
  ...row,
  id: playerId,
  userName: playerName,
  userProfileImage: { Valid: playerProfileImage !== '', String: playerProfileImage },
});
const toOpponentPick = ({ playerId, playerName, playerProfileImage, teamName: _, ...row }: GameOpponentPlayer) => ({
  ...row,
  id: playerId,
  name: playerName,
  profileImage: playerProfileImage,
});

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

const idOf = ({ id }: { id: number }) => id;

/** Has the picks in a game's form follow its players, but for what the user has changed since these were `original`. */
export const pickGamePlayers =
  ({ players, opponentPlayers }: LoadedPlayers, original: LoadedPlayers): Thunk<void> =>
  (_dispatch, getState, actions) => {
    const { teamMembers, opponentMembers } = getState();
    if (players) {
      const before = (original.players ?? []).map(toPick);
      const versions = { stored: players.map(toPick), original: before, edited: teamMembers.players };
      actions.setSelectedPlayers(mergeRows<RootState['teamMembers']['players'][number]>(versions, idOf));
    }
    if (opponentPlayers) {
      const before = (original.opponentPlayers ?? []).map(toOpponentPick);
      const versions = {
        stored: opponentPlayers.map(toOpponentPick),
        original: before,
        edited: opponentMembers.players,
      };
      actions.setSelectedOpponentPlayers(mergeRows<RootState['opponentMembers']['players'][number]>(versions, idOf));
    }
  };

/** Who plays, as the server takes it. `playerId` is a team member's or opponent member's id. */
type Entry = Pick<GamePlayer, 'playerId' | 'position' | 'number'>;
const toEntry = ({ playerId, position, number }: Entry): Entry => ({ playerId, position, number });

const playerOf = ({ playerId }: Entry) => playerId;

type Picks = readonly { id: number; position?: string; number?: string }[];
/** The players that the picker was filled from, and those who are picked now. */
const versionsOf = (loaded: readonly Entry[], picked: Picks) => ({
  original: loaded.map(toEntry),
  edited: picked.map(({ id, position = '', number = '' }) => ({ playerId: id, position, number })),
});
/** The stored players, with those whom the user has picked or taken out. */
const mergePicks = (stored: readonly Entry[], loaded: readonly Entry[], picked: Picks) =>
  mergeRows<Entry>({ stored: stored.map(toEntry), ...versionsOf(loaded, picked) }, playerOf);

const validId = (Int64: number) => ({ Int64, Valid: true });

/** Where the picks are. The event form's save of them is named after these too. */
const membersOf = { players: 'teamMembers', opponentPlayers: 'opponentMembers' } as const;
export const isPlayersSave = ({ targets }: WriteIdentity, gameId: number) =>
  targets.some((it) => Object.values(membersOf).some((side) => `${it}/`.startsWith(`${eventRecord(gameId)}/${side}/`)));

/** Makes those who are picked on this side the game's players. `toBody` puts them as the server takes them. */
const addPicked = <Body>(
  gameId: number,
  list: 'players' | 'opponentPlayers',
  toBody: (id: NullInt64, entry: Pick<NewGamePlayer, 'gameId' | 'position' | 'number'>) => Body,
) => {
  const members = membersOf[list];
  const picksOf = (s: RootState) => s[members].players;
  return {
    subject: () => gameId,
    input: (s: RootState) => [picksOf(s)],
    failureText: 'notSaved.gamePlayers',
    ...replaceValues(`${eventRecord(gameId)}/${members}`, (s) => {
      const { original, edited } = versionsOf(s[list].data, picksOf(s));
      return changedKeys(original, edited, playerOf);
    }),
    changes: 'event', // its sides are named after their players
    begin: 'ADD',
    need: currentTeamId,
    async send(s: RootState, readReply: ReadReply) {
      const path = eventPath(s, `/${list}`, gameId);
      const entries = mergePicks(await readReply<Entry[]>(get(path)), s[list].data, picksOf(s));
      return post(
        path,
        entries.map(({ playerId, ...entry }) => toBody(validId(playerId), { gameId, ...entry })),
      );
    },
  } as const;
};

export const addGamePlayers = (gameId: number): WriteThunk<GamePlayer[]> =>
  write(
    players,
    addPicked(gameId, 'players', (player, entry): NewGamePlayer => ({ player, ...entry })),
  );
export const addGameOpponentPlayers = (gameId: number): WriteThunk<GameOpponentPlayer[]> =>
  write(
    opponentPlayers,
    addPicked(
      gameId,
      'opponentPlayers',
      (opponentPlayer, entry): NewGameOpponentPlayer => ({
        opponentPlayer,
        ...entry,
      }),
    ),
  );
