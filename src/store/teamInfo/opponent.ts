/*
 * Holds one opponent and its form on the shared record reducers and action creators, which load,
 * create, update and delete it.
 */
import type { OpponentRecord } from '@/api/records';
import { set, slice } from '../kit/slice';
import { type TeamEntryState, teamEntryActionCreators, teamEntryReducers, teamEntryState } from './teamEntry';

type OpponentState = TeamEntryState<OpponentRecord>;
/**
 * The blank has id 0, so withStored sees a loaded opponent as another record and replaces the
 * blank form instead of merging into it.
 */
const initial = (): OpponentState => teamEntryState({ id: 0, name: '', description: '', opponentType: '' });

const reducers = teamEntryReducers(initial);
export const opponentSlice = slice('opponent', initial, {
  ...reducers,
  /** Keeps `loaded`, so that the opponent's members can be opened during a reload. */
  LOAD: (s) => set(reducers.LOAD(s), { loaded: s.loaded }),
});
export const {
  fetch: fetchOpponent,
  fillForm: setOpponentFormData,
  create: createOpponent,
  update: updateOpponent,
  remove: deleteOpponent,
  clear: clearOpponent,
} = teamEntryActionCreators(opponentSlice, 'opponent');
