import { reloadCalls } from '../kit/loads';
import { slice } from '../kit/slice';
import { initial, respondentRows } from '../shared/respondents';
import { ofEvent } from '../shared/subjects';

/** The members who aren't going. */
export const absenteesSlice = slice('absentees', initial, respondentRows);
export const {
  fetch: fetchAbsentees,
  fetchIfNeeded: fetchAbsenteesIfNeeded,
  refresh: refreshAbsentees,
  clear: clearAbsentees,
} = reloadCalls(
  absenteesSlice,
  (s) => s.absentees,
  (id) => ofEvent('/absenteesByTypes', id),
);
