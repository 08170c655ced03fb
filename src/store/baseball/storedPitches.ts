// What the server hasn't got yet outlasts a restart of the app: the pitches of unfinished at-bats, and a play that is half
// entered or on its way.
import { storage } from '@/api/storage';
import type { Thunk } from '../kit/types';
import { playsOfGame } from '../shared/selectors';
import { baseballPlaysSlice } from './baseballPlays';
import { type OwnRecord, ownRecordOf } from './baseballPlaysState';
import { sendPlay } from './baseballPlayWrites';
import { hasArrived } from './comparePlays';
import { findFailedPlays, lastPlayOf } from './failedPlays';

const KEY = 'recordedBaseballGames';
/** Games have no marked end, so the ones that were recorded last push the others out. */
const MAX_GAMES = 5;
interface StoredGame {
  userId?: number;
  gameId?: number;
  record: OwnRecord;
}

export const storeBaseballPitches =
  (gameId: number): Thunk =>
  async (_, getState) => {
    const userId = getState().auth.user?.id;
    const record = playsOfGame(getState(), gameId);
    if (!record) return;
    const game: StoredGame = { userId, gameId, record: ownRecordOf(record) };
    await storage.update<StoredGame[]>(KEY, (games = []) => {
      const others = games.filter((it) => it.userId !== userId || it.gameId !== gameId);
      return [game, ...others].slice(0, MAX_GAMES);
    });
  };

/** Before the game's last play is loaded, which tells whether the at-bat still goes on. */
export const restoreBaseballPitches =
  (gameId: number): Thunk =>
  async (dispatch, getState) => {
    const games = await storage.get<StoredGame[]>(KEY);
    const stored = games?.find((it) => it.gameId === gameId && it.userId === getState().auth.user?.id);
    if (stored) dispatch(baseballPlaysSlice.RESTORE({ gameId, record: stored.record }));
  };

/**
 * For the game's page: a play that was on its way when the app was last closed, and waits for the recorder's "Retry". Whether
 * it has arrived is `unknown` while the plays can't be loaded.
 */
export const findUnsentPlay =
  (gameId: number): Thunk<Promise<'missing' | 'unknown' | undefined>> =>
  async (_dispatch, getState, actions, { openFailures, pendingRequests }) => {
    await actions.restoreBaseballPitches(gameId);
    if (!playsOfGame(getState(), gameId)?.unsentPlay) return undefined;
    const startedAt = Date.now();
    await actions.fetchBaseballPlaysByGameId(gameId);
    const others = [...pendingRequests].filter(({ key }) => key === 'baseballPlays');
    await Promise.all(others.map(({ ended }) => ended)); // a newer load may have taken its place
    const { subject, data, updatedAt = 0, creating, unsentPlay } = getState().baseballPlays;
    if (subject !== gameId || creating || !unsentPlay) return undefined;
    if (findFailedPlays(openFailures, gameId).length || hasArrived(data, unsentPlay)) return undefined;
    return updatedAt < startedAt ? 'unknown' : 'missing';
  };

/** Offers a play for a retry that has no message yet, as after a restart, or says if the game has gone on without it. */
export const offerUnsentPlay =
  (gameId: number): Thunk<void> =>
  (dispatch, getState, _actions, { openFailures }) => {
    const { subject, loadedLastPlay, creating, unsentPlay } = getState().baseballPlays;
    if (subject !== gameId || !loadedLastPlay || creating || !unsentPlay) return;
    if (findFailedPlays(openFailures, gameId).length) return;
    void dispatch(sendPlay(unsentPlay.body, unsentPlay.path, unsentPlay.before));
  };

/** Its scorer has given it up, unless it is being sent again. */
export const forgetUnsentPlay =
  (gameId: number): Thunk<void> =>
  (dispatch, _getState, actions, { pendingWrites }) => {
    if ([...pendingWrites.keys()].some(({ targets }) => targets.includes(lastPlayOf(gameId)))) return;
    dispatch(baseballPlaysSlice.DROP_UNSENT_PLAY({ gameId }));
    void actions.storeBaseballPitches(gameId); // its recorder may have closed
  };
