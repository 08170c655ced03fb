import type { GamePlayer } from '@/api/records';
import { useAppStore, useStore } from '@/store/kit/hooks';

const none: GamePlayer[] = [];

/** One side's players in a game of an individual sport. They are loaded with its score; `load` is for a retry. */
export function useGamePlayers(gameId: number, isOpponent: boolean) {
  const { actions } = useAppStore();
  const state = useStore((s) => (isOpponent ? s.opponentPlayers : s.players));
  const isOwn = state.subject === gameId;
  const players: GamePlayer[] = isOwn ? state.data : none;
  return {
    players,
    /** Without it, no players doesn't mean that the side has none. */
    isLoaded: isOwn && state.loaded,
    error: isOwn && !state.loaded && !state.loading ? state.error : undefined,
    load: () => void (isOpponent ? actions.fetchOpponentPlayersByGameId : actions.fetchPlayersByGameId)(gameId),
  };
}
