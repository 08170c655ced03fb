/*
 * Fetches offers over GraphQL on behalf of the current team: either one by id, or a page of those
 * the team hosts, in the shape that the offer list keeps.
 */
import { errors } from '@/api/errors';
import { GetMatchOfferDocument, GetMatchOffersDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import type { RootState } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { offerPageParam, toOfferPage } from './offerList';

/** Rejects with a 404 if the offer is gone. */
export async function requestOffer(s: RootState, id: string) {
  const { getMatchOffer } = await request(GetMatchOfferDocument, { id }, currentTeamId(s));
  if (!getMatchOffer) throw errors(404, t('label.offerIsGone'));
  return getMatchOffer;
}

/** A page of the current team's own offers. */
export async function requestOwnOffers(s: RootState, ...after: Parameters<typeof offerPageParam>) {
  // The team id is asserted, not checked, so a current team must be set before this is called.
  const variables = { queryParam: { teamId: currentTeamId(s)! }, pageParam: offerPageParam(...after) };
  return toOfferPage((await request(GetMatchOffersDocument, variables, currentTeamId(s))).getMatchOffers);
}
