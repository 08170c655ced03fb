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
  const place = useRef({ key: '', index: 0, offset: 0 });
  useLayoutEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const { key, index: oldIndex, offset } = place.current;
    const index = rows.findIndex((row) => row.key === key);
    if (index >= 0 && index !== oldIndex)
      void ref.current?.scrollToIndex({ index, viewOffset: offset, animated: false });
    return () => {
      const list = ref.current;
      place.current.key = '';
      if (!list || setting.disabled) return;
      // The second row in view: the first one may have had an ad, which stays at the top of the list.
      const { startIndex, endIndex } = list.computeVisibleIndices();
      const second = Math.min(startIndex + 1, endIndex);
      const top = list.getFirstItemOffset() + (list.getLayout(second)?.y ?? 0);
      place.current = { key: rows[second]?.key ?? '', index: second, offset: list.getAbsoluteLastScrollOffset() - top };
    };
  }, [ref, rows, setting]);
}
