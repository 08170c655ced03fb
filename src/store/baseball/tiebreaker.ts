import type { BaseballTiebreaker } from '@/api/records';
import { post, put } from '@/api/rest';
import { isSoftball } from '@/sports/sports';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';

/** How the halves of an extra inning start, from one inning on. */
interface Tiebreaker extends LoadState<BaseballTiebreaker> {
  /** The game's event. */
  subject?: number;
  creating?: boolean;
}
const defaults: BaseballTiebreaker = {
  id: 0,
  inning: 0,
  out: 0,
  ball: 0,
  strike: 0,
  battingOrderTop: 1,
  battingOrderBottom: 1,
  firstBase: true,
  secondBase: true,
  thirdBase: false,
};
const initial = (): Tiebreaker => ({ loaded: false, data: defaults });

type Reply = { data: BaseballTiebreaker };
const tiebreaker = slice('baseballTiebreaker', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: Reply) => set(s, { loading: false, loaded: true, data: data.id ? data : defaults }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: Reply) => set(s, { creating: false, data }),
  CREATE_FAIL: storeError({ creating: false }),
  INIT_SOFTBALL: (s) => set(s, { data: { ...defaults, firstBase: false } }),
  CLEAR: initial,
});

export { tiebreaker as baseballTiebreakerSlice };

/** A game without one starts from the sport's usual runners. */
export const fetchBaseballTiebreaker = (gameId: number): Thunk =>
  read(tiebreaker, {
    begin: 'LOAD',
    ...eventRequest('/baseballTiebreaker', gameId),
    then({ id }, _, dispatch, { currentTeam: { sportId = 0 } }) {
      if (!id && isSoftball(sportId)) dispatch(tiebreaker.INIT_SOFTBALL());
    },
  });

/** Starts the coming half with the edited setting, and the later ones too. */
export const startBaseballTiebreaker = (gameId: number): WriteThunk<BaseballTiebreaker> => {
  const path = (s: RootState) => {
    const { nextPlay } = s.baseballPlays.lastPlay.current;
    return nextPlay.Valid ? `/plays/${nextPlay.Int64}/baseballTiebreaker` : '/baseballTiebreaker';
  };
  return write(tiebreaker, {
    subject: () => gameId,
    input: (s) => [s.baseballTiebreaker.data],
    failureText: 'notSaved.tiebreaker',
    overwrites: () => `events/${gameId}/tiebreaker`,
    begin: 'CREATE',
    need: (s) => currentTeamId(s) && s.baseballPlays.subject === gameId && s.baseballPlays.loadedLastPlay,
    send(s) {
      const { current, next } = s.baseballPlays.lastPlay;
      const send = current.nextPlay.Valid ? put : post;
      return send(eventPath(s, path(s), gameId), { ...s.baseballTiebreaker.data, inning: next.inning });
    },
    then: (_, actions) => actions.fetchBaseballLastPlay(gameId),
  });
};

/** After the game has gone back to before the inning in which it began, so that it can be started again. */
export const clearBaseballTiebreakerIfNeeded = (): Thunk => async (dispatch, getState) => {
  const { baseballPlays, baseballTiebreaker } = getState();
  if (baseballPlays.lastPlay.current.inning < baseballTiebreaker.data.inning) dispatch(tiebreaker.CLEAR());
};
