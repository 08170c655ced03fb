import { equipmentList, readinessCalls } from './equipmentList';

/** The equipment whose owners aren't going to the event. */
export const notReadyEquipmentsSlice = equipmentList('notReadyEquipments');
export const {
  fetch: fetchNotReadyEquipments,
  fetchIfNeeded: fetchNotReadyEquipmentsIfNeeded,
  clear: clearNotReadyEquipments,
} = readinessCalls(notReadyEquipmentsSlice, (s) => s.notReadyEquipments, '/notReady');
