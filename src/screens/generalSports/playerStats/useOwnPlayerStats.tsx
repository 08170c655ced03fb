/*
 * Joins a game's score and its players' stats for a form, which gets rows without a placeholder
 * only when both are there; the score's placeholder goes before the stats' own error or spinner.
 */
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { only, useStore } from '@/store/kit/hooks';

/** For a form: a game's score and player stats, or the spinner or error view to show in their place. */
export function useOwnPlayerStats(context: ScreenContext, gameId: number) {
  const own = useOwnScore(context, gameId);
  const load = () => context.actions.fetchPlayerGeneralStats(gameId);
  const isOwn = useOwnRecord('playerGeneralStats', gameId, { load });
  const { data: rows, loaded, error } = useStore((s) => only(s.playerGeneralStats, 'data', 'loaded', 'error'));
  // A score that has gone is kept only while something is typed.
  const score = useLastShown('score', own.score, { onlyIfTyped: true });
  // Rows count even before `loaded`, but an empty list only after it, or a game still loading
  // would look like one without stats.
  const shown = useLastShown('rows', isOwn && (loaded || rows.length) ? rows : undefined);
  if (score && shown) return { score, rows: shown };
  if (own.placeholder) return { rows: [], placeholder: own.placeholder };
  if (isOwn && error)
    return { rows: [], placeholder: <ErrorView error={error} buttonText="retry" handleOnPress={load} /> };
  return { rows: [], placeholder: <LoadingSpinner /> };
}
