import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useStore } from '@/store/kit/hooks';
import type { SectionProps } from './entries/sections';

/** Says that the score could not be reloaded: a goal that was saved is missing then, and might be entered again. */
export function StaleScoreNotice({ game, actions }: SectionProps) {
  const error = useStore(({ score }) => (score.loaded || score.loading ? undefined : score.error));
  return !!error && <LoadFailedNotice error={error} onRetry={() => actions.reloadScore(game.score.gameId)} />;
}
