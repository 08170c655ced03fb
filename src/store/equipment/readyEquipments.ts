import { equipmentList, readinessActionCreators } from './equipmentList';

/** The equipment whose owners are going to the event. */
export const readyEquipmentsSlice = equipmentList('readyEquipment');
export const {
  fetch: fetchReadyEquipments,
  fetchIfNeeded: fetchReadyEquipmentsIfNeeded,
  clear: clearReadyEquipments,
} = readinessActionCreators(readyEquipmentsSlice, (s) => s.readyEquipments, '/ready');
