import type { Attendance } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { answerOf, type OnAnswered, reviewAfterAnswer, sendAnswer } from './answers';

/** The user's own answer to an event. Its id is 0 until there is one. */
interface AttendanceState extends LoadState<Partial<Attendance>> {
  creating?: boolean;
  updating?: boolean;
  /** The answer that is on its way. Unlike `creating` and `updating`, it is still there when the page is opened again. */
  sending?: Sending | undefined;
}
interface Sending {
  /** Tells it from others. */
  tap: object;
  isFirst: boolean;
  /** What the server has meanwhile. */
  stored: Partial<Attendance>;
}
const initial = (): AttendanceState => ({ loaded: false, data: {} });

const begun = { loading: true, error: undefined };
const done = { loading: false, creating: false, updating: false };
const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loadReducers<AttendanceState>();
const answered = (s: AttendanceState, reply: { data: Attendance }) => set(LOAD_SUCCESS(s, reply), done);
/** Undoes the optimistic change. */
const refused = (s: AttendanceState, { error, before }: Failed & { before: AttendanceState['data'] }) =>
  set(s, { ...done, data: before, error });

const attendance = slice('attendance', initial, {
  LOAD,
  /** An answer that is on its way stays on the screen. */
  LOAD_SUCCESS(s, reply: { data: Attendance }) {
    const sending = s.sending && { ...s.sending, stored: reply.data };
    if (s.creating || s.updating) return set(s, { sending });
    return set(LOAD_SUCCESS(s, sending ? { data: s.data } : reply), { sending });
  },
  LOAD_FAIL,
  CREATE: (s, { going }: { going: boolean }) => set(s, { ...begun, creating: true, data: { ...s.data, going } }),
  CREATE_SUCCESS: answered,
  CREATE_FAIL: refused,
  /** The same answer again withdraws it. */
  UPDATE: (s, { going }: { going: boolean }) =>
    set(s, {
      ...begun,
      updating: true,
      data: { ...s.data, ...(s.data.going === going ? { id: 0, going: false } : { going }) },
    }),
  UPDATE_SUCCESS: answered,
  UPDATE_FAIL: refused,
  KEEP_SENDING: (s, { sending, data }: Pick<AttendanceState, 'sending' | 'data'>) => set(s, { sending, data }),
  END_SENDING: (s, { tap, data }: { tap: object; data?: Attendance }) =>
    s.sending?.tap === tap ? set(s, { sending: undefined, data: data ?? s.sending.stored }) : s,
  CLEAR: initial,
});

export { attendance as attendanceSlice };

export const fetchAttendance = (eventId?: number): Thunk =>
  read(attendance, { begin: 'LOAD', ...eventRequest('/attendance', eventId) });

const answer =
  (begin: 'CREATE' | 'UPDATE', eventId: number, going: boolean, onAnswered?: OnAnswered): WriteThunk<Attendance> =>
  (dispatch, getState) => {
    const before = getState().attendance.data;
    const isLoaded = (s: RootState) => subjectOf(s.attendance) === eventId && s.attendance.loaded;
    const about = { forSubject: eventId, tap: {} };
    const outcome = dispatch(
      write(attendance, {
        subject: () => eventId,
        input: () => [going],
        failureText: (s) => t('notSaved.attendance', { title: s.event.data.title }),
        ...replaceValues(`${eventRecord(eventId)}/attendance/own`),
        changes: 'answer',
        begin,
        with: { going, before },
        need: (s) => currentTeamId(s) && isLoaded(s),
        async send(s, readReply) {
          const stored = await readReply<Attendance>(get(eventPath(s, '/attendance', eventId)));
          return sendAnswer(s, eventId, stored, { shown: answerOf(before), going });
        },
        then(reply, _actions, scoped, s) {
          scoped(attendance.END_SENDING({ ...about, data: reply }));
          reviewAfterAnswer(reply, s);
          onAnswered?.(answerOf(reply));
        },
        otherwise: (_error, _actions, scoped) => scoped(attendance.END_SENDING(about)),
      }),
    );
    const { data } = getState().attendance;
    const sending = { tap: about.tap, isFirst: begin === 'CREATE', stored: before };
    if (data !== before) dispatch(attendance.KEEP_SENDING({ forSubject: eventId, sending, data }));
    return outcome;
  };
/** The first answer. */
export const createAttendance = (eventId: number, going: boolean, onAnswered?: OnAnswered) =>
  answer('CREATE', eventId, going, onAnswered);
/** A later answer. The same one again withdraws it. */
export const updateAttendance = (eventId: number, going: boolean, onAnswered?: OnAnswered) =>
  answer('UPDATE', eventId, going, onAnswered);
