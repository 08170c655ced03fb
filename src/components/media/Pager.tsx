import { type ReactNode, useEffect, useRef, useState } from 'react';
import { FlatList, View } from 'react-native';
import { useReducedMotion } from '@/platform/animated';

interface PagerProps {
  count: number;
  index: number;
  onIndex: (index: number) => void;
  /** Disables swiping, for a page that handles horizontal drags itself. */
  locked?: boolean;
  /** True while the pages are moving, false once one has come to rest. */
  onDragging?: (isDragging: boolean) => void;
  children: (index: number) => ReactNode;
}

/** Swipeable pages that fill the parent. Only the current page and its neighbours are rendered. */
export function Pager({ count, index, onIndex, locked, onDragging, children }: PagerProps) {
  const list = useRef<FlatList<number>>(null);
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const isStill = useReducedMotion();
  const currentIndex = useRef(index);
  /** The target offset and remaining distance of a programmatic scroll. */
  const autoScroll = useRef<{ to: number; remaining: number }>(undefined);
  useEffect(() => {
    if (!width || currentIndex.current === index) return;
    currentIndex.current = index;
    autoScroll.current = { to: index * width, remaining: Number.POSITIVE_INFINITY };
    list.current?.scrollToOffset({ offset: index * width, animated: !isStill });
  }, [index, width, isStill]);
  /** Pages passed during a programmatic scroll aren't reported, unless the user interrupts it. */
  const isAutoScrolling = (x: number) => {
    if (!autoScroll.current) return false;
    const remaining = Math.abs(autoScroll.current.to - x);
    const continues = remaining >= 1 && remaining <= autoScroll.current.remaining;
    autoScroll.current = continues ? { to: autoScroll.current.to, remaining } : undefined;
    return continues;
  };

  return (
    <View testID="pager" style={{ flex: 1 }} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {width > 0 && (
        <FlatList
          key={width} // remounts at the same page after a rotation or resize
          ref={list}
          testID="pagerList"
          horizontal
          pagingEnabled
          scrollEnabled={!locked}
          showsHorizontalScrollIndicator={false}
          data={Array.from({ length: count }, (_, i) => i)}
          keyExtractor={String}
          renderItem={({ item }) => (
            <View aria-hidden={item !== index} collapsable={false} style={{ width, height }}>
              {children(item)}
            </View>
          )}
          getItemLayout={(_, i) => ({ length: width, offset: i * width, index: i })}
          initialScrollIndex={count ? index : undefined}
          initialNumToRender={1}
          windowSize={3}
          scrollEventThrottle={32}
          onMomentumScrollEnd={() => onDragging?.(false)} // phones may throttle the last scroll event away
          onScroll={({ nativeEvent }) => {
            const { x } = nativeEvent.contentOffset;
            const page = Math.round(x / width);
            onDragging?.(Math.abs(x - page * width) > 1);
            if (isAutoScrolling(x) || page === currentIndex.current || page < 0 || page >= count) return;
            currentIndex.current = page;
            onIndex(page);
          }}
        />
      )}
    </View>
  );
}
