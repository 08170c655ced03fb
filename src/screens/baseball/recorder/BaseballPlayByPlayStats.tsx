import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { StatsPages } from '../stats/StatsPages';

/** Both teams' stats as counted from the plays so far. */
export function BaseballPlayByPlayStats({ actions, gameId }: Pick<ScreenContext, 'actions'> & { gameId: number }) {
  const stats = useStore(({ score }) => (score.subject === gameId ? score.data?.stats : undefined));
  useEffect(() => void actions.refreshScore(gameId), [actions, gameId]);
  return stats ? <StatsPages stats={stats} sides={['us', 'opponent']} /> : <LoadingSpinner />;
}
