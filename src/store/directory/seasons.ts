/*
 * Keeps the list of seasons, with the shared calls to load, search and select in it.
 */
import type { SeasonRecord } from '@/api/records';
import { slice } from '../kit/slice';
import { type EntriesState, entriesCalls, entriesRows, entriesState } from './entries';

export type SeasonsState = EntriesState<SeasonRecord>;
const initial = (): SeasonsState => entriesState();

export const seasonsSlice = slice('seasons', initial, {
  ...entriesRows<SeasonRecord, SeasonsState>(),
  CLEAR: initial,
});
/**
 * The selector reads the season in the event's form, which ties the selection to that form.
 */
export const {
  fetch: fetchSeasons,
  fetchIfNeeded: fetchSeasonsIfNeeded,
  search: searchSeasons,
  refresh: refreshSeasons,
  select: selectSeason,
  toggle: selectSeasonAllowUnselected,
  clear: clearSeasons,
} = entriesCalls(seasonsSlice, 'seasons', (s) => s.event.formData.season);
