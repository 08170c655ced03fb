/*
 * Holds one event's answers for the user's family and sends each new answer. A tap changes its row
 * at once through `begun`, and the reply or the failure settles that row through `answered` or
 * `refused`. All three go through `withRow`, which works out `loading` from the rows that are
 * still sending. Before an answer is sent, the stored rows are read again, and the answer builds
 * on what the server has rather than on what the screen shows.
 */
import { errors } from '@/api/errors';
import type { Attendance, FamilyAttendance } from '@/api/records';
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

export type FamilyAnswer = Tapped<FamilyAttendance>;
/** The answers of the user and their family members to an event. */
type MyFamilyAttendancesState = LoadState<FamilyAnswer[]>;
const initial = (): MyFamilyAttendancesState => ({ loaded: false, data: [] });

interface Tap extends AnswerTap, ActionMeta {
  /**
   * Picks the row in `withRow`, so the begin, success and failure actions must all carry it.
   */
  teamMemberId: number;
}
const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loadReducers<MyFamilyAttendancesState>();
/**
 * No answer gives Valid false and Bool false, while a "no" gives Valid true and Bool false. Bool
 * alone can't tell the two apart.
 */
const toNullBool = (answer?: boolean) => ({ Valid: answer !== undefined, Bool: !!answer });

/** Changes the family member's row. `loading` stays until the last answer has its reply. */
function withRow(
  s: MyFamilyAttendancesState,
  { teamMemberId }: Tap,
  change: (row: FamilyAnswer) => FamilyAnswer,
  fields?: Partial<MyFamilyAttendancesState>,
) {
  const data = s.data.map((row) => (row.teamMemberId === teamMemberId ? change(row) : row));
  // The order matters: `error` is cleared first so that `refused` can put its own in through
  // `fields`, while `data` and `loading` come last and can't be overridden. With two rows sending,
  // the first reply leaves `loading` true.
  return set(s, { error: undefined, ...fields, data, loading: data.some((row) => !!row.sending) });
}
const begun = (s: MyFamilyAttendancesState, tap: Tap) =>
  withRow(s, tap, (row) => withTap(row, tap, { going: toNullBool(tap.answer) }));
const answered = (s: MyFamilyAttendancesState, { data, ...tap }: { data: Attendance } & Tap) => {
  const { id, eventId, createdAt } = data;
  // Only these fields are taken, because an Attendance has its `teamMemberId` as an object with
  // Int64 and Valid. Spread into the row, it would replace the number that rows are found by.
  const reply = { id, eventId, createdAt, going: toNullBool(answerOf(data)) };
  return withRow(s, tap, (row) => withReply(row, tap, reply), { updatedAt: Date.now() });
};
const refused = (s: MyFamilyAttendancesState, { error, ...tap }: Failed & Tap) =>
  withRow(s, tap, (row) => withReply(row, tap), { error });

const family = slice('myFamilyAttendances', initial, {
  LOAD,
  LOAD_SUCCESS(s, { data }: { data: FamilyAttendance[] }) {
    // Loaded rows are matched by member, not by position, so that `withStored` can combine each
    // with its earlier row. It gets undefined for a new member, and members that the reply lacks
    // drop out.
    const rowOf = (id: number) => s.data.find(({ teamMemberId }) => teamMemberId === id);
    return LOAD_SUCCESS(s, { data: data.map((row) => withStored(rowOf(row.teamMemberId), row)) });
  },
  /** Also drops taps that are on their way, as their replies only reach what is loaded. */
  LOAD_FAIL: (_, failed: Failed) => LOAD_FAIL(initial(), failed),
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

/**
 * A row without an answer gets id 0 and `going` false, so here the id tells it from a real "no".
 */
const toAttendance = (row: FamilyAttendance, eventId: number): Attendance => ({
  ...row,
  id: row.going.Valid ? row.id : 0,
  eventId,
  teamMemberId: { Int64: row.teamMemberId, Valid: true },
  going: row.going.Bool,
});

const answer = (
  begin: 'CREATE' | 'UPDATE',
  eventId: number,
  familyMember: FamilyAnswer,
  going: boolean,
  onAnswered?: OnAnswered,
): WriteThunk<Attendance> => {
  const { teamMemberId, userName } = familyMember;
  // Undefined stands for no answer yet. Passing Bool alone would make an unanswered row look like
  // a "no".
  const tap = toTap(familyMember.going.Valid ? familyMember.going.Bool : undefined, going);
  return write(family, {
    subject: () => eventId,
    input: () => [teamMemberId, going],
    failureText: (s) => t('notSaved.familyAttendance', { name: userName, title: s.event.data.title }),
    ...replaceValues(`${eventRecord(eventId)}/attendance/${teamMemberId}`),
    canRepeat: 'once',
    changes: 'answer',
    begin,
    with: { teamMemberId, ...tap },
    outlastsPage: true,
    // The rows must belong to this event, as the same family members can have rows for another
    // one.
    need: (s) => currentTeamId(s) && subjectOf(s.myFamilyAttendances) === eventId && s.myFamilyAttendances.loaded,
    async send(s, readReply) {
      // The row in the state may show taps that the server hasn't confirmed, so the stored answer
      // and its id are fetched first.
      const rows = await readReply<FamilyAttendance[]>(get(eventPath(s, '/myFamilyAttendances', eventId)));
      const stored = rows.find((row) => row.teamMemberId === teamMemberId);
      // Without a row for this member there is nothing to build the attendance from, so the write
      // fails before an answer is sent.
      if (!stored) throw errors(404);
      return sendAnswer(s, readReply, eventId, toAttendance(stored, eventId), tap);
    },
    then(reply, _actions, _dispatch, s) {
      // The answer is taken from the reply and not from `going`, since a repeated tap withdraws
      // it.
      reviewAfterAnswer(reply, s, '-myFamily');
      onAnswered?.(answerOf(reply));
    },
  });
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
