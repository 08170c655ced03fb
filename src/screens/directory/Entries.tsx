/*
 * Makes the three list screens from one function, with the names of slices and actions built from
 * `kind`: 'Season' reads `seasons` and refreshes with `fetchSeasons`. Pressing a row fetches that
 * entry and pushes its page.
 */
import { List } from '@/components/List';
import { type Entry, EntryRow, emptyTexts, type Kind, keyOf } from '@/screens/kit/entries';
import type { Screen } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { add } from './add';
import { WeatherHint } from './banners';

/** The list of the team's locations, seasons or tournaments. */
const listOf =
  (kind: Exclude<Kind, 'Opponent'>): Screen =>
  (walker) => {
    const { actions, navigator } = walker;
    const key = keyOf(kind);
    const list = useStore((state) => state[`${key}s`]);
    const open = ({ id }: Entry) => {
      // Started before the push and not awaited, because the details page reads the single-entry
      // slice and not the row that was pressed.
      void actions[`fetch${kind}`](id);
      return navigator.push({ name: key, component: kind }, { entryId: id });
    };
    return (
      <List<Entry>
        of={list}
        rows={list.data}
        row={(entry) => <EntryRow kind={kind} entry={entry} onPress={() => open(entry)} />}
        empty={emptyTexts(kind)}
        top={kind === 'Location' && list.data.length > 0 && <WeatherHint {...walker} />}
        onAdd={() => void add(kind, walker)}
        onRefresh={actions[`fetch${kind}s`]}
      />
    );
  };

export const Locations = listOf('Location');
export const Seasons = listOf('Season');
export const Tournaments = listOf('Tournament');
