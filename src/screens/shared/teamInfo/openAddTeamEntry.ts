import type { ScreenContext } from '@/navigation/screen';
import type { TeamEntryKind } from './teamEntries';

/** Opens the empty form for a new entry. */
export function openAddTeamEntry(kind: TeamEntryKind, { actions, navigator }: ScreenContext) {
  actions[`clear${kind}`]();
  return navigator.showModal(`add${kind}`);
}
