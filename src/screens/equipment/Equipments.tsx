/*
 * Fetches the team's equipment when the screen is first focused and shows it through the shared
 * list, which can fetch it again on refresh.
 */
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { EquipmentList } from './EquipmentList';

/** All of the team's equipment. */
export const Equipments: Screen = (props) => {
  const { fetchEquipments } = props.actions;
  useOnFirstFocus(fetchEquipments);
  const equipments = useStore((s) => s.equipments);
  return <EquipmentList of={equipments} empty={empty} onRefresh={fetchEquipments} {...props} />;
};

/**
 * Kept outside the component, so that renders share one object.
 */
const empty = {
  title: 'emptyEquipmentsTitle',
  content: 'emptyEquipmentsContent',
  button: 'emptyEquipmentsButtonText',
} as const;
