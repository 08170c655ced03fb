import { errors } from '@/api/errors';
import type { Attendance, FamilyAttendance } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { cancelsRequests, set, slice, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { afterAnswer, answerOf, resendAnswer, sendAnswer } from './answers';

/** A family member's answer, which may not have been confirmed yet. */
export type FamilyAnswer = FamilyAttendance & { isSending?: boolean };
/** The answers of the user and their family members to an event. */
type MyFamilyAttendancesState = LoadState<FamilyAnswer[]>;
const initial = (): MyFamilyAttendancesState => ({ loaded: false, data: [] });

interface Answer {
  familyMember: FamilyAnswer;
  going: boolean;
}
const { LOAD_SUCCESS, LOAD_FAIL } = loadReducers<MyFamilyAttendancesState>();
const withRow = (
  { data }: MyFamilyAttendancesState,
  teamMemberId: number,
  change: (row: FamilyAnswer) => FamilyAnswer,
) => data.map((row) => (row.teamMemberId === teamMemberId ? change(row) : row));

/** The same answer again withdraws it. */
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
/** Undoes the optimistic change. */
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
  read(family, { begin: 'LOAD', ...eventRequest('/myFamilyAttendances', eventId) });

const toAttendance = (row: FamilyAttendance, eventId: number): Attendance => ({
  ...row,
  id: row.going.Valid ? row.id : 0,
  eventId,
  teamMemberId: { Int64: row.teamMemberId, Valid: true },
  going: row.going.Bool,
});

const answer =
  (begin: 'CREATE' | 'UPDATE', eventId: number, familyMember: FamilyAnswer, going: boolean): WriteThunk<Attendance> =>
  (dispatch, getState) => {
    const { id, teamMemberId, userName } = familyMember;
    const before = toAttendance(familyMember, eventId);
    const wanted = answerOf(before) === going ? undefined : going;
    const findRow = (rows: FamilyAttendance[]) => rows.find((row) => row.teamMemberId === teamMemberId);
    const resend = async (s: RootState, readReply: ReadReply) => {
      const stored = findRow(await readReply(get(eventPath(s, '/myFamilyAttendances', eventId))));
      if (!stored) throw errors(404);
      return resendAnswer(s, eventId, toAttendance(stored, eventId), wanted);
    };
    return dispatch(
      write(family, {
        subject: () => eventId,
        input: () => [teamMemberId, going],
        failureText: (s) => t('notSaved.familyAttendance', { name: userName, title: s.event.data.title }),
        overwrites: () => `events/${eventId}/attendance/${teamMemberId}`,
        begin,
        with: { familyMember, going },
        need: (s) => currentTeamId(s) && subjectOf(s.myFamilyAttendances) === eventId && s.myFamilyAttendances.loaded,
        send: (s) => sendAnswer(s, eventId, { ...before, id }, going),
        resend,
        then(reply, actions, _, s) {
          // The event was opened again meanwhile, and may have loaded the old answer.
          const current = getState().myFamilyAttendances;
          const row = findRow(current.data);
          if (subjectOf(current) === eventId && (!row || answerOf(toAttendance(row, eventId)) !== wanted))
            actions.fetchMyFamilyAttendances(eventId);
          return afterAnswer(reply, actions, s, '-myFamily');
        },
      }),
    );
  };
/** A family member's first answer. */
export const createMyFamilyAttendance = (eventId: number, familyMember: FamilyAnswer, going: boolean) =>
  answer('CREATE', eventId, familyMember, going);
/** A later answer. The same one again withdraws it. */
export const updateMyFamilyAttendance = (eventId: number, familyMember: FamilyAnswer, going: boolean) =>
  answer('UPDATE', eventId, familyMember, going);
