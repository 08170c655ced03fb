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
  const onCommitLayoutEffect = useExactPlace(ref, rows, maintainVisibleContentPosition);
  return { ref, maintainVisibleContentPosition, onCommitLayoutEffect };
}

/** For so long after a change the list measures rows that it had not drawn yet. */
const MEASURING_MS = 150;

/**
 * In browsers the list misses its place when many rows come at once, since it scrolls before it has measured them all.
 * Returns what to do each time it has laid out its rows.
 */
function useExactPlace<Row extends { key: string }>(
  ref: RefObject<FlashListRef<Row> | null>,
  rows: readonly Row[],
  setting: { disabled: boolean },
) {
  const place = useRef({ key: '', index: 0, top: 0, until: 0 });
  useLayoutEffect(
    () => () => {
      const list = ref.current;
      if (!list || setting.disabled) return;
      // The last row in view: at the top of the posts, those above it have ads, which stay there.
      const { endIndex: index } = list.computeVisibleIndices();
      const top = (list.getLayout(index)?.y ?? 0) - list.getAbsoluteLastScrollOffset();
      place.current = { key: rows[index]?.key ?? '', index, top, until: Date.now() + MEASURING_MS };
    },
    [ref, rows, setting],
  );
  if (Platform.OS !== 'web') return undefined;
  return () => {
    const { key, index, top, until } = place.current;
    if (Date.now() > until || rows[index]?.key === key) return;
    const layout = ref.current?.getLayout(rows.findIndex((row) => row.key === key));
    if (layout) ref.current?.scrollToOffset({ offset: layout.y - top, animated: false });
  };
}
