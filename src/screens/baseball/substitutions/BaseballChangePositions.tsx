/*
 * Lists the changes recorded for one player and deletes the ticked ones. Loading fills the store's
 * substitutions record, which supplies the rows, while the screen's own input holds just the
 * ticked ids. The records to delete are worked out from both at each render, and they decide
 * whether the top bar has a button and what the save sends.
 */
import type { PositionChange } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { locale, t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { enOrdinalNumberSuffix, positionLabel } from '@/sports/baseball';
import { useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';
import { thumbnail } from '@/utils/images';
import { toggled } from '@/utils/toggled';

/** "Top 3rd 1 Out → SS". */
function describeChange({ inning, half, outCount, position }: PositionChange, isSoftball: boolean) {
  // A truthy half means the top of the inning. Only English gets an ordinal, so inning 3 becomes
  // "3rd" there, while other languages put the bare 3 into their title.
  const inningTitle = t('baseballInningTitle', {
    inning: locale.language === 'en' ? `${inning}${enOrdinalNumberSuffix(inning)}` : inning,
    half: t(half ? 'baseballTopInningTitle' : 'baseballBottomInningTitle'),
  });
  return `${inningTitle} ${outCount} ${t('out')} → ${positionLabel(position, isSoftball)}`;
}

/** Deletes substitutions and position changes of one player, who is named by their lineup entry. */
export const BaseballChangePositions: Screen<{ gameId: number; playerId: number }> = ({ route, actions }) => {
  const { gameId, playerId } = route;
  const load = () => actions.fetchChangePositions(gameId, playerId);
  // Until the stored record belongs to this player, the list below is marked as loading, so that
  // another player's changes are not taken for theirs.
  const isOwn = useOwnRecord('substitutions', playerId, { load, refresh: load });
  const changes = useStore(({ substitutions }) => substitutions);
  const isSoftball = useStore(isSoftballTeam);
  const [selectedIds, setSelectedIds] = useInput<readonly number[]>('selected', []);
  // Filtering the loaded records drops ids that are no longer among them: with 4 and 7 ticked, a
  // refresh that brings back only 7 leaves one record to delete.
  const selected = changes.data.filter(({ id }) => selectedIds.includes(id));
  const { save } = useSave({
    keys: ['substitutions'],
    send: () => actions.deleteSubstitutions(gameId, playerId, selected),
  });
  // With nothing ticked there is no button, so an empty deletion cannot be started from it.
  useTopBar({ right: selected.length ? [{ text: 'doneNavButton' }] : [], onPressAction: save });
  const toggle = (id: number) => setSelectedIds(toggled(selectedIds, id));
  return (
    <List
      of={{ ...changes, loading: changes.loading || !isOwn }}
      rows={changes.data}
      row={(change) => (
        <ItemRow
          title={change.inName}
          subtitle={describeChange(change, isSoftball)}
          selected={selectedIds.includes(change.id)}
          avatar={<Avatar selected={selectedIds.includes(change.id)} picture={thumbnail(change.inProfileImage)} />}
          onPress={() => toggle(change.id)}
        />
      )}
      empty={{ title: 'emptyBaseballChangePositionsTitle' }}
      onRefresh={load}
    />
  );
};
