/*
 * Joins two store records, an offer and its applications, into one result: either a placeholder or
 * complete data. Both must belong to the requested offer and have finished loading before any data
 * is given out. An offer still held after a failed reload is returned along with a notice.
 */
import type { ReactElement, ReactNode } from 'react';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import type { MatchOfferApplicationRecord, MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { OfferErrorView } from '../shared/OfferErrorView';

/**
 * Told apart by `placeholder`: once a caller has returned on it, TypeScript knows that offer and
 * applications are defined.
 */
type OfferApplications =
  | {
      offer: MatchOfferRecord;
      applications: readonly MatchOfferApplicationRecord[];
      /** Says that the last reload has failed. */
      notice?: ReactNode;
      placeholder?: undefined;
    }
  | { offer?: undefined; applications?: undefined; notice?: undefined; placeholder: ReactElement };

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
  // Fetches the applications each time, but the offer only if it isn't loaded, so a retry after a
  // failure of the applications alone leaves the offer as it is.
  const retry = () => {
    if (!offer.loaded) void loadOffer();
    void loadApplications();
  };
  // One error is shown at a time, and the offer's goes first.
  const error = offer.loaded ? applications.error : offer.error;
  // Tests the offer's data rather than its `loaded` flag, so an old offer passes and gets the
  // notice below. The applications do have to be loaded.
  if (!offer.data || !applications.loaded) return { placeholder: <OfferErrorView error={error} onRetry={retry} /> };
  const notice = !!error && <LoadFailedNotice error={error} onRetry={retry} />;
  return { offer: offer.data, applications: applications.data, notice };
}
