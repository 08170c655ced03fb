/*
 * Sends one team's lineup to the server only if it has unsaved rows, once the player stats it
 * would cost have gone through `confirmLosses`. With nothing unsaved it skips the request, and
 * `onSaved` is called directly.
 */
import { useContext } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { confirmLosses } from '@/screens/shared/scores/losses';
import { hasUnsavedRows, type LineupSide, lineupKeys, restOfLineups, selectLineup } from '@/store/baseball/lineups';
import { findLostWithPlaces } from '../losses';
import { useRowsPutBack } from '../useRowsPutBack';

/** Returns a function that saves a team's lineup and goes on, at once if the server has it already. */
export function useSaveLineup(
  { actions, getState }: ScreenContext,
  side: LineupSide,
  gameId: number,
  onSaved: () => unknown,
) {
  const { save } = useSave({
    keys: [lineupKeys[side]],
    restOf: restOfLineups([side]),
    closes: 'never',
    send: () => actions.updateBaseballLineups(side, gameId),
    onSaved,
  });
  const { keepSaved } = useContext(FormHostContext)!;
  useRowsPutBack(gameId, [side]);
  return () => {
    // Read at the press, not at render, so that the check sees the rows as they are then.
    const state = getState();
    const lineup = selectLineup(state, side);
    if (hasUnsavedRows(lineup)) return confirmLosses(findLostWithPlaces(state, gameId, side, lineup.data).flat(), save);
    // `save` isn't called on this path, so the form and `onSaved` are handled here.
    keepSaved();
    return onSaved();
  };
}
