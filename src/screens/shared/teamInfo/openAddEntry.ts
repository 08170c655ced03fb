import type { ScreenContext } from '@/navigation/screen';
import type { EntryKind } from './entries';

/** Opens the empty form for a new entry. */
export function openAddEntry(kind: EntryKind, { actions, navigator }: ScreenContext) {
  actions[`clear${kind}`]();
  return navigator.showModal(`add${kind}`);
}
