import { CardTitleContext } from '@/components/cards/cardTitle';
import { List } from '@/components/lists/List';
import { openMatchOffer } from '@/navigation/openers/openMatchOffer';
import type { Screen } from '@/navigation/screen';
import { AdBanner, MediumRectangle } from '@/screens/shared/ads/adViews';
import { useStore } from '@/store/kit/hooks';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { OwnMatchOfferCard } from './OwnMatchOfferCard';

/** The offers that the team has made itself: a page of the events tab. */
export const MatchOfferList: Screen = (context) => {
  const { actions } = context;
  const offers = useStore(({ currentTeamMatchOffers }) => currentTeamMatchOffers);
  return (
    <List
      of={offers}
      rows={offers.data}
      row={(offer, index) => (
        <>
          {index === 1 && <AdBanner place="eventsBanner" margin={adMargin} />}
          {index === 4 && <MediumRectangle place="eventsMediumRectangle" margin={adMargin} />}
          <CardTitleContext value={offer.title}>
            <OwnMatchOfferCard offer={offer} onPress={() => openMatchOffer(context, offer.id)} {...context} />
          </CardTitleContext>
        </>
      )}
      empty={{ title: 'matchmaking.emptyMatchOffersTitle' }}
      onRefresh={actions.refreshCurrentTeamMatchOffers}
      onEnd={offers.pageInfo.hasNextPage ? actions.fetchMoreCurrentTeamMatchOffers : undefined}
    />
  );
};

const adMargin = { top: layoutMetrics.marginSizeS, bottom: layoutMetrics.marginSizeS };
