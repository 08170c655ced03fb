import { isGone } from '@/api/errors';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { textIfLacking } from '@/store/scores/scoreSlice';
import { DeletedScoreNotice } from './DeletedScoreNotice';

/** Says that the score could not be reloaded: an entry that was saved is missing then, and might be entered again. */
export function StaleScoreNotice() {
  const { actions } = useAppStore();
  const gameId = useStore(({ score }) => score.data?.gameId);
  const error = useStore(({ score }) => (score.loaded || score.loading ? undefined : score.error));
  const text = useStore(textIfLacking);
  if (isGone(error)) return <DeletedScoreNotice />;
  if (!gameId || !(text || error)) return null;
  return <LoadFailedNotice error={error} text={text} onRetry={() => actions.reloadScore(gameId)} />;
}
