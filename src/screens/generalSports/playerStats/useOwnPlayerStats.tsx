import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { only, useStore } from '@/store/kit/hooks';

/** A game's score and player stats, or the spinner or error view to show in their place. A reload keeps them. */
export function useOwnPlayerStats(context: ScreenContext, gameId: number) {
  const { score, placeholder } = useOwnScore(context, gameId);
  const load = () => context.actions.fetchPlayerGeneralStats(gameId);
  const isOwn = useOwnRecord('playerGeneralStats', gameId, { load });
  const { data: rows, loaded, error } = useStore((s) => only(s.playerGeneralStats, 'data', 'loaded', 'error'));
  if (!score) return { rows: [], placeholder };
  if (isOwn && (loaded || rows.length)) return { score, rows };
  if (isOwn && error)
    return { rows: [], placeholder: <ErrorView error={error} buttonText="retry" handleOnPress={load} /> };
  return { rows: [], placeholder: <LoadingSpinner /> };
}
