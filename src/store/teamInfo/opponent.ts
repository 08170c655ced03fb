import type { OpponentRecord } from '@/api/records';
import { set, slice } from '../kit/slice';
import { type EntryState, entryActionCreators, entryReducers, entryState } from './entry';

type OpponentState = EntryState<OpponentRecord>;
const initial = (): OpponentState => entryState({ id: 0, name: '', description: '', opponentType: '' });

const reducers = entryReducers(initial);
export const opponentSlice = slice('opponent', initial, {
  ...reducers,
  /** Keeps `loaded`, so that the opponent's members can be opened during a reload. */
  LOAD: (s) => set(reducers.LOAD(s), { loaded: s.loaded }),
});
export const {
  fetch: fetchOpponent,
  create: createOpponent,
  update: updateOpponent,
  remove: deleteOpponent,
  clear: clearOpponent,
} = entryActionCreators(opponentSlice, 'opponent', (actions) => actions.fetchOpponents());
