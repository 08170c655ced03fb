import { Animated, type GestureResponderEvent } from 'react-native';

/** A shorter touch on a handle scrolls the list. */
const HOLD_MS = 100;
const SLIDE_MS = 150;
/** A row held this close to the edge of the list scrolls it, the faster the closer. */
const EDGE = 32;
const POINTS_PER_MS = 0.8;
const UNMEASURED_HEIGHT = 60;

interface Row {
  height: number;
  /** How far the row is drawn from its place. */
  shift: Animated.Value;
  /** Where `shift` is going. */
  target: number;
}
interface Held {
  key: string;
  from: number;
  to: number;
  /** Only the finger that took the row moves it. */
  finger: number;
  startY: number;
  fingerY: number;
  startOffset: number;
  distance: number;
}
interface ListControls {
  /** Called with the key of the row that is lifted, and without one when it is back in its place. */
  onHold: (key?: string) => void;
  onMove: (from: number, to: number) => void;
  scrollTo: (y: number) => void;
}

const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(max, value));
const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);

/** The place that a row reaches when it is dragged so far, and that place's distance from the row's own. */
function findPlace(heights: readonly number[], from: number, distance: number) {
  let [to, top] = [from, 0];
  for (let next = heights[to + 1]; next !== undefined && distance > top + next / 2; next = heights[to + 1]) {
    top += next;
    to++;
  }
  for (let next = heights[to - 1]; next !== undefined && distance < top - next / 2; next = heights[to - 1]) {
    top -= next;
    to--;
  }
  return { to, top };
}

/** Moves the rows of a `ReorderList` under a finger or mouse. Nothing renders until the row is dropped. */
export function createRowDrag(list: ListControls) {
  const rows = new Map<string, Row>();
  const view = { height: Number.POSITIVE_INFINITY, contentHeight: 0, rowsTop: 0, offset: 0 };
  let order: readonly string[] = [];
  let held: Held | undefined;
  let dropped: { key: string; shift: number } | undefined;
  let holdTimer: ReturnType<typeof setTimeout> | undefined;

  function rowOf(key: string) {
    const row = rows.get(key) ?? { height: UNMEASURED_HEIGHT, shift: new Animated.Value(0), target: 0 };
    rows.set(key, row);
    return row;
  }
  function slide(row: Row, target: number, onEnd?: () => void) {
    row.target = target;
    Animated.timing(row.shift, { toValue: target, duration: SLIDE_MS, useNativeDriver: false }).start(
      ({ finished }) => finished && onEnd?.(),
    );
  }
  const settle = (key: string) => slide(rowOf(key), 0, () => held || list.onHold());
  const heights = () => order.map((key) => rowOf(key).height);
  const scrollTo = (y: number) => {
    view.offset = clamp(y, 0, Math.max(0, view.contentHeight - view.height));
    list.scrollTo(view.offset);
  };

  /** Draws the held row under the finger, but within the list, and makes room for it. */
  function follow(drag: Held) {
    const all = heights();
    const height = all[drag.from] ?? 0;
    const top = sum(all.slice(0, drag.from));
    const viewTop = view.offset - view.rowsTop;
    const wanted = top + drag.fingerY - drag.startY + view.offset - drag.startOffset;
    const lowest = Math.min(sum(all), viewTop + view.height) - height;
    drag.distance = clamp(wanted, Math.max(0, viewTop), lowest) - top;
    rowOf(drag.key).shift.setValue(drag.distance);
    const { from } = drag;
    const { to } = findPlace(all, from, drag.distance);
    drag.to = to;
    for (const [i, key] of order.entries()) {
      const room = i > from && i <= to ? -height : i < from && i >= to ? height : 0;
      if (i !== from && rowOf(key).target !== room) slide(rowOf(key), room);
    }
  }

  function scrollAtEdge(drag: Held, before: number) {
    requestAnimationFrame((now) => {
      if (held !== drag) return;
      const all = heights();
      const top = view.rowsTop + sum(all.slice(0, drag.from)) + drag.distance - view.offset;
      const bottom = top + (all[drag.from] ?? 0);
      const moved = drag.fingerY - drag.startY; // a row that is taken at the edge stays there until it is moved
      const depth =
        moved < 0 ? -clamp(EDGE - top, 0, EDGE) : moved > 0 ? clamp(bottom - view.height + EDGE, 0, EDGE) : 0;
      if (depth) {
        scrollTo(view.offset + (depth / EDGE) * POINTS_PER_MS * Math.min(now - before, 50));
        follow(drag);
      }
      scrollAtEdge(drag, now);
    });
  }

  function lift(key: string, { identifier: finger, pageY }: GestureResponderEvent['nativeEvent']) {
    const from = order.indexOf(key);
    const startOffset = view.offset;
    const drag = { key, from, to: from, finger, startY: pageY, fingerY: pageY, startOffset, distance: 0 };
    held = drag;
    list.onHold(key);
    scrollAtEdge(drag, performance.now());
  }

  function letGo(isDropped: boolean) {
    clearTimeout(holdTimer);
    if (!held) return;
    const { key, from, to, distance } = held;
    held = undefined;
    for (const other of order) if (other !== key && rowOf(other).target) slide(rowOf(other), 0);
    settle(key);
    if (!isDropped || from === to) return;
    dropped = { key, shift: distance - findPlace(heights(), from, distance).top };
    list.onMove(from, to);
  }

  return {
    rowOf,
    view,
    isHolding: () => !!held,
    take: (key: string, { nativeEvent }: GestureResponderEvent) => {
      clearTimeout(holdTimer);
      holdTimer = setTimeout(() => lift(key, nativeEvent), HOLD_MS);
    },
    move({ nativeEvent }: GestureResponderEvent) {
      const finger = nativeEvent.touches.find(({ identifier }) => identifier === held?.finger);
      if (!held || !finger) return;
      held.fingerY = finger.pageY;
      follow(held);
    },
    drop: () => letGo(true),
    cancel: () => letGo(false),
    /** Called when the rows have been laid out in a new order. The one that was dropped slides to its place. */
    setOrder(keys: readonly string[]) {
      if (held) letGo(false);
      order = keys;
      for (const key of keys) {
        const row = rowOf(key);
        row.target = 0;
        row.shift.setValue(key === dropped?.key ? dropped.shift : 0);
      }
      if (dropped) settle(dropped.key);
      else list.onHold();
      dropped = undefined;
    },
    /** Scrolls a row into view that was moved without a finger. */
    reveal(key: string) {
      const all = heights();
      const at = order.indexOf(key);
      const top = view.rowsTop + sum(all.slice(0, at));
      const bottom = top + (all[at] ?? 0);
      if (top < view.offset) scrollTo(top);
      else if (bottom > view.offset + view.height) scrollTo(bottom - view.height);
    },
  };
}

export type RowDrag = ReturnType<typeof createRowDrag>;
