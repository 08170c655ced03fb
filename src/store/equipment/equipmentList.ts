// The team's equipment, whole or by how ready it is for an event.
import type { EquipmentRecord } from '@/api/records';
import { type Loads, loads } from '../kit/loads';

export type EquipmentListState = Loads<EquipmentRecord[]>;
export const initial = (): EquipmentListState => ({ loaded: false, data: [] });
export const equipmentRows = { ...loads<EquipmentListState>(), CLEAR: initial };
