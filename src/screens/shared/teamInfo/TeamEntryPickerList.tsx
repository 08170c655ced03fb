/*
 * Shows the team's entries of one kind and marks the one that the form holds. The rows come from
 * the store, while the search text, the search and the refresh come from the caller's
 * `useEntries`, so both must be for the same kind.
 */
import type { ComponentType } from 'react';
import { List } from '@/components/lists/List';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import {
  addEntryRoutes,
  emptyTexts,
  searchTexts,
  type TeamEntry,
  type TeamEntryKind,
  TeamEntryRow,
  teamEntryKeyOf,
} from './teamEntries';
import type { useEntries } from './useEntries';

interface TeamEntryPickerListProps extends ScreenContext {
  kind: TeamEntryKind;
  /** A banner above the rows. */
  Hint?: ComponentType<ScreenContext>;
  /**
   * The caller calls the hook and passes its result, so the search state lives outside this list.
   */
  entries: ReturnType<typeof useEntries>;
  /** The entry that the form holds. */
  pickedId: number | undefined;
  onPick: (entry: TeamEntry) => unknown;
}

/** The team's entries of one kind to pick from, with their search and the add button. */
export function TeamEntryPickerList({ kind, Hint, entries, pickedId, onPick, ...context }: TeamEntryPickerListProps) {
  const { text, search, refresh } = entries;
  const list = useStore((state) => state[`${teamEntryKeyOf(kind)}s`]);
  // The hint is left out when there are no entries and no search text, which leaves the empty
  // state alone.
  const isInUse = list.data.length > 0 || text !== '';
  return (
    <List<TeamEntry>
      of={list}
      rows={list.data}
      row={(entry) => (
        <TeamEntryRow kind={kind} entry={entry} selected={entry.id === pickedId} onPress={() => onPick(entry)} />
      )}
      empty={emptyTexts(kind)}
      search={{ text, ...searchTexts(kind), onChange: search }}
      top={isInUse && Hint && <Hint {...context} />}
      onAdd={() => void context.navigator.showModal(addEntryRoutes[kind])}
      onRefresh={refresh}
    />
  );
}
