// Sends substitutions and position changes, each for the moment of the game at which it was made.
import { NetworkError } from '@/api/errors';
import type { BaseballLastPlay, BaseballPlay, BaseballSubstitutionEntry, PositionChange } from '@/api/records';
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
import { findUnsentPitches, getLater, hasArrived, isLastPlay } from './comparePlays';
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
function canFollow(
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
/** The form for the situation in which the game is now, if its players are still in place. */
function inSituation(type: number, form: SubstitutionForm, now: RootState): SubstitutionForm {
  if (!areInPlace(type, form, now.baseballPlays.lastPlay)) return form;
  const { inning, outCount, ...moment } = toRecordedMoment(now);
  return { ...form, inning: String(inning), outCount, moment };
}
/** More was recorded since the form was opened. It shows the new situation, and can be saved for that. */
export const takeOverSituation =
  (openedFor: object, type?: typeof POSITION_CHANGE): Thunk<void> =>
  (dispatch, getState) => {
    const form = getState().substitution.formData;
    const formData = inSituation(type ?? form.substitutionType, form, getState());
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
  /** Replaces what the form has sent before it was corrected, if the server has that. `shownId`: the last play by now. */
  async function send(s: RootState, readReply: ReadReply, shownId: number) {
    const path = eventPath(s, '/substitutions', gameId);
    const remove = async (change?: PositionChange) =>
      change && (await readReply(del(path, [{ ...change, selected: true }])));
    const { formData, sent } = s.substitution;
    let body = toBody(formData);
    for (const earlier of sent.filter((form) => !shallowEqual(toBody(form), body)))
      await remove((await findStored(s, readReply, earlier))[0]);
    if (!moment) return post(path, body);

    const { lastPlay, hasOtherScorers } = s.baseballPlays;
    const stored = await readLastPlay(s, readReply, gameId);
    const recorded = momentOf(formData);
    const { lastPlayId: expectedId = lastPlay.current.id, half = stored.next.half } = recorded ?? {};
    const type = toChange(formData).substitutionType;
    const isFollowing =
      stored.current.id !== expectedId &&
      lastPlay.current.id === expectedId &&
      canFollow(type, formData, await readPlays(s, readReply, gameId), lastPlay, stored);
    if (isFollowing) {
      const pitchings = findUnsentPitches({ pitchings: recorded?.pitchings }, lastPlay.next, stored.next);
      body = { ...body, playId: undefined, pitchings };
    } else if (stored.current.id !== expectedId) {
      const expected = { ...lastPlay, current: { ...lastPlay.current, id: expectedId } };
      const outdated = outdatedPlay(expected, stored, !!recorded?.unsentPlay);
      if (!stored.current.id) throw outdated;
      if (half !== stored.next.half) throw { ...outdated, message: t('notSaved.halfInningOver') };
      throw stored.current.id === shownId ? { ...outdated, message: t('notSaved.changedSince') } : outdated;
    }
    const reply = await readReply.last<unknown>(post(path, body));
    // Another scorer may have made the same change at the same moment.
    if (hasOtherScorers && !(await isNextPlay(s, readReply, gameId, stored.current.id))) {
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
        send: async (s, readReply) =>
          send(await whenDue(s, readReply), readReply, getState().baseballPlays.lastPlay.current.id),
      }),
      then: (_, actions) => moment && void actions.reloadChangedSituation(gameId),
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
