import { ErrorView } from '@/components/feedback/ErrorView';
import { t } from '@/i18n/t';
import { isGone } from '@/store/matchOffers/requests';

interface OfferErrorViewProps {
  error: unknown;
  onRetry: () => void;
}

/** In place of an offer that could not be loaded, or has been deleted. */
export const OfferErrorView = ({ error, onRetry }: OfferErrorViewProps) =>
  isGone(error) ? (
    <ErrorView message={t('label.offerIsGone')} />
  ) : (
    <ErrorView error={error} buttonText="retry" handleOnPress={onRetry} />
  );
