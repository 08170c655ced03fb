/*
 * Lists the locations, seasons or tournaments of the team, with one component behind three
 * screens. `useEntries` provides the refresh, while the rows come straight from the plural slice
 * of the kind. A tap pushes the entry's page with just its id, and that page sees to the loading.
 * Adding opens the modal that `addEntryRoutes` names for the kind.
 */
import { List } from '@/components/lists/List';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { WeatherHint } from '@/screens/shared/teamInfo/hints';
import {
  addEntryRoutes,
  emptyTexts,
  type TeamEntry,
  type TeamEntryKind,
  TeamEntryRow,
  teamEntryKeyOf,
} from '@/screens/shared/teamInfo/teamEntries';
import { useEntries } from '@/screens/shared/teamInfo/useEntries';
import { useStore } from '@/store/kit/hooks';

/** The list of the team's locations, seasons or tournaments. */
function TeamEntryList({ kind, ...context }: ScreenContext & { kind: Exclude<TeamEntryKind, 'Opponent'> }) {
  const { navigator } = context;
  const { refresh } = useEntries(kind);
  const key = teamEntryKeyOf(kind);
  // The whole slice is selected because `List` takes it as `of`, next to the rows in its `data`.
  const list = useStore((state) => state[`${key}s`]);
  return (
    <List<TeamEntry>
      of={list}
      rows={list.data}
      row={(entry) => (
        <TeamEntryRow kind={kind} entry={entry} onPress={() => navigator.push(key, { entryId: entry.id })} />
      )}
      empty={emptyTexts(kind)}
      top={kind === 'Location' && list.data.length > 0 && <WeatherHint {...context} />}
      onAdd={() => void navigator.showModal(addEntryRoutes[kind])}
      onRefresh={refresh}
    />
  );
}

/**
 * The context is spread last, so it must not carry a `kind` of its own, which would win.
 */
export const Locations: Screen = (context) => <TeamEntryList kind="Location" {...context} />;
export const Seasons: Screen = (context) => <TeamEntryList kind="Season" {...context} />;
export const Tournaments: Screen = (context) => <TeamEntryList kind="Tournament" {...context} />;
