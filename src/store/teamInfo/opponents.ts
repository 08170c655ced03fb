/*
 * Keeps the team's list of opponents, the opponents selected in it, and whether the match offer
 * hint is hidden. The shared reducers mark the rows; the ones here copy the marked rows to
 * `selectedOpponents` after a selection, and mark the rows of a new load from that copy. Without
 * it the marks would be lost whenever a load or a search replaces the rows.
 */
import type { OpponentRecord } from '@/api/records';
import { hint } from '../kit/hint';
import { unlessLoaded } from '../kit/loads';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type TeamEntriesState, teamEntriesActionCreators, teamEntriesReducers, teamEntriesState } from './teamEntries';

interface OpponentsState extends TeamEntriesState<OpponentRecord> {
  /** Kept across loads and searches. */
  selectedOpponents: OpponentRecord[];
  /** The pickers' hint that opponents can be found by match offers. */
  matchOfferAttentionBarHidden: boolean;
}
const initial = (): OpponentsState => ({
  ...teamEntriesState(),
  selectedOpponents: [],
  matchOfferAttentionBarHidden: true,
});

const reducers = teamEntriesReducers<OpponentRecord, OpponentsState>();
/**
 * Must run after the rows are marked, since it collects whatever is marked in `data` at that
 * moment.
 */
const withSelection = (s: OpponentsState) => set(s, { selectedOpponents: s.data.filter(({ selected }) => selected) });

const opponents = slice('opponents', initial, {
  ...reducers,
  // If opponent 3 is selected and a search returns 3 and 8, row 3 is marked again and row 8 is
  // not.
  LOAD_SUCCESS: (s, { data }: { data: OpponentRecord[] }) => {
    const ids = s.selectedOpponents.map(({ id }) => id);
    return reducers.LOAD_SUCCESS(s, { data: data.map((row) => ({ ...row, selected: ids.includes(row.id) })) });
  },
  SELECT: (s, picked: { id?: number }) => withSelection(reducers.SELECT(s, picked)),
  SELECT_ALLOW_UNSELECTED: (s, picked: { id?: number }) => withSelection(reducers.SELECT_ALLOW_UNSELECTED(s, picked)),
  CLEAR_SELECTED_OPPONENTS: { selectedOpponents: [] },
  SHOW_MATCH_OFFER_ATTENTION_BAR: { matchOfferAttentionBarHidden: false },
  HIDE_MATCH_OFFER_ATTENTION_BAR: { matchOfferAttentionBarHidden: true },
  SET_MATCH_OFFER_ATTENTION_BAR: { matchOfferAttentionBarHidden: true },
  CLEAR: initial,
});

export { opponents as opponentsSlice };

const [showAttentionBar, setShownMatchOfferAttentionBar] = hint('matchOfferAttentionBarHidden', {
  show: opponents.SHOW_MATCH_OFFER_ATTENTION_BAR,
  hide: opponents.HIDE_MATCH_OFFER_ATTENTION_BAR,
  close: opponents.SET_MATCH_OFFER_ATTENTION_BAR,
});

export { setShownMatchOfferAttentionBar };

const list = teamEntriesActionCreators(opponents, 'opponents', (s) => s.event.formData.opponent);
export const {
  search: searchOpponents,
  refresh: refreshOpponents,
  select: selectOpponent,
  toggle: selectOpponentAllowUnselected,
  clear: clearOpponents,
} = list;
export const clearSeletedOpponents = () => opponents.CLEAR_SELECTED_OPPONENTS();

export const fetchOpponents = (): Thunk => async (dispatch, getState) => {
  await dispatch(list.fetch());
  // The hint waits for the rows: after a fetch that leaves the list unloaded, the bar isn't asked
  // for.
  if (getState().opponents.loaded) await dispatch(showAttentionBar());
};
export const fetchOpponentsIfNeeded = () => unlessLoaded((s) => s.opponents, fetchOpponents);
