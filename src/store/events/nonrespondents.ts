import { reloadCalls } from '../kit/loads';
import { slice } from '../kit/slice';
import { initial, remind, remindRows, respondentRows } from '../shared/respondents';
import { eventPath, ofEvent, team } from '../shared/subjects';

/** The members who haven't answered. */
export const nonrespondentsSlice = slice('nonrespondents', initial, { ...respondentRows, ...remindRows });
export const {
  fetch: fetchNonrespondents,
  fetchIfNeeded: fetchNonrespondentsIfNeeded,
  refresh: refreshNonrespondents,
  clear: clearNonrespondents,
} = reloadCalls(
  nonrespondentsSlice,
  (s) => s.nonrespondents,
  (id) => ofEvent('/nonrespondentsByTypes', id),
);
export const remindNonrespondents = (eventId: number) =>
  remind(nonrespondentsSlice, team, (s, path) => eventPath(s, path, eventId));
