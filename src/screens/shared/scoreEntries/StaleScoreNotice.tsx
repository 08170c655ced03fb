import { isGone } from '@/api/errors';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { DeletedScoreNotice } from './DeletedScoreNotice';

/** Says that the score could not be reloaded: an entry that was saved is missing then, and might be entered again. */
export function StaleScoreNotice() {
  const { actions } = useAppStore();
  const gameId = useStore(({ score }) => score.data?.gameId);
  const error = useStore(({ score }) => (score.loaded || score.loading ? undefined : score.error));
  if (isGone(error)) return <DeletedScoreNotice />;
  return !!gameId && !!error && <LoadFailedNotice error={error} onRetry={() => actions.reloadScore(gameId)} />;
}
