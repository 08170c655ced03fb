import type { FlashListRef } from '@shopify/flash-list';
import { useLayoutEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';

const never = { disabled: true };
/** Whoever has scrolled the first row no further out of view than this is at the top. */
const TOP_HEIGHT = 48;

/**
 * For a `FlashList`: at its top, new rows come into view. Further down, what is in view stays in its place when rows above
 * it come or go, unless the user is searching. The list reads the setting when it lays out its rows, so that scrolling
 * renders nothing for it.
 */
export function useKeptPlace<Row>(isSearching: boolean) {
  const ref = useRef<FlashListRef<Row>>(null);
  const [unlessAtTop] = useState(() => ({
    get disabled() {
      const list = ref.current;
      return !list || list.getAbsoluteLastScrollOffset() - list.getFirstItemOffset() <= TOP_HEIGHT;
    },
  }));
  const maintainVisibleContentPosition = isSearching ? never : unlessAtTop;
  return { ref, maintainVisibleContentPosition };
}

interface Place {
  key: string;
  /** How far its top edge is above that of the view. */
  offset: number;
  isOutOfView: boolean;
}

/**
 * In browsers the list misses its place when many rows come at once, since it scrolls before it has measured them all. It
 * also follows the first row in view when that moves alone, as an event with a new date does.
 */
export function useExactPlace<Row extends { key: string }>(
  { ref, maintainVisibleContentPosition: setting }: ReturnType<typeof useKeptPlace<Row>>,
  rows: readonly Row[],
) {
  const last = useRef<{ rows: readonly Row[]; places: Place[] }>({ rows, places: [] });
  useLayoutEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const { rows: before, places } = last.current;
    // The row that has moved least among the others stays in its place. Added and deleted rows don't count.
    const [oldOrder, newOrder] = [commonKeys(before, rows), commonKeys(rows, before)];
    const moveOf = ({ key, isOutOfView }: Place) =>
      Math.abs(newOrder.indexOf(key) - oldOrder.indexOf(key)) + Number(isOutOfView);
    const [kept] = places.filter(({ key }) => newOrder.includes(key)).sort((a, b) => moveOf(a) - moveOf(b));
    const index = rows.findIndex(({ key }) => key === kept?.key);
    if (kept && rows.slice(0, index + 1).some(({ key }, i) => key !== before[i]?.key))
      void ref.current?.scrollToIndex({ index, viewOffset: kept.offset, animated: false });
    return () => {
      const list = ref.current;
      last.current = { rows, places: [] };
      if (!list || setting.disabled) return;
      const { startIndex, endIndex } = list.computeVisibleIndices();
      const y = list.getAbsoluteLastScrollOffset() - list.getFirstItemOffset();
      const places = rows.slice(startIndex, endIndex + 2).flatMap(({ key }, i): Place[] => {
        const layout = list.getLayout(startIndex + i); // a list that has become shorter has none for its last rows
        return layout ? [{ key, offset: y - layout.y, isOutOfView: startIndex + i > endIndex }] : [];
      });
      // A row may have had an ad below its card, which stays at the top of the list. So the second row in view comes first if
      // it begins in the upper half. The one below the view is for when all in view have moved away.
      if (places[1] && -places[1].offset < list.getWindowSize().height / 2) places.unshift(...places.splice(1, 1));
      last.current.places = places;
    };
  }, [ref, rows, setting]);
}

/** The keys of the rows that are also among the others. */
const commonKeys = <Row extends { key: string }>(rows: readonly Row[], others: readonly Row[]) => {
  const keys = new Set(others.map(({ key }) => key));
  return rows.map(({ key }) => key).filter((key) => keys.has(key));
};
