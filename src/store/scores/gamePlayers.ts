// Who plays a game of an individual sport, on our side and the opponent's.
import { isPassing } from '@/api/errors';
import type { GameOpponentPlayer, GamePlayer, NewGameOpponentPlayer, NewGamePlayer } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { mergeRows } from '../kit/merge';
import { read } from '../kit/read';
import { sendMerged } from '../kit/sendMerged';
import { slice, storeData, storeError, subjectOf } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceRows } from '../kit/writeRecipes';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import {
  checkSideHasRoom,
  type Entry,
  findDoubtfulPlayers,
  isPlayersSave,
  type LoadedPlayers,
  membersOf,
  pickVersions,
  playerOf,
  playersRecord,
  type Side,
  toEntry,
} from '../shared/playersSaves';

/**
 * Both sides get the same states, so that one write recipe can dispatch to either slice.
 * ADD_SUCCESS sets `loaded` as a load does, because the reply to a save is stored as the side's
 * list, even if that list had not been loaded before. LOAD and ADD share the `loading` flag.
 */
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
const slices = { players, opponentPlayers };

export { opponentPlayers as opponentPlayersSlice, players as playersSlice };

export const fetchPlayersByGameId = (gameId: number): Thunk =>
  read(players, { begin: 'LOAD', ...eventRequest('/players', gameId) });
export const fetchOpponentPlayersByGameId = (gameId: number): Thunk =>
  read(opponentPlayers, { begin: 'LOAD', ...eventRequest('/opponentPlayers', gameId) });

/**
 * The two requests run side by side, and the promise waits for both. If one rejects, the promise
 * rejects at once while the other goes on.
 */
export const fetchGamePlayers =
  (gameId: number): Thunk<Promise<unknown>> =>
  (_dispatch, _getState, actions) =>
    Promise.all([actions.fetchPlayersByGameId(gameId), actions.fetchOpponentPlayersByGameId(gameId)]);
/** Does nothing if another game's are shown meanwhile. */
export const reloadGamePlayers =
  (gameId: number): Thunk<Promise<unknown> | undefined> =>
  (_dispatch, getState, actions) =>
    subjectOf(getState().players) === gameId ? actions.fetchGamePlayers(gameId) : undefined;

/** A game's player as the event form's picker holds them. */
const toPick = ({ playerId, playerName, playerProfileImage, ...row }: GamePlayer) => ({
  ...row,
  id: playerId,
  userName: playerName,
  userProfileImage: { Valid: playerProfileImage !== '', String: playerProfileImage },
});
/**
 * The opponent's picker uses `name` and `profileImage` where ours has `userName` and
 * `userProfileImage`, so the two mappings can't be swapped. `teamName` is taken out here because
 * the rest of the row is spread into the pick.
 */
const toOpponentPick = ({ playerId, playerName, playerProfileImage, teamName: _, ...row }: GameOpponentPlayer) => ({
  ...row,
  id: playerId,
  name: playerName,
  profileImage: playerProfileImage,
});

const idOf = ({ id }: { id: number }) => id;

/**
 * One side's picks as the players are now, but for what the user has changed since these were `original`. Those who are
 * `doubtful` and not picked have been taken out again.
 */
function followPlayers<Row, Pick extends { id: number }>(
  toPick: (row: Row) => NoInfer<Pick>,
  picks: readonly Pick[],
  players: readonly Row[],
  { original = [], doubtful }: { original?: readonly Row[]; doubtful: readonly unknown[] },
) {
  // The rows become picks first, so that all three lists given to the merge have the same shape
  // and the player's id as their key. The row's own id is overwritten by it.
  const stored = players.map(toPick);
  // Doubtful players who are stored count as original, too. With original 1 and 2, stored 1, 2 and
  // 3, doubtful 3 and picks 1 and 2, the merge sees 3 as someone the user has removed. Without
  // this, 3 would look like an addition of somebody else and come back into the form.
  const sent = stored.filter(({ id }) => doubtful.includes(id));
  return mergeRows({ stored, original: [...sent, ...original.map(toPick)], edited: picks }, idOf);
}

