import { equipmentList, readinessCalls } from './equipmentList';

/** What doesn't come to the event: its owners don't. */
export const notReadyEquipmentsSlice = equipmentList('notReadyEquipments');
export const {
  fetch: fetchNotReadyEquipments,
  fetchIfNeeded: fetchNotReadyEquipmentsIfNeeded,
  clear: clearNotReadyEquipments,
} = readinessCalls(notReadyEquipmentsSlice, (s) => s.notReadyEquipments, '/notReady');
