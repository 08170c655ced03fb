import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { type LineupSide, lineupKeys, selectLineup } from '@/store/baseball/lineups';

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
  function saveLineup() {
    const { data, backupData } = selectLineup(getState(), side);
    return data === backupData || (!data.length && !backupData.length) ? onSaved() : save();
  }
  return { saveLineup, isSaving };
}
