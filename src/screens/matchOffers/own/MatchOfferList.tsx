/*
 * Shows the current team's offers from the store as a refreshable list of cards. Each card gets
 * the whole screen context, and a tap on it opens the offer by its id.
 */
import { CardTitleContext } from '@/components/cards/cardTitle';
import { List } from '@/components/lists/List';
import { openMatchOffer } from '@/navigation/openers/openMatchOffer';
import type { Screen } from '@/navigation/screen';
import { eventListAd } from '@/screens/shared/ads/eventListAd';
import { useStore } from '@/store/kit/hooks';
import { OwnMatchOfferCard } from './OwnMatchOfferCard';

/** The offers that the team has made itself: a page of the events tab. */
export const MatchOfferList: Screen = (context) => {
  const { actions } = context;
  // Takes the whole slice and not just its rows: the list also needs its state, and pageInfo
  // decides whether onEnd is set. After the last page it is undefined, so reaching the end fetches
  // nothing more.
  const offers = useStore(({ currentTeamMatchOffers }) => currentTeamMatchOffers);
  return (
    <List
      of={offers}
      rows={offers.data}
      row={(offer) => (
        <CardTitleContext value={offer.title}>
          <OwnMatchOfferCard offer={offer} onPress={() => openMatchOffer(context, offer.id)} {...context} />
        </CardTitleContext>
      )}
      ad={eventListAd}
      empty={{ title: 'matchmaking.emptyMatchOffersTitle' }}
      hasActionButton
      onRefresh={actions.refreshCurrentTeamMatchOffers}
      onEnd={offers.pageInfo.hasNextPage ? actions.fetchMoreCurrentTeamMatchOffers : undefined}
    />
  );
};
