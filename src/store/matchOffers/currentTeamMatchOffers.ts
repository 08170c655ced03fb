/*
 * Loads the current team's own offers page by page. The first page and the following ones come
 * from shared cursor actions and the refresh is a separate read, but they all use
 * `requestOwnOffers` and fill the same slice.
 */
import { cursorActionCreators } from '../kit/cursorList';
import { refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { emptyOfferList, type OfferList, offerListReducers } from './offerList';
import type { MatchOfferRecord } from './offerModel';
import { requestOwnOffers } from './requests';

/** The current team's own offers. */
type OwnOffers = OfferList<MatchOfferRecord>;
/**
 * The starting state is a shared constant, so reducers must return new objects and never change
 * it.
 */
const offers = slice('currentTeamMatchOffers', (): OwnOffers => emptyOfferList, {
  ...offerListReducers<MatchOfferRecord, OwnOffers>(),
});

export { offers as currentTeamMatchOffersSlice };

export const { fetch: fetchCurrentTeamMatchOffers, fetchMore: fetchMoreCurrentTeamMatchOffers } =
  cursorActionCreators<MatchOfferRecord>(
    offers,
    (s) => s.currentTeamMatchOffers,
    (s, after) => requestOwnOffers(s, after),
  );
/** Reads as many again as are loaded, so that the list doesn't shrink under its reader. */
export const refreshCurrentTeamMatchOffers = (): Thunk =>
  read(offers, {
    ...refreshActions,
    need: currentTeamId,
    // Without a cursor the read starts at the top. With 3 offers loaded it asks for 10, with 35
    // for 35.
    send: (s) => requestOwnOffers(s, undefined, Math.max(10, s.currentTeamMatchOffers.data.length)),
  });
