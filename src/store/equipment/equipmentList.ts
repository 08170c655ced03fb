// The team's equipment, whole or by how ready it is for an event.
import type { EquipmentRecord } from '@/api/records';
import { type Loads, loads, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';

export type EquipmentListState = Loads<EquipmentRecord[]>;
const initial = (): EquipmentListState => ({ loaded: false, data: [] });
export const equipmentList = (name: string) => slice(name, initial, { ...loads<EquipmentListState>(), CLEAR: initial });

/** The calls of a list for the event with this id, or the one that is held. */
export function readinessCalls(
  list: ReturnType<typeof equipmentList>,
  held: (s: RootState) => EquipmentListState,
  path: string,
) {
  const fetch = (eventId?: number): Thunk => read(list, { begin: 'LOAD', ...ofEvent(path, eventId) });
  return {
    fetch,
    fetchIfNeeded: (eventId?: number) => unlessLoaded(held, () => fetch(eventId)),
    clear: () => list.CLEAR(),
  };
}
