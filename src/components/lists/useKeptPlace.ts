import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';

const never = { disabled: true };
/** Whoever has scrolled the first row no further out of view than this is at the top. */
const TOP_HEIGHT = 48;

/**
 * For a `FlashList`: at its top, new rows come into view. Further down, what is in view stays in its place when rows above
 * it come or go, unless the user is searching. The list reads the setting when it lays out its rows, so that scrolling
 * renders nothing for it.
 */
export function useKeptPlace<Row extends { key: string }>(rows: readonly Row[], isSearching: boolean) {
  const ref = useRef<FlashListRef<Row>>(null);
  const [unlessAtTop] = useState(() => ({
    get disabled() {
      const list = ref.current;
      return !list || list.getAbsoluteLastScrollOffset() - list.getFirstItemOffset() <= TOP_HEIGHT;
    },
  }));
  const maintainVisibleContentPosition = isSearching ? never : unlessAtTop;
  useExactPlace(ref, rows, maintainVisibleContentPosition);
  return { ref, maintainVisibleContentPosition };
}

/** In browsers the list misses its place when many rows come at once, since it scrolls before it has measured them all. */
function useExactPlace<Row extends { key: string }>(
  ref: RefObject<FlashListRef<Row> | null>,
  rows: readonly Row[],
  setting: { disabled: boolean },
) {
  const places = useRef<{ key: string | undefined; index: number; offset: number }[]>([]);
  useLayoutEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    // Of two rows, the one that has moved less stays in its place: a row can move alone, as an event with a new date does.
    const [kept] = places.current
      .map((place) => ({ ...place, newIndex: rows.findIndex(({ key }) => key === place.key) }))
      .filter(({ newIndex }) => newIndex >= 0)
      .sort((a, b) => Math.abs(a.newIndex - a.index) - Math.abs(b.newIndex - b.index));
    if (kept && kept.newIndex !== kept.index)
      void ref.current?.scrollToIndex({ index: kept.newIndex, viewOffset: kept.offset, animated: false });
    return () => {
      const list = ref.current;
      places.current = [];
      if (!list || setting.disabled) return;
      const { startIndex, endIndex } = list.computeVisibleIndices();
      const y = list.getAbsoluteLastScrollOffset() - list.getFirstItemOffset();
      // The second row in view comes first: the one above it may have had an ad, which stays at the top of the list.
      places.current = [Math.min(startIndex + 1, endIndex), startIndex].map((index) => ({
        key: rows[index]?.key,
        index,
        offset: y - (list.getLayout(index)?.y ?? 0),
      }));
    };
  }, [ref, rows, setting]);
}
