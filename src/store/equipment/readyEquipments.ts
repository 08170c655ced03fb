import { equipmentList, readinessCalls } from './equipmentList';

/** What comes to the event: its owners do. */
export const readyEquipmentsSlice = equipmentList('readyEquipment');
export const {
  fetch: fetchReadyEquipments,
  fetchIfNeeded: fetchReadyEquipmentsIfNeeded,
  clear: clearReadyEquipments,
} = readinessCalls(readyEquipmentsSlice, (s) => s.readyEquipments, '/ready');
