// Sends substitutions and position changes, each for the moment of the game at which it was made.
import { NetworkError } from '@/api/errors';
import type {
  BaseballLastPlay,
  BaseballPitchingRecord,
  BaseballPlay,
  BaseballSubstitutionEntry,
  PositionChange,
} from '@/api/records';
import { checkStatus, del, get, post } from '@/api/rest';
import { type TextKey, t } from '@/i18n/t';
import { commonParseInt } from '@/utils/numbers';
import { shallowEqual } from '@/utils/shallowEqual';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { isSame } from '../kit/merge';
import type { ReadReply } from '../kit/request';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues, sendOnce } from '../kit/writeRecipes';
import { currentTeamId, eventPath } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { playsOfGame } from '../shared/selectors';
import { receiveLastPlay } from './baseballPlaysState';
import { getLater, hasArrived, isLastPlay } from './comparePlays';
import { sendPlaysFirst } from './failedPlays';
import { getFielder, getRunner } from './recorder/situation';
import { isNextPlay, outdatedPlay, readLastPlay, readPlays } from './storedPlays';
import {
  changesPath,
  type LineupPlayer,
  POSITION_CHANGE,
  type RecordedMoment,
  type SubstitutionForm,
  substitutionSlice as substitution,
  toRecordedMoment,
  withForm,
} from './substitutions';

const FIELD = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** Whether the players are still where a change needs them. A new lineup, which removes all plays, may not have them. */
function areInPlace(type: number, { out, in: incoming }: SubstitutionForm, { current, next }: BaseballLastPlay) {
  if (!current.id && !current.nextPlay.Valid) return false;
  const runners = [1, 2, 3].map((base) => getRunner(next, base).id);
  const fielders = FIELD.map((position) => getFielder(next, position).id);
  fielders.push(next.designatedHitter.id);
  const places = [[next.batter.id], runners][type - 1] ?? fielders;
  const isPlaying = [next.batter.id, ...runners, ...fielders].includes(incoming?.id ?? 0);
  return places.includes(out?.id ?? 0) && isPlaying === (type === POSITION_CHANGE);
}
/** Whether nothing but substitutions and moves of other players has followed since the change was made. */
function isStillPossible(
  type: number,
  form: SubstitutionForm,
  plays: BaseballPlay[],
  before: BaseballLastPlay,
  now: BaseballLastPlay,
) {
  const later = getLater(plays, before);
  const placeOf = (player: LineupPlayer | undefined, { next }: BaseballLastPlay) =>
    FIELD.find((position) => getFielder(next, position).id === player?.id);
  return (
    later.at(-1)?.id === now.current.id &&
    later.every(({ substitutions }) => substitutions) &&
    areInPlace(type, form, now) &&
    [form.out, form.in].every((player) => placeOf(player, before) === placeOf(player, now))
  );
}
/** These pitches, up to the first that is no longer among the `counted` ones, as it was undone or corrected. */
function pitchesLeft(pitchings: BaseballPitchingRecord[], counted: BaseballPitchingRecord[]) {
  const changed = pitchings.findIndex((pitch, i) => !isSame(pitch, counted[i]));
  return changed < 0 ? pitchings : pitchings.slice(0, changed);
}
/** The form for the situation in which the game is now, if its players are still in place. */
function inSituation(type: number, form: SubstitutionForm, now: RootState): SubstitutionForm {
  if (!areInPlace(type, form, now.baseballPlays.lastPlay)) return form;
  const { inning, outCount, ...moment } = toRecordedMoment(now);
  return { ...form, inning: String(inning), outCount, moment };
}
/** More was recorded since the form was opened. It shows the new situation, and can be saved for that. */
export const takeOverSituation =
  (openedFor: object, gameId: number, type?: typeof POSITION_CHANGE): Thunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    const form = state.substitution.formData;
    const now = { ...state, baseballPlays: { ...state.baseballPlays, ...playsOfGame(state, gameId) } };
    const formData = inSituation(type ?? form.substitutionType, form, now);
    dispatch(substitution.TAKE_OVER({ formData, openedFor }));
  };

type Change = Pick<BaseballSubstitutionEntry, 'substitutionType' | 'position'>;

