import { read } from '../kit/request';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';
import { equipmentRows, initial } from './equipmentList';

/** All that the team has. */
export const equipmentsSlice = slice('equipments', initial, equipmentRows);
export const fetchEquipments = (): Thunk => read(equipmentsSlice, { begin: 'LOAD', ...ofTeam('equipments') });
export const clearEquipments = () => equipmentsSlice.CLEAR();
