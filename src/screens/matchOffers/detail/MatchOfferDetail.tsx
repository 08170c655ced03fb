import type { ApiError } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { only, useStore } from '@/store/kit/hooks';
import { OfferPage } from './OfferPage';

/** One match offer. Other teams apply here, and its host follows the applications. */
export const MatchOfferDetail: Screen<{ matchOfferId: string }> = (props) => {
  const { actions, route } = props;
  const { data, loading, error } = useStore(({ matchOffer }) => only(matchOffer, 'data', 'loading', 'error'));
  const load = () => actions.fetchMatchOffer(route.matchOfferId);
  const refresh = () => actions.refreshMatchOffer(route.matchOfferId);
  const isOwn = useOwnRecord('matchOffer', route.matchOfferId, { load, refresh });
  if (!isOwn || loading) return <LoadingSpinner />;
  if (data) return <OfferPage offer={data} {...props} />;
  const isGone = (error as Partial<ApiError> | undefined)?.code === 404;
  return isGone ? (
    <ErrorView message={t('label.offerIsGone')} />
  ) : (
    <ErrorView error={error} buttonText="retry" handleOnPress={load} />
  );
};
