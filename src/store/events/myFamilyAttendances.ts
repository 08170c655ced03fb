import { errors } from '@/api/errors';
import type { Attendance, FamilyAttendance } from '@/api/records';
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
import { type Answer, answerOf, type OnAnswered, reviewAfterAnswer, sendAnswer } from './answers';

/** A family member's answer. While taps are on their way it is the last one's, and `stored` is what the server has. */
export type FamilyAnswer = FamilyAttendance & {
  sending?: { taps: readonly object[]; stored: FamilyAttendance['going'] };
};
/** The answers of the user and their family members to an event. */
type MyFamilyAttendancesState = LoadState<FamilyAnswer[]>;
const initial = (): MyFamilyAttendancesState => ({ loaded: false, data: [] });

interface Tap {
  familyMember: FamilyAnswer;
  going: boolean;
  /** Tells it from others. */
  tap: object;
}
const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loadReducers<MyFamilyAttendancesState>();
const withRow = (
  { data }: MyFamilyAttendancesState,
  teamMemberId: number,
  change: (row: FamilyAnswer) => FamilyAnswer,
) => data.map((row) => (row.teamMemberId === teamMemberId ? change(row) : row));

const shownAnswer = ({ going: { Valid, Bool } }: FamilyAttendance): Answer => (Valid ? Bool : undefined);
const toNullBool = (answer: Answer) => ({ Valid: answer !== undefined, Bool: !!answer });

/** The answer shows at once. The same one again withdraws it. */
const begun = (s: MyFamilyAttendancesState, { familyMember, going, tap }: Tap) =>
  set(s, {
    loading: true,
    error: undefined,
    data: withRow(s, familyMember.teamMemberId, (row) => ({
      ...row,
      going: toNullBool(shownAnswer(familyMember) === going ? undefined : going),
      sending: { taps: [...(row.sending?.taps ?? []), tap], stored: row.sending?.stored ?? row.going },
    })),
  });
/** The reply to a tap doesn't undo a later one. It can come here twice. */
function settled({ sending, ...row }: FamilyAnswer, tap: object, stored = sending?.stored ?? row.going): FamilyAnswer {
  const taps = sending?.taps.filter((it) => it !== tap) ?? [];
  return taps.length ? { ...row, sending: { taps, stored } } : { ...row, going: stored };
}
/** `loading` stays until the last answer has its reply. */
const withReply = (s: MyFamilyAttendancesState, data: FamilyAnswer[]) =>
  set(s, { data, loading: data.some((row) => !!row.sending) });
function withStored(row: FamilyAnswer, tap: object, reply: Attendance | undefined) {
  if (!reply) return settled(row, tap);
  const { id, eventId, createdAt } = reply;
  return settled({ ...row, id, eventId, createdAt }, tap, toNullBool(answerOf(reply)));
}
const answered = (s: MyFamilyAttendancesState, { data, tap }: { data: Attendance } & Tap) => {
  const rows = withRow(s, data.teamMemberId.Int64, (row) => withStored(row, tap, data));
  return withReply(LOAD_SUCCESS(s, { data: rows }), rows);
};
/** Undoes the optimistic change. */
const refused = (s: MyFamilyAttendancesState, { error, familyMember, tap }: Failed & Tap) => {
  const rows = withRow(s, familyMember.teamMemberId, (row) => settled(row, tap));
  return set(withReply(s, rows), { error });
};

const family = slice('myFamilyAttendances', initial, {
  LOAD,
  /** Answers that are on their way stay on the screen. */
  LOAD_SUCCESS: (s, { data }: { data: FamilyAttendance[] }) => {
    const withSending = (row: FamilyAttendance): FamilyAnswer => {
      const shown = s.data.find(({ teamMemberId }) => teamMemberId === row.teamMemberId);
      return shown?.sending ? { ...shown, sending: { ...shown.sending, stored: row.going } } : row;
    };
    return LOAD_SUCCESS(s, { data: data.map(withSending) });
  },
  LOAD_FAIL,
  CREATE: begun,
  CREATE_SUCCESS: answered,
  CREATE_FAIL: refused,
  UPDATE: begun,
  UPDATE_SUCCESS: answered,
  UPDATE_FAIL: refused,
  /** It is still there when the page is opened again. */
  KEEP_SENDING: (s, { row }: { row: FamilyAnswer }) => set(s, { data: withRow(s, row.teamMemberId, () => row) }),
  END_SENDING: (s, { tap, teamMemberId, stored }: { tap: object; teamMemberId: number; stored?: Attendance }) =>
    set(s, { data: withRow(s, teamMemberId, (row) => withStored(row, tap, stored)) }),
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
  (
    begin: 'CREATE' | 'UPDATE',
    eventId: number,
    familyMember: FamilyAnswer,
    going: boolean,
    onAnswered?: OnAnswered,
  ): WriteThunk<Attendance> =>
  (dispatch, getState) => {
    const { teamMemberId, userName } = familyMember;
    const about = { forSubject: eventId, tap: {}, teamMemberId };
    const rowOf = (s: RootState) => s.myFamilyAttendances.data.find((row) => row.teamMemberId === teamMemberId);
    const before = rowOf(getState());
    const outcome = dispatch(
      write(family, {
        subject: () => eventId,
        input: () => [teamMemberId, going],
        failureText: (s) => t('notSaved.familyAttendance', { name: userName, title: s.event.data.title }),
        ...replaceValues(`${eventRecord(eventId)}/attendance/${teamMemberId}`),
        changes: 'answer',
        begin,
        with: { familyMember, going, tap: about.tap },
        need: (s) => currentTeamId(s) && subjectOf(s.myFamilyAttendances) === eventId && s.myFamilyAttendances.loaded,
        async send(s, readReply) {
          const rows = await readReply<FamilyAttendance[]>(get(eventPath(s, '/myFamilyAttendances', eventId)));
          const stored = rows.find((row) => row.teamMemberId === teamMemberId);
          if (!stored) throw errors(404);
          return sendAnswer(s, eventId, toAttendance(stored, eventId), { shown: shownAnswer(familyMember), going });
        },
        then(reply, _actions, scoped, s) {
          scoped(family.END_SENDING({ ...about, stored: reply }));
          reviewAfterAnswer(reply, s, '-myFamily');
          onAnswered?.(answerOf(reply));
        },
        otherwise: (_error, _actions, scoped) => scoped(family.END_SENDING(about)),
      }),
    );
    const row = rowOf(getState());
    if (row?.sending && row !== before) dispatch(family.KEEP_SENDING({ forSubject: eventId, row }));
    return outcome;
  };
/** A family member's first answer. */
export const createMyFamilyAttendance = (
  eventId: number,
  familyMember: FamilyAnswer,
  going: boolean,
  onAnswered?: OnAnswered,
) => answer('CREATE', eventId, familyMember, going, onAnswered);
/** A later answer. The same one again withdraws it. */
export const updateMyFamilyAttendance = (
  eventId: number,
  familyMember: FamilyAnswer,
  going: boolean,
  onAnswered?: OnAnswered,
) => answer('UPDATE', eventId, familyMember, going, onAnswered);
