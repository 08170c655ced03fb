/*
 * Builds a thousand people once at module load and shows them in a searchable list with multiple
 * selection. Typing changes the query, which filters the people anew at each render, and the
 * matches are split into two groups. The selection holds ids and not rows, so a person stays
 * chosen while a search hides them.
 */
import { useState } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow, PersonRow } from '@/components/rows/ItemRow';

const names = ['Ann Baker', 'Ben Okafor', '田中 海斗', 'Dora Lindqvist-Steinmetz', 'José Álvarez', '佐々木 あかり'];
const positions = ['Pitcher', '', 'キャッチャー', 'Left field', 'Entrenador'];
/**
 * The lists are cycled by remainder, and every fourth number is blank. Id 7 gives "Ben Okafor 7",
 * "キャッチャー" and "7"; id 8 gives "田中 海斗 8", "Left field" and no number. The first six names go
 * without a suffix.
 */
const people = Array.from({ length: 1000 }, (_, id) => ({
  id,
  userName: `${names[id % names.length]}${id < 6 ? '' : ` ${id}`}`,
  position: positions[id % positions.length],
  number: id % 4 ? String(id) : '',
}));

/** A picker with a thousand people. */
export function People() {
  const [chosen, setChosen] = useState<readonly number[]>([2]);
  const [query, setQuery] = useState('');
  const [refreshing, setRefreshing] = useState(false);
  // An empty query is contained in every name, so it keeps all the people.
  const found = people.filter(({ userName }) => userName.toLowerCase().includes(query.toLowerCase()));
  // Builds a new array each time; changing the old one in place would leave React with the same
  // reference and no render.
  const toggle = (id: number) =>
    setChosen(chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]);
  return (
    <List
      of={{ loaded: true, refreshing }}
      groups={[
        { title: 'Administrators', rows: found.slice(0, 3) },
        { title: 'Players', rows: found.slice(3) },
      ]}
      row={(person) => (
        <PersonRow
          person={person}
          mark={person.id < 3 ? 'security' : undefined}
          selected={chosen.includes(person.id)}
          onPress={() => toggle(person.id)}
        />
      )}
      top={
        <ItemRow title="Riverside Park" subtitle="1-2-3 Riverside" icon="place" detail="2.4 km" onPress={() => {}}>
          <Avatar text="River" size={32} />
          <Avatar number={7} size={32} />
        </ItemRow>
      }
      search={{
        text: query,
        placeholder: 'label.search',
        nothing: { title: 'searchSeasonEmptyTitle', button: 'label.add' },
        onChange: setQuery,
      }}
      empty={{ title: 'emptyFollowersTitle', content: 'emptyFollowersContent', button: 'emptyFollowersButtonText' }}
      onAdd={() => showSnackbar('label.add')}
      onRefresh={() => {
        // Nothing is fetched: the indicator just shows for a second and a half.
        setRefreshing(true);
        setTimeout(() => setRefreshing(false), 1500);
      }}
    />
  );
}
