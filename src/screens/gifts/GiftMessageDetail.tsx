/*
 * Loads the message named by the route's id and shows it as a full card. A spinner stands in until
 * the store's record belongs to that id, so a message opened earlier doesn't show in its place.
 */
import { isGone } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { only, useStore } from '@/store/kit/hooks';
import { GiftMessageCard } from './GiftMessageCard';

export const GiftMessageDetail: Screen<{ messageId: string }> = ({ route, ...context }) => {
  const { data, loading, error } = useStore((s) => only(s.giftMessage, 'data', 'loading', 'error'));
  const load = () => context.actions.fetchGiftMessage(route.messageId);
  const isOwn = useOwnRecord('giftMessage', route.messageId, { load, refresh: load });
  if (!isOwn || loading) return <LoadingSpinner />;
  // A message that is gone gives way to the error even if its data is still in the store. After
  // other failures the old data stays, with a notice above it.
  if (!data || isGone(error)) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return (
    <Form>
      {!!error && <LoadFailedNotice error={error} onRetry={load} />}
      <GiftMessageCard message={data} {...context} />
    </Form>
  );
};
