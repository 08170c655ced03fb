/*
 * Keeps the list of members without an answer to an event and sends them reminders, with one slice
 * holding the state of both.
 */
import type { MessageBody } from '@/api/records';
import { reloadActionCreators } from '../kit/loads';
import { slice } from '../kit/slice';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { initialRespondents, remindReducers, respondentReducers, sendReminder } from '../shared/respondents';

/** The members who haven't answered. */
export const nonrespondentsSlice = slice('nonrespondents', initialRespondents, {
  ...respondentReducers,
  ...remindReducers,
});
export const {
  fetch: fetchNonrespondents,
  fetchIfNeeded: fetchNonrespondentsIfNeeded,
  refresh: refreshNonrespondents,
  clear: clearNonrespondents,
} = reloadActionCreators(
  nonrespondentsSlice,
  (s) => s.nonrespondents,
  (id) => eventRequest('/nonrespondentsByTypes', id),
);
/**
 * The path is built from `eventId`, so the reminder goes to that event whichever one the slice has
 * loaded.
 */
export const remindNonrespondents = (eventId: number, onSent: (reply: MessageBody) => unknown) =>
  sendReminder(nonrespondentsSlice, currentTeamId, (s, path) => eventPath(s, path, eventId), onSent);
