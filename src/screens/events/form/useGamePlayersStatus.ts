import { useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';

/** A game of an individual sport is saved with its players, so its edit form has to wait for them. */
export function useGamePlayersStatus({ actions, getState }: ScreenContext, eventId: number) {
  function statusOf({ currentTeam, event, players, opponentPlayers }: RootState) {
    const lists = isIndividual(currentTeam) && event.formData.eventType === 'game' ? [players, opponentPlayers] : [];
    const isLoading = lists.some((list) => list.loading);
    return {
      isLoading,
      isLoaded: !isLoading && lists.every((list) => list.loaded && subjectOf(list) === eventId),
      error: lists.find((list) => list.error)?.error,
    };
  }
  function load() {
    actions.fetchPlayers();
    actions.fetchOpponentPlayers();
  }
  // A link that opened over the form may have cancelled the load.
  useOnFocus(() => {
    const { isLoading, isLoaded, error } = statusOf(getState());
    if (!isLoading && !isLoaded && !error) load();
  });
  return { ...useStore(statusOf), load };
}
