/*
 * Requests a fresh score on mount and shows its stats, with a spinner until a score of this game
 * is there.
 */
import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { StatsPages } from '../stats/StatsPages';

/** Both teams' stats as counted from the plays so far. */
export function BaseballPlayByPlayStats({ actions, gameId }: Pick<ScreenContext, 'actions'> & { gameId: number }) {
  const game = useOpenGame();
  // The open game may hold the score of a different game, whose stats must not appear here.
  const stats = game?.score.gameId === gameId ? game.score.stats : undefined;
  useEffect(() => void actions.refreshScore(gameId), [actions, gameId]);
  return game && stats ? <StatsPages game={game} stats={stats} sides={['us', 'opponent']} /> : <LoadingSpinner />;
}
