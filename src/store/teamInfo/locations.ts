/*
 * Keeps the team's list of locations, with at most one row selected, on the shared list reducers
 * and action creators. A fetch or a search ends by selecting the row that the active form holds,
 * so `ofForm` decides whose choice is shown.
 */
import type { LocationRecord } from '@/api/records';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { locationFormOf } from '../shared/activeForm';
import { type TeamEntriesState, teamEntriesActionCreators, teamEntriesReducers, teamEntriesState } from './teamEntries';

type LocationsState = TeamEntriesState<LocationRecord>;
const initial = (): LocationsState => teamEntriesState();

const reducers = teamEntriesReducers<LocationRecord, LocationsState>();
const locations = slice(
  'locations',
  initial,
  { ...reducers, CLEAR: initial },
  { SELECT: 'kolvane/locations/SELECTED' },
);

export { locations as locationsSlice };

const ofForm = (state: RootState) => state[locationFormOf(state)].formData.location;
export const {
  fetch: fetchLocations,
  search: searchLocations,
  refresh: refreshLocations,
  select: selectedLocation,
  toggle: selectLocationAllowUnselected,
  clear: clearLocations,
} = teamEntriesActionCreators(locations, 'locations', ofForm);

/** If the list has loaded already, this selects the current event's location. */
export const fetchLocationsIfNeeded = (): Thunk => async (dispatch, getState) => {
  const { locations: list, event } = getState();
  // An unloaded list is marked by fetchLocations from the active form; a loaded one needs no
  // request and is marked from event.data, not from the event's form.
  if (!list.loaded) await dispatch(fetchLocations());
  else if (event.data.location) dispatch(selectedLocation(event.data.location.id));
};
