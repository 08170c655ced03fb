import type { TournamentRecord } from '@/api/records';
import { slice } from '../kit/slice';
import { type Draft, type EntryState, entryActionCreators, entryReducers, entryState } from './entry';

type TournamentState = EntryState<Draft<TournamentRecord>>;
const initial = (): TournamentState => entryState({ name: '', description: '' });

export const tournamentSlice = slice('tournament', initial, entryReducers(initial));
export const {
  fetch: fetchTournament,
  create: createTournament,
  update: updateTournament,
  remove: deleteTournament,
  clear: clearTournament,
} = entryActionCreators(tournamentSlice, 'tournament', (actions) =>
  Promise.all([actions.fetchTournaments(), actions.refreshStatsByTournament()]),
);
