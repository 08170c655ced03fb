// Who plays a game of an individual sport, on our side and the opponent's.
import type { GameOpponentPlayer, GamePlayer, NewGameOpponentPlayer, NewGamePlayer, NullInt64 } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { changedKeys, mergeRows } from '../kit/merge';
import { read } from '../kit/read';
import { reload } from '../kit/reload';
import type { ReadReply } from '../kit/request';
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

/**
 * Picks the players of a game in its form: at once those that are loaded, and then the server's, unless the user has
 * picked others meanwhile.
 */
export const pickGamePlayers =
  (gameId: number): Thunk<Promise<void>> =>
  async (dispatch, getState, actions, { pendingWrites }) => {
    const rowsOf = <Row>(side: { data: Row[] }) => (subjectOf(side) === gameId ? side.data : []);
    const pickOwn = () => actions.setSelectedPlayers(rowsOf(getState().players).map(toPick));
    const pickOpponents = () =>
      actions.setSelectedOpponentPlayers(rowsOf(getState().opponentPlayers).map(toOpponentPick));
    pickOwn();
    pickOpponents();
    const { teamMembers, opponentMembers } = getState();
    const load = () =>
      Promise.all([actions.fetchPlayersByGameId(gameId), actions.fetchOpponentPlayersByGameId(gameId)]);
    await load();
    const saves = [...pendingWrites].filter(([{ input }]) => input[0] === gameId);
    if (saves.length) {
      await Promise.all(saves.map(([, outcome]) => outcome)); // they may have changed the players
      await dispatch(reload(load));
    }
    if (getState().teamMembers.players === teamMembers.players) pickOwn();
    if (getState().opponentMembers.players === opponentMembers.players) pickOpponents();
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

/** Makes those who are picked on this side the game's players. `toBody` puts them as the server takes them. */
const addPicked = <Body>(
  gameId: number,
  list: 'players' | 'opponentPlayers',
  toBody: (id: NullInt64, entry: Pick<NewGamePlayer, 'gameId' | 'position' | 'number'>) => Body,
) => {
  const picksOf = (s: RootState) => (list === 'players' ? s.teamMembers : s.opponentMembers).players;
  return {
    subject: () => gameId,
    input: (s: RootState) => [picksOf(s)],
    failureText: 'notSaved.gamePlayers',
    ...replaceValues(`${eventRecord(gameId)}/${list}`, (s) => {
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
