import { useContext, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useOnFocus } from '@/navigation/focus';
import { useLastSave } from '@/navigation/useLastSave';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isPlayersSave, type LoadedPlayers, loadedPlayersOf } from '@/store/shared/playersSaves';

/**
 * For a form in which a game's players are picked. The picks begin as these, and follow them, but for what the user has
 * changed. Returns whether the last picks are still being saved: the form waits for that.
 */
export function usePickedPlayers(gameId: number) {
  const { actions, getState } = useAppStore();
  const { fill, isInterrupted, isRestored } = useContext(FormHostContext)!;
  const loaded = useStore((state) => loadedPlayersOf(state, gameId));
  /** The players as the picks know them. */
  const original = useRef<LoadedPlayers>(isRestored() ? loaded : undefined);

  function setPicks(sent?: RootState) {
    actions.setSelectedPlayers(sent?.teamMembers.players ?? []);
    actions.setSelectedOpponentPlayers(sent?.opponentMembers.players ?? []);
    original.current = sent ? loadedPlayersOf(sent, gameId) : {};
  }
  function follow(players = loadedPlayersOf(getState(), gameId)) {
    if (isInterrupted()) return;
    if (!original.current) actions.leaveSentPlayers(gameId);
    fill(() => {
      if (!original.current) setPicks();
      // What an earlier form held began with the players that are back with it.
      actions.pickGamePlayers(gameId, players, { ...(isRestored() && players), ...original.current });
    });
    original.current = { ...original.current, ...players };
  }
  const onLoaded = useEffectEvent(follow);
  useLayoutEffect(() => onLoaded(loaded), [loaded]);
  useOnFocus(() => follow()); // they may have come while a link covered the form

  return useLastSave({
    isSave: (write) => isPlayersSave(write, gameId),
    load: () => actions.fetchGamePlayers(gameId),
    restore(sent) {
      setPicks(sent);
      follow();
    },
  });
}
