import {
  type ComponentRef,
  type ReactElement,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { AccessibilityInfo, Animated, PanResponder, StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { Icon } from '../icons/Icon';
import { draggable } from '../layout/draggable';
import { ScrollView } from '../layout/ScrollView';
import { createRowDrag, type RowDrag } from './rowDrag';

interface ReorderListProps<T> {
  items: readonly T[];
  row: (item: T, index: number) => ReactElement;
  /** Tells screen readers which row a handle moves. */
  nameOf: (item: T) => string;
  /** The item at `from` is to stand at `to`. Called once, when the row is dropped. */
  onMove: (from: number, to: number) => void;
  /** A header that scrolls with the rows. */
  top?: ReactNode;
  /** Leaves room below the rows for a floating button that the screen renders itself. */
  hasActionButton?: boolean;
}

/**
 * Rows that are dragged into another order by the handle at their end, moved with the arrow keys while it has the
 * focus, or with its accessibility actions. For lists short enough to render whole.
 */
export function ReorderList<T extends { key: string }>(props: ReorderListProps<T>) {
  const { items, row, nameOf, top, hasActionButton } = props;
  const s = useStyles();
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const latest = useRef(props);
  const [heldKey, setHeldKey] = useState<string>();
  const [drag] = useState(() =>
    createRowDrag({
      onHold: setHeldKey,
      onMove: (from, to) => latest.current.onMove(from, to),
      scrollTo: (y) => scrollView.current?.scrollTo({ y, animated: false }),
    }),
  );
  const movedKey = useRef<string>(undefined);
  const order = JSON.stringify(items.map(({ key }) => key));
  useLayoutEffect(() => {
    latest.current = props;
  });
  useLayoutEffect(() => {
    drag.setOrder(JSON.parse(order));
    if (movedKey.current) drag.reveal(movedKey.current);
    movedKey.current = undefined;
  }, [drag, order]);
  useEffect(() => drag.cancel, [drag]);

  function step(item: T, from: number, to: number) {
    if (to < 0 || to >= items.length) return;
    movedKey.current = item.key;
    props.onMove(from, to);
    AccessibilityInfo.announceForAccessibility(
      t('label.placeInList', { name: nameOf(item), number: to + 1, count: items.length }),
    );
  }

  // Kept while a row is lifted, so that only the frames around them render.
  const contents = useMemo(() => items.map(row), [items, row]);
  return (
    <ScrollView
      ref={scrollView}
      scrollEnabled={!heldKey} // on iOS the list would scroll along with the row
      style={s.page}
      contentContainerStyle={[column, hasActionButton && { paddingBottom: layoutMetrics.actionButtonPaddingBottom }]}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        if (!drag.isHolding()) drag.view.offset = nativeEvent.contentOffset.y;
      }}
      onLayout={({ nativeEvent }) => {
        drag.view.height = nativeEvent.layout.height;
      }}
      onContentSizeChange={(_, height) => {
        drag.view.contentHeight = height;
      }}
    >
      {top}
      <View
        onLayout={({ nativeEvent }) => {
          drag.view.rowsTop = nativeEvent.layout.y;
        }}
      >
        {items.map((item, i) => (
          <Animated.View
            key={item.key}
            style={[s.row, item.key === heldKey && s.held, { transform: [{ translateY: drag.rowOf(item.key).shift }] }]}
            onLayout={({ nativeEvent }) => {
              drag.rowOf(item.key).height = nativeEvent.layout.height;
            }}
          >
            <View style={s.content}>{contents[i]}</View>
            <Handle
              drag={drag}
              rowKey={item.key}
              name={nameOf(item)}
              isHeld={item.key === heldKey}
              onUp={i > 0 ? () => step(item, i, i - 1) : undefined}
              onDown={i < items.length - 1 ? () => step(item, i, i + 1) : undefined}
            />
          </Animated.View>
        ))}
      </View>
    </ScrollView>
  );
}

interface HandleProps {
  drag: RowDrag;
  rowKey: string;
  name: string;
  isHeld: boolean;
  onUp?: () => void;
  onDown?: () => void;
}

function Handle({ drag, rowKey, name, isHeld, onUp, onDown }: HandleProps) {
  const s = useStyles();
  const colors = useTheme();
  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      // Until the row is lifted, a swipe over the handle scrolls the list.
      onShouldBlockNativeResponder: () => false,
      onPanResponderTerminationRequest: () => !drag.isHolding(),
      onPanResponderGrant: (event) => drag.take(rowKey, event),
      onPanResponderMove: drag.move,
      onPanResponderRelease: drag.drop,
      onPanResponderTerminate: drag.cancel,
    }),
  );
  const moves = { ArrowUp: onUp, ArrowDown: onDown };
  const keyboard = {
    tabIndex: 0,
    onKeyDown(event: { key: string; preventDefault: () => void }) {
      if (!(event.key in moves)) return;
      event.preventDefault(); // it would scroll the list
      moves[event.key as keyof typeof moves]?.();
    },
  } as object;
  return (
    <View
      accessible
      role="button"
      aria-label={t('label.moveNamed', { name })}
      accessibilityActions={[
        ...(onUp ? [{ name: 'up', label: t('label.moveUp') }] : []),
        ...(onDown ? [{ name: 'down', label: t('label.moveDown') }] : []),
      ]}
      onAccessibilityAction={({ nativeEvent }) => (nativeEvent.actionName === 'up' ? onUp : onDown)?.()}
      {...keyboard}
      {...panHandlers}
      style={[draggable, s.handle]}
    >
      <Icon name="menu" color={isHeld ? colors.mainColor : colors.hintText} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  // Its border continues that of the `Row` inside, which covers only the content.
  row: {
    flexDirection: 'row',
    backgroundColor: colors.content,
    borderTopWidth: StyleSheet.hairlineWidth,
    marginTop: -StyleSheet.hairlineWidth,
    borderTopColor: colors.divider,
  },
  held: { zIndex: 1, boxShadow: '0 4px 12px rgba(0, 0, 0, 0.4)' },
  content: { flex: 1 },
  handle: { width: 50, alignItems: 'center', justifyContent: 'center', outlineOffset: -3 },
}));
