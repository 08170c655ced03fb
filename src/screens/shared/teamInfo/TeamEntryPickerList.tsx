import type { ComponentType } from 'react';
import { List } from '@/components/lists/List';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';
import {
  addEntryRoutes,
  emptyTexts,
  searchTexts,
  type TeamEntry,
  type TeamEntryKind,
  TeamEntryRow,
  teamEntryKeyOf,
} from './teamEntries';
import { teamEntryActions } from './teamEntryActions';

interface TeamEntryPickerListProps extends ScreenContext {
  kind: TeamEntryKind;
  /** A banner above the rows. */
  Hint?: ComponentType<ScreenContext>;
  onPick: (entry: TeamEntry) => unknown;
}

/** Loads the list to pick from when its screen opens, without an earlier search. */
export function useEntriesToPick(kind: TeamEntryKind, actions: Actions) {
  useOnFirstFocus(() => {
    if (kind === 'Location') void actions.getShownWeatherGuide();
    actions.change(`${teamEntryKeyOf(kind)}s.query`, '');
    void teamEntryActions(kind, actions).fetchAll();
  });
}

/** The team's entries of one kind to pick from, with their search and the add button. */
export function TeamEntryPickerList({ kind, Hint, onPick, ...context }: TeamEntryPickerListProps) {
  const { actions, navigator } = context;
  const { fetchAll, search: searchFor } = teamEntryActions(kind, actions);
  const key = teamEntryKeyOf(kind);
  const list = useStore((state) => state[`${key}s`]);
  const search = (text: string) => {
    actions.change(`${key}s.query`, text);
    void searchFor(text);
  };
  const isInUse = list.data.length > 0 || list.query !== '';
  return (
    <List<TeamEntry>
      of={list}
      rows={list.data}
      row={(entry) => <TeamEntryRow kind={kind} entry={entry} canSelect onPress={() => onPick(entry)} />}
      empty={emptyTexts(kind)}
      search={{ text: list.query, ...searchTexts(kind), onChange: search }}
      top={isInUse && Hint && <Hint {...context} />}
      onAdd={() => void navigator.showModal(addEntryRoutes[kind])}
      onRefresh={fetchAll}
    />
  );
}
