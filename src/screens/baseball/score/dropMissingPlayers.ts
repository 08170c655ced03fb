/*
 * Compares the chosen players with the game's lineups, before a save in the forms and after it in
 * the server's answer. Players who are gone are taken out of the forms, and the user is told by
 * name whose entry was lost. Both ways end in the same snackbar.
 */
import type { ScoreRecord } from '@/api/records';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { selectLineup } from '@/store/baseball/lineups';
import { isSame } from '@/store/kit/merge';
import { resultPlayerSlots, scoreEdits } from '@/store/scores/scoreForm';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { nameResultPlayers } from '../losses';

/**
 * Takes players out of the score form and the MVP form who have left the game's lineups since they were chosen. The server
 * would refuse them.
 */
export function dropMissingPlayers({ actions, getState }: Omit<ScreenContext, 'navigator'>, score: LoadedScore) {
  // The state is read once, before any change, so names and notes are still available after the
  // forms have been emptied.
  const state = getState();
  const { resultPlayers } = scoreEdits(state.scoreForm);
  const dropped: string[] = [];
  const sides = [selectLineup(state, 'us'), selectLineup(state, 'opponent')];
  // Only lineups that are loaded and belong to this game can prove that somebody is missing. With
  // either side absent, its players would all seem to have left.
  if (sides.every(({ subject, loaded }) => subject === score.gameId && loaded)) {
    const ids = sides.flatMap(({ backupData }) => backupData.map(({ id }) => id));
    for (const slot of resultPlayerSlots) {
      const { Valid, Int64 } = state.scoreForm.baseballResultPlayer[slot];
      if (!Valid || ids.includes(Int64)) continue;
      actions.change(`scoreForm.baseballResultPlayer.${slot}`, { Valid: false, Int64: 0 });
      dropped.push(...nameResultPlayers({ [slot]: resultPlayers[slot] }));
    }
  }
  const { data, formData, original } = state.gameMvp;
  // Players in the MVP data of the store count as present too, even if the score's lineups no
  // longer list them.
  const ids = [...score.lineups.map(({ id }) => id), ...data.map(({ player }) => player.id)];
  // A row without a player id is not a missing player and stays in the form.
  const missing = formData.filter(({ player }) => player.id && !ids.includes(player.id));
  const kept = formData.filter((row) => !missing.includes(row));
  if (missing.length) actions.setMvpFormData(kept, original);
  for (const { player, note = '' } of missing) {
    // Only edits are reported: a player who wasn't in the original, or whose note differs from it.
    // An undefined note equals an empty one here.
    const isEdited = !original.some((row) => row.player.id === player.id && isSame(row.note ?? '', note));
    if (isEdited) dropped.push([t('mvp'), player.name, note].filter(Boolean).join(': '));
  }
  tellDropped(dropped);
}

/**
 * The message stays on screen because it holds the only list of what was dropped.
 */
function tellDropped(players: readonly string[]) {
  if (players.length) showSnackbar('notSaved.leftLineup', { detail: players.join('\n'), stays: true });
}

/** The server has saved the score without those of the `chosen` players who are no longer in a lineup. */
export function tellMissingPlayers(chosen: ReturnType<typeof scoreEdits>['resultPlayers'], saved: ScoreRecord) {
  // Compares with false on purpose: a slot that is absent from the answer doesn't show that the
  // server refused the player.
  const missing = resultPlayerSlots.filter((slot) => chosen[slot]?.Valid && saved[slot]?.Valid === false);
  tellDropped(nameResultPlayers(Object.fromEntries(missing.map((slot) => [slot, chosen[slot]]))));
}
