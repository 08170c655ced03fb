import type { TournamentRecord } from '@/api/records';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type EntriesState, entriesActionCreators, entriesReducers, entriesState } from './entries';

type TournamentsState = EntriesState<TournamentRecord>;
const initial = (): TournamentsState => entriesState();

export const tournamentsSlice = slice('tournaments', initial, {
  ...entriesReducers<TournamentRecord, TournamentsState>(),
  CLEAR: initial,
});
export const {
  fetch: fetchTournaments,
  search: searchTournaments,
  refresh: refreshTournaments,
  select: selectTournament,
  toggle: selectTournamentAllowUnselected,
  clear: clearTournaments,
} = entriesActionCreators(tournamentsSlice, 'tournaments', (s) => s.event.formData.tournament);

/** If the list has loaded already, this selects the current event's tournament. */
export const fetchTournamentsIfNeeded = (): Thunk => async (dispatch, getState) => {
  const { tournaments, event } = getState();
  if (tournaments.loaded) dispatch(selectTournament(event.data.tournament?.id));
  else await dispatch(fetchTournaments());
};
