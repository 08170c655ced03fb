/*
 * Loads, edits and starts the setting with which the halves of extra innings begin. The loaded
 * record and the form are kept apart in one slice, so edits stay in the form until they are sent.
 * Starting depends on the plays slice: its loaded last play must belong to the same game, and it
 * decides the inning and the path of the request. After the write, the last play is fetched again.
 */
import type { BaseballTiebreaker } from '@/api/records';
import { get, post, put } from '@/api/rest';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { isSoftballTeam } from '../shared/selectors';
import { outdatedPlay, readLastPlay } from './storedPlays';

type TiebreakerForm = Omit<BaseballTiebreaker, 'id' | 'inning'>;
/** How the halves of an extra inning start, from one inning on. */
interface Tiebreaker extends LoadState<BaseballTiebreaker> {
  /** The game's event. */
  subject?: number;
  formData: TiebreakerForm;
  formOriginal?: TiebreakerForm;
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
const toForm = ({ id: _, inning: __, ...form }: BaseballTiebreaker): TiebreakerForm => form;
const initial = (): Tiebreaker => ({ loaded: false, data: defaults, formData: toForm(defaults) });

type Reply = { data: BaseballTiebreaker };
const tiebreaker = slice('baseballTiebreaker', initial, {
  // Loading another game drops `formOriginal`; reloading the same game keeps it for `refillForm`
  // to use.
  LOAD: (s, { subject }: { subject?: number }) =>
    set(s, { loading: true, error: undefined, ...(subject !== s.subject && { formOriginal: undefined }) }),
  LOAD_SUCCESS: (s, { data }: Reply) => set(s, { loading: false, loaded: true, data, ...refillForm(s, toForm(data)) }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  // Copies from `data`, so edits are overwritten, and before a load the form gets the defaults.
  SET_FORM_DATA: (s) => set(s, { ...fillForm(toForm(s.data)), error: undefined }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: Reply) => set(s, { creating: false, data }),
  CREATE_FAIL: storeError({ creating: false }),
  CLEAR: initial,
});

export { tiebreaker as baseballTiebreakerSlice };

/** Fills the form with this game's tiebreaker, as far as it is loaded. */
export const setBaseballTiebreakerFormData = (gameId: number) => tiebreaker.SET_FORM_DATA({ subject: gameId });

/** A game without one starts from the sport's usual runners. */
async function readTiebreaker(s: RootState, readReply: ReadReply, gameId: number): Promise<BaseballTiebreaker> {
  const stored = await readReply<BaseballTiebreaker>(get(eventPath(s, '/baseballTiebreaker', gameId)));
  // An `id` of 0 or none means that nothing is stored. Softball then starts with a runner on
  // second only, other teams with runners on first and second.
  return stored.id ? stored : { ...defaults, firstBase: !isSoftballTeam(s) };
}

export const fetchBaseballTiebreaker = (gameId: number): Thunk =>
  read(tiebreaker, {
    subject: () => gameId,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s, readReply) => readTiebreaker(s, readReply, gameId),
  });

/** Starts the coming half with the edited setting, and the later ones too. */
export const startBaseballTiebreaker = (gameId: number): WriteThunk<BaseballTiebreaker> =>
  write(tiebreaker, {
    subject: () => gameId,
    input: (s) => [s.baseballTiebreaker.formData],
    failureText: 'notSaved.tiebreaker',
    begin: 'CREATE',
    // `load` and `send` both read `lastPlay`, which could otherwise be missing or belong to
    // another game.
    need: (s) => currentTeamId(s) && s.baseballPlays.subject === gameId && s.baseballPlays.loadedLastPlay,
    ...editRecord({
      record: () => `${eventRecord(gameId)}/tiebreaker`,
      form: 'baseballTiebreaker.formData',
      async load(s, readReply) {
        const { lastPlay } = s.baseballPlays;
        const stored = await readLastPlay(s, readReply, gameId);
        // If play 41 is loaded here but the server's last one is 42, this throws before the
        // tiebreaker is read, as the inning and path would come from an outdated play.
        if (stored.current.id !== lastPlay.current.id) throw outdatedPlay(lastPlay, stored);
        return readTiebreaker(s, readReply, gameId);
      },
      send(s) {
        const { current, next } = s.baseballPlays.lastPlay;
        // With undone plays after the current one, say 57 as the next, the setting is put on
        // `/plays/57/baseballTiebreaker`. Otherwise it is posted for the game.
        const { Valid: isFollowed, Int64: nextId } = current.nextPlay; // by plays that were undone
        const path = isFollowed ? `/plays/${nextId}/baseballTiebreaker` : '/baseballTiebreaker';
        // The form has no inning; it comes from the situation after the last play.
        const body = { ...s.baseballTiebreaker.formData, inning: next.inning };
        return (isFollowed ? put : post)(eventPath(s, path, gameId), body);
      },
    }),
    then: (_, actions) => actions.fetchBaseballLastPlay(gameId),
  });

/** After the game has gone back to before the inning in which it began, so that it can be started again. */
export const clearBaseballTiebreakerIfNeeded = (): Thunk => async (dispatch, getState) => {
  const { baseballPlays, baseballTiebreaker } = getState();
  // With a tiebreaker from inning 10, a last play in inning 9 clears it and one in inning 10 keeps
  // it. The defaults have inning 0, so they stay.
  if (baseballPlays.lastPlay.current.inning < baseballTiebreaker.data.inning) dispatch(tiebreaker.CLEAR());
};
