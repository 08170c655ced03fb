/*
 * Holds one season and its form on the shared record reducers and action creators. The blank dates
 * are worked out whenever `initial` runs, in the device's own time zone, so a form that is cleared
 * after New Year offers the new year.
 */
import dayjs from 'dayjs';
import type { SeasonRecord } from '@/api/records';
import { toLocalISOString } from '@/utils/dates';
import { slice } from '../kit/slice';
import {
  type Draft,
  type TeamEntryState,
  teamEntryActionCreators,
  teamEntryReducers,
  teamEntryState,
} from './teamEntry';

type SeasonState = TeamEntryState<Draft<SeasonRecord>>;
/** A new season runs for the current year. */
const initial = (): SeasonState =>
  teamEntryState({
    name: '',
    description: '',
    startsAt: toLocalISOString(dayjs().startOf('year')),
    endsAt: toLocalISOString(dayjs().endOf('year')),
  });

export const seasonSlice = slice('season', initial, teamEntryReducers(initial));
export const {
  fetch: fetchSeason,
  fillForm: setSeasonFormData,
  create: createSeason,
  update: updateSeason,
  remove: deleteSeason,
  clear: clearSeason,
} = teamEntryActionCreators(seasonSlice, 'season');
