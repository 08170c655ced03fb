// Sends substitutions and position changes, each for the moment of the game at which it was made.
import { type ApiError, NetworkError } from '@/api/errors';
import type { BaseballLastPlay, BaseballSubstitutionEntry, PositionChange } from '@/api/records';
import { del, get, post } from '@/api/rest';
import { type TextKey, t } from '@/i18n/t';
import { commonParseInt } from '@/utils/numbers';
import { shallowEqual } from '@/utils/shallowEqual';
import type { ReadReply } from '../kit/request';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues, sendOnce } from '../kit/writeRecipes';
import { currentTeamId, eventPath } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { playsOfGame } from '../shared/selectors';
import { receiveLastPlay } from './baseballPlaysState';
import { hasArrived, isLastPlay } from './comparePlays';
import { sendPlaysFirst } from './failedPlays';
import { getFielder, getRunner } from './recorder/situation';
import { isNextPlay, OUTDATED, outdatedPlay, readLastPlay, readPlays } from './storedPlays';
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

/** Whether the players are still where a change needs them. A new lineup, which removes all plays, may not have them. */
function areInPlace(type: number, { out, in: incoming }: SubstitutionForm, { current, next }: BaseballLastPlay) {
  if (!current.id && !current.nextPlay.Valid) return false;
  const runners = [1, 2, 3].map((base) => getRunner(next, base).id);
  const fielders = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((position) => getFielder(next, position).id);
  fielders.push(next.designatedHitter.id);
  const places = [[next.batter.id], runners][type - 1] ?? fielders;
  const isPlaying = [next.batter.id, ...runners, ...fielders].includes(incoming?.id ?? 0);
  return places.includes(out?.id ?? 0) && isPlaying === (type === POSITION_CHANGE);
}
/** The form for the situation in which the game is now, if its players are still in place. */
function inSituation(type: number, form: SubstitutionForm, now: RootState): SubstitutionForm {
  if (!areInPlace(type, form, now.baseballPlays.lastPlay)) return form;
  const { inning, outCount, ...moment } = toRecordedMoment(now);
  return { ...form, inning: String(inning), outCount, moment };
}
/** More was recorded since the form was opened. It shows the new situation, and can be saved for that. */
const takeOverSituation =
  (type: number, openedFor?: object): Thunk<void> =>
  (dispatch, getState) => {
    const formData = inSituation(type, getState().substitution.formData, getState());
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
  /** Replaces what the form has sent before it was corrected, if the server has that. */
  async function send(s: RootState, readReply: ReadReply) {
    const path = eventPath(s, '/substitutions', gameId);
    const remove = async (change?: PositionChange) =>
      change && (await readReply(del(path, [{ ...change, selected: true }])));
    const { formData, sent } = s.substitution;
    const body = toBody(formData);
    for (const earlier of sent.filter((form) => !shallowEqual(toBody(form), body)))
      await remove((await findStored(s, readReply, earlier))[0]);
    if (!moment) return post(path, body);

    const { lastPlay, hasOtherScorers } = s.baseballPlays;
    const stored = await readLastPlay(s, readReply, gameId);
    const recorded = momentOf(formData);
    const { lastPlayId: expectedId = lastPlay.current.id, half = stored.next.half } = recorded ?? {};
    if (stored.current.id !== expectedId) {
      const expected = { ...lastPlay, current: { ...lastPlay.current, id: expectedId } };
      const outdated = outdatedPlay(expected, stored, !!recorded?.unsentPlay);
      const isOver = stored.current.id && half !== stored.next.half;
      throw isOver ? { ...outdated, message: t('notSaved.halfInningOver') } : outdated;
    }
    const reply = await readReply.last<unknown>(post(path, body));
    // Another scorer may have made the same change at the same moment.
    if (hasOtherScorers && !(await isNextPlay(s, readReply, gameId, expectedId))) {
      const [first, second] = await findStored(s, readReply, formData);
      if (first?.half === second?.half) await remove(second);
    }
    return reply;
  }
  return (dispatch, getState, actions, context) => {
    let due: RootState | undefined;
    /** A change that is saved before the last play has arrived is made after that. */
    async function whenDue(s: RootState, readReply: ReadReply): Promise<RootState> {
      const { formData, openedFor } = s.substitution;
      const unsentPlay = momentOf(formData)?.unsentPlay;
      if (due || !unsentPlay) return due ?? s;
      await sendPlaysFirst(context, gameId);
      await actions.restoreBaseballPitches(gameId); // of the last session
      const plays = await readPlays(s, readReply, gameId);
      if (!hasArrived(plays, unsentPlay) && playsOfGame(getState(), gameId)?.unsentPlay) throw new NetworkError();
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
          const s = await whenDue(sent, readReply);
          return (await findStored(s, readReply, s.substitution.formData))[0];
        },
        send: async (s, readReply) => send(await whenDue(s, readReply), readReply),
      }),
      then: (_, actions) => moment && void actions.reloadChangedSituation(gameId),
      /** The server may have the change all the same, and the pitches with it. */
      async otherwise(error, actions, dispatch, { substitution: sent }) {
        if (!moment) return;
        await actions.reloadLastPlay();
        const { substitutionType } = toChange(sent.formData);
        if ((error as ApiError).code === OUTDATED) dispatch(takeOverSituation(substitutionType, sent.openedFor));
      },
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
