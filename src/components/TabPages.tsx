/*
 * Keeps a row of tabs and a horizontally paged scroll view on the same page. Taps and scroll
 * events both end in `show`, which updates the selection and the set of drawn pages; a tap then
 * also moves the strip. `onShow` follows from an effect on the selection, so it fires once per
 * change, whichever way the change came.
 */
import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/theme';
import { Tabs } from './Tabs';

interface TabPagesProps {
  pages: readonly { title: string; isNew?: boolean; content: ReactNode }[];
  /** Which page opens. */
  first?: number;
  /** A page has come into view, be it the first. */
  onShow?: (index: number) => void;
}

/** Pages of a whole screen below their titles: a tap or a swipe changes them. One is drawn when it is first wanted. */
export function TabPages({ pages, first = 0, onShow }: TabPagesProps) {
  const { background } = useTheme();
  const { width } = useWindowDimensions();
  const [selected, setSelected] = useState(first);
  // `show` adds to this list and takes nothing out, so a page once visited stays mounted and keeps
  // its state. The start of a drag puts all pages in, so that the neighbour isn't blank while it
  // slides into view.
  const [drawn, setDrawn] = useState<readonly number[]>([first]);
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  // The same index as `selected`, but up to date at once: scroll events can arrive before the next
  // render.
  const shown = useRef(first);

  // Scrolling passes the nearest page: at a width of 400, an offset of 590 gives 1 and 610 gives
  // 2.
  const show = (index: number) => {
    if (index === shown.current) return;
    shown.current = index;
    setSelected(index);
    setDrawn((before) => (before.includes(index) ? before : [...before, index]));
  };
  const press = (index: number) => {
    // Comes before the scroll, so that the scroll event it causes finds the index already shown
    // and returns early.
    show(index);
    strip.current?.scrollTo({ x: index * width, animated: false });
  };
  // Calls the latest `onShow` without making it a dependency, so a new function from the parent
  // doesn't report the page again.
  const tell = useEffectEvent((index: number) => onShow?.(index));
  useEffect(() => {
    tell(selected);
  }, [selected]);
  // Offsets are in points, not pages: page 2 lies at 800 when the width is 400, but at 1800 when
  // it is 900. This also brings `first` into view on mount.
  useLayoutEffect(() => strip.current?.scrollTo({ x: shown.current * width, animated: false }), [width]);

  return (
    <View style={{ flex: 1, backgroundColor: background }}>
      <Tabs
        items={pages.map(({ title }) => title)}
        isNew={pages.map(({ isNew }) => !!isNew)}
        selected={selected}
        onSelect={press}
      />
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.strip}
        scrollEventThrottle={32}
        onScrollBeginDrag={() => setDrawn(pages.map((_, i) => i))}
        onScroll={({ nativeEvent }) => show(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {pages.map(({ content }, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same title, and titles may count
          <View key={i} aria-hidden={i !== selected} style={{ width, height: '100%' }}>
            {drawn.includes(i) && content}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ strip: { height: '100%' } });
