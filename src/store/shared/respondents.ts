// Shared by the slices that list members by type: attendees, absentees, nonrespondents and nonvoters.
import type { ByMemberType, MessageBody, Respondent } from '@/api/records';
import { post } from '@/api/rest';
import { type Failed, type ReloadState, reloadReducers } from '../kit/loads';
import type { Action, AnySlice } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';

interface RespondentsState extends ReloadState<ByMemberType<Respondent>> {
  /** The server's reply to the last reminder. */
  message?: string;
}
export const initialRespondents = (): RespondentsState => ({ loaded: false, refreshing: false, data: {} });

/**
 * `CLEAR` builds a fresh initial state, so the last reminder's `message` goes together with the
 * list.
 */
export const respondentReducers = {
  ...reloadReducers<RespondentsState>(),
  CLEAR: initialRespondents,
};

/**
 * `REMIND` sets no field, so the list and the previous message stay as they are while the request
 * is under way.
 */
export const remindReducers = {
  REMIND: {},
  REMIND_SUCCESS: (s: RespondentsState, { data }: { data: MessageBody }): RespondentsState => ({
    ...s,
    message: data.message,
  }),
  // The cast is unchecked: an error that is undefined or has no `message` leaves the text of the
  // reminder before it.
  REMIND_FAIL: (s: RespondentsState, { error }: Failed): RespondentsState => ({
    ...s,
    message: (error as MessageBody | undefined)?.message ?? s.message,
  }),
};

/**
 * What `sendReminder` needs of a slice: the three actions that `remindReducers` handles.
 */
interface RemindingSlice extends AnySlice {
  REMIND(): Action;
  REMIND_SUCCESS(fields: { data: MessageBody }): Action;
  REMIND_FAIL(fields: Failed): Action;
}
/** Asks the server to remind those who haven't answered. */
export const sendReminder = (
  slice: RemindingSlice,
  need: (s: RootState) => unknown,
  path: (s: RootState, of: string) => string,
  onSent: (reply: MessageBody) => unknown,
): WriteThunk<MessageBody> =>
  write(slice, {
    // `path` is called with two endings: an empty one here, and '/reminders' below for the address
    // that is posted to.
    input: (s) => [path(s, '')],
    failureText: 'notSent.reminder',
    begin: 'REMIND',
    need,
    send: (s) => post(path(s, '/reminders')),
    then: onSent,
  });
