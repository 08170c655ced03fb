import { GetMatchOffersDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { emptyOfferList, type OfferList, offerListReducers, offerPageParam, toOfferPage } from './offerList';
import type { MatchOfferRecord } from './offerModel';

/** The current team's own offers. */
type OwnOffers = OfferList<MatchOfferRecord>;
const offers = slice('currentTeamMatchOffers', (): OwnOffers => emptyOfferList, {
  ...offerListReducers<MatchOfferRecord, OwnOffers>(),
});

export { offers as currentTeamMatchOffersSlice };

export async function requestOwnOffers(s: RootState, after?: OwnOffers['pageInfo'], size?: number) {
  const variables = { queryParam: { teamId: currentTeamId(s)! }, pageParam: offerPageParam(after, size) };
  return toOfferPage((await request(GetMatchOffersDocument, variables, currentTeamId(s))).getMatchOffers);
}

export const fetchCurrentTeamMatchOffers = (): Thunk =>
  read(offers, { begin: 'LOAD', need: currentTeamId, send: (s) => requestOwnOffers(s) });
/** Reads as many again as are loaded, so that the list doesn't shrink under its reader. */
export const refreshCurrentTeamMatchOffers = (): Thunk =>
  read(offers, {
    ...refreshActions,
    need: currentTeamId,
    send: (s) => requestOwnOffers(s, undefined, Math.max(10, s.currentTeamMatchOffers.data.length)),
  });
export const fetchMoreCurrentTeamMatchOffers = (): Thunk =>
  read(offers, {
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => requestOwnOffers(s, s.currentTeamMatchOffers.pageInfo),
    follows: 'LOAD_SUCCESS',
  });
