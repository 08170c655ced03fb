import { isGone } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';

interface OfferErrorViewProps {
  error: unknown;
  onRetry: () => void;
}

/** In place of an offer that could not be loaded, or has been deleted. */
export const OfferErrorView = ({ error, onRetry }: OfferErrorViewProps) => (
  <ErrorView error={error} buttonText={isGone(error) ? undefined : 'retry'} handleOnPress={onRetry} />
);
