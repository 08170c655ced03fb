// Who plays a game of an individual sport, on our side and the opponent's.
import type { GameOpponentPlayer, GamePlayer, NewGameOpponentPlayer, NewGamePlayer } from '@/api/records';
import { post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';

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

/** Loads the current event's players, and selects them in the event form. */
export const fetchPlayers = (): Thunk =>
  read(players, {
    begin: 'LOAD',
    ...eventRequest('/players'),
    then: (rows, actions) =>
      actions.setSelectedPlayers(
        rows.map(({ playerId, playerName, playerProfileImage, ...row }) => ({
          ...row,
          id: playerId,
          userName: playerName,
          userProfileImage: { Valid: playerProfileImage !== '', String: playerProfileImage },
        })),
      ),
  });
export const fetchOpponentPlayers = (): Thunk =>
  read(opponentPlayers, {
    begin: 'LOAD',
    ...eventRequest('/opponentPlayers'),
    then: (rows, actions) =>
      actions.setSelectedOpponentPlayers(
        rows.map(({ playerId, playerName, playerProfileImage, teamName: _, ...row }) => ({
          ...row,
          id: playerId,
          name: playerName,
          profileImage: playerProfileImage,
        })),
      ),
  });

const addWrite = (gameId: number, list: string) =>
  ({
    subject: () => gameId,
    failureText: 'notSaved.gamePlayers',
    overwrites: () => `events/${gameId}/${list}`,
    begin: 'ADD',
    need: currentTeamId,
  }) as const;
const validId = (Int64: number) => ({ Int64, Valid: true });

/** Makes the members who are picked in `teamMembers` the game's players. */
export const addGamePlayers = (gameId: number): WriteThunk<GamePlayer[]> =>
  write(players, {
    ...addWrite(gameId, 'players'),
    input: (s) => [s.teamMembers.players],
    send: (s) =>
      post(
        eventPath(s, '/players', gameId),
        s.teamMembers.players.map(
          ({ id, position = '', number = '' }): NewGamePlayer => ({ player: validId(id), gameId, position, number }),
        ),
      ),
    then: (_, actions) => void actions.reloadGame(gameId), // the sides are named after their players
  });
/** The same for those picked in `opponentMembers`. */
export const addGameOpponentPlayers = (gameId: number): WriteThunk<GameOpponentPlayer[]> =>
  write(opponentPlayers, {
    ...addWrite(gameId, 'opponentPlayers'),
    input: (s) => [s.opponentMembers.players],
    send: (s) =>
      post(
        eventPath(s, '/opponentPlayers', gameId),
        s.opponentMembers.players.map(
          ({ id, position = '', number = '' }): NewGameOpponentPlayer => ({
            opponentPlayer: validId(id),
            gameId,
            position,
            number,
          }),
        ),
      ),
    then: (_, actions) => void actions.reloadGame(gameId),
  });
