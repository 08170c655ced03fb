import { unlessLoaded } from '../kit/loads';
import { read } from '../kit/request';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';
import { equipmentRows, initial } from './equipmentList';

/** What comes to the event: its owners do. */
export const readyEquipmentsSlice = slice('readyEquipment', initial, equipmentRows);
export const fetchReadyEquipments = (eventId?: number): Thunk =>
  read(readyEquipmentsSlice, { begin: 'LOAD', ...ofEvent('/ready', eventId) });
export const fetchReadyEquipmentsIfNeeded = (eventId?: number) =>
  unlessLoaded(
    (s) => s.readyEquipments,
    () => fetchReadyEquipments(eventId),
  );
export const clearReadyEquipments = () => readyEquipmentsSlice.CLEAR();
