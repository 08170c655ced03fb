import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ReactElement, type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { Text, View } from 'react-native';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { dayText } from '@/utils/dates';
import { nameOf, spokenDay } from './month';
import { useAtRest } from './useAtRest';

export interface Entry {
  id: number | string;
  eventType: string;
}
interface Row<T> {
  key: string;
  day: string;
  /** None on a day on which nothing happens. */
  item?: T;
  isFirst: boolean;
}

export interface DaysRef {
  scrollTo: (day: string) => void;
}

interface DaysProps<T> {
  ref: Ref<DaysRef>;
  /** By day, in order; an empty list for a day on which nothing happens. */
  items: Record<string, readonly T[]>;
  row: (item: T) => ReactElement;
  /** The day at the upper edge when the list opens. */
  first: string;
  /** People have scrolled to this day. */
  onDay: (day: string) => void;
  /** Its month comes into view, or soon will. */
  onMonth: (day: string) => void;
}

/** How long after a jump the list still settles, and how often a moving one looks which day it shows. */
const SETTLING = 500;
const PACE = 100;
/** A list that moves further than this between two looks flies past its days: they aren't told. */
const FAR = 150;

/** Day below day with what happens on it. What is added above leaves the list where it is. */
export function Days<T extends Entry>({ ref, items, row, first, onDay, onMonth }: DaysProps<T>) {
  const s = useStyles();
  const list = useRef<FlashListRef<Row<T>>>(null);
  const told = useRef(first);
  const month = useRef(first.slice(0, 7));
  const offset = useRef(0);
  /** Where the list was sent, until people scroll on from there. */
  const wanted = useRef<string | undefined>(first);
  const quietUntil = useRef(Date.now() + SETTLING);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [shown, move] = useAtRest(items);
  const rows = rowsOf(shown);

  const scrollTo = (day: string) => {
    const index = rows.findIndex((one) => one.day >= day);
    wanted.current = day;
    told.current = day;
    month.current = day.slice(0, 7);
    quietUntil.current = Date.now() + SETTLING;
    void list.current?.scrollToIndex({ index: index < 0 ? rows.length - 1 : index, animated: false });
  };
  useImperativeHandle(ref, () => ({ scrollTo }));
  // The days of a far month come only after somebody has turned to one of them.
  const catchUp = useEffectEvent(() => {
    if (wanted.current) scrollTo(wanted.current);
  });
  const initialRows = useRef(shown); // the list opens at the right day with these, so no scroll is needed
  useEffect(() => {
    if (shown !== initialRows.current) catchUp();
  }, [shown]);

  const look = () => {
    timer.current = undefined;
    if (Date.now() < quietUntil.current) return;
    wanted.current = undefined;
    const day = rows[list.current?.getFirstVisibleIndex() ?? -1]?.day;
    if (!day) return;
    if (day.slice(0, 7) !== month.current) {
      month.current = day.slice(0, 7);
      onMonth(day);
    }
    const y = list.current?.getAbsoluteLastScrollOffset() ?? 0;
    const isFlying = Math.abs(y - offset.current) > FAR;
    offset.current = y;
    if (isFlying) timer.current = setTimeout(look, PACE);
    else if (day !== told.current) {
      told.current = day;
      onDay(day);
    }
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  const today = dayText(new Date());
  return (
    <FlashList
      ref={list}
      data={rows}
      initialScrollIndex={Math.max(
        0,
        rows.findIndex(({ day }) => day >= first),
      )}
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
        move();
        if (!timer.current) timer.current = setTimeout(look, PACE);
      }}
    />
  );
}

function DayName({ day, isToday, isEmpty }: { day: string; isToday: boolean; isEmpty: boolean }) {
  const s = useStyles();
  return (
    <View accessible role="heading" accessibilityLabel={spokenDay(day)} style={[s.name, isEmpty && s.line]}>
      <Text style={[s.number, isEmpty && s.small, isToday && s.today]}>{Number(day.slice(-2))}</Text>
      <Text numberOfLines={1} style={[s.weekday, isToday && s.today]}>
        {nameOf(day, 'ddd')}
      </Text>
    </View>
  );
}

const rowsOf = <T extends Entry>(items: Record<string, readonly T[]>): Row<T>[] =>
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
