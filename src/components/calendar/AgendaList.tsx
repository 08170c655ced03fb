import { FlashList, type FlashListRef } from '@shopify/flash-list';
import {
  type ReactElement,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Platform, Text, View } from 'react-native';
import { DRAW_DISTANCE, FIRST_ROWS, layoutMetrics } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { useToday } from '@/utils/useTimeDependent';
import { LateArea } from '../layout/lateContent';
import { ListScrollView } from '../layout/ScrollView';
import { Cell } from '../lists/Cell';
import { dayAccessibilityLabel, formatCalendarName } from './month';
import { useValueAfterScroll } from './useValueAfterScroll';

export interface AgendaEntry {
  id: number | string;
  eventType: string;
}
interface Row<T> {
  key: string;
  day: string;
  /** Undefined for a day without events. */
  item?: T;
  isFirst: boolean;
}

export interface AgendaListRef {
  scrollTo: (day: string) => void;
}

interface AgendaListProps<T> {
  ref: Ref<AgendaListRef>;
  /** Keyed by day, in date order. A day without events has an empty list. */
  items: Record<string, readonly T[]>;
  row: (item: T) => ReactElement;
  /** The day that the list initially scrolls to. */
  initialDay: string;
  /** The user scrolled to this day. */
  onDay: (day: string) => void;
  /** Called with a day of a month that is visible or about to be. */
  onMonth: (day: string) => void;
}

/** Scroll events are ignored for this long after `scrollTo`. */
const SETTLE_MS = 500;
const CHECK_INTERVAL_MS = 100;
/** A scroll of more points than this between two checks is a fling, during which `onDay` is not called. */
const FLING_DISTANCE = 150;
/**
 * The list opens at its day in two ways. With `initialScrollIndex`, as on phones, a browser shows the oldest rows for a
 * moment. So there the initial day comes first, and the days before it are added once it is drawn, with a scroll before
 * the next paint. Phones can't do that: they scroll only to rows that are laid out.
 */
const isWeb = Platform.OS === 'web';
const useScrollEffect = isWeb ? useLayoutEffect : useEffect;