/** Has the picks in a game's form follow its players. */
export const pickGamePlayers =
  (gameId: number, { players, opponentPlayers }: LoadedPlayers, original: LoadedPlayers): Thunk<void> =>
  (_dispatch, getState, actions, requests) => {
    // Both forms are taken from the state before the first action changes it.
    const { teamMembers, opponentMembers } = getState();
    // A side that wasn't loaded is undefined and keeps its picks, whereas an empty list is merged
    // like any other.
    if (players) {
      const before = { original: original.players, doubtful: findDoubtfulPlayers(requests, gameId, 'players') };
      actions.setSelectedPlayers(followPlayers(toPick, teamMembers.players, players, before));
    }
    if (opponentPlayers) {
      const doubtful = findDoubtfulPlayers(requests, gameId, 'opponentPlayers');
      const before = { original: original.opponentPlayers, doubtful };
      actions.setSelectedOpponentPlayers(
        followPlayers(toOpponentPick, opponentMembers.players, opponentPlayers, before),
      );
    }
  };

/**
 * The side decides the name of the key, and the id is wrapped as a nullable number: on our side,
 * playerId 7 becomes player { Int64: 7, Valid: true }.
 */
function toBody(side: Side, gameId: number, { playerId, ...entry }: Entry): NewGamePlayer | NewGameOpponentPlayer {
  const id = { Int64: playerId, Valid: true };
  return { ...(side === 'players' ? { player: id } : { opponentPlayer: id }), gameId, ...entry };
}

/** For a form that is opened anew: "Retry" still saves who was picked in an earlier one. */
export const leaveSentPlayers =
  (gameId: number): Thunk<void> =>
  (_dispatch, _getState, _actions, { unansweredWrites }) => {
    // The mark is set on the identity object itself, without a dispatch, so that whoever holds
    // this write sees it.
    for (const { identity } of unansweredWrites) if (isPlayersSave(identity, gameId)) identity.isLeft = true;
  };

/** Makes those who are picked on this side the game's players. */
const addPicked =
  (side: Side) =>
  (gameId: number): WriteThunk<GamePlayer[]> =>
  (dispatch, _getState, _actions, requests) => {
    // The versions of the picks are taken when the save starts. The same recipe object must serve
    // both the write's options and the merge inside `send`.
    const rows = replaceRows(playersRecord(gameId, side), pickVersions(requests, gameId, side), playerOf);
    return dispatch(
      write(slices[side], {
        subject: () => gameId,
        // Just this side's picks are the input, as the other side has a write of its own.
        input: (s) => [s[membersOf[side]].players],
        failureText: 'notSaved.gamePlayers',
        ...rows,
        changes: 'event', // its sides are named after their players
        begin: 'ADD',
        need: currentTeamId,
        // After an error that `isPassing` doesn't accept, both sides are loaded again, provided
        // that this game is still shown.
        otherwise: (error, actions) => !isPassing(error) && actions.reloadGamePlayers(gameId),
        async send(s, readReply, info) {
          const path = eventPath(s, `/${side}`, gameId);
          // Keeps the full rows of the latest read, since the merge works on entries, which aren't
          // what the slice stores.
          let players: GamePlayer[] & GameOpponentPlayer[] = [];
          return sendMerged({
            readReply,
            async read() {
              players = await readReply(get(path));
              return players.map(toEntry);
            },
            merge: (stored) => rows.mergeChanges(stored, s, info),
            async send(merged, stored) {
              // This comes before the request, so if it throws, nothing is posted.
              checkSideHasRoom(s, side, stored, merged);
              return post(
                path,
                merged.map((entry) => toBody(side, gameId, entry)),
              );
            },
            // Gives the slice the rows just read when there is nothing to send.
            unsent: () => players,
            info,
          });
        },
      }),
    );
  };
export const addGamePlayers = addPicked('players');
export const addGameOpponentPlayers = addPicked('opponentPlayers');
