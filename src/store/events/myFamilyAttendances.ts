import type { Attendance, FamilyAttendance } from '@/api/records';
import { post, put } from '@/api/rest';
import { type Failed, type Loads, loads } from '../kit/loads';
import { read } from '../kit/read';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';
import { eventPath, heldEvent, ofEvent } from '../shared/subjects';
import { answerTaken } from './answers';

/** What a family member answered; it may be on its way to the server. */
export type FamilyAnswer = FamilyAttendance & { isSending?: boolean };
/** What the user and their family members of this team answered to the event on show. */
export type MyFamilyAttendancesState = Loads<FamilyAnswer[]>;
const initial = (): MyFamilyAttendancesState => ({ loaded: false, data: [] });

interface Answer {
  familyMember: FamilyAnswer;
  going: boolean;
}
const { LOAD_SUCCESS, LOAD_FAIL } = loads<MyFamilyAttendancesState>();
const withRow = (
  { data }: MyFamilyAttendancesState,
  teamMemberId: number,
  change: (row: FamilyAnswer) => FamilyAnswer,
) => data.map((row) => (row.teamMemberId === teamMemberId ? change(row) : row));

/** The same answer once more takes it back. */
const next = ({ id, going: { Valid, Bool } }: FamilyAttendance, going: boolean) => ({
  Valid: !(id > 0 && Valid && Bool === going),
  Bool: going,
});

/** The answer shows at once. */
const begun = (s: MyFamilyAttendancesState, { familyMember, going }: Answer) =>
  set(s, {
    loading: true,
    error: undefined,
    data: withRow(s, familyMember.teamMemberId, (row) => ({
      ...row,
      going: next(familyMember, going),
      isSending: true,
    })),
  });
const answered = (s: MyFamilyAttendancesState, { data, familyMember, going }: { data: Attendance } & Answer) =>
  LOAD_SUCCESS(s, {
    data: withRow(s, data.teamMemberId.Int64, (row) => ({
      ...row,
      id: data.id,
      eventId: data.eventId,
      createdAt: data.createdAt,
      going: next(familyMember, going),
      isSending: false,
    })),
  });
/** And is as before when the server doesn't take it. */
const refused = (s: MyFamilyAttendancesState, { error, familyMember }: Failed & Answer) =>
  set(s, { loading: false, error, data: withRow(s, familyMember.teamMemberId, () => familyMember) });

const family = slice('myFamilyAttendances', initial, {
  LOAD: cancelsRequests((): MyFamilyAttendancesState => ({ ...initial(), loading: true })),
  LOAD_SUCCESS,
  LOAD_FAIL,
  CREATE: begun,
  CREATE_SUCCESS: answered,
  CREATE_FAIL: refused,
  UPDATE: begun,
  UPDATE_SUCCESS: answered,
  UPDATE_FAIL: refused,
  CLEAR: initial,
});

export { family as myFamilyAttendancesSlice };

export const fetchMyFamilyAttendances = (eventId?: number): Thunk =>
  read(family, { begin: 'LOAD', ...ofEvent('/myFamilyAttendances', eventId) });

/** Tells whether the server has taken it. */
const answer =
  (begin: 'CREATE' | 'UPDATE', familyMember: FamilyAnswer, going: boolean): Thunk<Promise<boolean>> =>
  async (dispatch) => {
    const { id, userId, createdAt } = familyMember;
    const teamMemberId = { Int64: familyMember.teamMemberId, Valid: true };
    let isTaken = false;
    await dispatch(
      write(family, {
        begin,
        with: { familyMember, going },
        need: (s) => heldEvent(s) && s.myFamilyAttendances.loaded,
        send: (s) => {
          const body = { eventId: s.event.data.id, userId, teamMemberId, going };
          return begin === 'CREATE'
            ? post(eventPath(s, '/attendances'), body)
            : put(eventPath(s, `/attendances/${id}`), { id, ...body, createdAt });
        },
        then: (reply, actions, _, s) => {
          isTaken = true;
          return answerTaken(reply, actions, s, '-myFamily');
        },
      }),
    );
    return isTaken;
  };
/** A family member's first answer. */
export const createMyFamilyAttendance = (familyMember: FamilyAnswer, going: boolean) =>
  answer('CREATE', familyMember, going);
/** Another one, or the same again to withdraw it. */
export const updateMyFamilyAttendance = (familyMember: FamilyAnswer, going: boolean) =>
  answer('UPDATE', familyMember, going);
