import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import { useSave } from '@/navigation/useSave';
import { useAppStore } from '@/store/kit/hooks';
import type { StatRow, StatsType } from '@/store/scores/boxScoreRows';
import { restOfBoxScore } from '@/store/scores/scoreForm';

/** Takes a player out of one kind of stats. Each page has its own, as "Retry" may be tapped on another player's. */
export function RemovePlayerButton({ type, row }: { type: StatsType; row: StatRow }) {
  const { actions } = useAppStore();
  const { save } = useSave({
    keys: ['scoreForm'],
    restOf: restOfBoxScore,
    isApart: true,
    send: () => actions.deleteBaseballPlayerStats(type, row),
  });
  const ask = () =>
    confirm(t('removeMemberFromStatsConfirmation', { userName: row.playerName }), save, { danger: true });
  return <Button type="flat" danger text="removeMember" onPress={ask} />;
}
