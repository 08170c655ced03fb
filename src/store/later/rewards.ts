/*
 * Keeps the state for a team's card, the referral programme, the referrals and the coupons. The
 * card, the programme and the referrals are loaded by handing `read` a slice and a description of
 * the request, and the reducers from `loadReducers` record how the load goes. The starting state
 * of each slice comes from a function, which the card and the single referral also use as their
 * clearing reducer.
 */
import { GetTeamCardDocument, type GetTeamCardQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { Referral, ReferralProgram } from '@/api/records';
import { get } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId, teamRequest } from '../shared/paths';
import { noopActionCreator } from './noopActionCreator';

interface TeamCard extends LoadState<GetTeamCardQuery['getTeamCard']> {
  isOpenTermsModal: boolean;
}
/**
 * Also serves as the reducer for CLEAR_TEAM_CARD, so clearing drops the card and closes the terms
 * modal in one step.
 */
const initialTeamCard = (): TeamCard => ({ loaded: false, loading: false, data: null, isOpenTermsModal: false });
const teamCard = slice('teamCard', initialTeamCard, {
  ...loadReducers<TeamCard>(),
  CLEAR_TEAM_CARD: initialTeamCard,
  SET_IS_OPEN_TERMS_MODAL: (s, { isOpenTermsModal }: { isOpenTermsModal: boolean }) => set(s, { isOpenTermsModal }),
});

export { teamCard as teamCardSlice };
export const clearTeamCard = () => teamCard.CLEAR_TEAM_CARD();
export const setIsOpenTeamCardTermsModal = (isOpenTermsModal: boolean) =>
  teamCard.SET_IS_OPEN_TERMS_MODAL({ isOpenTermsModal });
export const fetchTeamCard = (): Thunk =>
  read(teamCard, {
    begin: 'LOAD',
    need: currentTeamId,
    // Unwraps the reply, because the slice holds the card itself and not the query result around
    // it.
    send: async (s) => (await request(GetTeamCardDocument, {}, currentTeamId(s))).getTeamCard,
  });

type Program = LoadState<ReferralProgram>;
/**
 * The data starts as a complete object instead of null, so its fields can be read before the first
 * load; until then the programme counts as inactive.
 */
const referralProgram = slice(
  'referralProgram',
  (): Program => ({
    loading: false,
    loaded: false,
    data: { isActive: false, promotionalText: '', descriptionText: '', shareText: '' },
  }),
  loadReducers<Program>(),
);

export { referralProgram as referralProgramSlice };
/** Does nothing while the loaded programme has an end date in the future. */
export const fetchReferralProgram = (): Thunk =>
  read(referralProgram, {
    // An end date that doesn't parse gives NaN, and a comparison with NaN is false, so such a
    // programme is read again on every call. With an end date one hour ahead the condition is
    // false and the loaded data stays; one hour past, it is true again.
    when: ({ referralProgram: { loaded, data } }) => !(loaded && Date.parse(data.endsAt ?? '') > Date.now()),
    begin: 'LOAD',
    send: () => get('referralProgram'),
  });

interface ReferralState {
  creating?: boolean;
  created: boolean;
  data: { referralCode: string };
  updatedAt?: number;
  error?: unknown;
}
/**
 * Leaves out the optional fields, so CLEAR also removes an `error` or `updatedAt` from earlier.
 */
const initialReferral = (): ReferralState => ({ created: false, data: { referralCode: '' } });
const referral = slice('referral', initialReferral, { CLEAR: initialReferral });

export { referral as referralSlice };
export const clearReferral = () => referral.CLEAR();

type Referrals = LoadState<Referral[]>;
const referrals = slice('referrals', (): Referrals => ({ loaded: false, data: [] }), loadReducers<Referrals>());

export { referrals as referralsSlice };
export const fetchReferrals = (): Thunk => read(referrals, { begin: 'LOAD', ...teamRequest('referrals') });

/**
 * The coupons are typed as unknown, so code that reads one has to narrow it first.
 */
interface Coupons extends LoadState<unknown[]> {
  refreshing: boolean;
  couponFirstTime: boolean;
  questionnaireModal: boolean;
}
export const couponsSlice = slice(
  'coupons',
  (): Coupons => ({ loaded: false, refreshing: false, data: [], couponFirstTime: true, questionnaireModal: false }),
  {},
);
export const getCouponFirstTime = noopActionCreator();
