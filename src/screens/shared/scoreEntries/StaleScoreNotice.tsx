import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useAppStore, useStore } from '@/store/kit/hooks';

/** Says that the score could not be reloaded: an entry that was saved is missing then, and might be entered again. */
export function StaleScoreNotice() {
  const { actions } = useAppStore();
  const gameId = useStore(({ score }) => score.data?.gameId);
  const error = useStore(({ score }) => (score.loaded || score.loading ? undefined : score.error));
  return !!gameId && !!error && <LoadFailedNotice error={error} onRetry={() => actions.reloadScore(gameId)} />;
}
