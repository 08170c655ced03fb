import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { hasUnsavedRows, type LineupSide, lineupKeys, selectLineup } from '@/store/baseball/lineups';

/** Saves a team's lineup and goes on, at once if the server has it already. */
export function useSaveLineup(
  { actions, getState }: ScreenContext,
  side: LineupSide,
  gameId: number,
  onSaved: () => unknown,
) {
  const { save, isSaving } = useSave({
    keys: [lineupKeys[side]],
    closes: 'never',
    send: () => actions.updateBaseballLineups(side, gameId),
    onSaved,
  });
  const saveLineup = () => (hasUnsavedRows(selectLineup(getState(), side)) ? save() : onSaved());
  return { saveLineup, isSaving };
}
