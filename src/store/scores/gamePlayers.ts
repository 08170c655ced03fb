// Who plays a game of an individual sport, on our side and the opponent's.
import type { GameOpponentPlayer, GamePlayer, NewGameOpponentPlayer, NewGamePlayer, NullInt64 } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { changedKeys, mergeRows } from '../kit/merge';
import { findUnansweredWrites, isWriteOf } from '../kit/otherWrites';
import { read } from '../kit/read';
import { reload } from '../kit/reload';
import type { ReadReply } from '../kit/request';
import type { RequestContext, WriteIdentity } from '../kit/requestContext';
import { slice, storeData, storeError, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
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

const validId = (Int64: number) => ({ Int64, Valid: true });

/** Where the picks are. The event form's save of them is named after these too. */
const membersOf = { players: 'teamMembers', opponentPlayers: 'opponentMembers' } as const;
type Side = keyof typeof membersOf;
const recordOf = (gameId: number, side: Side) => `${eventRecord(gameId)}/${membersOf[side]}`;
export const isPlayersSave = (write: WriteIdentity, gameId: number) =>
  isWriteOf(write, recordOf(gameId, 'players')) || isWriteOf(write, recordOf(gameId, 'opponentPlayers'));

/** For a form that is opened anew: "Retry" still saves who was picked in an earlier one. */
export const leaveSentPlayers =
  (gameId: number): Thunk<void> =>
  (_dispatch, _getState, _actions, { unansweredWrites }) => {
    for (const { identity } of unansweredWrites) if (isPlayersSave(identity, gameId)) identity.isLeft = true;
  };

/** The players that the picker was filled from, and those who are picked now. */
function versionsOf(s: RootState, side: Side) {
  const loaded: readonly Entry[] = s[side].data;
  const picked: readonly { id: number; position?: string; number?: string }[] = s[membersOf[side]].players;
  return {
    original: loaded.map(toEntry),
    edited: picked.map(({ id, position = '', number = '' }) => ({ playerId: id, position, number })),
  };
}

/** Makes those who are picked on this side the game's players. `toBody` puts them as the server takes them. */
const addPicked = <Body>(
  requests: RequestContext,
  gameId: number,
  side: Side,
  toBody: (id: NullInt64, entry: Pick<NewGamePlayer, 'gameId' | 'position' | 'number'>) => Body,
) => {
  const record = recordOf(gameId, side);
  const changedIn = ({ original, edited }: ReturnType<typeof versionsOf>) => changedKeys(original, edited, playerOf);
  // Who was picked or taken out without a reply may be stored so. They count as edited, whatever the user makes of them.
  const doubtful = findUnansweredWrites(requests, record).flatMap(({ sentFrom }) =>
    changedIn(versionsOf(sentFrom, side)),
  );
  function versions(s: RootState) {
    const { original, edited } = versionsOf(s, side);
    const others = original.filter(({ playerId }) => !doubtful.includes(playerId));
    return { original: [...others, ...doubtful.map((playerId) => ({ playerId }) as Entry)], edited };
  }
  return {
    subject: () => gameId,
    input: (s: RootState) => [s[membersOf[side]].players],
    failureText: 'notSaved.gamePlayers',
    ...replaceValues(record, (s) => changedIn(versions(s))),
    changes: 'event', // its sides are named after their players
    begin: 'ADD',
    need: currentTeamId,
    async send(s: RootState, readReply: ReadReply, { targets }: SendInfo) {
      const path = eventPath(s, `/${side}`, gameId);
      const stored = (await readReply<Entry[]>(get(path))).map(toEntry);
      const { original, edited } = versions(s);
      // A later save has picked these or taken them out.
      const replaced = changedIn({ original, edited }).filter((id) => !targets.includes(`${record}/${id}`));
      const withoutReplaced = (rows: Entry[]) => rows.filter(({ playerId }) => !replaced.includes(playerId));
      const all = { stored, original: withoutReplaced(original), edited: withoutReplaced(edited) };
      const entries = mergeRows<Entry>(all, playerOf);
      return post(
        path,
        entries.map(({ playerId, ...entry }) => toBody(validId(playerId), { gameId, ...entry })),
      );
    },
  } as const;
};

export const addGamePlayers =
  (gameId: number): WriteThunk<GamePlayer[]> =>
  (dispatch, _getState, _actions, requests) =>
    dispatch(
      write(
        players,
        addPicked(requests, gameId, 'players', (player, entry): NewGamePlayer => ({ player, ...entry })),
      ),
    );
export const addGameOpponentPlayers =
  (gameId: number): WriteThunk<GameOpponentPlayer[]> =>
  (dispatch, _getState, _actions, requests) =>
    dispatch(
      write(
        opponentPlayers,
        addPicked(
          requests,
          gameId,
          'opponentPlayers',
          (opponentPlayer, entry): NewGameOpponentPlayer => ({ opponentPlayer, ...entry }),
        ),
      ),
    );
