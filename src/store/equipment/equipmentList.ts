// The slice that the equipment lists share: all equipment, or that of one readiness for an event.
import type { EquipmentRecord } from '@/api/records';
import { type LoadState, loadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { eventRequest } from '../shared/paths';

export type EquipmentListState = LoadState<EquipmentRecord[]>;
const initial = (): EquipmentListState => ({ loaded: false, data: [] });
export const equipmentList = (name: string) =>
  slice(name, initial, { ...loadReducers<EquipmentListState>(), CLEAR: initial });

/** The action creators of a readiness list, for the event with this id or the current one. */
export function readinessActionCreators(
  list: ReturnType<typeof equipmentList>,
  select: (s: RootState) => EquipmentListState,
  path: string,
) {
  const fetch = (eventId?: number): Thunk => read(list, { begin: 'LOAD', ...eventRequest(path, eventId) });
  return {
    fetch,
    fetchIfNeeded: (eventId?: number) => unlessLoaded(select, () => fetch(eventId)),
    clear: () => list.CLEAR(),
  };
}
