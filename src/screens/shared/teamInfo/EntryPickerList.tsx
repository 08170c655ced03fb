/*
 * Connects one kind of entry to the general list. The kind selects the store slice, the texts and
 * the actions by name, and a tapped row goes to `onPick`.
 */
import type { ComponentType } from 'react';
import { List } from '@/components/lists/List';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { type Entry, type EntryKind, EntryRow, emptyTexts, entryKeyOf, searchTexts } from './entries';
import { openAddEntry } from './openAddEntry';

interface EntryPickerListProps extends ScreenContext {
  kind: EntryKind;
  /** A banner above the rows. */
  Hint?: ComponentType<ScreenContext>;
  onPick: (entry: Entry) => unknown;
}

/** The team's entries of one kind to pick from, with their search and the add button. */
export function EntryPickerList({ kind, Hint, onPick, ...context }: EntryPickerListProps) {
  const { actions } = context;
  const key = entryKeyOf(kind);
  // The names are built from the kind, so a new kind needs a slice and actions that follow the
  // same pattern.
  const list = useStore((state) => state[`${key}s`]);
  const search = (text: string) => {
    // Stored before the search starts, because the search field shows `list.query`.
    actions.change(`${key}s.query`, text);
    void actions[`search${kind}s`](text);
  };
  // A search without results still counts as in use, so the hint stays while the user types.
  const isInUse = list.data.length > 0 || list.query !== '';
  return (
    <List<Entry>
      of={list}
      rows={list.data}
      row={(entry) => <EntryRow kind={kind} entry={entry} canSelect onPress={() => onPick(entry)} />}
      empty={emptyTexts(kind)}
      search={{ text: list.query, ...searchTexts(kind), onChange: search }}
      top={isInUse && Hint && <Hint {...context} />}
      onAdd={() => void openAddEntry(kind, context)}
      onRefresh={actions[`fetch${kind}s`]}
    />
  );
}
