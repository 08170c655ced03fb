/*
 * Keeps a single tournament and the draft of its form in the store. The slice's state, reducers
 * and action creators come from the shared team-entry kit, and here they get their tournament
 * names.
 */
import type { TournamentRecord } from '@/api/records';
import { slice } from '../kit/slice';
import {
  type Draft,
  type TeamEntryState,
  teamEntryActionCreators,
  teamEntryReducers,
  teamEntryState,
} from './teamEntry';

type TournamentState = TeamEntryState<Draft<TournamentRecord>>;
const initial = (): TournamentState => teamEntryState({ name: '', description: '' });

export const tournamentSlice = slice('tournament', initial, teamEntryReducers(initial));
export const {
  fetch: fetchTournament,
  fillForm: setTournamentFormData,
  create: createTournament,
  update: updateTournament,
  remove: deleteTournament,
  clear: clearTournament,
} = teamEntryActionCreators(tournamentSlice, 'tournament');
