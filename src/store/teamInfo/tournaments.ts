/*
 * Keeps the list of tournaments and which of them is selected, on top of the shared list kit, and
 * adds a `CLEAR` that puts back the initial state.
 */
import type { TournamentRecord } from '@/api/records';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type TeamEntriesState, teamEntriesActionCreators, teamEntriesReducers, teamEntriesState } from './teamEntries';

type TournamentsState = TeamEntriesState<TournamentRecord>;
const initial = (): TournamentsState => teamEntriesState();

export const tournamentsSlice = slice('tournaments', initial, {
  ...teamEntriesReducers<TournamentRecord, TournamentsState>(),
  CLEAR: initial,
});
export const {
  fetch: fetchTournaments,
  search: searchTournaments,
  refresh: refreshTournaments,
  select: selectTournament,
  toggle: selectTournamentAllowUnselected,
  clear: clearTournaments,
} = teamEntriesActionCreators(tournamentsSlice, 'tournaments', (s) => s.event.formData.tournament);

/** If the list has loaded already, this selects the current event's tournament. */
export const fetchTournamentsIfNeeded = (): Thunk => async (dispatch, getState) => {
  // Here the selection follows the event's stored record, while the creators above are given the
  // tournament in its form. An event without a tournament passes undefined.
  const { tournaments, event } = getState();
  if (tournaments.loaded) dispatch(selectTournament(event.data.tournament?.id));
  else await dispatch(fetchTournaments());
};
