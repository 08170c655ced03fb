import type { ScreenContext } from '@/navigation/screen';
import type { TeamEntryKind } from './teamEntries';
import { teamEntryActions } from './teamEntryActions';

/** Opens the empty form for a new entry. */
export function openAddTeamEntry(kind: TeamEntryKind, { actions, navigator }: ScreenContext) {
  teamEntryActions(kind, actions).clear();
  return navigator.showModal(`add${kind}`);
}
