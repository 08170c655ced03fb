/*
 * Renders a list of equipment in two groups, required items before the others, with owners' names
 * and avatars. The caller supplies the store's list, the texts for an empty one and the refresh,
 * so the same component serves the team's whole equipment and an event's tabs. Opening an item and
 * adding one are handled here.
 */
import type { EquipmentRecord } from '@/api/records';
import type { EmptyTexts } from '@/components/feedback/Empty';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { useIsNarrow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import type { EquipmentListState } from '@/store/equipment/equipmentList';
import { thumbnail } from '@/utils/images';

interface EquipmentListProps extends ScreenContext {
  of: EquipmentListState;
  empty: EmptyTexts;
  onRefresh: () => unknown;
}

/** A list of equipment with its owners, the required items first. */
export function EquipmentList({ of, empty, onRefresh, actions, navigator }: EquipmentListProps) {
  // On a narrow screen the owner's name goes below the title instead of beside it.
  const isNarrow = useIsNarrow();
  const open = (equipment: EquipmentRecord) => {
    // The item is selected before its page is pushed, so the store already knows the choice when
    // the page mounts.
    actions.selectEquipment(equipment);
    void navigator.push('equipment', { equipmentId: equipment.id });
  };
  // The two filters are exact opposites, so an item lands in one group and never in both; one
  // without the flag counts as not required.
  return (
    <List
      of={of}
      groups={[
        { title: t('equipmentRequired'), rows: of.data.filter(({ required }) => required) },
        { title: t('equipment'), rows: of.data.filter(({ required }) => !required) },
      ]}
      row={(equipment) => (
        <ItemRow
          title={equipment.name}
          subtitle={isNarrow ? equipment.memberName : undefined}
          detail={isNarrow ? undefined : equipment.memberName}
          onPress={() => open(equipment)}
        >
          <OwnerAvatar of={equipment} />
        </ItemRow>
      )}
      empty={empty}
      onAdd={() => void navigator.showModal('addEquipment')}
      onRefresh={onRefresh}
    />
  );
}

/** The owner's avatar, if there is an owner. */
export const OwnerAvatar = ({ of: { memberName, memberProfileImage } }: { of: Partial<EquipmentRecord> }) =>
  memberName ? <Avatar icon="person" picture={memberProfileImage && thumbnail(memberProfileImage)} /> : null;
