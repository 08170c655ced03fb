import type { SeasonRecord } from '@/api/records';
import { slice } from '../kit/slice';
import { type EntriesState, entriesActionCreators, entriesReducers, entriesState } from './entries';

type SeasonsState = EntriesState<SeasonRecord>;
const initial = (): SeasonsState => entriesState();

export const seasonsSlice = slice('seasons', initial, {
  ...entriesReducers<SeasonRecord, SeasonsState>(),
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
} = entriesActionCreators(seasonsSlice, 'seasons', (s) => s.event.formData.season);
