// The pitches of unfinished at-bats, which the server hasn't got yet, outlast a restart of the app.
import { storage } from '@/api/storage';
import type { Thunk } from '../kit/types';
import { baseballPlaysSlice, type OwnRecord, ownRecordOf } from './baseballPlays';

const KEY = 'recordedBaseballGames';
/** Games have no marked end, so the ones that were recorded last push the others out. */
const MAX_GAMES = 5;
interface StoredGame {
  userId?: number;
  gameId?: number;
  record: OwnRecord;
}

export const storeBaseballPitches = (): Thunk => async (_, getState) => {
  const { auth, baseballPlays } = getState();
  const { subject: gameId } = baseballPlays;
  const userId = auth.user?.id;
  const game: StoredGame = { userId, gameId, record: ownRecordOf(baseballPlays) };
  await storage.update<StoredGame[]>(KEY, (games = []) => {
    const others = games.filter((it) => it.userId === userId && it.gameId !== gameId);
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
