// The slice that the equipment lists share: all equipment, or that of one readiness for an event.
import type { EquipmentRecord } from '@/api/records';
import { type Loads, loads, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';

export type EquipmentListState = Loads<EquipmentRecord[]>;
const initial = (): EquipmentListState => ({ loaded: false, data: [] });
export const equipmentList = (name: string) => slice(name, initial, { ...loads<EquipmentListState>(), CLEAR: initial });

/** The action creators of a readiness list, for the event with this id or the current one. */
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
