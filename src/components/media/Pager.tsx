import { type ReactNode, useEffect, useRef, useState } from 'react';
import { FlatList, View } from 'react-native';

interface PagerProps {
  count: number;
  index: number;
  onIndex: (index: number) => void;
  /** Keeps the page: what it shows takes the sideways movements itself. */
  locked?: boolean;
  children: (index: number) => ReactNode;
}

/** Pages as large as the pager, side by side: a swipe shows the next. Only the neighbours of the shown one are drawn. */
export function Pager({ count, index, onIndex, locked, children }: PagerProps) {
  const list = useRef<FlatList<number>>(null);
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const shown = useRef(index);
  /** Where it glides by itself, and how far that still is. */
  const glide = useRef<{ to: number; left: number }>(undefined);
  useEffect(() => {
    if (!width || shown.current === index) return;
    shown.current = index;
    glide.current = { to: index * width, left: Number.POSITIVE_INFINITY };
    list.current?.scrollToOffset({ offset: index * width });
  }, [index, width]);
  /** The pages passed on the way aren't shown ones, unless a finger has stopped it there. */
  const isGliding = (x: number) => {
    if (!glide.current) return false;
    const left = Math.abs(glide.current.to - x);
    const goesOn = left >= 1 && left <= glide.current.left;
    glide.current = goesOn ? { to: glide.current.to, left } : undefined;
    return goesOn;
  };

  return (
    <View style={{ flex: 1 }} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {width > 0 && (
        <FlatList
          key={width} // turned or resized, it starts anew at the same page
          ref={list}
          horizontal
          pagingEnabled
          scrollEnabled={!locked}
          showsHorizontalScrollIndicator={false}
          data={Array.from({ length: count }, (_, i) => i)}
          keyExtractor={String}
          renderItem={({ item }) => (
            <View aria-hidden={item !== index} style={{ width, height }}>
              {children(item)}
            </View>
          )}
          getItemLayout={(_, i) => ({ length: width, offset: i * width, index: i })}
          initialScrollIndex={count ? index : undefined}
          initialNumToRender={1}
          windowSize={3}
          scrollEventThrottle={32}
          onScroll={({ nativeEvent }) => {
            const { x } = nativeEvent.contentOffset;
            const page = Math.round(x / width);
            if (isGliding(x) || page === shown.current || page < 0 || page >= count) return;
            shown.current = page;
            onIndex(page);
          }}
        />
      )}
    </View>
  );
}
