import { useContext, useEffect, useState } from 'react';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';

export interface SavedGameParams {
  gameId?: number;
}

/** For the steps after the game is saved: keeps the event, its form and the score on that game. */
export function useSavedGame(context: ScreenProps<SavedGameParams>) {
  const { actions, getState, route } = context;
  const [gameId] = useState(() => route.gameId ?? getState().event.data.id);
  // "Edit Game Details" empties the form when it is closed. Without the game's id, it would be saved as a new game.
  useOnFocus(() => {
    const { data, formData } = getState().event;
    if (data.id === gameId && formData.id !== gameId) actions.setEventFormData();
  });
  // The wizard may be continued after somebody has deleted the game.
  const { isRestored } = useContext(FormHostContext)!;
  useEffect(() => {
    if (isRestored()) void actions.fetchEvent(gameId);
  }, [actions, gameId, isRestored]);
  return { gameId, ...useOwnScore(context, gameId) };
}
