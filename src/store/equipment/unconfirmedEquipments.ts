/*
 * Gives the shared equipment list its own slice, and ties its calls to the `/unconfirmed` path and
 * to its place in the state.
 */
import { equipmentList, readinessActionCreators } from './equipmentList';

/** The equipment whose owners haven't answered. */
export const unconfirmedEquipmentsSlice = equipmentList('unconfirmedEquipments');
export const {
  fetch: fetchUnconfirmedEquipments,
  fetchIfNeeded: fetchUnconfirmedEquipmentsIfNeeded,
  clear: clearUnconfirmedEquipments,
} = readinessActionCreators(unconfirmedEquipmentsSlice, (s) => s.unconfirmedEquipments, '/unconfirmed');
