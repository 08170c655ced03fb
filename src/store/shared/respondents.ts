// Shared by the slices that list members by type: attendees, absentees, nonrespondents and nonvoters.
import type { ByMemberType, Message, Respondent } from '@/api/records';
import { post } from '@/api/rest';
import { type Failed, type Reloads, reloads } from '../kit/loads';
import type { Action, AnySlice } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';

export interface RespondentsState extends Reloads<ByMemberType<Respondent>> {
  /** The server's reply to the last reminder. */
  message?: string;
}
export const initial = (): RespondentsState => ({ loaded: false, refreshing: false, data: {} });

export const respondentRows = {
  ...reloads<RespondentsState>(),
  LOAD: (): RespondentsState => ({ ...initial(), loading: true }),
  CLEAR: initial,
};

export const remindRows = {
  REMIND: {},
  REMIND_SUCCESS: (s: RespondentsState, { data }: { data: Message }): RespondentsState => ({
    ...s,
    message: data.message,
  }),
  REMIND_FAIL: (s: RespondentsState, { error }: Failed): RespondentsState => ({
    ...s,
    message: (error as Message | undefined)?.message ?? s.message,
  }),
};

interface RemindingSlice extends AnySlice {
  REMIND(): Action;
  REMIND_SUCCESS(fields: { data: Message }): Action;
  REMIND_FAIL(fields: Failed): Action;
}
/** Asks the server to remind those who haven't answered. */
export const remind = (
  slice: RemindingSlice,
  need: (s: RootState) => unknown,
  path: (s: RootState, of: string) => string,
): WriteThunk<Message> =>
  write(slice, {
    input: (s) => [path(s, '')],
    failureText: 'notSent.reminder',
    begin: 'REMIND',
    need,
    send: (s) => post(path(s, '/reminders')),
  });
