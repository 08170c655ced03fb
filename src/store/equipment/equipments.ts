import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';
import { equipmentList } from './equipmentList';

/** All of the team's equipment. */
export const equipmentsSlice = equipmentList('equipments');
export const fetchEquipments = (): Thunk => read(equipmentsSlice, { begin: 'LOAD', ...ofTeam('equipments') });
export const clearEquipments = () => equipmentsSlice.CLEAR();
