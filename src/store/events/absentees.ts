/*
 * Keeps the answers of one kind for an event, in the shared form for respondents. The calls load
 * them by event id from `/absenteesByTypes`, and the selector tells them where the list is.
 */
import { reloadActionCreators } from '../kit/loads';
import { slice } from '../kit/slice';
import { eventRequest } from '../shared/paths';
import { initialRespondents, respondentReducers } from '../shared/respondents';

/** The members who aren't going. */
export const absenteesSlice = slice('absentees', initialRespondents, respondentReducers);
export const {
  fetch: fetchAbsentees,
  fetchIfNeeded: fetchAbsenteesIfNeeded,
  refresh: refreshAbsentees,
  clear: clearAbsentees,
} = reloadActionCreators(
  absenteesSlice,
  (s) => s.absentees,
  (id) => eventRequest('/absenteesByTypes', id),
);
