import type { Attendance } from '@/api/records';
import { post, put } from '@/api/rest';
import { type Failed, type Loads, loads } from '../kit/loads';
import { read } from '../kit/read';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';
import { eventPath, heldEvent, ofEvent } from '../shared/subjects';
import { answerTaken } from './answers';

/** The user's own answer to the event on show. Its id is 0 until there is one. */
export interface AttendanceState extends Loads<Partial<Attendance>> {
  creating?: boolean;
}
const initial = (): AttendanceState => ({ loaded: false, data: {} });

const begun = { loading: true, error: undefined };
const { LOAD_SUCCESS, LOAD_FAIL } = loads<AttendanceState>();
const answered = (s: AttendanceState, reply: { data: Attendance }) => set(LOAD_SUCCESS(s, reply), { creating: false });
/** The answer was shown before the server had it; now it is as before. */
const refused = (s: AttendanceState, { error, before }: Failed & { before: AttendanceState['data'] }) =>
  set(s, { loading: false, creating: false, data: before, error });

const attendance = slice('attendance', initial, {
  LOAD: cancelsRequests((): AttendanceState => ({ ...initial(), loading: true })),
  LOAD_SUCCESS,
  LOAD_FAIL,
  CREATE: (s, { going }: { going: boolean }) => set(s, { ...begun, creating: true, data: { ...s.data, going } }),
  CREATE_SUCCESS: answered,
  CREATE_FAIL: refused,
  /** The same answer once more takes it back. */
  UPDATE: (s, { going }: { going: boolean }) =>
    set(s, { ...begun, data: { ...s.data, ...(s.data.going === going ? { id: 0, going: false } : { going }) } }),
  UPDATE_SUCCESS: answered,
  UPDATE_FAIL: refused,
  CLEAR: initial,
});

export { attendance as attendanceSlice };

export const fetchAttendance = (eventId?: number): Thunk =>
  read(attendance, { begin: 'LOAD', ...ofEvent('/attendance', eventId) });

/** Tells whether the server has taken it. */
const answer =
  (begin: 'CREATE' | 'UPDATE', going: boolean): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    let isTaken = false;
    const before = getState().attendance.data;
    const { id, eventId, userId, teamMemberId, createdAt } = before;
    const body = { eventId, userId, teamMemberId, going };
    await dispatch(
      write(attendance, {
        begin,
        with: { going, before },
        need: (s) => heldEvent(s) && s.attendance.loaded,
        send: (s) =>
          begin === 'CREATE'
            ? post(eventPath(s, '/attendances'), body)
            : put(eventPath(s, `/attendances/${id}`), { id, ...body, createdAt }),
        then: (reply, actions, _, s) => {
          isTaken = true;
          return answerTaken(reply, actions, s);
        },
      }),
    );
    return isTaken;
  };
/** The first answer. */
export const createAttendance = (going: boolean) => answer('CREATE', going);
/** Another one, or the same again to withdraw it. */
export const updateAttendance = (going: boolean) => answer('UPDATE', going);
