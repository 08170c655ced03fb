import { useContext, useState } from 'react';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useAppStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';

/**
 * For a form that begins with a game's players: `pickPlayers` loads and picks them. The last picks may still be on their
 * way, and the form waits for these.
 */
export function usePickedPlayers(actions: Actions, gameId: number) {
  const { isRestored } = useContext(FormHostContext)!; // with its picks
  const { pendingWrites } = useAppStore().requests;
  const [isWaiting, setWaiting] = useState(
    () => !isRestored && [...pendingWrites.keys()].some(({ input }) => input[0] === gameId),
  );
  async function pickPlayers() {
    if (!isRestored) await actions.pickGamePlayers(gameId);
    setWaiting(false);
  }
  return { isWaiting, pickPlayers };
}
