/*
 * Keeps the list of sports for a picker, a filtered copy of that list and the search text. Loading
 * fills both lists, searching rebuilds the filtered one from the full one, and selecting marks the
 * chosen sport in both. The sport of the team in the form is selected after a first load, or
 * straight away if the list is there already.
 */
import type { SportRecord } from '@/api/records';
import { get } from '@/api/rest';
import { isOtherSport } from '@/sports/sports';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { withSelection } from '../kit/rows';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

type Sport = SportRecord & { selected?: boolean };

/** The sports that a team can choose from. */
interface SportsState extends ReloadState<Sport[]> {
  /** The sports that match the search. */
  filteredData: Sport[];
  query: string;
}
const initial = (): SportsState => ({ loaded: false, refreshing: false, data: [], filteredData: [], query: '' });

/** Matches by name. "Other" is always listed. */
const matching = (sports: Sport[], query: string) =>
  sports.filter(({ id, name }) => isOtherSport(id) || name.toLowerCase().includes(query.toLowerCase()));
/**
 * Passes over the whole list, so that the earlier choice is unmarked: going from 3 to 5 gives
 * false for 3 and true for 5.
 */
const choose = (sports: Sport[], chosen: number) => sports.map((one) => withSelection(one, one.id === chosen));

const sports = slice('sports', initial, {
  ...reloadReducers<SportsState>(),
  // Filters by the query that the slice already has, so text typed during the load still counts.
  // The new records carry no mark, which is why `fetchSports` selects after this.
  LOAD_SUCCESS: (s, { data }: { data: SportRecord[] }) =>
    set(s, { loading: false, loaded: true, updatedAt: Date.now(), data, filteredData: matching(data, s.query) }),
  SELECT: (s, { id }: { id: number }) => set(s, { data: choose(s.data, id), filteredData: choose(s.filteredData, id) }),
  // Starts from the full list, not the filtered one: when "ball" is shortened to "ba", sports that
  // had dropped out come back.
  FILTERING: (s, { query }: { query: string }) => set(s, { query, filteredData: matching(s.data, query) }),
  CLEAR: initial,
});

export { sports as sportsSlice };

export const clearSports = () => sports.CLEAR();
export const selectSport = (id: number) => sports.SELECT({ id });
export const filteringSport = (query: string) => sports.FILTERING({ query });

/** Loads the sports, and selects that of the team in the form. */
export const fetchSports = (): Thunk => (dispatch, getState) =>
  dispatch(
    read(sports, {
      begin: 'LOAD',
      send: () => get('sports?n=10000'),
      then: (_, actions) => actions.selectSport(getState().team.data.sportId),
    }),
  );
/**
 * The form may hold another team by now, so its sport is selected anew even when nothing has to be
 * loaded.
 */
export const fetchSportsIfNeeded = (): Thunk => async (dispatch, getState) => {
  const state = getState();
  if (state.sports.loaded) dispatch(selectSport(state.team.data.sportId));
  else await dispatch(fetchSports());
};
export const refreshSports = (): Thunk => read(sports, { ...refreshActions, send: () => get('sports') });
