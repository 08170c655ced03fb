import { reloadCalls } from '../kit/loads';
import { slice } from '../kit/slice';
import { initial, respondentRows } from '../shared/respondents';
import { ofEvent } from '../shared/subjects';

/** The members who are going. */
export const attendeesSlice = slice('attendees', initial, respondentRows);
export const {
  fetch: fetchAttendees,
  fetchIfNeeded: fetchAttendeesIfNeeded,
  refresh: refreshAttendees,
  clear: clearAttendees,
} = reloadCalls(
  attendeesSlice,
  (s) => s.attendees,
  (id) => ofEvent('/attendeesByTypes', id),
);
