import { useOnFocus } from '@/navigation/focus';
import { isPlayByPlay } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';

/** For the steps after the game is saved: keeps the event, its form and the score on that game. */
export function useSavedGame(context: ScreenContext) {
  const { actions, getState } = context;
  const own = useOwnScore(context, isPlayByPlay(getState()));
  const { gameId } = own;
  // "Edit Game Details" empties the form when it is closed. Without the game's id, it would be saved as a new game.
  useOnFocus(() => {
    const { data, formData } = getState().event;
    if (data.id === gameId && formData.id !== gameId) actions.setEventFormData();
  });
  useOwnRecord('event', gameId, { load: () => actions.fetchEvent(gameId) });
  return own;
}
