import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { hasUnsavedRows, type LineupSide, lineupKeys, restOfLineups, selectLineup } from '@/store/baseball/lineups';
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
    restOf: (...states) => restOfLineups([side], ...states),
    closes: 'never',
    send: () => actions.updateBaseballLineups(side, gameId),
    onSaved,
  });
  return () => {
    const state = getState();
    const lineup = selectLineup(state, side);
    return hasUnsavedRows(lineup)
      ? confirmLosses(findLostWithPlaces(state, gameId, side, lineup.data).flat(), save)
      : onSaved();
  };
}