function create(
  gameId: number,
  name: TextKey,
  toChange: (form: SubstitutionForm) => Change,
  moment?: RecordedMoment,
): WriteThunk {
  const momentOf = (form: SubstitutionForm) => form.moment ?? moment;
  /** The last play when the change was made. */
  const lastPlayIdOf = ({ substitution, baseballPlays }: RootState) =>
    momentOf(substitution.formData)?.lastPlayId ?? baseballPlays.lastPlay.current.id;
  function toBody(formData: SubstitutionForm) {
    const recorded = momentOf(formData);
    return {
      out: formData.out?.id,
      in: formData.in?.id,
      battingOrder: formData.out?.battingOrder,
      inning: commonParseInt(formData.inning),
      outCount: formData.outCount,
      description: formData.description,
      ...toChange(formData),
      ...(recorded ? { playId: recorded.playId, pitchings: recorded.pitchings } : { scoreType: 'box' }),
    };
  }
  const takenBack = new Set<SubstitutionForm>();
  /** What the form has sent before it was corrected, and the server may still have. */
  const correctedIn = ({ substitution: { formData, sent } }: RootState) =>
    sent.filter((form) => !takenBack.has(form) && !shallowEqual(toBody(form), toBody(formData)));
  /** Who moves or comes in. */
  const playerOf = (form: SubstitutionForm) =>
    (toChange(form).substitutionType === POSITION_CHANGE && form.out) || form.in;
  async function findStored(s: RootState, readReply: ReadReply, form: SubstitutionForm) {
    const player = playerOf(form);
    const { substitutionType, position, inning, outCount } = toBody(form);
    const readChanges = (of?: LineupPlayer) => readReply<PositionChange[]>(get(changesPath(s, gameId, of?.id ?? 0)));
    const changes = await readChanges(player);
    const others = (await readChanges(player === form.in ? form.out : form.in)).map(({ id }) => id);
    /** The player's list also has the changes in which somebody else came in for them. */
    const isSame = (change: PositionChange) =>
      substitutionType === POSITION_CHANGE
        ? change.position === position
        : change.inName.trim() === player?.playerName.trim();
    const isThen = (change: PositionChange) => change.inning === inning && change.outCount === outCount;
    return changes.filter((change) => others.includes(change.id) && isThen(change) && isSame(change));
  }
  const remove = (s: RootState, changes: PositionChange[]) =>
    ignoreNotFound(
      del(
        eventPath(s, '/substitutions', gameId),
        changes.map((change) => ({ ...change, selected: true })),
      ),
    );
  /** What was sent last, and the play that it was to follow. */
  let sent: { formData: SubstitutionForm; after: number } | undefined;
  /** If it may be the last play, the recorder waits: until then, the pitches of the unfinished at-bat count twice. */
  const removeRepeated = ({ formData, after }: NonNullable<typeof sent>, isLast: boolean): WriteThunk =>
    write(substitution, {
      input: () => [formData],
      failureText: null,
      canRepeat: 'often',
      changes: 'score',
      begin: isLast ? 'WAIT' : undefined,
      ok: 'CREATE_SUCCESS',
      fail: 'CREATE_DONE',
      end: 'CREATE_DONE',
      with: { recordedGame: gameId },
      need: currentTeamId,
      async send(s, readReply) {
        if (!isLast && (await isNextPlay(s, readReply, gameId, after))) return;
        // The same change may also have been made before, and then taken back with another one.
        const [first, ...others] = (await findStored(s, readReply, formData)).filter(({ id }) => id > after);
        const repeated = others.filter(({ half }) => half === first?.half);
        if (repeated.length) await readReply(remove(s, repeated));
      },
      then: (_, actions) => isLast && actions.reloadLastPlay(),
    });
  /** Another scorer may have made the same change at the same moment. Nobody waits for the answer. */
  const checkRepeated = (): Thunk => async (dispatch, getState) => {
    if (!sent) return;
    const reply = get(eventPath(getState(), '/lastPlay', gameId)).then(checkStatus) as Promise<BaseballLastPlay>;
    const current = (await reply.catch(() => undefined))?.current;
    if (current?.prevPlay.Int64 === sent.after) return;
    const isSubstitution = !!current && !current.battingResult.Valid && !current.baserunningResult.Valid;
    await dispatch(removeRepeated(sent, isSubstitution));
  };
  /** The play after which the change is to be made. Throws if it no longer fits. `shownId`: the last play that is shown. */
  async function readSituation(s: RootState, readReply: ReadReply, shownId: number | undefined) {
    const { lastPlay } = s.baseballPlays;
    const { formData } = s.substitution;
    const stored = await readLastPlay(s, readReply, gameId);
    const { half = stored.next.half, unsentPlay } = momentOf(formData) ?? {};
    const lastPlayId = lastPlayIdOf(s);
    if (stored.current.id === lastPlayId) return stored;
    const { substitutionType } = toChange(formData);
    const plays = await readPlays(s, readReply, gameId);
    const isKnown = lastPlay.current.id === lastPlayId;
    if (isKnown && isStillPossible(substitutionType, formData, plays, lastPlay, stored)) return stored;
    const expected = { ...lastPlay, current: { ...lastPlay.current, id: lastPlayId } };
    const isShown = stored.current.id === shownId;
    const outdated = outdatedPlay(expected, stored, { isOwn: !!unsentPlay, isShown });
    const isOver = stored.current.id && half !== stored.next.half;
    throw isOver ? { ...outdated, message: t('notSaved.halfInningOver') } : outdated;
  }
  /** Replaces what the form has sent before it was corrected, if the server has that. */
  async function send(s: RootState, readReply: ReadReply, shownId: number | undefined) {
    const path = eventPath(s, '/substitutions', gameId);
    const { formData } = s.substitution;
    const body = toBody(formData);
    for (const earlier of correctedIn(s)) {
      const [stored] = await findStored(s, readReply, earlier);
      if (stored) await readReply(remove(s, [stored]));
      takenBack.add(earlier);
    }
    if (!moment) return post(path, body);

    const { id, nextPlay } = (await readSituation(s, readReply, shownId)).current;
    // After other substitutions, the pitches have gone with them, or come with the next play.
    const later = id !== lastPlayIdOf(s) && { playId: nextPlay.Valid ? id : undefined, pitchings: [] };
    sent = { formData, after: id };
    return post(path, { ...body, ...later });
  }
  return (dispatch, getState, actions, context) => {
    let due: RootState | undefined;
    const ownRecord = () => playsOfGame(getState(), gameId);
    function withPitchesLeft(s: RootState): RootState {
      const { formData } = s.substitution;
      const [recorded, own] = [momentOf(formData), ownRecord()];
      if (!recorded || own?.lastPlay.current.id !== lastPlayIdOf(s)) return s;
      const left = { ...recorded, pitchings: pitchesLeft(recorded.pitchings, own.pitchings) };
      return { ...s, substitution: withForm(s.substitution, { ...formData, moment: left }) };
    }
    /** A change that is saved before the last play has arrived is made after that. */
    async function whenDue(s: RootState, readReply: ReadReply): Promise<RootState> {
      const { formData, openedFor } = s.substitution;
      const unsentPlay = momentOf(formData)?.unsentPlay;
      if (due) return due;
      if (!unsentPlay) return withPitchesLeft(s);
      await sendPlaysFirst(context, gameId);
      await actions.restoreBaseballPitches(gameId); // of the last session
      const plays = await readPlays(s, readReply, gameId);
      if (!hasArrived(plays, unsentPlay) && ownRecord()?.unsentPlay) throw new NetworkError();
      const lastPlay = await readLastPlay(s, readReply, gameId);
      const { baseballPlays } = getState();
      const isOpen = baseballPlays.subject === gameId; // else the pitches since then come with the next play
      const pitchings = isOpen ? receiveLastPlay(baseballPlays, lastPlay).pitchings : [];
      const now = { ...s, baseballPlays: { ...s.baseballPlays, lastPlay, pitchings, unsentPlay: undefined } };
      const type = toChange(formData).substitutionType;
      const isNext = isLastPlay(plays, unsentPlay) && plays.at(-1)?.id === lastPlay.current.id;
      const dueForm = isNext
        ? inSituation(type, formData, now)
        : { ...formData, moment: { ...momentOf(formData)!, unsentPlay: undefined } };
      dispatch(substitution.TAKE_OVER({ formData: dueForm, openedFor }));
      due = { ...now, substitution: withForm(s.substitution, dueForm) };
      return due;
    }
    /** Until then, the server can't have it, and it isn't looked for. */
    const untilDue = (s: RootState, readReply: ReadReply) => readReply.first(() => whenDue(s, readReply));
    const change = write(substitution, {
      input: (s) => [s.substitution.formData],
      failureText: () => t('notSaved.named', { name: t(name) }),
      ...replaceValues(({ substitution: { formData } }) => {
        const { inning, outCount } = toBody(formData);
        return `${eventRecord(gameId)}/substitutions/${playerOf(formData)?.id ?? 0}/${inning}/${outCount}`;
      }),
      changes: 'score', // its stat rows have the new player and positions
      begin: 'CREATE',
      end: 'CREATE_DONE',
      with: { recordedGame: moment && gameId },
      need: currentTeamId,
      ...sendOnce({
        async find(sent, readReply) {
          const s = await untilDue(sent, readReply);
          // The server doesn't say its kind and notes, so it may be stored as it was before these were corrected.
          for (const earlier of correctedIn(s)) if ((await findStored(s, readReply, earlier))[0]) return undefined;
          return (await findStored(s, readReply, s.substitution.formData))[0];
        },
        send: async (s, readReply) => send(await untilDue(s, readReply), readReply, ownRecord()?.lastPlay.current.id),
      }),
      then(_, actions, scoped) {
        if (!moment) return;
        void actions.reloadChangedSituation(gameId);
        void scoped(checkRepeated());
      },
      /** The server may have the change all the same, and the pitches with it. */
      otherwise: (_, actions) => moment && void actions.reloadLastPlay(),
    });
    return dispatch(change);
  };
}

/** Sends the form as a substitution. The new player takes over the batting order and position of the one who leaves. */
export const createBaseballSubstitution = (gameId: number, moment?: RecordedMoment) =>
  create(
    gameId,
    'baseballPlayerSubstitution',
    ({ substitutionType, out }) => ({ substitutionType, position: out?.position }),
    moment,
  );
/** Sends the form as a change of positions between its two players. */
export const createBaseballChangePosition = (gameId: number, moment?: RecordedMoment) =>
  create(
    gameId,
    'baseballChangePosition',
    (form) => ({ substitutionType: POSITION_CHANGE, position: form.in?.position }),
    moment,
  );
