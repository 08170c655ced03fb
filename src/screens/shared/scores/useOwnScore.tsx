import { useState } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { only, useStore } from '@/store/kit/hooks';

/**
 * For a screen about the score of the game that is current when it opens. While `score` is undefined, show
 * `placeholder`: a spinner, or the failure with "Retry".
 */
export function useOwnScore({ actions, getState }: ScreenContext, withoutCreateNew = false) {
  const [gameId] = useState(() => getState().event.data.id);
  const load = () => actions.fetchScore(gameId, undefined, withoutCreateNew);
  const isOwn = useOwnRecord('score', gameId, { load });
  const { data, error, loading } = useStore(({ score }) => only(score, 'data', 'error', 'loading'));
  const hasFailed = isOwn && !!error && !loading;
  return {
    gameId,
    score: isOwn ? data : undefined,
    placeholder: hasFailed ? <ErrorView error={error} buttonText="retry" handleOnPress={load} /> : <LoadingSpinner />,
  };
}
