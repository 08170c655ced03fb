import { unlessLoaded } from '../kit/loads';
import { read } from '../kit/request';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';
import { equipmentRows, initial } from './equipmentList';

/** What may come to the event. */
export const unconfirmedEquipmentsSlice = slice('unconfirmedEquipments', initial, equipmentRows);
export const fetchUnconfirmedEquipments = (eventId?: number): Thunk =>
  read(unconfirmedEquipmentsSlice, { begin: 'LOAD', ...ofEvent('/unconfirmed', eventId) });
export const fetchUnconfirmedEquipmentsIfNeeded = (eventId?: number) =>
  unlessLoaded(
    (s) => s.unconfirmedEquipments,
    () => fetchUnconfirmedEquipments(eventId),
  );
export const clearUnconfirmedEquipments = () => unconfirmedEquipmentsSlice.CLEAR();
