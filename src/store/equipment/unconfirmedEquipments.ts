import { equipmentList, readinessCalls } from './equipmentList';

/** What may come to the event. */
export const unconfirmedEquipmentsSlice = equipmentList('unconfirmedEquipments');
export const {
  fetch: fetchUnconfirmedEquipments,
  fetchIfNeeded: fetchUnconfirmedEquipmentsIfNeeded,
  clear: clearUnconfirmedEquipments,
} = readinessCalls(unconfirmedEquipmentsSlice, (s) => s.unconfirmedEquipments, '/unconfirmed');
