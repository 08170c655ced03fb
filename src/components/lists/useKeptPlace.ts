import type { FlashListRef } from '@shopify/flash-list';
import { useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';

const isWeb = Platform.OS === 'web';
/** Whoever has scrolled the first row no further out of view than this is at the top. */
const TOP_HEIGHT = 48;

/**
 * For a `FlashList`: at its top, new rows come into view. Further down, what is in view stays in its place when rows above
 * it come or go, unless the user is searching. On phones the list does this itself. In browsers, where it would miss its
 * place, `useExactPlace` does.
 */
export function useKeptPlace<Row>(isSearching: boolean) {
  const ref = useRef<FlashListRef<Row>>(null);
  const keepsPlace = () => {
    const list = ref.current;
    return !!list && !isSearching && scrollOffsetOf(list) - list.getFirstItemOffset() > TOP_HEIGHT;
  };
  return { ref, keepsPlace, maintainVisibleContentPosition };
}
const maintainVisibleContentPosition = { disabled: isWeb };

interface Place {
  key: string;
  /** Of the row's top edge, in the list. */
  y: number;
  isOutOfView: boolean;
}

/**
 * In browsers: keeps the first row in view in its place when others come, go, or change their height. It also stays when it
 * moves alone, as an event with a new date does. Returns the list's handlers for this.
 */
export function useExactPlace<Row extends { key: string }>(
  { ref, keepsPlace }: ReturnType<typeof useKeptPlace<Row>>,
  rows: readonly Row[],
) {
  const shown = useRef(rows);
  /** Of the rows in view, and the one below. None at the top. */
  const places = useRef<Place[]>([]);
  const lastList = useRef(ref.current);
  /** A search or filter begins a new one. */
  const forgetLastList = () => {
    if (lastList.current !== ref.current) places.current = [];
    lastList.current = ref.current;
  };
  /** While the list draws changed rows: the one that stays in its place, and how far its top edge is above the view's. */
  const kept = useRef<{ index: number; offset: number }>(undefined);
  // Else the phones' list would scroll after its rows also at the top, or as soon as it is scrolled down from there.
  if (!isWeb && shown.current !== rows && !keepsPlace()) ref.current?.prepareForLayoutAnimationRender();

  const look = () => {
    const list = ref.current;
    places.current = [];
    if (!list || !keepsPlace()) return;
    const top = scrollOffsetOf(list) - list.getFirstItemOffset();
    const bottom = top + list.getWindowSize().height;
    let index = Math.max(0, list.computeVisibleIndices().startIndex);
    while (index && list.getLayout(index)!.y > top) index--;
    for (; index < shown.current.length; index++) {
      const { y, height } = list.getLayout(index)!;
      const isOutOfView = y >= bottom;
      if (y + height > top) places.current.push({ key: shown.current[index]!.key, y, isOutOfView });
      if (isOutOfView) return;
    }
  };

  /** Rows have been measured, and stand in their places. */
  const follow = () => {
    const list = ref.current;
    if (!list || list.props.data !== shown.current) return;
    const node = list.getScrollableNode() as HTMLElement;
    node.style.overflowAnchor = 'none'; // else the browser follows an element in which another row is drawn by now
    node.style.scrollPaddingTop = '68px'; // else what the keyboard goes to can be under the search field
    forgetLastList();
    const [first] = places.current;
    if (kept.current) node.scrollTop = list.getLayout(kept.current.index)!.y + kept.current.offset;
    else if (first) {
      const { y } = list.getLayout(shown.current.findIndex(({ key }) => key === first.key)) ?? first;
      if (y !== first.y) node.scrollTop += y - first.y; // the user may be scrolling
    }
    look();
  };

  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = rows;
    if (!isWeb || before === rows) return;
    forgetLastList();
    // The row that has moved least among the others stays in its place. Added and deleted rows don't count.
    const [oldOrder, newOrder] = [commonKeys(before, rows), commonKeys(rows, before)];
    const moveOf = ({ key, isOutOfView }: Place) =>
      Math.abs(newOrder.indexOf(key) - oldOrder.indexOf(key)) + Number(isOutOfView);
    const [row] = places.current.filter(({ key }) => newOrder.includes(key)).sort((a, b) => moveOf(a) - moveOf(b));
    const index = rows.findIndex(({ key }) => key === row?.key);
    const list = ref.current;
    if (!list || !row || rows.slice(0, index + 1).every(({ key }, i) => key === before[i]?.key)) return;
    const offset = scrollOffsetOf(list) - row.y;
    kept.current = { index, offset };
    // Draws the rows around it at once, in several steps.
    void list.scrollToIndex({ index, viewOffset: offset - list.getFirstItemOffset(), animated: false });
    queueMicrotask(() => {
      kept.current = undefined;
    });
  });
  return isWeb ? { follow, look } : undefined;
}

const scrollOffsetOf = <Row>(list: FlashListRef<Row>) =>
  isWeb ? (list.getScrollableNode() as HTMLElement).scrollTop : list.getAbsoluteLastScrollOffset();

/** The keys of the rows that are also among the others. */
const commonKeys = <Row extends { key: string }>(rows: readonly Row[], others: readonly Row[]) => {
  const keys = new Set(others.map(({ key }) => key));
  return rows.map(({ key }) => key).filter((key) => keys.has(key));
};
