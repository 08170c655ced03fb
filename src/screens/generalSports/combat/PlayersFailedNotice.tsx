import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useGamePlayers } from '@/screens/shared/scores/useGamePlayers';

/** Bouts name their players by id only, so they have no names while a side's players can't be loaded. */
export function PlayersFailedNotice({ gameId }: { gameId: number }) {
  const failed = [useGamePlayers(gameId, false), useGamePlayers(gameId, true)].filter(({ error }) => error);
  if (!failed[0]) return null;
  return <LoadFailedNotice error={failed[0].error} onRetry={() => failed.map(({ load }) => load())} />;
}
