import dayjs from 'dayjs';
import type { SeasonRecord } from '@/api/records';
import { toLocalISOString } from '@/utils/dates';
import { slice } from '../kit/slice';
import { type Draft, type EntryState, entryActionCreators, entryReducers, entryState } from './entry';

type SeasonState = EntryState<Draft<SeasonRecord>>;
/** A new season runs for the current year. */
const initial = (): SeasonState =>
  entryState({
    name: '',
    description: '',
    startsAt: toLocalISOString(dayjs().startOf('year')),
    endsAt: toLocalISOString(dayjs().endOf('year')),
  });

export const seasonSlice = slice('season', initial, entryReducers(initial));
export const {
  fetch: fetchSeason,
  create: createSeason,
  update: updateSeason,
  remove: deleteSeason,
  clear: clearSeason,
} = entryActionCreators(seasonSlice, 'season', (actions) =>
  Promise.all([actions.fetchSeasons(), actions.reloadStats()]),
);
