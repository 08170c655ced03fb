import {
  type ComponentRef,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
// biome-ignore lint/style/noRestrictedImports: each page is an area of its own
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/theme';
import { LateArea } from '../layout/lateContent';
import { Tabs } from './Tabs';

interface TabPagesProps {
  /** Give each an `id` if pages can come and go: the page on show then stays on show. */
  pages: readonly { id?: string; title: string; isNew?: boolean; content: ReactNode }[];
  /** The index of the initial page. */
  first?: number;
  /** No swiping, for pages that have horizontal gestures of their own. */
  isLocked?: boolean;
  /** The title of a page that may still come at the end. */
  expected?: string;
  /** Called for the initial page too. */
  onShow?: (index: number) => void;
}

/** Swipeable full-screen pages below a tab bar. Pages are mounted lazily. */
export function TabPages({ pages, first = 0, isLocked, expected, onShow }: TabPagesProps) {
  const { background } = useTheme();
  const { width } = useWindowDimensions();
  const ids = useMemo(() => pages.map(({ id }, i) => id ?? String(i)), [pages]); // else each press would draw all tabs
  const [selectedId, setSelectedId] = useState(ids[first]);
  const [mounted, setMounted] = useState<readonly unknown[]>([selectedId]);
  const selected = Math.max(ids.indexOf(selectedId!), 0);
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const position = useRef(0);

  const mount = (wanted: readonly string[]) =>
    setMounted((before) => {
      const added = wanted.filter((id) => !before.includes(id));
      return added.length ? [...before, ...added] : before;
    });
  const show = (index: number) => {
    const id = ids[index];
    if (id === undefined) return;
    setSelectedId(id);
    mount([id]);
  };
  const press = (index: number) => {
    show(index);
    scrollView.current?.scrollTo({ x: index * width, animated: false });
  };
  const notifyShown = useEffectEvent((index: number) => onShow?.(index));
  useEffect(() => {
    notifyShown(selected);
  }, [selected]);
  function scrollToSelected() {
    const x = selected * width;
    // Scrolling would lay the new page out twice.
    if (x !== position.current) scrollView.current?.scrollTo({ x, animated: false });
  }
  const onLayoutChange = useEffectEvent(scrollToSelected);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these move the selected page
  useLayoutEffect(() => onLayoutChange(), [width, ids.join()]);

  return (
    <View style={{ flex: 1, backgroundColor: background }}>
      <Tabs
        isOnBar
        items={pages.map(({ title }) => title)}
        isNew={pages.map(({ isNew }) => !!isNew)}
        expected={expected}
        selected={selected}
        onSelect={press}
      />
      <ScrollView
        ref={scrollView}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        scrollEventThrottle={32}
        onScrollBeginDrag={() => mount(ids.slice(Math.max(selected - 1, 0), selected + 2))}
        onContentSizeChange={scrollToSelected}
        scrollEnabled={!isLocked}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
          position.current = contentOffset.x;
          // When a browser's window grows, it scrolls back before the pages have their new width.
          if (Math.abs(layoutMeasurement.width - width) < 1) show(Math.round(contentOffset.x / width));
        }}
      >
        {pages.map(({ content }, i) => (
          <View key={ids[i]} aria-hidden={i !== selected} collapsable={false} style={{ width, height: '100%' }}>
            {(i === selected || mounted.includes(ids[i])) && <LateArea>{content}</LateArea>}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ content: { height: '100%' } });
