/*
 * Keeps a list of rows in local state that can be dragged into another order or swiped to delete.
 */
import { useState } from 'react';
import { ReorderList } from '@/components/lists/ReorderList';
import { ItemRow } from '@/components/rows/ItemRow';
import { SwipeRow } from '@/components/rows/SwipeRow';

const names = 'Ann Baker,佐藤 由紀,Maximiliana Featherstonehaugh-Cholmondeley the Younger,Ben,Dora,Eli,Fay,Gus'.split(
  ',',
);

/** A list with more rows than fit, which scrolls while a row is held at its edge. */
export function Reordering() {
  // The 8 names are used twice, which makes 16 rows. The key is the first index, from "0" to "15",
  // and tells namesakes apart after any move.
  const [items, setItems] = useState(() => [...names, ...names].map((name, i) => ({ key: `${i}`, name })));
  // The target index counts in the list without the moved row. With A, B, C, D, move(0, 2) leaves
  // B, C, D and gives B, C, A, D.
  function move(from: number, to: number) {
    const rest = items.filter((_, i) => i !== from);
    setItems([...rest.slice(0, to), ...items.slice(from, from + 1), ...rest.slice(to)]);
  }
  return (
    <ReorderList
      items={items}
      nameOf={({ name }) => name}
      onMove={move}
      row={({ key, name }) => (
        <SwipeRow name="delete" of={name} onPress={() => setItems(items.filter((item) => item.key !== key))}>
          <ItemRow title={name} subtitle={key} icon="person" />
        </SwipeRow>
      )}
    />
  );
}
