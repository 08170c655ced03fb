/*
 * Loads the referral programme into a slice that starts out with an inactive one and empty texts,
 * so there is something to read before the first reply.
 */
import type { ReferralProgram } from '@/api/records';
import { get } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

type Program = LoadState<ReferralProgram>;
const initial = (): Program => ({
  loading: false,
  loaded: false,
  data: { isActive: false, promotionalText: '', descriptionText: '', shareText: '' },
});
const referralProgram = slice('referralProgram', initial, loadReducers<Program>());

export { referralProgram as referralProgramSlice };

/** Does nothing while the loaded programme has an end date in the future. */
export const fetchReferralProgram = (): Thunk =>
  read(referralProgram, {
    // A missing or unreadable end date parses to NaN, which is never greater than the current
    // time, so such a programme is loaded again.
    when: ({ referralProgram: { loaded, data } }) => !(loaded && Date.parse(data.endsAt ?? '') > Date.now()),
    begin: 'LOAD',
    send: () => get('referralProgram'),
  });
