import { equipmentList, readinessCalls } from './equipmentList';

/** The equipment whose owners are going to the event. */
export const readyEquipmentsSlice = equipmentList('readyEquipment');
export const {
  fetch: fetchReadyEquipments,
  fetchIfNeeded: fetchReadyEquipmentsIfNeeded,
  clear: clearReadyEquipments,
} = readinessCalls(readyEquipmentsSlice, (s) => s.readyEquipments, '/ready');
