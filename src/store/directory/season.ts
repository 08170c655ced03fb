/*
 * Keeps a single season with its form, built from the reducers and calls that the directory's
 * entries share. Its calls are also given a way to fetch the list of seasons.
 */
import dayjs from 'dayjs';
import type { SeasonRecord } from '@/api/records';
import { local } from '@/utils/dates';
import { slice } from '../kit/slice';
import { type Draft, type EntryState, entryCalls, entryRows, entryState } from './entry';

export type SeasonState = EntryState<Draft<SeasonRecord>>;
/** A new season runs for the current year. */
const initial = (): SeasonState =>
  entryState({
    name: '',
    description: '',
    startsAt: local(dayjs().startOf('year')),
    endsAt: local(dayjs().endOf('year')),
  });

/**
 * `initial` is passed uncalled, so the year is worked out at each call.
 */
export const seasonSlice = slice('season', initial, entryRows(initial));
export const {
  fetch: fetchSeason,
  create: createSeason,
  update: updateSeason,
  remove: deleteSeason,
  clear: clearSeason,
} = entryCalls(seasonSlice, 'season', (actions) => actions.fetchSeasons());
