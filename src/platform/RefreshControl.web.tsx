import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import type { RefreshControlProps } from './RefreshControl';

interface Wrapped extends RefreshControlProps {
  /** The scroll view passes itself as the child. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

const PULL_DISTANCE = 72;
const SPINNER_SIZE = 40;
/** How far the spinner comes down over the page: a search field or the title of the first rows may lie over a list. */
const SPINNER_DISTANCE = 104;
const WHEEL_PAUSE_MS = 200;

/**
 * Pull to refresh for browsers, which have none inside a page: by touch, by scrolling the mouse wheel past the top, or
 * by a button that appears on keyboard focus.
 */
export function RefreshControl({ refreshing, onRefresh, color, background, name, children, style }: Wrapped) {
  const box = useRef<ComponentRef<typeof View>>(null);
  const [pulled, setPulled] = useState(0);
  const refresh = useEffectEvent(() => {
    if (!refreshing) onRefresh();
  });

  useEffect(() => {
    const element = box.current as unknown as HTMLElement;
    const isAtTop = (event: Event) => {
      for (let node = event.target as HTMLElement | null; node && node !== element; node = node.parentElement)
        if (node.scrollTop > 0) return false;
      return true;
    };
    let start: number | undefined;
    let distance = 0;
    const touchStart = (event: TouchEvent) => {
      start = isAtTop(event) ? event.touches[0]?.clientY : undefined;
    };
    const touchMove = (event: TouchEvent) => {
      if (start === undefined) return;
      const moved = (event.touches[0]?.clientY ?? start) - start;
      if (moved < 0) start = undefined; // an ordinary scroll
      distance = Math.max(0, moved) / 2;
      setPulled(distance);
    };
    const touchEnd = () => {
      if (start !== undefined && distance > PULL_DISTANCE) refresh();
      start = undefined;
      distance = 0;
      setPulled(0);
    };
    let turned = 0;
    let last = 0;
    const wheel = (event: WheelEvent) => {
      const isNew = event.timeStamp - last > WHEEL_PAUSE_MS;
      last = event.timeStamp;
      // A wheel scroll that began further down doesn't count as a pull.
      if (isNew) turned = event.deltaY < 0 && isAtTop(event) ? 0 : Number.NaN;
      turned -= event.deltaY;
      if (turned > 3 * PULL_DISTANCE) {
        turned = Number.NaN;
        refresh();
      }
    };
    const end = new AbortController();
    const options = { passive: true, signal: end.signal };
    element.addEventListener('touchstart', touchStart, options);
    element.addEventListener('touchmove', touchMove, options);
    element.addEventListener('touchend', touchEnd, options);
    element.addEventListener('touchcancel', touchEnd, options);
    element.addEventListener('wheel', wheel, options);
    return () => end.abort();
  }, []);

  const shown = refreshing ? 1 : Math.min(pulled / PULL_DISTANCE, 1);
  return (
    <View ref={box} style={[{ flex: 1, overflow: 'hidden' }, style]}>
      <Pressable
        role="button"
        aria-label={name}
        onPress={() => {
          // As after a pull, the list is at its top.
          const scroller = (box.current as unknown as HTMLElement).lastElementChild;
          if (scroller) scroller.scrollTop = 0;
          if (!refreshing) onRefresh();
        }}
        style={({ focused }: { pressed: boolean; focused?: boolean }) => ({
          position: 'absolute',
          top: focused ? SPINNER_DISTANCE + 8 : -60,
          alignSelf: 'center',
          zIndex: 2,
          borderRadius: 22,
          paddingHorizontal: 16,
          minHeight: 44,
          justifyContent: 'center',
          backgroundColor: '#333333',
        })}
      >
        <Text style={{ color: '#ffffff' }}>{name}</Text>
      </Pressable>
      {shown > 0 && (
        // It lies over the page, so that nothing moves when it comes and goes.
        <View
          style={{
            position: 'absolute',
            top: shown * SPINNER_DISTANCE - SPINNER_SIZE,
            alignSelf: 'center',
            zIndex: 1,
            pointerEvents: 'none',
            width: SPINNER_SIZE,
            height: SPINNER_SIZE,
            borderRadius: SPINNER_SIZE / 2,
            justifyContent: 'center',
            backgroundColor: background,
            boxShadow: '0 1px 5px rgba(0, 0, 0, 0.4)',
          }}
        >
          <ActivityIndicator color={color} animating={refreshing || pulled > PULL_DISTANCE} hidesWhenStopped={false} />
        </View>
      )}
      {children}
    </View>
  );
}
