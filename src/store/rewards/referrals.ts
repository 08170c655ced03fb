/*
 * Loads the current team's referrals into a list that a failed load or `clearReferrals` empties
 * again.
 */
import type { Referral } from '@/api/records';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

/** The teams that the current team has referred. */
type Referrals = LoadState<Referral[]>;
const initial = (): Referrals => ({ loaded: false, data: [] });
/**
 * Order matters: the `LOAD_FAIL` below has to follow the shared reducers to replace theirs, or a
 * failure wouldn't empty the list.
 */
const referrals = slice('referrals', initial, {
  ...loadReducers<Referrals>(),
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: [] }),
  CLEAR: initial,
});

export { referrals as referralsSlice };
export const clearReferrals = () => referrals.CLEAR();
export const fetchReferrals = (): Thunk => read(referrals, { begin: 'LOAD', ...teamRequest('referrals') });
