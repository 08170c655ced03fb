/*
 * Shows the user's answer to an event as soon as it is tapped, and sends it afterwards. A tap
 * becomes an `AnswerTap`, which travels with the write's actions: the reducers first lay it over
 * the loaded answer, then settle it with the reply or the failure. The attendance of the same
 * event must be loaded before an answer can be given.
 */
import type { Attendance } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { type ActionMeta, set, slice, subjectOf } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { type AnswerTap, answerOf, type OnAnswered, reviewAfterAnswer, sendAnswer, toTap } from './answers';
import { type Tapped, withReply, withStored, withTap } from './withTap';

/** The user's own answer to an event. Its id is 0 until there is one. */
interface AttendanceState extends LoadState<Tapped<Partial<Attendance>>> {
  /** The first answer is being sent. */
  creating?: boolean;
}
const initial = (): AttendanceState => ({ loaded: false, data: {} });

const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loadReducers<AttendanceState>();
const begun = (s: AttendanceState, tap: AnswerTap) => {
  // If "Going" is shown and tapped again, `answer` is undefined. Id 0 then makes `answerOf` return
  // undefined too, so no answer is shown. Otherwise the id stays and only `going` changes.
  const fields = tap.answer === undefined ? { id: 0, going: false } : { going: tap.answer };
  return set(s, { loading: true, error: undefined, data: withTap(s.data, tap, fields) });
};
const answered = (s: AttendanceState, { data, ...tap }: { data: Attendance } & ActionMeta) =>
  set(LOAD_SUCCESS(s, { data: withReply(s.data, tap, data) }), { creating: false });
const refused = (s: AttendanceState, { error, ...tap }: Failed & ActionMeta) =>
  set(s, { loading: false, creating: false, error, data: withReply(s.data, tap) });

const attendance = slice('attendance', initial, {
  LOAD,
  // Goes through `withStored`, so that a load that ends between a tap and its reply takes the tap
  // into account.
  LOAD_SUCCESS: (s, { data }: { data: Attendance }) => LOAD_SUCCESS(s, { data: withStored(s.data, data) }),
  /** Also drops taps that are on their way, as their replies only reach what is loaded. */
  LOAD_FAIL: (_, failed: Failed) => LOAD_FAIL(initial(), failed),
  // Differs from `UPDATE` only by `creating`, which `answered` and `refused` both reset.
  CREATE: (s, tap: AnswerTap) => set(begun(s, tap), { creating: true }),
  CREATE_SUCCESS: answered,
  CREATE_FAIL: refused,
  UPDATE: begun,
  UPDATE_SUCCESS: answered,
  UPDATE_FAIL: refused,
  CLEAR: initial,
});

export { attendance as attendanceSlice };

export const fetchAttendance = (eventId?: number): Thunk =>
  read(attendance, { begin: 'LOAD', ...eventRequest('/attendance', eventId) });

const answer =
  (begin: 'CREATE' | 'UPDATE', eventId: number, going: boolean, onAnswered?: OnAnswered): WriteThunk<Attendance> =>
  (dispatch, getState) => {
    // Worked out before the write begins. Its first action already changes the shown answer, after
    // which the same tap would count as a withdrawal.
    const tap = toTap(answerOf(getState().attendance.data), going);
    return dispatch(
      write(attendance, {
        subject: () => eventId,
        input: () => [going],
        failureText: (s) => t('notSaved.attendance', { title: s.event.data.title }),
        ...replaceValues(`${eventRecord(eventId)}/attendance/own`),
        canRepeat: 'once',
        changes: 'answer',
        begin,
        with: tap,
        outlastsPage: true,
        // The tap's meaning depends on the answer shown, so that must be loaded and belong to this
        // event.
        need: (s) => currentTeamId(s) && subjectOf(s.attendance) === eventId && s.attendance.loaded,
        async send(s, readReply) {
          // Read anew at sending, as the answer may have changed elsewhere. If it already is as
          // wanted, `sendAnswer` sends nothing.
          const stored = await readReply<Attendance>(get(eventPath(s, '/attendance', eventId)));
          return sendAnswer(s, readReply, eventId, stored, tap);
        },
        // Passes on the answer in the reply, not the one that was tapped.
        then(reply, _actions, _dispatch, s) {
          reviewAfterAnswer(reply, s);
          onAnswered?.(answerOf(reply));
        },
      }),
    );
  };
/** The first answer. */
export const createAttendance = (eventId: number, going: boolean, onAnswered?: OnAnswered) =>
  answer('CREATE', eventId, going, onAnswered);
/** A later answer. The same one again withdraws it. */
export const updateAttendance = (eventId: number, going: boolean, onAnswered?: OnAnswered) =>
  answer('UPDATE', eventId, going, onAnswered);
