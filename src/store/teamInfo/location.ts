/*
 * Holds the form of a team's location and fills it from place suggestions. Loading, saving and
 * deleting come from the shared team entry code; what is added here is the search. Typing a name
 * loads suggestions, choosing one puts its name and address into the form, and its details then
 * bring coordinates, website and phone number. Answers can arrive late, so the reducers check that
 * the list is still shown and that the place is still the chosen one.
 */
import type { LocationRecord, PlaceDetails, PlaceSuggestion } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';
import {
  type TeamEntryState,
  teamEntryActionCreators,
  teamEntryReducers,
  teamEntryState,
  withStored,
} from './teamEntry';

/** A new location has neither the server's fields nor coordinates yet. */
type LocationForm = Pick<LocationRecord, 'name' | 'description' | 'address' | 'website'> & Partial<LocationRecord>;
interface LocationState extends TeamEntryState<LocationForm> {
  /** Suggestions for the name that is being typed. */
  recommendedPlaces: PlaceSuggestion[];
  /** Whether the suggestions are shown. */
  recommendedPlacesList: boolean;
}
const initial = (): LocationState => ({
  ...teamEntryState({ name: '', description: '', address: '', website: '' }),
  recommendedPlaces: [],
  recommendedPlacesList: false,
});

const noSuggestions = { recommendedPlaces: [], recommendedPlacesList: false };
const failed = storeError<LocationState>({});
const reducers = teamEntryReducers(initial);
const location = slice('location', initial, {
  ...reducers,
  // Filling the form for a location also drops the suggestions, which belonged to the name typed
  // before.
  SET_FORM_DATA: (s, about: { id: number }) => set(reducers.SET_FORM_DATA(s, about), noSuggestions),
  // The given record is complete, so it counts as loaded without a request.
  SELECT: (s, { data }: { data: LocationRecord }) => set(withStored(s, data), { loaded: true }),
  LOAD_RECOMMENDED_PLACES: { recommendedPlacesList: true },
  /** Those that come after a place was chosen would open the list again. */
  LOAD_RECOMMENDED_PLACES_SUCCESS: (s, { data }: { data: PlaceSuggestion[] }) =>
    s.recommendedPlacesList ? set(s, { recommendedPlaces: data }) : s,
  LOAD_RECOMMENDED_PLACES_FAIL: failed,
  // An id such as "p1" is stored as Valid true with that string; an empty id gives Valid false.
  // The coordinates stay invalid until the details arrive.
  SELECT_PLACE: (s, { data: { name, address, placeId } }: { data: PlaceSuggestion }) =>
    set(s, {
      ...noSuggestions,
      data: {
        ...s.data,
        name,
        address,
        placeId: { Valid: placeId !== '', String: placeId },
        latitude: toNullFloat(), // drops those of an earlier choice
        longitude: toNullFloat(),
      },
    }),
  LOAD_PLACES_DETAILS: {},
  /** What the user has typed since they chose the place stays. A typed address has dropped the place itself. */
  LOAD_PLACES_DETAILS_SUCCESS: (s, { data, chosen }: { data: PlaceDetails; chosen: LocationForm }) => {
    // `chosen` is the form as it was when the request began. If another place has been picked
    // since, its id differs and this answer is dropped.
    if (s.data.placeId?.String !== chosen.placeId?.String) return s;
    // Built on the present description, so the phone number is added below whatever has been typed
    // by now.
    const details = detailsOf(data, s.data.description);
    // If the website still equals the one in `chosen`, nobody has edited it and the place's own
    // takes over; otherwise the typed one stays.
    const website = s.data.website === chosen.website ? details.website : s.data.website;
    return set(s, { data: { ...s.data, ...details, website } });
  },
  LOAD_PLACES_DETAILS_FAIL: failed,
});

export { location as locationSlice };

/**
 * Validity depends on undefined and not on zero, as 0 is a real coordinate: toNullFloat(0) is
 * valid, toNullFloat() is not, and both hold 0.
 */
const toNullFloat = (value?: number) => ({ Valid: value !== undefined, Float64: value ?? 0 });
/**
 * The phone number has no field here, so it becomes a line of the description. The filter leaves
 * out empty parts, so an empty description doesn't put a blank line first.
 */
function detailsOf({ address = '', website = '', phoneNumber, location: at }: PlaceDetails, description: string) {
  const phone = phoneNumber && `${t('phoneNumber')}: ${phoneNumber}`;
  return {
    address,
    website,
    latitude: toNullFloat(at?.lat),
    longitude: toNullFloat(at?.lng),
    description: [description, phone].filter(Boolean).join('\n'),
  };
}

export const {
  fetch: fetchLocation,
  fillForm: setLocationFormData,
  create: createLocation,
  update: updateLocation,
  remove: deleteLocation,
  clear: clearLocation,
} = teamEntryActionCreators(location, 'location');
export const selectLocation = (data: LocationRecord) => location.SELECT({ data, subject: data.id });

/** Loads suggestions for this name, by default the form's. */
export const fetchRecommendedPlaces = (name?: string | null): Thunk =>
  read(location, {
    begin: 'LOAD_RECOMMENDED_PLACES',
    need: currentTeamId,
    // Only null or undefined falls back to the form's name; an empty string is sent as it is.
    // Encoding keeps a name like "A & B" from ending the parameter at its "&".
    send: (s) => get(teamPath(s, `places?name=${encodeURIComponent(name ?? s.location.data.name)}`)),
  });
export const selectPlace = (data: PlaceSuggestion) => location.SELECT_PLACE({ data });
/**
 * Call it after selectPlace: `chosen` is taken from the form at dispatch and must already carry
 * the new place's id, or the answer won't match the form and is ignored.
 */
export const fetchPlaceDetails =
  (placeId: string): Thunk =>
  (dispatch, getState) =>
    dispatch(
      read(location, {
        begin: 'LOAD_PLACES_DETAILS',
        with: { chosen: getState().location.data },
        ...teamRequest(`placeDetails?placeId=${encodeURIComponent(placeId)}`),
      }),
    );
