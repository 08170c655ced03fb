/*
 * Keeps an event's respondents from `/attendeesByTypes` in a slice of their own. The reducers are
 * the shared ones, so a change to those reaches each list that is built on them.
 */
import { reloadActionCreators } from '../kit/loads';
import { slice } from '../kit/slice';
import { eventRequest } from '../shared/paths';
import { initialRespondents, respondentReducers } from '../shared/respondents';

/** The members who are going. */
export const attendeesSlice = slice('attendees', initialRespondents, respondentReducers);
export const {
  fetch: fetchAttendees,
  fetchIfNeeded: fetchAttendeesIfNeeded,
  refresh: refreshAttendees,
  clear: clearAttendees,
} = reloadActionCreators(
  attendeesSlice,
  (s) => s.attendees,
  (id) => eventRequest('/attendeesByTypes', id),
);
