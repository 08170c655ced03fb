// What the server hasn't got yet outlasts a restart of the app: the pitches of unfinished at-bats, and a play on its way.
import { NetworkError } from '@/api/errors';
import { storage } from '@/api/storage';
import { t } from '@/i18n/t';
import { openFailure } from '../kit/otherWrites';
import type { WriteIdentity } from '../kit/requestContext';
import { STALE } from '../kit/scope';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import {
  baseballPlaysSlice,
  findFailedPlays,
  lastPlayOf,
  type OwnRecord,
  ownRecordOf,
  sendPlay,
} from './baseballPlays';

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

/** Offers the play for a retry that was on its way when the app was last closed, unless the game has gone on since. */
export const offerUnsentPlay =
  (gameId: number): Thunk<void> =>
  (dispatch, getState, _actions, context) => {
    const { subject, loadedLastPlay, creating, unsentPlay } = getState().baseballPlays;
    if (subject !== gameId || !loadedLastPlay || creating || !unsentPlay) return;
    if (findFailedPlays(context.openFailures, gameId).length) return;
    const { body, path, previousId } = unsentPlay;
    const drop = () => dispatch(baseballPlaysSlice.DROP_UNSENT_PLAY({ forSubject: gameId }));
    const isNext = () => {
      const { baseballPlays } = getState();
      return baseballPlays.subject === gameId && baseballPlays.lastPlay.current.id === previousId;
    };
    if (!isNext()) return void drop();
    const identity: WriteIdentity = {
      kind: 'baseballPlays/CREATE',
      teamId: currentTeamId(getState()),
      input: [gameId, previousId],
      targets: [lastPlayOf(gameId)],
      order: ++context.writeCount,
      madeAt: Date.now(),
      isDeletion: false,
      isSilent: false,
    };
    const retry = async () => (isNext() ? dispatch(sendPlay(body, path)) : STALE);
    const failure = openFailure(context, identity, t('notSaved.play'), new NetworkError(), retry);
    failure.onClose(drop);
    context.failures.emit(failure);
  };
