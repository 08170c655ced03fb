import type { ReactElement } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import type { MatchOfferApplicationRecord, MatchOfferRecord } from '@/store/matchOffers/offerModel';

type OfferApplications =
  | { offer: MatchOfferRecord; applications: readonly MatchOfferApplicationRecord[]; placeholder?: undefined }
  | { offer?: undefined; applications?: undefined; placeholder: ReactElement };

/** An offer with all its applications. Until both are there, `placeholder` is what the page shows. */
export function useOfferApplications(
  { actions }: Pick<ScreenContext, 'actions'>,
  matchOfferId: string,
): OfferApplications {
  const offer = useStore((state) => state.matchOffer);
  const applications = useStore((state) => state.matchOfferApplications);
  const loadOffer = () => actions.fetchMatchOffer(matchOfferId);
  const loadApplications = () => actions.fetchMatchOfferApplications(matchOfferId);
  const hasOffer = useOwnRecord('matchOffer', matchOfferId, { load: loadOffer });
  const hasApplications = useOwnRecord('matchOfferApplications', matchOfferId, {
    load: loadApplications,
    refresh: () => actions.refreshMatchOfferApplications(matchOfferId),
  });
  if (!hasOffer || !hasApplications || offer.loading || applications.loading)
    return { placeholder: <LoadingSpinner /> };
  if (offer.data && applications.loaded) return { offer: offer.data, applications: applications.data };
  const retry = () => {
    if (!offer.data) void loadOffer();
    void loadApplications();
  };
  return {
    placeholder: <ErrorView error={offer.error ?? applications.error} buttonText="retry" handleOnPress={retry} />,
  };
}
