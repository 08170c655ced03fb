import type { ScreenContext } from '@/navigation/screen';
import { selectLineup } from '@/store/baseball/lineups';
import { resultPlayerSlots } from '@/store/scores/scoreForm';
import type { LoadedScore } from '@/store/scores/scoreSlice';

/**
 * Takes players out of the score form and the MVP form who have left the game's lineups since they were chosen, because
 * the user went back and changed these. The server would refuse them.
 */
export function dropMissingPlayers({ actions, getState }: Omit<ScreenContext, 'navigator'>, score: LoadedScore) {
  const state = getState();
  const sides = [selectLineup(state, 'us'), selectLineup(state, 'opponent')];
  if (sides.every(({ subject, loaded }) => subject === score.gameId && loaded)) {
    const ids = sides.flatMap(({ backupData }) => backupData.map(({ id }) => id));
    for (const slot of resultPlayerSlots) {
      const { Valid, Int64 } = state.scoreForm.baseballResultPlayer[slot];
      if (Valid && !ids.includes(Int64))
        actions.change(`scoreForm.baseballResultPlayer.${slot}`, { Valid: false, Int64: 0 });
    }
  }
  const { data, formData, original } = state.gameMvp;
  const ids = [...score.lineups.map(({ id }) => id), ...data.map(({ player }) => player.id)];
  const chosen = formData.filter(({ player }) => player.id);
  const kept = chosen.filter(({ player }) => ids.includes(player.id));
  if (kept.length < chosen.length) actions.setMvpFormData(kept, original);
}
