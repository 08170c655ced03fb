import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/theme';
import { Tabs } from './Tabs';

interface TabPagesProps {
  pages: readonly { title: string; isNew?: boolean; content: ReactNode }[];
  /** The index of the initial page. */
  first?: number;
  /** Called for the initial page too. */
  onShow?: (index: number) => void;
}

/** Swipeable full-screen pages below a tab bar. Pages are mounted lazily. */
export function TabPages({ pages, first = 0, onShow }: TabPagesProps) {
  const { background } = useTheme();
  const { width } = useWindowDimensions();
  const [selected, setSelected] = useState(first);
  const [mounted, setMounted] = useState<readonly number[]>([first]);
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const currentIndex = useRef(first);

  const show = (index: number) => {
    if (index === currentIndex.current) return;
    currentIndex.current = index;
    setSelected(index);
    setMounted((before) => (before.includes(index) ? before : [...before, index]));
  };
  const press = (index: number) => {
    show(index);
    scrollView.current?.scrollTo({ x: index * width, animated: false });
  };
  const notifyShown = useEffectEvent((index: number) => onShow?.(index));
  useEffect(() => {
    notifyShown(selected);
  }, [selected]);
  useLayoutEffect(() => scrollView.current?.scrollTo({ x: currentIndex.current * width, animated: false }), [width]);

  return (
    <View style={{ flex: 1, backgroundColor: background }}>
      <Tabs
        items={pages.map(({ title }) => title)}
        isNew={pages.map(({ isNew }) => !!isNew)}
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
        onScrollBeginDrag={() => setMounted(pages.map((_, i) => i))}
        onScroll={({ nativeEvent }) => show(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {pages.map(({ content }, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same title, and titles may count
          <View key={i} aria-hidden={i !== selected} style={{ width, height: '100%' }}>
            {mounted.includes(i) && content}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ content: { height: '100%' } });
