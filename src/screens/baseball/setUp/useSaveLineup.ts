import { useContext, useEffect, useRef } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { hasUnsavedRows, type LineupSide, lineupKeys, restOfLineups, selectLineup } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';
import { confirmLosses, findLostWithPlaces } from '../losses';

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
  useRowsPutBack(side, gameId);
  return () => {
    const state = getState();
    const lineup = selectLineup(state, side);
    if (hasUnsavedRows(lineup)) return confirmLosses(findLostWithPlaces(state, gameId, side, lineup.data).flat(), save);
    keepSaved();
    return onSaved();
  };
}

/**
 * The set-up begins with what its user has left unsaved. Once they have put back the stored lineup, there is nothing to go on
 * with, neither here nor in the form that they had left before.
 */
function useRowsPutBack(side: LineupSide, gameId: number) {
  const { keepSaved, rememberScreen } = useContext(FormHostContext)!;
  const isUnsaved = useStore((state) => {
    const lineup = selectLineup(state, side);
    if (lineup.subject !== gameId || !lineup.loaded) return undefined;
    return hasUnsavedRows(lineup) || lineup.unconfirmed.length > 0;
  });
  const wasUnsaved = useRef(false);
  useEffect(() => {
    if (isUnsaved === undefined) return;
    if (wasUnsaved.current && !isUnsaved) {
      rememberScreen([lineupKeys[side]]);
      keepSaved();
    }
    wasUnsaved.current = isUnsaved;
  }, [isUnsaved, keepSaved, rememberScreen, side]);
}
