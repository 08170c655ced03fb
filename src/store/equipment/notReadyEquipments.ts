import { equipmentList, readinessActionCreators } from './equipmentList';

/** The equipment whose owners aren't going to the event. */
export const notReadyEquipmentsSlice = equipmentList('notReadyEquipments');
export const {
  fetch: fetchNotReadyEquipments,
  fetchIfNeeded: fetchNotReadyEquipmentsIfNeeded,
  clear: clearNotReadyEquipments,
} = readinessActionCreators(notReadyEquipmentsSlice, (s) => s.notReadyEquipments, '/notReady');
