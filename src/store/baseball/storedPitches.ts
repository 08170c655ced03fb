// The pitches of an unfinished at-bat, which the server hasn't got yet, outlast a restart of the app.
import { storage } from '@/api/storage';
import type { Thunk } from '../kit/types';
import { baseballPlaysSlice, type OwnRecord, ownRecordOf } from './baseballPlays';

const KEY = 'recordedBaseballGame';
interface StoredGame {
  userId?: number;
  gameId?: number;
  record: OwnRecord;
}

export const storeBaseballPitches = (): Thunk => async (_, getState) => {
  const { auth, baseballPlays } = getState();
  const game: StoredGame = {
    userId: auth.user?.id,
    gameId: baseballPlays.subject,
    record: ownRecordOf(baseballPlays),
  };
  await storage.save(KEY, game);
};

/** Before the game's last play is loaded, which tells whether the at-bat still goes on. */
export const restoreBaseballPitches =
  (gameId: number): Thunk =>
  async (dispatch, getState) => {
    const stored = await storage.get<StoredGame>(KEY);
    if (stored?.gameId !== gameId || stored.userId !== getState().auth.user?.id) return;
    dispatch(baseballPlaysSlice.RESTORE({ gameId, record: stored.record }));
  };
