/*
 * Loads and clears the full equipment list of the team, using the slice that the readiness lists
 * are also made from.
 */
import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import { equipmentList } from './equipmentList';

/** All of the team's equipment. */
export const equipmentsSlice = equipmentList('equipments');
export const fetchEquipments = (): Thunk => read(equipmentsSlice, { begin: 'LOAD', ...teamRequest('equipments') });
export const clearEquipments = () => equipmentsSlice.CLEAR();
