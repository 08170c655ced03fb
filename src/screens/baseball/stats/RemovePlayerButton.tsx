/*
 * Asks for confirmation, deletes the player's row of one stats type on the server, and closes the
 * editor once that is stored. The form is covered while the request runs.
 */
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useAppStore } from '@/store/kit/hooks';
import { isStored } from '@/store/kit/outcome';
import type { StatRow, StatsType } from '@/store/scores/boxScoreRows';
import { restOfBoxScore } from '@/store/scores/scoreForm';

/** Takes a player out of one kind of stats, and closes the editor. */
export function RemovePlayerButton({ type, row }: { type: StatsType; row: StatRow }) {
  const { actions } = useAppStore();
  const form = useOwnForm(['scoreForm'], { restOf: restOfBoxScore });
  async function remove() {
    form.setCover('saving');
    const outcome = await actions.deleteBaseballPlayerStats(type, row);
    // Uncovered before the outcome is looked at, so that after a failed removal the editor is
    // still open and usable.
    form.setCover(undefined);
    if (!isStored(outcome)) return;
    // Reached only after a stored removal, and done before the form closes.
    form.keepSaved();
    form.whenInView(form.close);
  }
  const ask = () =>
    confirm(t('removeMemberFromStatsConfirmation', { userName: row.playerName }), remove, { danger: true });
  return <Button type="flat" danger text="removeMember" onPress={ask} />;
}
