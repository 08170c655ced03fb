import { useEffect } from 'react';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { loadStats } from '@/store/scores/boxScoreRows';
import { StatsPages } from '../stats/StatsPages';

/** The stats of the game so far. */
export function BaseballPlayByPlayStats({ gameId }: { gameId: number }) {
  const { actions } = useAppStore();
  useEffect(() => void actions.reloadScore(gameId), [actions, gameId]);
  const stats = useStore(({ score }) => score.data?.stats);
  return <StatsPages stats={stats ?? loadStats()} sides={['us', 'opponent']} />;
}
