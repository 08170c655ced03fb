/*
 * Turns each of three kinds of entry into a list screen through one factory, called when the
 * module loads. The kind gives the key of the slice and the names of the actions: 'Season'
 * refreshes with `fetchSeasons` and opens an entry with `fetchSeason`. The weather hint stands
 * above the list for locations alone, and then only when there is at least one row.
 */
import { List } from '@/components/lists/List';
import type { Screen } from '@/navigation/screen';
import { WeatherHint } from '@/screens/shared/teamInfo/banners';
import { type Entry, type EntryKind, EntryRow, emptyTexts, entryKeyOf } from '@/screens/shared/teamInfo/entries';
import { openAddEntry } from '@/screens/shared/teamInfo/openAddEntry';
import { useStore } from '@/store/kit/hooks';

/** The list of the team's locations, seasons or tournaments. */
const listOf =
  (kind: Exclude<EntryKind, 'Opponent'>): Screen =>
  (context) => {
    const { actions, navigator } = context;
    const key = entryKeyOf(kind);
    const list = useStore((state) => state[`${key}s`]);
    const open = ({ id }: Entry) => {
      // Not awaited, so the push doesn't wait for the reply.
      void actions[`fetch${kind}`](id);
      return navigator.push({ name: key, component: kind }, { entryId: id });
    };
    return (
      <List<Entry>
        of={list}
        rows={list.data}
        row={(entry) => <EntryRow kind={kind} entry={entry} onPress={() => open(entry)} />}
        empty={emptyTexts(kind)}
        top={kind === 'Location' && list.data.length > 0 && <WeatherHint {...context} />}
        onAdd={() => void openAddEntry(kind, context)}
        onRefresh={actions[`fetch${kind}s`]}
      />
    );
  };

export const Locations = listOf('Location');
export const Seasons = listOf('Season');
export const Tournaments = listOf('Tournament');
