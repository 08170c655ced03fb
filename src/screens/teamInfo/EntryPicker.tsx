import { List } from '@/components/lists/List';
import type { Screen } from '@/navigation/screen';
import {
  type Entry,
  type EntryKind,
  EntryRow,
  emptyTexts,
  entryKeyOf,
  searchTexts,
} from '@/screens/shared/teamInfo/entries';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import { OfferHint, WeatherHint } from './banners';
import { openAddEntry } from './openAddEntry';

/**
 * Picks a location, opponent, season or tournament for the event form. A second tap deselects. The event form selects a
 * newly created one by itself.
 */
const pickerOf =
  (kind: EntryKind): Screen =>
  (context) => {
    const { actions, getState, navigator } = context;
    const key = entryKeyOf(kind);
    const list = useStore((state) => state[`${key}s`]);
    useTurnedTrue((state) => state[key].created, navigator.pop);

    const search = (text: string) => {
      actions.change(`${key}s.query`, text);
      void actions[`search${kind}s`](text);
    };
    const pick = (entry: Entry) => {
      const picked = getState().event.formData[key];
      actions.change(`event.formData.${key}`, picked?.id === entry.id ? undefined : entry);
      actions[`select${kind}AllowUnselected`](entry.id);
      return navigator.pop();
    };
    const Hint = hints[kind];
    const isInUse = list.data.length > 0 || list.query !== '';
    return (
      <List<Entry>
        of={list}
        rows={list.data}
        row={(entry) => <EntryRow kind={kind} entry={entry} canSelect onPress={() => pick(entry)} />}
        empty={emptyTexts(kind)}
        search={{ text: list.query, ...searchTexts(kind), onChange: search }}
        top={isInUse && Hint && <Hint {...context} />}
        onAdd={() => void openAddEntry(kind, context)}
        onRefresh={actions[`fetch${kind}s`]}
      />
    );
  };

const hints: Partial<Record<EntryKind, Screen>> = { Location: WeatherHint, Opponent: OfferHint };

export const SelectLocation = pickerOf('Location');
export const SelectOpponent = pickerOf('Opponent');
export const SelectSeason = pickerOf('Season');
export const SelectTournament = pickerOf('Tournament');
