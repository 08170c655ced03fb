/*
 * Keeps the team's list of seasons on the shared list reducers and action creators. After a fetch
 * or a search, the season in the event's form is selected; if that form has none, no selection is
 * dispatched.
 */
import type { SeasonRecord } from '@/api/records';
import { slice } from '../kit/slice';
import { type TeamEntriesState, teamEntriesActionCreators, teamEntriesReducers, teamEntriesState } from './teamEntries';

type SeasonsState = TeamEntriesState<SeasonRecord>;
const initial = (): SeasonsState => teamEntriesState();

export const seasonsSlice = slice('seasons', initial, {
  ...teamEntriesReducers<SeasonRecord, SeasonsState>(),
  CLEAR: initial,
});
export const {
  fetch: fetchSeasons,
  fetchIfNeeded: fetchSeasonsIfNeeded,
  search: searchSeasons,
  refresh: refreshSeasons,
  select: selectSeason,
  toggle: selectSeasonAllowUnselected,
  clear: clearSeasons,
} = teamEntriesActionCreators(seasonsSlice, 'seasons', (s) => s.event.formData.season);
