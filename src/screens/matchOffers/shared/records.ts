import type { GetMatchOfferQuery, SearchMatchOffersQuery } from '@/api/graphql/operations';

/** What every reply about an offer holds. The search leaves out the attachments and the counts. */
export type OfferSummary = SearchMatchOffersQuery['searchMatchOffers']['edges'][number]['node'];
export type OfferTeam = NonNullable<GetMatchOfferQuery['getMatchOffer']>['team'];
