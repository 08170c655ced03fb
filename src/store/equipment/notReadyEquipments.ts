import { unlessLoaded } from '../kit/loads';
import { read } from '../kit/request';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';
import { equipmentRows, initial } from './equipmentList';

/** What doesn't come to the event: its owners don't. */
export const notReadyEquipmentsSlice = slice('notReadyEquipments', initial, equipmentRows);
export const fetchNotReadyEquipments = (eventId?: number): Thunk =>
  read(notReadyEquipmentsSlice, { begin: 'LOAD', ...ofEvent('/notReady', eventId) });
export const fetchNotReadyEquipmentsIfNeeded = (eventId?: number) =>
  unlessLoaded(
    (s) => s.notReadyEquipments,
    () => fetchNotReadyEquipments(eventId),
  );
export const clearNotReadyEquipments = () => notReadyEquipmentsSlice.CLEAR();
