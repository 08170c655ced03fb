/*
 * Loads the offer that the route names and hands it to the page, with a spinner or an error view
 * until there is one. The store's `matchOffer` is shared with other screens, so its data counts
 * only once useOwnRecord confirms it for this id.
 */
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { only, useStore } from '@/store/kit/hooks';
import { OfferErrorView } from '../shared/OfferErrorView';
import { OfferPage } from './OfferPage';

/** One match offer. Other teams apply here, and its host follows the applications. */
export const MatchOfferDetail: Screen<{ matchOfferId: string }> = (props) => {
  const { actions, route } = props;
  const { data, loading, loaded, error } = useStore(({ matchOffer }) =>
    only(matchOffer, 'data', 'loading', 'loaded', 'error'),
  );
  const load = () => actions.fetchMatchOffer(route.matchOfferId);
  const refresh = () => actions.refreshMatchOffer(route.matchOfferId);
  const isOwn = useOwnRecord('matchOffer', route.matchOfferId, { load, refresh });
  if (!isOwn || loading) return <LoadingSpinner />;
  // Tests the data and not `loaded`: after a failed reload the old offer stays up beneath a
  // notice.
  if (!data) return <OfferErrorView error={error} onRetry={load} />;
  return (
    <>
      {!loaded && <LoadFailedNotice error={error} onRetry={load} />}
      <OfferPage offer={data} {...props} />
    </>
  );
};