/** The agenda's list. It keeps its scroll position when days are prepended. */
export function AgendaList<T extends AgendaEntry>({ ref, items, row, initialDay, onDay, onMonth }: AgendaListProps<T>) {
  const s = useStyles();
  const list = useRef<FlashListRef<Row<T>>>(null);
  const reportedDay = useRef(initialDay);
  const month = useRef(initialDay.slice(0, 7));
  const offset = useRef(0);
  /** The day last passed to `scrollTo`, until the user scrolls. */
  const targetDay = useRef<string | undefined>(initialDay);
  const ignoreScrollUntil = useRef(Date.now() + SETTLE_MS);
  /** The day that `scrollTo` leads to, and its place, until the list keeps rows in their places by itself again. */
  const settling = useRef<{ day: string; y?: number }>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [shown, notifyScroll] = useValueAfterScroll(items);
  const [isDrawn, setDrawn] = useState(!isWeb);
  const allRows = rowsOf(shown);
  // Days that are prepended while somebody scrolls back move nothing.
  const movable = allRows.filter(({ day }) => day >= initialDay);
  const rows = isDrawn || !movable.length ? allRows : movable;

  const indexOf = (day: string) => {
    const index = rows.findIndex((one) => one.day >= day);
    return index < 0 ? rows.length - 1 : index;
  };
  const scrollTo = (day: string) => {
    targetDay.current = day;
    reportedDay.current = day;
    month.current = day.slice(0, 7);
    ignoreScrollUntil.current = Date.now() + SETTLE_MS;
    const target = { day };
    settling.current = target;
    void list.current?.scrollToIndex({ index: indexOf(day), animated: false }).then(() => {
      if (settling.current === target) settling.current = undefined;
    });
  };
  /** Rows above the day may get their true heights only once it is in view. */
  const keepInPlace = () => {
    const target = settling.current;
    if (!target) return;
    const y = list.current?.getLayout(indexOf(target.day))?.y;
    if (y === undefined || y === target.y) return;
    target.y = y;
    list.current?.scrollToOffset({ offset: y, animated: false });
  };
  useImperativeHandle(ref, () => ({ scrollTo }));
  // A distant month only loads after one of its days was picked, so scroll again when it arrives.
  const scrollToTarget = useEffectEvent(() => {
    if (targetDay.current) scrollTo(targetDay.current);
  });
  const initialRows = useRef(shown); // phones open at the right day with these
  useScrollEffect(() => {
    if (isDrawn && (isWeb || shown !== initialRows.current)) scrollToTarget();
  }, [shown, isDrawn]);

  const checkVisibleDay = () => {
    timer.current = undefined;
    if (Date.now() < ignoreScrollUntil.current) return;
    targetDay.current = undefined;
    const y = list.current?.getAbsoluteLastScrollOffset() ?? 0;
    const first = list.current?.getFirstVisibleIndex() ?? -1;
    // Browsers scroll to whole points, which can leave a fraction of the row above in view.
    const next = list.current?.getLayout(first + 1);
    const day = rows[next && next.y - y < 1 ? first + 1 : first]?.day;
    if (!day) return;
    if (day.slice(0, 7) !== month.current) {
      month.current = day.slice(0, 7);
      onMonth(day);
    }
    const isFlinging = Math.abs(y - offset.current) > FLING_DISTANCE;
    offset.current = y;
    if (isFlinging) timer.current = setTimeout(checkVisibleDay, CHECK_INTERVAL_MS);
    else if (day !== reportedDay.current) {
      reportedDay.current = day;
      onDay(day);
    }
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  const today = useToday();
  return (
    <LateArea rows={movable.map(({ key }) => key)}>
      <FlashList
        ref={list}
        data={rows}
        drawDistance={DRAW_DISTANCE}
        overrideProps={FIRST_ROWS}
        renderScrollComponent={ListScrollView}
        CellRendererComponent={Cell}
        initialScrollIndex={isWeb ? undefined : Math.max(0, rows.indexOf(movable[0]!))}
        onLoad={() => setDrawn(true)}
        onCommitLayoutEffect={keepInPlace}
        keyExtractor={({ key }) => key}
        getItemType={({ item }) => item?.eventType ?? 'empty'}
        renderItem={({ item: { day, item, isFirst } }) => (
          <View style={s.row}>
            <View style={s.label}>{isFirst && <DayName day={day} isToday={day === today} isEmpty={!item} />}</View>
            {item && <View style={s.item}>{row(item)}</View>}
          </View>
        )}
        onStartReached={() => rows[0] && onMonth(rows[0].day)}
        onEndReached={() => rows.length && onMonth(rows[rows.length - 1]!.day)}
        contentContainerStyle={{ paddingBottom: layoutMetrics.actionButtonPaddingBottom }}
        onScroll={() => {
          notifyScroll();
          if (!timer.current) timer.current = setTimeout(checkVisibleDay, CHECK_INTERVAL_MS);
        }}
      />
    </LateArea>
  );
}

function DayName({ day, isToday, isEmpty }: { day: string; isToday: boolean; isEmpty: boolean }) {
  const s = useStyles();
  return (
    <View accessible role="heading" accessibilityLabel={dayAccessibilityLabel(day)} style={[s.name, isEmpty && s.line]}>
      <Text maxFontSizeMultiplier={maxTextScale.fixed} style={[s.number, isEmpty && s.small, isToday && s.today]}>
        {Number(day.slice(-2))}
      </Text>
      <Text numberOfLines={1} maxFontSizeMultiplier={maxTextScale.fixed} style={[s.weekday, isToday && s.today]}>
        {formatCalendarName(day, 'ddd')}
      </Text>
    </View>
  );
}

const rowsOf = <T extends AgendaEntry>(items: Record<string, readonly T[]>): Row<T>[] =>
  Object.entries(items).flatMap(([day, all]): Row<T>[] =>
    all.length
      ? all.map((item, i) => ({ key: `${day} ${item.eventType}${item.id}`, day, item, isFirst: !i }))
      : [{ key: day, day, isFirst: true }],
  );

const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', paddingRight: 12, paddingVertical: 4, minHeight: 32 },
  label: { width: 64 },
  item: { flex: 1 },
  name: { alignItems: 'center', paddingTop: 4 },
  line: { flexDirection: 'row', justifyContent: 'center', gap: 4, paddingTop: 0 },
  number: { fontSize: 24, lineHeight: 30, color: colors.primaryText },
  small: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  weekday: { fontSize: 12, lineHeight: 17, color: colors.secondaryText },
  today: { fontWeight: '700', color: colors.mainText },
}));
