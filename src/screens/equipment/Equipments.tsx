import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { EquipmentList } from './EquipmentList';

/** All of the team's equipment. The opener has started the load. */
export const Equipments: Screen = (props) => {
  const equipments = useStore((s) => s.equipments);
  return <EquipmentList of={equipments} empty={empty} onRefresh={props.actions.fetchEquipments} {...props} />;
};

const empty = {
  title: 'emptyEquipmentsTitle',
  content: 'emptyEquipmentsContent',
  button: 'emptyEquipmentsButtonText',
} as const;
