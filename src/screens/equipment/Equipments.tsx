import type { Screen } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { EquipmentList } from './EquipmentList';

/** All that the team has. Whoever opens it has begun to load it. */
export const Equipments: Screen = (props) => {
  const equipments = useStore((s) => s.equipments);
  return <EquipmentList of={equipments} empty={empty} onRefresh={props.actions.fetchEquipments} {...props} />;
};

const empty = {
  title: 'emptyEquipmentsTitle',
  content: 'emptyEquipmentsContent',
  button: 'emptyEquipmentsButtonText',
} as const;
